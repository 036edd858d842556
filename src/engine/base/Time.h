// The game's clocks. All follow one source, which a test can drive by hand.
#pragma once
#include <cstdint>

class Time {
 public:
  static double Now();      // game seconds: scaled, and standing still while the game is paused
  static float Delta();     // game seconds since the frame before
  static double RealNow();  // unscaled seconds since the run began
  static float RealDelta();
  static uint64_t Frame();  // the number of the current frame

  static void SetScale(float scale);
  static void SetPaused(bool paused);  // while the application is in the background

  static double DeviceUtc();  // the device's own clock, in seconds since 1970; the player can set it wrong
  static double SteadyUtc();  // the same as the run found it: nobody turns it since, and it goes on in sleep
  static int ZoneOffset();    // seconds to add to UTC for the device's standard local time
  static int WallClockOffset(double utc);  // for what the clocks there show at that moment, in summer too

  static void Advance(double realSeconds);  // once a frame, before anything else
  // From now on device time moves only with Advance.
  static void DriveByHand(double deviceUtc, int zoneOffset = 0);
  static void TurnDeviceClock(double seconds);  // as the player can; no time passes
};
