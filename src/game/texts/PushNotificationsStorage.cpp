#include "game/texts/PushNotificationsStorage.h"

PushNotificationsStorage& PushNotificationsStorage::Get() { return Run::Get<PushNotificationsStorage>(); }
