#include "game/money/TokenStorage.h"

TokenStorage& TokenStorage::Get() { return Run::Get<TokenStorage>(); }
