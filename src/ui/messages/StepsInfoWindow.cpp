#include "ui/messages/StepsInfoWindow.h"

#include "game/texts/Localization.h"
#include "modules/content_management/LocalContentTools.h"
#include "sound/SoundsManager.h"

COMPONENT(ThreeStepInfoWindow)
COMPONENT(FourStepInfoWindow)

static Task<> SetPictures(BaseWindow& window, std::vector<Ref<Picture>> images, std::vector<InfoStep> steps) {
  std::vector<Task<>> loading;
  for (size_t i = 0; i < steps.size(); ++i) {
    if (images[i])
      loading.push_back(LocalContentTools::Get().SetSprite(&window, steps[i].sprite, *images[i]));
  }
  co_await WhenAll(std::move(loading));
}

Task<> ThreeStepInfoWindow::Show(int titleLocale, std::array<InfoStep, 3> steps,
                                 std::function<void()> onHideAction, WindowPriority priority,
                                 std::string templateName) {
  if (IsOpenOrLoading()) co_return;
  SoundsManager::Get().PlayOneShotUI(AudioClips::THREE_STEP_TUTOR);
  if (templateName.empty()) templateName = "ThreeStepInfoWindow";
  auto* window = co_await Open(
      priority,
      [&](auto& window) {
        window.title->SetText(Utility::Translate(titleLocale));
        window.firstText->SetText(Utility::Translate(steps[0].locale));
        window.secondText->SetText(Utility::Translate(steps[1].locale));
        window.thirdText->SetText(Utility::Translate(steps[2].locale));
        window.onHideAction = std::move(onHideAction);
      },
      templateName);
  if (!window) co_return;
  co_await SetPictures(*window, {window->firstImage, window->secondImage, window->thirdImage},
                       {steps.begin(), steps.end()});
}

void ThreeStepInfoWindow::OnHide() {
  if (auto action = std::exchange(onHideAction, {})) action();
  GameWindow::OnHide();
}

Task<> FourStepInfoWindow::ShowAsync(int titleLocale, std::array<InfoStep, 4> steps,
                                     std::function<void()> onHideAction, WindowPriority priority) {
  auto* window = co_await Open(priority, [&](auto& window) {
    window.title->SetText(Utility::Translate(titleLocale));
    window.firstText->SetText(Utility::Translate(steps[0].locale));
    window.secondText->SetText(Utility::Translate(steps[1].locale));
    window.thirdText->SetText(Utility::Translate(steps[2].locale));
    window.fourthText->SetText(Utility::Translate(steps[3].locale));
    window._onHideAction = std::move(onHideAction);
  });
  if (!window) co_return;
  co_await SetPictures(*window,
                       {window->firstImage, window->secondImage, window->thirdImage, window->fourthImage},
                       {steps.begin(), steps.end()});
}

void FourStepInfoWindow::OnHide() {
  if (auto action = std::exchange(_onHideAction, {})) action();
  GameWindow::OnHide();
}
