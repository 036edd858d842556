// A day of the login calendar: what it gives, and whether that can be taken, doubled or is done. A tap tells
// more about the gift.
#pragma once
#include "engine/animation/Animator.h"
#include "equipment/rewards/ShopKitSlotElement.h"
#include "game/days/MarathonController.h"
#include "game/days/MarathonStorage.h"

class MarathonCard : public Component {
 public:
  void Init(const MarathonData& day);
  int DayNom() const { return _data ? _data->dayNom : -1; }
  void ShowGift(const MarathonGift& gift);  // hops, and lets it fly to the HUD

  SHARED_FIELDS(Component, animator, dayNom, ticketStubDefaultColor, ticketStubTodayColor, ticketStubX2Color,
                ticketDefaultColor, ticketTodayColor, ticketX2Color, countRecievedColor, countTodayColor,
                countX2Color, countNextTimeColor, ticketStubImage, ticketImage, back, rewardIcon, rewardCount,
                pin, adPin, doneGO)
  OPERATIONS(CardClicked)

 protected:
  virtual void InitRewards(const std::vector<ShopKitElement>& rewards);
  virtual void InitColors(MarathonDayState state);
  virtual Vector2 PlaceOf(size_t reward) const;  // on the canvas
  void ShowInfo(size_t reward) const;

  Colour countRecievedColor, countTodayColor, countX2Color, countNextTimeColor;

 private:
  void CardClicked() { ShowInfo(0); }
  void Paint(Colour stub, Colour ticket, Colour count);

  Colour ticketStubDefaultColor, ticketStubTodayColor, ticketStubX2Color;
  Colour ticketDefaultColor, ticketTodayColor, ticketX2Color;
  Ref<Animator> animator;
  Ref<Text> dayNom, rewardCount;
  Ref<Picture> ticketStubImage, ticketImage, back, rewardIcon;
  Ref<Element> pin, adPin;
  std::vector<Ref<Element>> doneGO;
  const MarathonData* _data = nullptr;
};

// The seventh, with three gifts.
class MarathonLastDayCard : public MarathonCard {
 public:
  FIELDS(slots, plus, cageNextTimeColor, backNextTimeColor, cageTodayNotReceivedColor,
         backTodayNotReceivedColor, cageReceivedColor, backReceivedColor, cageReceivedAllColor,
         backReceivedAllColor, plusDefaultColor, plusReceivedColor)

 private:
  void InitRewards(const std::vector<ShopKitElement>& rewards) override;
  void InitColors(MarathonDayState state) override;
  Vector2 PlaceOf(size_t reward) const override;

  std::vector<Ref<ShopKitSlotElement>> slots;
  Ref<Picture> plus;
  Colour cageNextTimeColor, backNextTimeColor, cageTodayNotReceivedColor, backTodayNotReceivedColor;
  Colour cageReceivedColor, backReceivedColor, cageReceivedAllColor, backReceivedAllColor;
  Colour plusDefaultColor, plusReceivedColor;
};
