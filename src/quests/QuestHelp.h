#pragma once

class Quest;

namespace QuestHelp {

// Brings the player to where he gets on with it.
void LeadTo(const Quest& quest);

}  // namespace QuestHelp
