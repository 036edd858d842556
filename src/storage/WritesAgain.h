#pragma once
#include "engine/base/Event.h"

namespace DBHelper {

// The database had refused rows, as it does on a full disk, and now takes them again. The game still has them.
Event<>& OnWritesAgain();
bool RefusesRows();  // some are still not written

}  // namespace DBHelper
