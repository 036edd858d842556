// The layer of the HUD in which bubbles hang over the level. It lets what happens there make them appear.
#pragma once
#include <deque>

#include "engine/base/TypeName.h"
#include "engine/objects/Scene.h"
#include "engine/ui/Templates.h"
#include "hud/bubbles/BaseBubble.h"

class Bench;
class BenchUpgradeBubble;
class MoneyGetForPartOfOrderBubble;

class BubbleLayerController : public Component, public Published<BubbleLayerController> {
 public:
  // A new one, in front of the others. Null while there is no HUD.
  template <class T>
  static T* Make(std::string_view address = TypeName<T>()) {
    auto* layer = Get();
    return layer ? Templates::Get().Create<T>(address, layer->Owner()) : nullptr;
  }

  void CreateMoneyGetBubble(Vector3 position, SpriteRef icon, double count, bool playSilent = false);
  void ReturnMoneyGetBubble(MoneyGetForPartOfOrderBubble& bubble);

  // The bubble of a bench opens, or closes. Going over to another bench, it only opens.
  Event<Bench&, bool> OnBenchUpgradeBubbleStateChanged;
  // As a tap on the bench does it. The camera makes room for the bubble.
  BenchUpgradeBubble* SetUpgradeBubbleBench(Bench& bench);
  BenchUpgradeBubble* CreateBenchBubble(Bench& bench);
  void HideBenchUpgradeBubble();
  bool BenchBubbleIsActive() const { return bool(openBench); }
  Bench* OpenBench() const { return openBench.Get(); }  // over which it stands

  void ClearBubbles();  // their level goes

  void OnCreate() override;

  float defaultBubbleHeight = 0, progressEventBubbleHeight = 0;  // of a bench's bubble over its sign
  FIELDS(defaultBubbleHeight, progressEventBubbleHeight)

 private:
  Ref<BenchUpgradeBubble> benchUpgradeBubble;
  Ref<Bench> openBench;                                            // over which it stands
  std::deque<Ref<MoneyGetForPartOfOrderBubble>> _moneyGetBubbles;  // idle; the one that waits longest first
};
