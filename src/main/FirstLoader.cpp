#include "main/FirstLoader.h"

#include "engine/animation/Animator.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"

static Routine<> Close(Ref<Element> window) {
  Animator::Of(*window).SetTrigger("Close");
  co_await Seconds(0.16);
  if (window) window->Destroy();
}

void FirstLoader::ShowLoader(ELoaderAppearanceReason reason) {
  reasons |= int(reason);
  if (window) return;
  window = Templates::Get().Create("LoaderWindow", ScreenRoot::Get());
  if (!window) return;
  for (auto* later : {"muteButton", "uidButton"}) {
    for (auto* element : FindElements(*window, later)) element->SetActive(false);
  }
  SetConnectingActive(false);
  Animator::Of(*window).SetTrigger("Open");
}

void FirstLoader::HideLoader(ELoaderAppearanceReason reason) {
  reasons &= ~int(reason);
  if (reasons == 0 && window) closing.Start(Close(std::exchange(window, {})));
}

void FirstLoader::SetConnectingActive(bool isActive) {
  if (!window) return;
  for (auto* notice : FindElements(*window, "connectingGO")) notice->SetActive(isActive);
}
