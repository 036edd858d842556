#include "data/player/InvestorUserStorage.h"

InvestorUserStorage& InvestorUserStorage::Get() { return Run::Get<InvestorUserStorage>(); }
