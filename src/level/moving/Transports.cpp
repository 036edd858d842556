#include "level/moving/Transports.h"

#include "engine/animation/Tween.h"
#include "engine/render/ModelView.h"
#include "level/LevelScene.h"

COMPONENT(Transports)

void Transports::Place(const std::vector<LevelPlan::Rails>& plan) {
  for (auto& rails : plan) {
    std::vector<Vector3> way;
    for (auto& point : rails.way) way.push_back(LevelScene::ToWorld(point));
    paths[rails.name] = {rails.way.front(), rails.way.back(), Track(way)};
  }
}

// Several tracks may have the same rails. A cart that comes along them is faster than one that sets out.
bool Transports::IsStartFree(const Path& path) const {
  constexpr float kAhead = 2.4f, kBehind = 5;
  const Vector3 start = path.way.PlaceAt(0);
  return std::ranges::none_of(Owner().Children(), [&](auto* cart) {
    Vector3 way = start - cart->Position();
    bool comes = Dot(way, cart->Turn() * Vector3{0, 0, 1}) > 0;
    return cart->IsActive() && way.Length() < (comes ? kBehind : kAhead) * ModelLibrary::Get().Scale();
  });
}

SceneObject& Transports::GetTransport(Path& path) {
  if (parked.empty()) {
    auto& made = Owner().AddChild("cart");
    made.Add<ModelView>().Show(ModelLibrary::Get().Make("cart", {{"tint", "coral"}}));
    parked.push_back(&made);
  }
  auto& cart = *parked.back();
  parked.pop_back();
  cart.SetActive(true);
  cart.SetPosition(path.way.PlaceAt(0));
  cart.SetTurn(path.way.FacingAt(0, 1));
  cart.SetScale({0, 0, 0});
  Tween(&cart).Scale(cart, 1, 0.25f, Ease::OutBack);
  return cart;
}

void Transports::ReturnTransport(SceneObject& cart) {
  cart.SetActive(false);
  parked.push_back(&cart);
}
