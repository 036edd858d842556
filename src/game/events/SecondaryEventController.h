// Gives the tokens of the seasonal events. Whoever has some to give comes by here:
//
//   int tokens = SecondaryEventController::AddTokens(&SecondaryEventData::adTokenCount);
//   SecondaryEventWindows::Get().LetTokensFly(tokens, place);
#pragma once
#include "game/events/SecondaryEventStorage.h"

namespace SecondaryEventController {

// Whether the events of that type can be seen where the player is.
bool AreEventButtonsActive(SecondaryEventType type);

// Whose tokens are shown where some are to be had: the first that runs. Null: there are none now.
const SecondaryEventData* FindFillingEvent();

// To each event that runs, as many, or as many as its own row says; answers how many in all.
int AddTokens(int tokenCount);
int AddTokens(int SecondaryEventData::* tokenCount);

bool TryAddTokenBonus(int tokenCount, int benchLevel);  // false: a bench's level brings none

}  // namespace SecondaryEventController
