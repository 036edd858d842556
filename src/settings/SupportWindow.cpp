#include "settings/SupportWindow.h"

#include <fmt/format.h>

#include "engine/base/Text.h"
#include "server/SendLogsCommand.h"
#include "settings/SupportForm.h"
#include "ui/messages/ConfirmationWindow.h"
#include "ui/messages/OkInfoWindow.h"

COMPONENT(SupportWindow)

using enum WindowPriority;

static constexpr int kConfirmation = 2167, kCheckInput = 2166, kFailure = 9333;  // texts

Task<> SupportWindow::Show(WindowPriority priority) { co_await Open(priority); }

void SupportWindow::PreInit() {
  GameWindow::PreInit();
  for (auto& field : {mailInputField, descriptionInputField})
    field->changed.Subscribe(this, [this](auto&) { ShowState(); });
  mailInputField->next = descriptionInputField;
  descriptionInputField->next = mailInputField;
  descriptionInputField->editBegan.Subscribe(this, [this] { Lift(contentAnimationHeight); });
  descriptionInputField->editEnded.Subscribe(this, [this] { Lift(0); });
  sendButton->clicked.Subscribe(this, [this] { Send().Forget(); });
  ShowState();
}

bool SupportWindow::IsInputValidatable() const {
  return SupportForm::IsMail(mailInputField->GetText()) &&
         SupportForm::IsDescription(descriptionInputField->GetText());
}

void SupportWindow::ShowState() {
  const size_t length = Utf16Length(descriptionInputField->GetText());
  const bool isTooLong = length > SupportForm::maxDescriptionSymbolsCount;
  symbolsCountText->SetText(fmt::format("{}/{}", length, SupportForm::maxDescriptionSymbolsCount));
  symbolsCountText->colour = isTooLong ? descriptionExceededColor : descriptionInLimitColor;
  sendButtonImage->tint =
      IsInputValidatable() && !isSending ? validatableButtonColor : nonValidatableButtonColor;
  sendLabel->SetActive(!isSending);
  spinner->SetActive(isSending);
  sendButton->SetInteractable(!isSending);
  for (auto& field : {mailInputField, descriptionInputField}) field->SetInteractable(!isSending);
}

void SupportWindow::Lift(float height) {
  _tween.Stop();
  _tween = Tween(this).Move(*contentTransform, {0, -height, 0}, animationDuration);
}

// A letter that could be sent isn't thrown away by one tap.
void SupportWindow::Close() {
  if (!IsInputValidatable()) return Hide();
  auto hide = [window = Ref(this)] {
    if (window) window->Hide();  // it goes by itself when the letter has arrived
  };
  ConfirmationWindow::ShowAsync(kConfirmation, hide, FromClick).Forget();
}

Task<> SupportWindow::Send() {
  if (!IsInputValidatable()) co_return co_await OkInfoWindow::ShowAsync(kCheckInput, FromClick);
  isSending = true;
  ShowState();
  const bool isSent =
      co_await SendLogsCommand::SendRequest(mailInputField->GetText(), descriptionInputField->GetText());
  if (!IsAlive()) co_return;
  if (isSent) co_return Hide();
  isSending = false;
  ShowState();
  co_await OkInfoWindow::ShowAsync(kFailure, FromClick);
}
