// The game as a program: its window, its frames and its end.
#include <chrono>
#include <cstdlib>
#include <thread>

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/device/DeviceFolders.h"
#include "engine/input/SystemEvents.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/canvas/CanvasRenderer.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "services/Settings.h"

using Clock = std::chrono::steady_clock;

namespace {

constexpr std::chrono::duration<double> kFrame(1 / 60.);

class Screen {
 public:
  explicit Screen(GraphicsDevice& device) : device(device) {
    Loop::On(Step::Layout, [this] { Fit(); });
    Loop::On(Step::Draw, [this] { Draw(); });
  }

  void SaveNextFrame(std::string file) { pictureFile = std::move(file); }

 private:
  void Fit() { ScreenRoot::Get().SetWindow({float(device.Width()), float(device.Height())}); }
  void Draw() {
    device.BeginFrame();
    canvas.Draw(ScreenRoot::Get().Paint());
    if (auto file = std::exchange(pictureFile, ""); !file.empty()) {
      device.ReadPixels().SavePng(file);
      Log::Info("Screenshot: {}", file);
    }
    device.Present();
  }

  GraphicsDevice& device;
  CanvasRenderer canvas;
  std::string pictureFile;
};

// A window may set the pace by itself; offscreen nothing does.
void RunFrames() {
  auto& application = Run::Get<Application>();
  for (auto last = Clock::now(); !application.IsQuitting();) {
    auto now = Clock::now();
    Loop::Frame(std::chrono::duration<double>(now - last).count());
    last = now;
    std::this_thread::sleep_until(now + std::chrono::duration_cast<Clock::duration>(kFrame));
  }
}

}  // namespace

int main() {
  Run run;
  auto& home = Run::Get<Settings>().home;
  Run::Get<DeviceFolders>().SetHome(home);

  bool hasDisplay = std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
  if (!hasDisplay) Log::Info("There is no display: the game draws offscreen until it is ended (SIGTERM)");
  auto device = GraphicsDevice::Open({.title = "Restaurant", .offscreen = !hasDisplay});
  if (!device) return 1;
  SystemEvents::Begin();
  Screen screen(*device);

  Templates::Get().Create("LoaderWindow", ScreenRoot::Get())->SetActive(true);
  if (!hasDisplay) screen.SaveNextFrame(home + "/screenshot.png");
  RunFrames();
}
