// What coroutines have in common. A strand is an outermost coroutine together with all that it awaits: it is
// resumed, stopped and awaited as one. Everything here belongs to the main thread.
#pragma once
#include <coroutine>
#include <exception>
#include <memory>
#include <source_location>

// A node of an intrusive ring.
struct Link {
  Link *previous = this, *next = this;

  Link() = default;
  Link(const Link&) = delete;
  Link& operator=(const Link&) = delete;
  ~Link() { Leave(); }
  bool IsAlone() const { return next == this; }
  void Leave() {
    previous->next = next;
    next->previous = previous;
    previous = next = this;
  }
  void JoinBefore(Link& other) {
    Leave();
    previous = other.previous;
    next = &other;
    previous->next = this;
    other.previous = this;
  }
  void TakeAll(Link& from) {
    if (from.IsAlone()) return;
    next = from.next;
    previous = from.previous;
    next->previous = previous->next = this;
    from.next = from.previous = &from;
  }
};

class Strand;

// Stands in the frame of a suspended coroutine; when the frame goes, it leaves the list it waits in.
struct Waiter : Link {
  std::coroutine_handle<> coroutine;
  Strand* strand = nullptr;

  template <class Promise>
  void Suspend(std::coroutine_handle<Promise> handle, Link& list) {
    coroutine = handle;
    strand = handle.promise().strand;
    JoinBefore(list);
  }
  void Resume();
};

// Thrown at the await when what was awaited, or the token it was awaited with, is cancelled.
struct OperationCancelled : std::exception {
  const char* what() const noexcept override { return "cancelled"; }
};

class Strand : public std::enable_shared_from_this<Strand> {
 public:
  virtual ~Strand() = default;

  void Resume(std::coroutine_handle<> innermost);
  // Destroys the frames with all they hold; a strand that stops itself goes when its step is over.
  void Stop();
  // The same without waking who awaits it: for the end of a run.
  void Abandon();
  bool IsOver() const { return isOver; }

  Link waiters;  // who awaits the end of this strand

 protected:
  std::coroutine_handle<> outermost;
  void End();  // wakes the waiters, in the order in which they came

 private:
  void DestroyFrames();
  bool isRunning = false, isOver = false;
};

// The part of a promise that every coroutine type here has.
struct StrandPromise {
  Strand* strand = nullptr;
  std::source_location place;  // of the last await: where it hangs or failed

  template <class A>
  A&& await_transform(A&& awaited, std::source_location at = std::source_location::current()) {
    place = at;
    return static_cast<A&&>(awaited);
  }
};

// Logs a failure that nobody will hear of otherwise; a cancellation is none.
void ReportFailure(std::exception_ptr failure, const std::source_location& place);
