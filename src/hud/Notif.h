// News that slides in below the balances and goes by itself.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

struct BenchData;

class Notif : public Component {
 public:
  static void Show(const BenchData& dishOfTheDay);

  void OnCreate() override;

  FIELDS(_questObjects, _dishOfTheDayGO, _dishIcon, _dishName, _info)
  OPERATIONS(OnAnimationEnd)

 private:
  void Init(const BenchData& dishOfTheDay);
  void OnAnimationEnd() { Owner().Destroy(); }

  std::vector<Ref<Element>> _questObjects;
  Ref<Element> _dishOfTheDayGO;
  Ref<Picture> _dishIcon;
  Ref<Text> _dishName, _info;
};
