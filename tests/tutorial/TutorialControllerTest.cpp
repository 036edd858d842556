#include <doctest/doctest.h>

#include "HeardAnalytics.h"
#include "app/StartupInstaller.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "game/base/ServerTime.h"
#include "game/player/ActiveTutorial.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/TutorialUserDataStorage.h"
#include "game/quests/QuestPoolStorage.h"
#include "hud/HUDView.h"
#include "hud/TestHud.h"
#include "hud/bubbles/BenchIconBubble.h"
#include "hud/bubbles/BenchUpgradeBubble.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/benches/UpgradeManager.h"
#include "quests/Quest.h"
#include "quests/QuestWidget.h"
#include "tutorial/TutorialController.h"
#include "tutorial/UpgradeSoftTutorial.h"

using enum TutorialUnlockButtonType;

namespace {

// The tutorial over a restaurant whose player has some money.
struct Lessons : TestHud {
  explicit Lessons(int level = 1) : TestHud(level) {
    ScreenRoot::Get().SetWindow({1080, 1920});
    StartupInstaller::InstallBindings(Scene::Get().Services());
    Services::Get().analytics = std::make_unique<HeardAnalytics>(heard);
    for (auto& bench : manager->benches) BenchIconBubble::Show(*bench);
    TutorialController::Create();
    LevelHelper::Get().AddMoney(1e6);
  }
  void Begin() {
    TutorialController::Get()->StartTutorial();
    Wait(1);
  }
  Bench& FirstBench() { return *manager->benches.front(); }
  static double Money() { return LevelHelper::Get().MyCurrencyProperty().Get().count; }
  static void SpendAll() { LevelHelper::Get().SpendMoney(Money()); }
  Element& FirstSign() { return ElementOf(*BenchIconBubble::Of(FirstBench())); }
  static HoledShade& Shade() { return *TutorialController::Get()->screenHole->_screen; }
  static bool IsBright(Element& element) {
    return Shade().Owner().IsActive() && Shade().HoleOver(element).width > 0;
  }
  int Heard(std::string_view isStart) const {
    int count = 0;
    for (size_t at = 0; (at = heard.find("tutorial_step", at)) != std::string::npos; ++at)
      count += heard.substr(at, heard.find('\n', at) - at).find(isStart) != std::string::npos;
    return count;
  }

  std::string heard;
};

}  // namespace

TEST_CASE("whoever closes a bench's bubble is led back to its sign; the bench is learnt before its crate") {
  Lessons lessons;
  lessons.Begin();
  auto openBubble = [&] {
    CHECK(Tap(lessons.FirstSign()));
    lessons.Wait(1);
  };
  CHECK(lessons.IsBright(lessons.FirstSign()));
  openBubble();
  CHECK_FALSE(lessons.IsBright(lessons.FirstSign()));
  BubbleLayerController::Get()->HideBenchUpgradeBubble();
  lessons.Wait(0.5);
  CHECK(lessons.IsBright(lessons.FirstSign()));

  openBubble();
  auto* bubble = lessons.Root().FindBelow<BenchUpgradeBubble>();
  CHECK(Tap(ElementOf(*bubble->installButton)));
  lessons.Wait(0.5);
  CHECK(TutorialUserDataStorage::Get().IsStepComplete(Lesson::InstallBenchFirstLevel));
  CHECK(lessons.Heard("'True'") == 1);
  CHECK(lessons.Heard("'False'") == 1);
  lessons.FirstBench().OnBoxClick();
  lessons.Wait(0.1);
  CHECK(lessons.Heard("'False'") == 2);
}

TEST_CASE("a newcomer finds all buttons locked that lessons open") {
  Lessons lessons;
  auto& buttons = LockedButtonController::Get();
  std::vector<TutorialUnlockButtonType> taught;
  for (int type = int(UpgradeButton); type <= int(BattlePass); ++type) {
    if (type != int(LeaderBoard) && type != int(Managers)) taught.push_back(TutorialUnlockButtonType(type));
  }
  for (auto type : taught) {
    CAPTURE(int(type));
    CHECK_FALSE(buttons.IsButtonsUnlocked(type));
  }
  TutorialController::Get()->SkipTutorial({});
  for (auto type : taught) {
    CAPTURE(int(type));
    CHECK(buttons.IsButtonsUnlockedOrUnlocking(type) != buttons.GetButtons(type).empty());
  }
}

TEST_CASE("the albums open without a lesson, when their turn has come") {
  Lessons lessons(3);
  TutorialController::Get()->SkipTutorial({Lesson::UnlockOther});
  CHECK_FALSE(LockedButtonController::Get().IsButtonsUnlocked(CollectionsWindowButton));
  lessons.Begin();
  CHECK(LockedButtonController::Get().IsButtonsUnlocked(CollectionsWindowButton));
  CHECK(TutorialUserDataStorage::Get().IsStepComplete(Lesson::UnlockOther));
}

TEST_CASE("a lesson on quests that are switched off, or all done, comes after the others") {
  Lessons lessons(2);
  SUBCASE("switched off") {
    const_cast<FeaturesDisablingData*>(FeaturesDisablingStorage::Get().GetObjectByID(0))->quests = true;
  }
  SUBCASE("all done, before there was a tutorial") {
    for (auto* quest : LevelHelper::Get().GetCurrentLevel()->ActiveQuestPool()->Quests())
      Quest(*quest).Skip();
  }
  QuestWidget::Get()->Init();
  lessons.Begin();
  CHECK(lessons.IsBright(lessons.FirstSign()));
  CHECK_FALSE(TutorialUserDataStorage::Get().IsStepComplete(Lesson::QuestsOpen));
}

TEST_CASE("the calendar keeps its turn while the server's time is unknown, as after an advertisement") {
  Lessons lessons;
  PlayerUserStorage::Get().GetData().cityPassed = {1};
  TutorialController::Get()->SkipTutorial({Lesson::UnlockMarathon, Lesson::UnlockOther});
  Utility::ResetTimeDiffServer();
  lessons.Begin();
  CHECK_FALSE(LockedButtonController::Get().IsButtonsUnlocked(CollectionsWindowButton));
  Utility::SetTimeDiffServer(0);
  lessons.Wait(0.1);
  CHECK(ActiveTutorial::Get().id == Lesson::UnlockMarathon);
}

TEST_CASE("a lesson at a bench ends where the bench has no sign") {
  Lessons lessons;
  for (auto& bench : lessons.manager->benches) BenchIconBubble::Of(*bench)->Owner().Destroy();
  lessons.Begin();
  CHECK(TutorialUserDataStorage::Get().IsStepComplete(Lesson::InstallBenchFirstLevel));
}

TEST_CASE("whoever asks for his first quest can pay for his first bench") {
  Lessons lessons(2);
  lessons.SpendAll();
  QuestWidget::Get()->Init();
  lessons.Begin();
  auto& quest = ElementOf(QuestWidget::Get()->Panel());
  CHECK(lessons.IsBright(quest));
  CHECK(Tap(quest));
  lessons.Wait(0.5);
  CHECK(lessons.Money() == lessons.FirstBench().InstallPrice());
}

TEST_CASE("it gets dark when the prize has landed") {
  Lessons lessons(2);
  QuestWidget::Get()->Init();
  HUD::Get()->CreateCurrencyTakeAnimation(CurrencyType::Hard, 2, {540, 1400});
  TutorialController::Get()->StartTutorial();
  lessons.Wait(0.5);
  CHECK_FALSE(TutorialHole::Get().IsTutorialHoleCut());
  lessons.Wait(3);
  CHECK(TutorialHole::Get().IsTutorialHoleCut());
}

TEST_CASE("while all is dark but one thing, the quest is away, and only touches within the hole pass") {
  Lessons lessons(2);
  QuestWidget::Get()->Init();
  lessons.Wait(0.1);
  CHECK_FALSE(QuestWidget::Get()->IsInactive());
  auto& screen = *TutorialController::Get()->screenHole;
  screen.AddHole(lessons.FirstSign());
  CHECK(QuestWidget::Get()->IsInactive());
  Rectangle hole = lessons.Shade().HoleOver(lessons.FirstSign());
  float y = hole.y + hole.height / 2;
  CHECK_FALSE(lessons.Shade().CatchesAt({hole.x, y}));
  CHECK(lessons.Shade().CatchesAt({hole.Right(), y}));
  screen.Clear();
  CHECK_FALSE(QuestWidget::Get()->IsInactive());
}

TEST_CASE("the hand stands above the middle of its target, by half its height and the offset") {
  Lessons lessons;
  auto& target = ScreenRoot::Get().AddChild<Element>("target");
  target.SetWidth(200);
  target.SetHeight(100);
  lessons.Wait(0.1);
  Vector2 middle = target.ToCanvas({100, 50}), tip = Tutorial2dArrow::CreateArrow(target, 25, 0)->Fingertip();
  CHECK(tip.x == doctest::Approx(middle.x));
  CHECK(tip.y == doctest::Approx(middle.y - 75));
}

TEST_CASE("the next upgrade is offered beside the dock, and after a purchase not for some seconds") {
  Lessons lessons;
  TutorialController::Get()->SkipTutorial({Lesson::OpenChest});  // until then he is helped
  auto& hint = *lessons.Root().FindBelow<UpgradeSoftTutorial>();
  auto isShown = [&] { return hint.Owner().IsActiveInTree(); };
  auto questsHeight = [] { return -HUDView::Get()->questBtnBackground->GetLayout().shift.y; };
  float usualHeight = questsHeight();
  lessons.Wait(1);
  REQUIRE(isShown());
  CHECK(questsHeight() > usualHeight);  // it makes room
  auto& upgrades = UpgradeManager::Get();
  auto* offered = upgrades.GetNotOpenedUpgrades().front();
  double money = lessons.Money();
  auto& buy = *FindElements(ElementOf(hint), "buyButton").front();
  CHECK(Tap(buy));
  CHECK(upgrades.HasUpgrade(offered->id));
  CHECK(lessons.Money() == money - offered->price);
  lessons.Wait(3);
  CHECK_FALSE(isShown());
  CHECK(questsHeight() == usualHeight);
  REQUIRE(WaitFor(isShown, 0.1));
  lessons.Wait(0.3);
  size_t left = upgrades.GetNotOpenedUpgrades().size();
  CHECK(Tap(buy));  // meant for the quest that stood there
  CHECK(upgrades.GetNotOpenedUpgrades().size() == left);
  lessons.Wait(2);
  CHECK(isShown());
  lessons.SpendAll();
  lessons.Wait(0.2);
  CHECK_FALSE(isShown());
}
