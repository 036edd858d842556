#include "level/tables/Tips.h"

#include "app/HapticFeedbackController.h"
#include "engine/animation/Tween.h"
#include "engine/input/Touchable.h"
#include "engine/render/Collider.h"
#include "engine/render/ModelLibrary.h"
#include "engine/render/ModelView.h"
#include "engine/ui/ScreenRoot.h"
#include "game/level/LevelHelper.h"
#include "game/level/TipsHelper.h"
#include "game/money/CurrencyFlights.h"
#include "game/money/PlayerHelper.h"
#include "game/player/StatHelper.h"
#include "level/LevelNews.h"

COMPONENT(Tips)

Tips* Tips::Lay(SceneObject& table, Vector3 place) {
  auto* model = ModelView::Create(TipsHelper::GetTipsPrefab(), table);
  if (!model) return nullptr;
  auto& object = model->Owner();
  object.SetPosition(place);
  auto& tips = object.Add<Tips>();
  tips.myCurrency = Currency(TipsHelper::GetTipsCurrency());
  float reach = 0.35f * ModelLibrary::Get().Scale();  // small coins, large fingers
  object.Add<Collider>().box = {{-reach, 0, -reach}, {reach, reach, reach}};
  Touchable::Of(object).clicked.Subscribe(&tips, [&tips](const Touch&) { tips.TakeTips(); });
  LevelNews::Get().tipsLaid.Raise(tips);
  return &tips;
}

void Tips::AddCurrency(double value) {
  myCurrency = myCurrency + value;
  Owner().SetScale({1, 1, 1});
  Tween(this).Scale(Owner(), 1.25f, 0.1f).Scale(Owner(), 1, 0.2f, Ease::OutBack);
  grown.Raise(value);
}

void Tips::TakeTips() {
  if (std::exchange(isTaken, true)) return;
  HapticFeedbackController::Vibrate(VibrateStyle::Medium, false);
  CurrencyFlights::Get().CreateCurrencyTakeAnimation(myCurrency.type, myCurrency.ToPower(0),
                                                     ScreenRoot::Get().PointOver(Owner().WorldPosition()));
  if (myCurrency.type == CurrencyType::Soft) {
    StatHelper::SendGetSoftStat("tips", myCurrency);
    LevelHelper::Get().AddMoney(myCurrency);
  } else {
    PlayerHelper::Get().AddMoney(CurrencyType::EventToken, myCurrency.count, "tips");
  }
  LevelNews::Get().tipsTaken.Raise(*this);
  Owner().Destroy();
}
