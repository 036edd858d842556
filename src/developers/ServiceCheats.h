// Opens windows that are seldom seen, shows counters, and forgets what services and devices remember.
#pragma once
#include "engine/ui/Text.h"

namespace DataManagement {
class IStoragesContainer;
}

class ServiceCheats : public Component {
 public:
  void Construct(DataManagement::IStoragesContainer& container) { storagesContainer = &container; }
  void OnCreate() override { ShowStates(); }

  void ShowComicsWindow(int comicsId);
  void ShowInertWindow();
  void OpenUpdateWindow();
  void OnShowRateUsClick();
  void OnChangeFpsClick();
  void OnSoftEarnClick();
  void TestAdConsent();
  void ForceUpdateFBConfig();
  void CheckFBToken();
  void WipePlayer();

  FIELDS(changeFpsText, softEarnText)
  OPERATIONS(ShowComicsWindow, ShowInertWindow, OpenUpdateWindow, OnShowRateUsClick, OnChangeFpsClick,
             OnSoftEarnClick, TestAdConsent, ForceUpdateFBConfig, CheckFBToken, WipePlayer)

 private:
  void ShowStates();

  DataManagement::IStoragesContainer* storagesContainer = nullptr;
  Ref<Text> changeFpsText, softEarnText;
};
