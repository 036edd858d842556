#include "game/events/progress/ProgressEventInvestorStorage.h"

ProgressEventInvestorStorage& ProgressEventInvestorStorage::Get() {
  return Run::Get<ProgressEventInvestorStorage>();
}
