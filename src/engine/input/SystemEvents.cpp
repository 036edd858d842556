#include "engine/input/SystemEvents.h"

#include <algorithm>

#include <SDL.h>

#include "engine/base/Run.h"
#include "engine/input/BackKey.h"
#include "engine/input/Keyboard.h"
#include "engine/input/Touches.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"

namespace {

constexpr int64_t kNobody = -1;
constexpr int kCommandKeys = KMOD_CTRL | KMOD_GUI;

Vector2 PixelsOf(uint32_t windowId) {
  int width = 0, height = 0;
  if (auto* window = SDL_GetWindowFromID(windowId)) SDL_GL_GetDrawableSize(window, &width, &height);
  return {float(width), float(height)};
}

// The mouse is reported in the window's own units, of which one may be several pixels.
Vector2 MousePlace(uint32_t windowId, int x, int y) {
  int width = 0, height = 0;
  if (auto* window = SDL_GetWindowFromID(windowId)) SDL_GetWindowSize(window, &width, &height);
  Vector2 place{float(x), float(y)};
  if (width == 0 || height == 0) return place;
  return place * PixelsOf(windowId) * Vector2{1.f / float(width), 1.f / float(height)};
}

double TimeOf(uint32_t timestamp) { return Time::RealNow() - double(SDL_GetTicks() - timestamp) / 1000; }

void TakeWindowEvent(const SDL_WindowEvent& event) {
  auto& application = Application::Get();
  switch (event.event) {
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      return application.SetFocus(true);
    case SDL_WINDOWEVENT_FOCUS_LOST:
      return application.SetFocus(false);
    case SDL_WINDOWEVENT_MINIMIZED:
      return application.SetPaused(true);
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED:  // also one that was so before it was minimised
      return application.SetPaused(false);
  }
}

// Keyboards for other alphabets copy and paste with the same keys.
int LatinLetter(const SDL_Keysym& key) {
  bool isLetter = key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z;
  return isLetter && key.sym > 127 ? 'a' + (key.scancode - SDL_SCANCODE_A) : key.sym;
}

void TakeKey(const SDL_KeyboardEvent& event) {
  auto& key = event.keysym;
  auto& keyboard = Keyboard::Get();
  if (key.mod & kCommandKeys) {
    switch (LatinLetter(key)) {
      case SDLK_a:
        return keyboard.Press(EditKey::SelectAll);
      case SDLK_c:
        return keyboard.Press(EditKey::Copy);
      case SDLK_x:
        return keyboard.Press(EditKey::Cut);
      case SDLK_v:
        return keyboard.Press(EditKey::Paste);
    }
  }
  switch (key.sym) {
    case SDLK_AC_BACK:
    case SDLK_ESCAPE:
      if (!event.repeat) BackKey::Get().Press();  // one window for each press
      return;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
      return keyboard.Press(EditKey::Enter);
    case SDLK_TAB:
      return keyboard.Press(EditKey::Tab);
    case SDLK_BACKSPACE:
      return keyboard.Press(EditKey::Backspace);
    case SDLK_DELETE:
      return keyboard.Press(EditKey::Delete);
    case SDLK_LEFT:
      return keyboard.Press(EditKey::Left);
    case SDLK_RIGHT:
      return keyboard.Press(EditKey::Right);
    case SDLK_UP:
      return keyboard.Press(EditKey::Up);
    case SDLK_DOWN:
      return keyboard.Press(EditKey::Down);
    case SDLK_HOME:
      return keyboard.Press(EditKey::Home);
    case SDLK_END:
      return keyboard.Press(EditKey::End);
  }
}

}  // namespace

void SystemEvents::Begin() {
  auto& events = Run::Get<SystemEvents>();
  Loop::On(Step::Input, [&events] {
    SDL_Event event;
    while (SDL_PollEvent(&event)) events.Take(event);
  });
}

int SystemEvents::NumberOf(int64_t systemFinger) {
  auto place = std::ranges::find(fingers, systemFinger);
  if (place == fingers.end()) place = std::ranges::find(fingers, kNobody);
  if (place == fingers.end()) place = fingers.insert(place, kNobody);
  *place = systemFinger;
  return int(place - fingers.begin());
}

void SystemEvents::Take(const SDL_Event& event) {
  if (Application::Get().IsClosing()) return;  // what the player sees is only the last picture
  auto& touches = Touches::Get();
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: {
      auto& button = event.button;
      if (button.which == SDL_TOUCH_MOUSEID || button.button != SDL_BUTTON_LEFT)
        return;  // a finger reports itself
      Vector2 place = MousePlace(button.windowID, button.x, button.y);
      if (event.type == SDL_MOUSEBUTTONDOWN) return touches.Press(0, place, TimeOf(button.timestamp));
      return touches.Lift(0, place, TimeOf(button.timestamp));
    }
    case SDL_MOUSEMOTION: {
      auto& motion = event.motion;
      if (motion.which == SDL_TOUCH_MOUSEID || !(motion.state & SDL_BUTTON_LMASK)) return;
      return touches.Move(0, MousePlace(motion.windowID, motion.x, motion.y), TimeOf(motion.timestamp));
    }
    case SDL_MOUSEWHEEL:
      return touches.TurnWheel(MousePlace(event.wheel.windowID, event.wheel.mouseX, event.wheel.mouseY),
                               event.wheel.preciseY);
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: {
      auto& finger = event.tfinger;
      Vector2 place = Vector2{finger.x, finger.y} * PixelsOf(finger.windowID);
      int number = NumberOf(finger.fingerId);
      if (event.type == SDL_FINGERDOWN) return touches.Press(number, place, TimeOf(finger.timestamp));
      if (event.type == SDL_FINGERMOTION) return touches.Move(number, place, TimeOf(finger.timestamp));
      fingers[size_t(number)] = kNobody;
      return touches.Lift(number, place, TimeOf(finger.timestamp));
    }
    case SDL_TEXTINPUT:
      if (!isCommand) Keyboard::Get().Type(event.text.text);
      return;
    case SDL_TEXTEDITING:
      return Keyboard::Get().Compose(event.edit.text);
    case SDL_KEYUP:
    case SDL_KEYDOWN:
      isCommand = event.key.keysym.mod & kCommandKeys;
      if (event.type == SDL_KEYDOWN) TakeKey(event.key);
      return;
    case SDL_WINDOWEVENT:
      return TakeWindowEvent(event.window);
    case SDL_APP_DIDENTERBACKGROUND:
      return Application::Get().SetPaused(true);
    case SDL_APP_WILLENTERFOREGROUND:
      return Application::Get().SetPaused(false);
    case SDL_QUIT:
      return Application::Get().Close();
    case SDL_APP_TERMINATING:
      return Application::Get().Quit();
  }
}
