#include "data/tables/PushNotificationsStorage.h"

PushNotificationsStorage& PushNotificationsStorage::Get() { return Run::Get<PushNotificationsStorage>(); }
