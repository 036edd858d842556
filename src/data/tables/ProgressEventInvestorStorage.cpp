#include "data/tables/ProgressEventInvestorStorage.h"

ProgressEventInvestorStorage& ProgressEventInvestorStorage::Get() {
  return Run::Get<ProgressEventInvestorStorage>();
}
