#pragma once
#include "modules/ios_support/IAppTrackingTransparencyController.h"

// This platform asks nothing.
struct AppTrackingTransparencyController : IAppTrackingTransparencyController {
  Task<> ProcessShowAppTrackingWindow() override { return CompletedTask(); }
};
