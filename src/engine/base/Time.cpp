#include "engine/base/Time.h"

#include <algorithm>
#include <chrono>
#include <ctime>

#include "engine/base/Run.h"

namespace {

// A frame that took longer (a breakpoint, a sleeping laptop) must not throw everything across the room.
constexpr double kLongestFrame = 1;
constexpr int kSummerTime = 3600;

std::tm LocalTime(double utc) {
  auto time = std::time_t(utc);
  std::tm local{};
  localtime_r(&time, &local);
  return local;
}

double SystemUtc() {
  return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}
double SinceDeviceStarted() {
  timespec time{};
  clock_gettime(CLOCK_BOOTTIME, &time);
  return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

struct Clocks {
  double now = 0, realNow = 0;
  float delta = 0, realDelta = 0, scale = 1;
  uint64_t frame = 0;
  bool isPaused = false, byHand = false;
  double utc = 0, turnedBy = 0;
  double deviceStartedAt = SystemUtc() - SinceDeviceStarted();
  int zoneOffset = 0;
};

Clocks& Get() { return Run::Get<Clocks>(); }

}  // namespace

double Time::Now() { return Get().now; }
float Time::Delta() { return Get().delta; }
double Time::RealNow() { return Get().realNow; }
float Time::RealDelta() { return Get().realDelta; }
uint64_t Time::Frame() { return Get().frame; }
void Time::SetScale(float scale) { Get().scale = std::max(0.f, scale); }
void Time::SetPaused(bool paused) { Get().isPaused = paused; }

double Time::DeviceUtc() {
  auto& clocks = Get();
  return clocks.turnedBy + (clocks.byHand ? clocks.utc : SystemUtc());
}

double Time::SteadyUtc() {
  auto& clocks = Get();
  return clocks.byHand ? clocks.utc : clocks.deviceStartedAt + SinceDeviceStarted();
}

int Time::ZoneOffset() {
  auto& clocks = Get();
  if (clocks.byHand) return clocks.zoneOffset;
  std::tm local = LocalTime(SystemUtc());
  return int(local.tm_gmtoff) - (local.tm_isdst > 0 ? kSummerTime : 0);
}

int Time::WallClockOffset(double utc) {
  return Get().byHand ? Get().zoneOffset : int(LocalTime(utc).tm_gmtoff);
}

void Time::Advance(double realSeconds) {
  auto& clocks = Get();
  ++clocks.frame;
  clocks.utc += realSeconds;
  clocks.realNow += realSeconds;
  clocks.realDelta = float(realSeconds);
  clocks.delta = clocks.isPaused ? 0 : float(std::min(realSeconds, kLongestFrame) * clocks.scale);
  clocks.now += clocks.delta;
}

void Time::DriveByHand(double deviceUtc, int zoneOffset) {
  auto& clocks = Get();
  clocks.byHand = true;
  clocks.utc = deviceUtc;
  clocks.zoneOffset = zoneOffset;
}

void Time::TurnDeviceClock(double seconds) { Get().turnedBy += seconds; }
