#include "season/BpBuyPointWindowView.h"

#include "app/Ticker.h"
#include "engine/ui/CentreOf.h"
#include "game/base/ServerTime.h"
#include "game/texts/Localization.h"
#include "hud/HUD.h"
#include "modules/content_management/LocalContentTools.h"
#include "season/BattlePassWindowView.h"
#include "ui/WindowController.h"

COMPONENT(BpBuyPointWindowView)

void BpBuyPointWindowController::Construct(CurrentBattlePass& current, BattlePassProgressContext& context) {
  season = &current;
  progress = &context;
}
void BpBuyPointWindowController::OnSetViewComplete() {
  season->OnBattlePassFinished.Subscribe(&Disposable, [this](int) { Release(); });
}

void BpBuyPointWindowView::PreInit() {
  WindowView::PreInit();
  auto pass = Model->Season().Config();
  byHardPointsText->SetText(std::to_string(pass->bpBuy));
  byAdPointsText->SetText(std::to_string(pass->bpCountAd));
  byHardPriceText->SetText(std::to_string(pass->bpPrice));
  // The points are given even if the season's window, and this one, are gone by then.
  adButton->Init(
      this,
      [model = Model, window = Ref(this), points = pass->bpCountAd] {
        model->Progress().AddByAd();
        if (window) window->Leave(*window->pointsForAdIconTransform, points);
      },
      AdButton::Terms{});
  Ticker::OnTick().Subscribe(this, [this] { ShowAds(); });
  ShowAds();
}

void BpBuyPointWindowView::ShowAds() {
  auto& progress = Model->Progress();
  int left = progress.CountAdsLeft(), pause = progress.SecondsUntilNextAd();
  auto limit = fmt::format("{}/{}", left, Model->Season().Config()->bpLimitAd);
  for (auto& text : {adLimitTexts, adCooldownPanelLimitText}) text->SetText(limit);
  adCooldownText->SetText(Utility::GetLocalizeTime(pause));
  dailyCooldownText->SetText(Utility::GetLocalizeTime(Utility::GetDailyUpdateTime(Utility::GetUnixTime())));
  dailyCooldownPanel->SetActive(left == 0);
  adCooldownPanel->SetActive(left > 0 && pause > 0);
  adButton->Owner().SetActive(left > 0 && pause == 0);
}

void BpBuyPointWindowView::BuyForHard() {
  if (Model->Progress().TryAddByHard()) Leave(*pointsForHardIconTransform, Model->Season().Config()->bpBuy);
}

void BpBuyPointWindowView::Leave(const Element& from, int points) {
  auto icon = LocalContentTools::Get().GetSpriteSync(nullptr, Model->Season().Config()->tokenName);
  auto* season = WindowController::Get().GetWindowByType<BattlePassWindowView>();
  if (season && HUD::Get())
    HUD::Get()->CreateCurrencyTakeAnimation(CentreOf(from), CentreOf(season->PointIconTransform()), points,
                                            icon, {});
  Model->Release();
}
