// A tile that shows one thing that was won or is offered: its frame, how many, and one state for each kind of
// reward it can hold. A place that shows rewards derives a view (RewardViews.h) and says in SetView which
// state shows which kind:
//
//   void SimpleRewardView::SetView() {
//     Show<CurrencyReward>(currencyState) || Show<ChestReward>(chestState) ||
//     Show<BoosterReward>(boosterState);
//   }
//
// The states are in RewardStates.h.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/prizes/Rewards.h"

class ARewardView : public Component {
 public:
  void Init(RewardRef reward);  // null shows an empty frame
  const RewardRef& Reward() const { return reward; }

  void InitBackground(Colour outline, Colour background);
  void InitCount(const std::string& count);  // empty: there is none to show
  void InitCountColor(Colour colour) { countText->colour = colour; }
  void InitTextMaterial(const std::string& style);  // its size stays
  std::string RewardCount() const { return countText ? countText->GetText() : ""; }

  void ShowInfo();  // tells what the reward is

  SHARED_FIELDS(Component, outlineImage, innerBackgroundImage, countText, states)
  SHARED_OPERATIONS(Component, ShowInfo)

 protected:
  virtual void SetView() = 0;

  template <class R, class State>
  bool Show(const Ref<State>& state) {
    auto* shown = dynamic_cast<const R*>(reward.get());
    if (!shown) return false;
    state->Owner().SetActive(true);
    state->Init(*shown, *this);
    return true;
  }

  Ref<Picture> outlineImage, innerBackgroundImage;
  Ref<Text> countText;
  std::vector<Ref<Element>> states;

 private:
  RewardRef reward;
};
