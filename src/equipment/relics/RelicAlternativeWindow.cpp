#include "equipment/relics/RelicAlternativeWindow.h"

#include <algorithm>
#include <tuple>

#include "app/Ticker.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/relics/RelicHelper.h"
#include "game/relics/Relics.h"
#include "game/restaurants/RunningLevel.h"
#include "game/skins/StaffSkinsStorage.h"
#include "game/skins/StaffSkinsUserStorage.h"
#include "hud/buttons/ShowBadge.h"
#include "sound/SoundsManager.h"
#include "ui/messages/StepsInfoWindow.h"

COMPONENT(RelicAlternativeWindow)

// Players with the ordinary relics have no uniforms to choose: they see their relics.
Task<> RelicAlternativeWindow::ShowOnOpenedSkins(WindowPriority priority) {
  co_await ShowAsync(priority);
  if (auto* window = dynamic_cast<RelicAlternativeWindow*>(Get())) window->SetSkinActiveState();
}

void RelicAlternativeWindow::PreInit() {
  RelicWindow::PreInit();
  MakeRoomForTabs();
  SetRelicActiveState();
  Ticker::OnTick().Subscribe(this, [this] { ShowPins(); });
}

void RelicAlternativeWindow::OnHide() {
  RelicWindow::OnHide();
  StaffSkinsStorage::Get().WindowClosed();
}

std::vector<const RelicData*> RelicAlternativeWindow::GetRelics() const {
  auto relics = RelicWindow::GetRelics();
  std::ranges::sort(relics, {}, [](auto* relic) {
    return std::tuple(RelicHelper::GetLevel(*relic) == 0, relic->sort, relic->id);
  });
  return relics;
}

// The cards stay, and show the relics in their new order.
void RelicAlternativeWindow::UpdateView() {
  auto relics = GetRelics();
  for (size_t i = 0; i < Cards().size() && i < relics.size(); ++i) Cards()[i]->Init(*relics[i]);
}

void RelicAlternativeWindow::MakeRoomForTabs() {
  bool hasTabs = !LevelIsInEventState::IsInEvent() && RelicLessons::Get().CanShowRelicTabs() &&
                 FeaturesDisablingStorage::Get().IsBattlePassEnabled();
  tabRow->SetActive(hasTabs);
  underAwning->SetActive(!hasTabs);
  relicContainerRectTransform->SetSiblingIndex(0);  // drawn before the awning
  relicContainerRectTransform->ChangeLayout().shift.y =
      hasTabs ? relicContainerPosYDefault : relicContainerPosYEvent;
}

void RelicAlternativeWindow::Show(bool areSkins) {
  skinTabActiveState->SetActive(!areSkins);
  skinTabInActiveState->SetActive(areSkins);
  relicTabActiveState->SetActive(areSkins);
  relicTabInActiveState->SetActive(!areSkins);
  relicPanel->SetActive(!areSkins);
  skinsPanel->SetActive(areSkins);
  currencyWidgets->Init();
  ShowPins();
}

// Of the page that is not open.
void RelicAlternativeWindow::ShowPins() {
  bool areSkins = skinsPanel->IsActive();
  ShowBadge(*relicPin, areSkins && RelicHelper::CanBuyAnyUpgrade());
  if (!areSkins) ShowBadge(*skinsPin, StaffSkinsUserStorage::Get().NeedPin());
}

void RelicAlternativeWindow::OnRelicClicked() {
  SetRelicActiveState();
  SoundsManager::Get().PlayOneShotUI(AudioClips::TAB_SELECTION);
}
void RelicAlternativeWindow::OnSkinClicked() {
  SetSkinActiveState();
  SoundsManager::Get().PlayOneShotUI(AudioClips::TAB_SELECTION);
}

void RelicAlternativeWindow::HelpWindowClicked() {
  constexpr int kRelics = 128;
  ThreeStepInfoWindow::Show(kRelics,
                            {InfoStep{"HelpWindows/ic_relics_tutorial_1.png", 1266},
                             InfoStep{"HelpWindows/ic_relics_tutorial_2.png", 1267},
                             InfoStep{"HelpWindows/ic_relics_tutorial_3.png", 1268}},
                            {}, WindowPriority::FromClick)
      .Forget();
}
