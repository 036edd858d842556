#include "engine/tasks/Strand.h"

#include <utility>

#include "engine/base/Log.h"

void Waiter::Resume() {
  Leave();
  strand->Resume(coroutine);
}

void Strand::Resume(std::coroutine_handle<> innermost) {
  auto keptAlive = shared_from_this();
  isRunning = true;
  innermost.resume();
  isRunning = false;
  if (isOver) {
    DestroyFrames();  // it was stopped meanwhile
  } else if (outermost.done()) {
    DestroyFrames();
    End();
  }
}

void Strand::Stop() {
  if (isOver) return;
  auto keptAlive = shared_from_this();
  if (!isRunning) DestroyFrames();
  End();
}

void Strand::Abandon() {
  auto keptAlive = shared_from_this();
  isOver = true;
  DestroyFrames();
}

void Strand::DestroyFrames() {
  if (auto frame = std::exchange(outermost, nullptr)) frame.destroy();
}

void Strand::End() {
  isOver = true;
  Link woken;
  woken.TakeAll(waiters);
  while (!woken.IsAlone()) static_cast<Waiter*>(woken.next)->Resume();
}

void ReportFailure(std::exception_ptr failure, const std::source_location& place) {
  // A task that was completed by hand has no place.
  auto where = place.line() ? fmt::format("{}:{}", place.file_name(), place.line()) : "";
  try {
    std::rethrow_exception(std::move(failure));
  } catch (const OperationCancelled&) {
  } catch (const std::exception& exception) {
    Log::LogException(exception, where);
  } catch (...) {
    Log::Error("{}: failed", where);
  }
}
