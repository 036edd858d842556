#include "hud/bubbles/BubbleLayerController.h"

#include "data/tables/CurrencyStorage.h"
#include "hud/bubbles/MoneyGetForPartOfOrderBubble.h"
#include "level/LevelNews.h"
#include "level/Order.h"

COMPONENT(BubbleLayerController)

void BubbleLayerController::OnCreate() {
  auto& news = LevelNews::Get();
  news.dishSold.Subscribe(this, [this](const Order& dish) {
    auto coin = CurrencyStorage::Get().GetSpriteByType(CurrencyType::Soft);
    if (dish.dish) CreateMoneyGetBubble(dish.dish->WorldPosition(), std::move(coin), dish.price);
  });
}

void BubbleLayerController::CreateMoneyGetBubble(Vector3 position, SpriteRef icon, double count,
                                                 bool playSilent) {
  Ref<MoneyGetForPartOfOrderBubble> bubble;
  if (!_moneyGetBubbles.empty()) {
    bubble = _moneyGetBubbles.front();
    _moneyGetBubbles.pop_front();
  }
  if (!bubble) bubble = Make<MoneyGetForPartOfOrderBubble>();
  if (!bubble) return;
  bubble->Init(position, std::move(icon), count, playSilent);
  bubble->Owner().SetSiblingIndex(Owner().Children().size() - 1);
}

void BubbleLayerController::ReturnMoneyGetBubble(MoneyGetForPartOfOrderBubble& bubble) {
  bubble.Owner().SetActive(false);
  _moneyGetBubbles.push_back(&bubble);
}
