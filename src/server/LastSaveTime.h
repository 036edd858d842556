// The time by the backend's clock up to which nothing on the backend is newer than what is stored here.
#pragma once

int LastSaveTime();
// An earlier one, as of an answer that comes late, changes nothing, and neither does one that can't be true.
void SetLastSaveTime(int time);
void ForgetLastSaveTime();  // the next start takes any save that the backend has

// Later than a day from now: it would hide all saves that follow.
bool CantBeSaveTime(int time);
