#include "services/local/OutsideWorld.h"

#include "engine/base/Enumerators.h"
#include "engine/base/Log.h"
#include "engine/device/Network.h"
#include "engine/device/SystemQuestions.h"
#include "engine/tasks/Loop.h"
#include "services/Settings.h"

namespace {

constexpr double kRequestSeconds = 0.3;

enum class Answer { No, Yes };

template <class E>
E ReadChoice(const char* variable, E fallback) {
  std::string text = Settings::Read(variable, "");
  if (text.empty()) return fallback;
  if (auto choice = FindEnumerator(EnumeratorList<E>(), text)) return E(*choice);
  Log::Error("{} can't be {}", variable, text);
  return fallback;
}
bool IsYes(const char* variable) { return ReadChoice(variable, Answer::Yes) == Answer::Yes; }

}  // namespace

OutsideWorld::OutsideWorld()
    : payment(ReadChoice("RESTAURANT_PAYMENT", Payment::Pays)),
      agrees(SystemQuestions::Get().playerAgrees),
      watchesToEnd(IsYes("RESTAURANT_WATCHES_TO_END")),
      keepsSubscriptions(IsYes("RESTAURANT_KEEPS_SUBSCRIPTIONS")),
      areServicesUp(IsYes("RESTAURANT_SERVICES_UP")),
      account(Settings::Read("RESTAURANT_ACCOUNT", "cook-1")),
      configuration(Settings::Read("RESTAURANT_CONFIGURATION", "")) {
  if (!IsYes("RESTAURANT_AGREES")) agrees = false;
}

Task<Outcome<>> OutsideWorld::Reach() {
  co_await RealSeconds(kRequestSeconds);
  if (areServicesUp && Network::Get().assumed.value_or(true)) co_return {};
  co_return std::unexpected("the service can't be reached");
}
