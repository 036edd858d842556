#include "engine/tasks/Loop.h"
#include "equipment/relics/RelicWindow.h"
#include "equipment/skins/StaffSkinsTab.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "game/skins/StaffSkinsStorage.h"
#include "game/skins/StaffSkinsUserStorage.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "season/BattlePassWindowView.h"
#include "tutorial/TutorialStep.h"
#include "ui/messages/StepsInfoWindow.h"

namespace {

// The staff gets its first uniform as a present. More of them are prizes of the season.
class TutorialStepBattlePass : public TutorialStep {
  Lesson id() const override { return Lesson::BattlePass; }
  std::vector<TutorialUnlockButtonType> UnlockItems() const override {
    return {TutorialUnlockButtonType::BattlePass};
  }
  bool AutoSkip() const override {  // in events nobody changes his uniform
    return !FeaturesDisablingStorage::Get().IsBattlePassEnabled() || LevelIsInEventState::IsInEvent();
  }
  bool CanStartStep() const override {
    return IsUndisturbed() && HasReached(4, .5f) && Manager::Get()->AnyTableIsOpenned();
  }

  Routine<> Play() override {
    if (FeaturesDisablingStorage::Get().RelicsAreAlternative()) co_await DressStaff();
    OnFinishStep();
    co_await Until([] { return !RelicWindow::Get(); });
    co_await ShowSeason();
  }

  static bool IsWorn() { return StaffSkinsUserStorage::Get().GetData().equippedId == StaffSkinsTab::kCat; }
  static StaffSkinsTab* Uniforms() {
    auto* tab = StaffSkinsTab::Get();
    return tab && tab->Owner().IsActiveInTree() ? tab : nullptr;
  }

  static void GiveUniform() {
    auto& skin = *StaffSkinsStorage::Get().GetObjectByID(StaffSkinsTab::kCat);
    auto& record = StaffSkinsUserStorage::Get().GetData();
    if (record.IsClaimed(skin.id)) return;
    record.ClaimSkin(skin.id, "tutorial", std::to_string(skin.receivingInfo.receivingValue));
    StaffSkinsUserStorage::Get().UpdateItem(record);
  }

  static Routine<> DressStaff() {
    GiveUniform();
    while (!IsWorn()) {
      co_await FocusOnRectTransform(ButtonOf(TutorialUnlockButtonType::RelicWindowButton), RelicWindow::Get);
      co_await FocusOnRectTransform(&RelicWindow::Get()->GetSuitsButton(),
                                    [] { return Uniforms() || !RelicWindow::Get(); });
      co_await Until([] { return !Uniforms() || Uniforms()->GetCatSuit(); });
      if (Uniforms()) co_await Choose();
    }
  }

  static Routine<> Choose() {
    Ref<StaffSkinsTab> tab = Uniforms();
    tab->SetDragActive(false);
    AtEnd release([tab] {
      if (tab) tab->SetDragActive(true);
    });
    co_await FocusOnRectTransform(tab->GetCatSuit(),
                                  [] { return !Uniforms() || Uniforms()->IsCatSelected(); });
    if (Uniforms())
      co_await FocusOnRectTransform(&Uniforms()->GetEquipSuit(), [] { return !Uniforms() || IsWorn(); });
  }

  // The hand leads to the season and, there, to what explains it. Whoever plays on is left alone.
  static Routine<> ShowSeason() {
    constexpr float kPlaysOn = .05f, kSmall = .8f;
    auto button = Unlock(TutorialUnlockButtonType::BattlePass);
    if (!button || !button->IsActive()) co_return;
    float start = LevelController::GetProgress();
    auto playsOn = [&] { return LevelController::GetProgress() >= start + kPlaysOn; };
    co_await PointUntil(
        button, [&] { return Season() || !button || !button->IsActive() || playsOn(); }, kSmall);
    if (Season()) co_await PointUntil(&Season()->GetInfoButton(), ThreeStepInfoWindow::Get, kSmall);
  }
  static BattlePassWindowView* Season() {
    return WindowController::Get().GetWindowByType<BattlePassWindowView>();
  }
};
TUTORIAL_STEP(TutorialStepBattlePass)

}  // namespace
