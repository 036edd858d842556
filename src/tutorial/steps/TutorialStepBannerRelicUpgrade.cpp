#include "game/boosts/AdCooldownUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "shop/boosts/BannerController.h"
#include "tutorial/steps/RelicStep.h"

namespace {

// Another relic makes gems pass by, and the first ones do at once.
class TutorialStepBannerRelicUpgrade : public RelicStep {
  static constexpr RelicType kRelic = RelicType::HardBannerChance;

  Lesson id() const override { return Lesson::BannerRelicUpgrade; }
  bool IsAutoFinish() const override { return HasRelic(kRelic); }
  bool CanStartStep() const override {
    if (!IsUndisturbed()) return false;
    auto& benches = Manager::Get()->benches;
    return benches.size() > 1 && benches[1]->isOpened();
  }

  Routine<> Play() override {
    PayForRelic();
    co_await GetRelic(kRelic);
    OnFinishStep();
    co_await LeaveRelics();
    auto& banner = *BannerController::Get()->hardBanner;
    BannerController::Get()->ShowHardBannerForce(true);
    if (banner.IsShowing())
      co_await FocusOnRectTransform(&ElementOf(banner), [&] { return !banner.IsShowing(); });
  }

  // The next banner costs no video.
  void OnFinishStep() override {
    constexpr int kNextIsFree = 1;
    RelicStep::OnFinishStep();
    auto& pauses = AdCooldownUserStorage::Get();
    if (pauses.GetTime(AdType::Banner) == 0) pauses.SetTime(AdType::Banner, kNextIsFree);
  }

  static void PayForRelic() {
    constexpr double kEnough = 10;
    double missing = kEnough - PlayerUserStorage::Get().GetHard().count;
    if (missing > 0) PlayerHelper::Get().AddMoney(CurrencyType::Hard, missing, "tutorial");
  }
};
TUTORIAL_STEP(TutorialStepBannerRelicUpgrade)

}  // namespace
