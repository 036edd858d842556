#pragma once

// Removes all that the player had in the event that he played last, so that the next one begins from nothing.
void WipePreviousEventUserData();

// Removes the money, upgrades and quests of a level.
void WipeLevel(int levelId);
