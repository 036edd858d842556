// Shows one quest: what to do, how far it is, and what it brings. Once it is done it turns into a green
// button that collects the reward. Before, a tap helps the player on.
#pragma once
#include "engine/ui/Bar.h"
#include "engine/ui/Element.h"
#include "engine/ui/Text.h"
#include "quests/Quest.h"

class QuestPanel : public Component {
 public:
  Event<> OnCollect;  // a tap on a quest that is done

  void Init(const QuestData* data);  // null: there is none
  void InitView();                   // as far as it is now
  bool HasQuest() const { return quest.has_value(); }
  Quest& Current() { return *quest; }
  void ShowReward();  // the player was given it: it flies home, or the chest opens
  void Click();

  bool IsClicked = false;  // for the tutorial

  void OnCreate() override;
  void OnEnable() override { LetShine(); }

  bool showsSingle = false;  // writes "1" beside a reward of which there is one
  SpriteRef investorIcon, upgradeIcon, finalReward;
  Ref<Element> progressStateGO, rewardStateGO;
  Ref<Picture> icon, iconReward, rewardStateIconReward;
  Ref<Text> title, progressText, rewardStateRewardCount;
  Ref<Bar> progress;
  FIELDS(showsSingle, investorIcon, upgradeIcon, finalReward, progressStateGO, rewardStateGO, icon,
         iconReward, rewardStateIconReward, title, progressText, rewardStateRewardCount, progress)
  OPERATIONS(Click)

 private:
  void LetShine();
  void InitState();
  void InitTitle();
  void InitIcon();
  void InitProgress();
  void InitReward();

  std::optional<Quest> quest;
};
