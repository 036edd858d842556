#include "game/TestDataStorage.h"

TestDataStorage& TestDataStorage::Get() { return Run::Get<TestDataStorage>(); }
