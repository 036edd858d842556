#include "data/tables/TestDataStorage.h"

TestDataStorage& TestDataStorage::Get() { return Run::Get<TestDataStorage>(); }
