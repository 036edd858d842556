#pragma once

struct IExampleModuleTools {
  virtual ~IExampleModuleTools() = default;
  virtual void Process() = 0;  // logs who controls the windows
};
