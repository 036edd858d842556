#include "shop/boosts/SkipTimeSplash.h"

#include "engine/animation/Animator.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/Templates.h"
#include "game/base/StartsWith.h"
#include "game/rewards/Prizes.h"
#include "game/texts/Localization.h"
#include "hud/HUD.h"
#include "level/LevelController.h"
#include "sound/SoundsManager.h"

COMPONENT(SkipTimeSplash)

STARTS_WITH(Game, Prizes::News::Get().timeSkipped.Subscribe(&Run::Get<Subscriber>(), SkipTimeSplash::Show))

void SkipTimeSplash::Show(int seconds, double money) {
  constexpr int kAllIncomeOf = 9409;
  auto* hud = HUD::Get();
  auto* splash = hud ? Templates::Get().Create<SkipTimeSplash>("SkipTimeSplash", hud->Owner()) : nullptr;
  if (!splash) return;
  splash->skippedTime->SetText(Utility::Translate(kAllIncomeOf, {Utility::GetLocalizeTime(seconds)}));
  splash->moneyCount->SetText(Currency(CurrencyType::Soft, money).ToString());
  splash->withheld.Add(CurrencyType::Soft, money);
  LevelController::Get().OnLevelChanged.Subscribe(splash, [splash] { splash->OnAnimationEnd(); });
  Animator::Of(splash->Owner()).SetTrigger("Open");
  SoundsManager::Get().PlayOneShotUI(AudioClips::BOOSTER_SPEED_UP);
}

void SkipTimeSplash::PlayCurrencyAnimation() { withheld.FlyToHud(CentreOf(*animationStartPosition)); }
