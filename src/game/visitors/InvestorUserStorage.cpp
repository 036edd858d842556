#include "game/visitors/InvestorUserStorage.h"

InvestorUserStorage& InvestorUserStorage::Get() { return Run::Get<InvestorUserStorage>(); }
