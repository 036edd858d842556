// Carries the system's events into the running game: fingers and the mouse, keys, the window's focus and end.
#pragma once
#include <cstdint>
#include <vector>

union SDL_Event;

class SystemEvents {
 public:
  static void Begin();  // from now on, at the start of every frame
  void Take(const SDL_Event& event);

 private:
  int NumberOf(int64_t systemFinger);

  std::vector<int64_t> fingers;  // the system's numbers of those on the screen; ours is the place in the list
  bool isCommand = false;        // Ctrl is held: the letter with it is no text
};
