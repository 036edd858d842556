// The action of a story event: a line of tasks that ask for levels of its benches, one after the other. Each
// has a prize, and a better one for players who bought the premium.
#pragma once
#include "engine/base/Event.h"
#include "game/events/ActionStorage.h"
#include "game/events/ActionUserStorage.h"
#include "game/restaurants/CityStorage.h"

class ActionController {
 public:
  static ActionController& Get() { return Run::Get<ActionController>(); }

  using BenchLevels = std::map<int, int>;  // by the benches' ids

  Event<const ActionQuestData&> OnCompleted;  // its prizes are the player's
  Event<> OnChanged;                          // another task is current, or the premium was bought

  // Of the event that runs, whether the player is in it or not. All is empty without one.
  std::vector<const ActionQuestData*> quests() const;
  const ActionQuestData* currentQuest() const;  // null: all are done
  int CurrentQuestIndex() const;                // -1 then
  bool isPremActivate() const;
  int buyPremSlotId() const;  // the shop's slot that sells the premium
  int actionName() const;
  std::optional<ShopKitElement> NextPrize() const;
  std::optional<bool> IsQuestCompleted(int questId) const;  // none without an event
  // What the first tasks of a line have brought, of any event; the same things together.
  static std::vector<ShopKitElement> PrizesOf(int actionId, int completedQuests);

  // Of the restaurant that is played: what is reached is rewarded.
  void CheckQuests(const BenchLevels& levels);
  void BuyPrem();  // it was paid: the prizes of the tasks that are done come at once

 private:
  static const ActionData* Data();
  static std::vector<const ActionQuestData*> QuestsOf(const ActionData& action);
  static ActionUserData& Record(const ActionData& action);
  static const CityData* GetCity();
  static bool IsReached(const ActionQuestData& quest, const BenchLevels& levels);
  void RewardPlayer(const ActionQuestData& quest);
};
