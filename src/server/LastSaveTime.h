// The time by the backend's clock up to which nothing on the backend is newer than what is stored here.
#pragma once

int LastSaveTime();
void SetLastSaveTime(int time);  // an earlier one, as of an answer that comes late, changes nothing
void ForgetLastSaveTime();       // the next start takes any save that the backend has
