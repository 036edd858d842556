#pragma once

// Part of a record that its copies do not take over: whoever listens to a record listens to that one alone.
template <class T>
struct NotCopied : T {
  NotCopied() = default;
  NotCopied(const NotCopied&) : T() {}
  NotCopied& operator=(const NotCopied&) { return *this; }
  using T::operator=;
};
