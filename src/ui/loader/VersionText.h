#pragma once
#include "engine/ui/Text.h"

class VersionText : public Component {
 public:
  void OnCreate() override;
  FIELDS(versionText)

 private:
  Ref<Text> versionText;
};
