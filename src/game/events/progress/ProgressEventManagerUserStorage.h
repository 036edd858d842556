#pragma once
#include "engine/base/Event.h"
#include "game/base/BaseUserDataStorage.h"
#include "game/base/NotCopied.h"

// A manager of a progress event. Changes tell and write the record, but for the goods and their time, which
// change too often: they are written with the next other change or by Save.
struct ProgressEventManagerUserData : BaseUserData {
  static constexpr RecordNames kNames{"ProgressEventManagerUserData", "progressEventManagerUserStorage"};
  NotCopied<Event<int>> OnLevelChanged;
  NotCopied<Event<int>> OnCardsChanged;
  NotCopied<Event<int>> OnGoodCountChanged;
  NotCopied<Event<bool>> OnIsAutomatedChanged;
  NotCopied<Event<>> OnSomethingChanged;

  ProgressEventManagerUserData() = default;
  ProgressEventManagerUserData(int id, int lastCollectTime) : lastCollectTime(lastCollectTime) {
    this->id = id;
  }

  int ID() const { return id; }
  int Level() const { return level; }  // 0: not hired
  void SetLevel(int value);
  int CardCount() const { return cardCount; }  // towards the next level
  void SetCardCount(int value);
  int LastCollectTime() const { return lastCollectTime; }
  int GoodCount() const { return goodCount; }
  void SetGoodCount(int value);
  bool IsAutomated() const { return isAutomated; }
  void SetIsAutomated(bool value);

  void ResetLevelEventSubscribers() { OnLevelChanged.EndSubscriptions(); }

  void Fields(Archive& archive) {
    VISIT(id)
    archive("ID", id, {.kind = FieldKind::Property});
    archive("level", level, {.general = "Level"});
    archive("cardCount", cardCount, {.general = "CardCount"});
    archive("lastCollectTime", lastCollectTime, {.general = "LastCollectTime"});
    archive("goodCount", goodCount, {.general = "GoodCount"});
    archive("isAutomated", isAutomated, {.general = "IsAutomated"});
  }

 private:
  int level = 0;
  int cardCount = 0;
  int lastCollectTime = 0;
  int goodCount = 0;
  bool isAutomated = false;
};

class ProgressEventManagerUserStorage : public BaseUserDataStorage<ProgressEventManagerUserData>, Subscriber {
 public:
  static ProgressEventManagerUserStorage& Get();

  // None for ids below 0. A new record is written with its first change.
  ProgressEventManagerUserData* GetDataOrCreateNew(int id, bool needCreateNew) override;
  ProgressEventManagerUserData* GetById(int id) { return GetDataOrCreateNew(id, true); }
  void Save(ProgressEventManagerUserData& data) { UpdateItem(data); }

 protected:
  void OnCreatedNewData(ProgressEventManagerUserData& data) override;
};
