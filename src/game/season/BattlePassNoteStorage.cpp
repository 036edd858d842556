#include "game/season/BattlePassNoteStorage.h"

BattlePassNoteStorage& BattlePassNoteStorage::Get() { return Run::Get<BattlePassNoteStorage>(); }

void BattlePassNoteStorage::Write(const BattlePassProgress& progress, bool isOver) {
  if (!_inited) return;
  auto& note = *GetDataOrCreateNew(0, true);
  note.progress = progress;
  note.isOver = isOver;
  UpdateItem(note);
}
