#include "game/visitors/InvestorDataStorage.h"

InvestorDataStorage& InvestorDataStorage::Get() { return Run::Get<InvestorDataStorage>(); }
