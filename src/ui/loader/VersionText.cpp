#include "ui/loader/VersionText.h"

#include "engine/device/DeviceInfo.h"

COMPONENT(VersionText)

void VersionText::OnCreate() { versionText->SetText("v" + DeviceInfo::Get().version); }
