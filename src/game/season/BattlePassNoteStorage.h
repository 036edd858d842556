#pragma once
#include "game/base/BaseUserDataStorage.h"
#include "game/season/BattlePassProgress.h"

// The season's progress once more, beside the player's balances. The battle pass keeps its own record in the
// modules' database, which no transaction joins with theirs. So a prize and its mark, a payment and what it
// bought are written together here, and the next start completes the record from this note.
struct BattlePassNote : BaseUserData {
  static constexpr RecordNames kNames{"BattlePassNote", "battlePassNoteStorage"};
  BattlePassProgress progress;
  bool isOver = false;  // the season was paid out
  FIELDS(id, progress, isOver)
};

// There is one at most, with id 0.
class BattlePassNoteStorage : public BaseUserDataStorage<BattlePassNote> {
 public:
  static BattlePassNoteStorage& Get();

  BattlePassNote* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAdd(id, needCreateNew);
  }
  BattlePassNote* Find() const { return items.Find(0); }
  void Write(const BattlePassProgress& progress, bool isOver);
};
