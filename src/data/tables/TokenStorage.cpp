#include "data/tables/TokenStorage.h"

TokenStorage& TokenStorage::Get() { return Run::Get<TokenStorage>(); }
