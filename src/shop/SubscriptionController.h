// The pack that replaces advertisements and brings presents every day. The store says whether it runs; the
// player's record knows until when it is paid, and keeps the presents until they are taken. Only for players
// who pay with tickets.
//
// Its times are local ones, as the player's day begins at the player's midnight.
#pragma once
#include "engine/base/Event.h"
#include "engine/tasks/Task.h"
#include "game/shop/Shop.h"
#include "game/shop/SubscriptionUserStorage.h"

class SubscriptionController : public Subscriptions {
 public:
  static constexpr const char* AD_SKIP_PACK_SUBSCRIPTION_STORE_ID = "ad_skip_pack";

  static SubscriptionController& Get() { return Run::Get<SubscriptionController>(); }

  Event<> OnPresentsChanged;

  Task<> Init();  // once the records are loaded

  bool IsSubscriptionActive() override;
  void ResetSubscriptionData() override { nextQuestionToStore = 0; }  // it may have been renewed meanwhile
  bool IsSubscriptionExpired() const;                                 // or never bought
  int GetSubscriptionExpireTime() const;
  bool IsOnSale();

  void GiveFirstDay();  // it was bought
  bool CanHaveFirstTimeKit() const { return Record().firstSubscribeTime == 0; }
  const ShopKitData& GetFirstTimeKit() const;
  const ShopKitData& GetDailyKit() const;
  SubscriptionUserData& Record() const;

  static int LocalNow();

 private:
  void Tick();
  void FollowRenewal();
  void AddDailyBonus();
  void Save();

  bool _inited = false;
  double nextQuestionToStore = 0;
  Subscription ticks;
};
