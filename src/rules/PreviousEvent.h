#pragma once

// Removes all that the player had in the event that he played last, so that the next one begins from nothing.
void WipePreviousEventUserData();
