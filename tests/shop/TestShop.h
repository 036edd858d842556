// A player in front of the shop, with the game's own tables and a store that can be paid in.
#pragma once
#include "TestHome.h"
#include "engine/base/Time.h"
#include "engine/device/Network.h"
#include "engine/tasks/Loop.h"
#include "game/GameTables.h"
#include "game/GiveRows.h"
#include "game/LoadViewTables.h"
#include "game/PlayerRecords.h"
#include "game/base/ServerTime.h"
#include "game/benches/LevelBenches.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "hud/buttons/LockedButton.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelController.h"
#include "services/local/OutsideWorld.h"
#include "shop/ShopController.h"

struct TestShop {
  static constexpr double kNow = 1'800'000'000;

  TestHome home;

  TestShop() { Begin(kNow); }
  void Begin(double now) {
    Time::DriveByHand(now);
    Network::Get().assumed = true;
    Utility::SetTimeDiffServer(0);
    InitDeployStorages();
    LoadViewTables();
    InitUserStorages();
    LockedButtonController::Get().RegisterButton(TutorialUnlockButtonType::ShopButton, shopButton);
  }
  // The level is there, and with it everything that can be given.
  void EnterLevel() {
    PlayerHelper::Get().Init();
    LevelHelper::Get().Init();
    ShopController::Get();
    LevelController::Get().OnLevelGameObjectLoaded.Raise();
  }
  void Restart() {
    double now = Time::DeviceUtc();
    home.Restart();
    Begin(now);
  }
  void Wait(double seconds) {
    for (; seconds > 0; seconds -= 0.25) Loop::Frame(0.25);
  }
  LockedButton shopButton;  // is open
  static const ShopSlotData& Slot(int id) { return *ShopSlotDataStorage::Get().GetObjectByID(id); }
  static double Hard() { return PlayerUserStorage::Get().GetHard().count; }
};
