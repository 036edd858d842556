#include "level/visitors/Investor.h"

#include "engine/input/Touchable.h"
#include "engine/render/Collider.h"
#include "engine/tasks/Loop.h"
#include "game/visitors/InvestorDataStorage.h"
#include "game/visitors/InvestorHelper.h"
#include "level/ClickManager.h"
#include "level/LevelNews.h"

COMPONENT(Investor)

void Investor::Come(const LevelPlan::Investor& described, bool isThere) {
  plan = described;
  for (Spot* end : {&plan.in.front(), &plan.out.back()}) *end = ClickManager::OutOfSight(*end);
  Appear(isThere ? plan.in.back() : plan.in.front(), ModelLibrary::Get().Make("investor.crowd"));
  Owner().Find<Collider>()->givesWay = false;  // he has an offer
  Touchable::Of(Owner()).clicked.Subscribe(this, [this](const Touch&) {
    if (isWaiting) LevelNews::Get().investorTouched.Raise();
  });
  StartRoutine(Visit(isThere));
}

Routine<> Investor::Visit(bool isThere) {
  if (!isThere) co_await WalkAlong(plan.in);
  co_await TurnTo(Owner().WorldPosition() + Vector3{0, 0, 1});
  InvestorHelper::SetInvestorOnPlace(plan.stays);  // a start of the level finds him there
  co_await MakeOffer();
  InvestorHelper::SetInvestorOnPlace(false);
  co_await WalkAlong(plan.out);
  Owner().Destroy();
}

Routine<> Investor::MakeOffer() {
  AtEnd leave([this] { Invite(false); });
  Invite(true);
  {
    AtEnd hide([this] { Show({}); });
    Show(VisitorTime::Of(InvestorDataStorage::Get().AfkTime(), InvestorDataStorage::Get().AfkTime()));
    co_await Until([&] { return isAnswered || offer->IsOver() || talk; });
  }
  co_await Until([&] { return isAnswered || !(plan.stays || talk); });
}

void Investor::Invite(bool invites) {
  GetAnimator().SetBool("Down", invites);
  isWaiting = invites;
  LevelNews::Get().investorWaits.Raise(*this, invites);
}

void Investor::Show(std::optional<VisitorTime> shown) {
  hasArrived = true;
  offer = shown;
  LevelNews::Get().visitorTimesChanged.Raise();
}
