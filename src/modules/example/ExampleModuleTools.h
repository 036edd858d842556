#pragma once
#include "data/neighbours/Windows.h"
#include "engine/base/Log.h"
#include "modules/example/IExampleModuleTools.h"

class ExampleModuleTools : public IExampleModuleTools {
 public:
  void Process() override {
    Log::Error(">>> ProcessTool1: {}", Windows::Get().CurrentWindowControllerName());
  }
};
