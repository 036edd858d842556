#pragma once
#include "engine/base/Log.h"
#include "modules/example/IExampleModuleTools.h"
#include "ui/WindowController.h"

class ExampleModuleTools : public IExampleModuleTools {
 public:
  void Process() override { Log::Error(">>> ProcessTool1: {}", TypeName<WindowController>()); }
};
