// The loading window, until its own class exists.
#pragma once
#include "data/neighbours/Windows.h"
#include "engine/tasks/Routine.h"
#include "engine/ui/Element.h"

class FirstLoader : public Windows {
 public:
  void ShowLoader(ELoaderAppearanceReason reason) override;
  void HideLoader(ELoaderAppearanceReason reason) override;
  bool IsLoaderShown() override { return bool(window); }
  void SetConnectingActive(bool isActive) override;

 private:
  int reasons = 0;
  Ref<Element> window;
  Routines closing;
};
