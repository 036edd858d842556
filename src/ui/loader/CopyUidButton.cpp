#include "ui/loader/CopyUidButton.h"

#include "engine/device/Clipboard.h"
#include "game/player/UserServerId.h"

COMPONENT(CopyUidButton)

static constexpr size_t kShownLetters = 12;

void CopyUidButton::OnCreate() {
  std::string id = UserServerId();
  button->Owner().SetActive(!id.empty());  // the first start brings it
  uidText->SetText("UID: " + (id.size() > kShownLetters ? id.substr(0, kShownLetters) + "..." : id));
  button->clicked.Subscribe(this, [this] {
    std::string whole = UserServerId();
    if (whole.empty()) return;
    Clipboard::Get().SetText(whole);
    copySuccessfully->SetTrigger("ShowAnimation");
  });
}
