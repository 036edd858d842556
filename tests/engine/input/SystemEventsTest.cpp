#include <SDL.h>
#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "engine/input/BackKey.h"
#include "engine/input/Keyboard.h"
#include "engine/input/SystemEvents.h"
#include "engine/input/Touches.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"

namespace {

SDL_Event Mouse(uint32_t type, int x, int y, uint32_t which = 0) {
  SDL_Event event{};
  event.type = type;
  if (type == SDL_MOUSEMOTION) {
    event.motion.which = which;
    event.motion.state = SDL_BUTTON_LMASK;
    event.motion.x = x;
    event.motion.y = y;
  } else {
    event.button.which = which;
    event.button.button = SDL_BUTTON_LEFT;
    event.button.x = x;
    event.button.y = y;
  }
  return event;
}

SDL_Event Key(SDL_Keycode code, uint16_t modifiers = 0) {
  SDL_Event event{};
  event.type = SDL_KEYDOWN;
  event.key.keysym.sym = code;
  event.key.keysym.mod = modifiers;
  return event;
}

struct Writer : KeyboardReader {
  std::string text;
  void OnText(std::string_view more) override { text += more; }
  void OnEditKey(EditKey key) override { text += "#" + std::to_string(int(key)); }
  void OnKeyboardClosed() override { text += "closed"; }
};

}  // namespace

TEST_CASE("the mouse is a finger; the copy that the system makes of a real finger is not") {
  Run run;
  auto& events = Run::Get<SystemEvents>();
  events.Take(Mouse(SDL_MOUSEBUTTONDOWN, 5, 6, SDL_TOUCH_MOUSEID));
  CHECK(Touches::Get().Count() == 0);
  events.Take(Mouse(SDL_MOUSEBUTTONDOWN, 10, 20));
  events.Take(Mouse(SDL_MOUSEMOTION, 12, 25));
  REQUIRE(Touches::Get().First());
  CHECK(Touches::Get().First()->position == Vector2{12, 25});
  CHECK(Touches::Get().First()->movement == Vector2{2, 5});
  events.Take(Mouse(SDL_MOUSEBUTTONUP, 12, 25));
  CHECK(Touches::Get().Count() == 0);
}

TEST_CASE("fingers get small numbers, and a lifted one's number is free again") {
  Run run;
  auto& events = Run::Get<SystemEvents>();
  std::string numbers;
  Subscriber subscriber;
  Touches::Get().changed.Subscribe(&subscriber,
                                   [&](const Touch& touch) { numbers += std::to_string(touch.finger); });
  for (auto [type, id] :
       {std::pair{SDL_FINGERDOWN, 700}, {SDL_FINGERDOWN, 900}, {SDL_FINGERUP, 700}, {SDL_FINGERDOWN, 901}}) {
    SDL_Event event{};
    event.type = type;
    event.tfinger.fingerId = id;
    events.Take(event);
  }
  CHECK(numbers == "0100");
}

TEST_CASE("the keyboard writes for one reader at a time") {
  Run run;
  auto& events = Run::Get<SystemEvents>();
  auto& keyboard = Keyboard::Get();
  Writer first, second;
  keyboard.Open(first);
  SDL_Event text{};
  text.type = SDL_TEXTINPUT;
  SDL_strlcpy(text.text.text, "ö", sizeof text.text.text);
  events.Take(text);
  events.Take(Key(SDLK_LEFT));
  events.Take(Key(SDLK_v, KMOD_LCTRL));
  auto cyrillic = Key(0x43c, KMOD_LCTRL);  // where others have their V
  cyrillic.key.keysym.scancode = SDL_SCANCODE_V;
  events.Take(cyrillic);
  events.Take(text);  // the system writes that letter, too
  auto released = Key(SDLK_LCTRL);
  released.type = SDL_KEYUP;
  events.Take(released);
  keyboard.Open(second);
  events.Take(text);
  CHECK(first.text == "ö#3#12#12closed");
  CHECK(second.text == "ö");
  keyboard.Close(first);
  CHECK(keyboard.IsOpen());
}

TEST_CASE("the back key asks the last who joined first") {
  Run run;
  auto& events = Run::Get<SystemEvents>();
  auto& back = BackKey::Get();
  std::string log;
  auto level = back.Push([&] { return log += "level ", true; });
  auto window = back.Push([&] { return log += "window ", false; });
  events.Take(Key(SDLK_AC_BACK));
  auto held = Key(SDLK_AC_BACK);
  held.key.repeat = 1;
  events.Take(held);
  CHECK(log == "window level ");
  window.End();
  events.Take(Key(SDLK_ESCAPE));
  CHECK(log == "window level level ");
  level.End();
  CHECK_FALSE(back.Press());
}

TEST_CASE("focus, pause and the window's end reach the application") {
  Run run;
  auto& events = Run::Get<SystemEvents>();
  auto& application = Application::Get();
  auto takeWindowEvent = [&](uint8_t kind) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = kind;
    events.Take(event);
  };
  takeWindowEvent(SDL_WINDOWEVENT_FOCUS_LOST);
  takeWindowEvent(SDL_WINDOWEVENT_MINIMIZED);
  CHECK_FALSE(application.HasFocus());
  CHECK(application.IsPaused());
  Loop::Frame(1);
  CHECK(Time::Now() == 0);
  takeWindowEvent(SDL_WINDOWEVENT_RESTORED);
  CHECK_FALSE(application.IsPaused());
  takeWindowEvent(SDL_WINDOWEVENT_MINIMIZED);
  takeWindowEvent(SDL_WINDOWEVENT_MAXIMIZED);  // as it was before
  CHECK_FALSE(application.IsPaused());
  Loop::Frame(1);
  CHECK(Time::Now() == 1);

  application.SetCovered(true);  // by a payment page, whose window has the focus now
  takeWindowEvent(SDL_WINDOWEVENT_FOCUS_GAINED);
  CHECK_FALSE(application.HasFocus());
  application.SetCovered(false);
  CHECK(application.HasFocus());

  SDL_Event quit{};
  quit.type = SDL_QUIT;
  events.Take(quit);
  CHECK(application.IsQuitting());
}

TEST_CASE("a game that is closing stands still, whatever happens to its window") {
  Run run;
  auto& events = Run::Get<SystemEvents>();
  auto closing = Application::Get().closing.Subscribe([] {});
  SDL_Event event{};
  event.type = SDL_QUIT;
  events.Take(event);
  event.type = SDL_WINDOWEVENT;
  event.window.event = SDL_WINDOWEVENT_RESTORED;
  events.Take(event);
  CHECK(Application::Get().IsPaused());
}
