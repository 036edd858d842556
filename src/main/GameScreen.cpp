#include "main/GameScreen.h"

#include "engine/base/Log.h"
#include "engine/device/DeviceScreen.h"
#include "engine/render/Stage.h"
#include "engine/ui/ScreenRoot.h"

void GameScreen::Fit() {
  device.ReadSize();
  auto [left, top, right, bottom] = DeviceScreen::Get().covered;
  ScreenRoot::Get().SetWindow({float(device.Width()), float(device.Height())}, {left, top, right, bottom});
}

void GameScreen::Draw() {
  device.BeginFrame();
  Stage::Get().DrawPictures(world);
  auto& shown = ScreenRoot::Get().Paint();
  Stage::Get().DrawWindow(world, {float(device.Width()), float(device.Height())}, shown.Covered());
  canvas.Draw(shown);
  if (auto picture = std::exchange(file, ""); !picture.empty()) {
    device.ReadPixels().SavePng(picture);
    Log::Info("Screenshot: {}", picture);
  }
  device.Present();
}
