// Written text. One reader at a time has the keyboard; on a phone it is on the screen while somebody reads.
#pragma once
#include <string_view>

#include "engine/base/Run.h"

enum class EditKey {
  Enter,
  Backspace,
  Delete,
  Left,
  Right,
  Up,
  Down,
  Home,
  End,
  SelectAll,
  Copy,
  Cut,
  Paste,
  Tab
};

class KeyboardReader {
 public:
  virtual ~KeyboardReader() = default;
  virtual void OnText(std::string_view text) = 0;
  virtual void OnComposing(std::string_view) {}  // signs still being put together, as in Chinese
  virtual void OnEditKey(EditKey key) = 0;
  virtual void OnKeyboardClosed() {}  // also when somebody else took it
};

class Keyboard {
 public:
  static Keyboard& Get() { return Run::Get<Keyboard>(); }

  void Open(KeyboardReader& reader);
  void Close(KeyboardReader& reader);  // nothing if another one has it by now
  bool IsOpen() const { return reader; }

  // What the system reports, or a test.
  void Type(std::string_view text);
  void Compose(std::string_view text);
  void Press(EditKey key);

 private:
  KeyboardReader* reader = nullptr;
};
