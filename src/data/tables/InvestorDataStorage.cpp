#include "data/tables/InvestorDataStorage.h"

InvestorDataStorage& InvestorDataStorage::Get() { return Run::Get<InvestorDataStorage>(); }
