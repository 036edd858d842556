// The currencies that belong to the player and not to a level. What was given but still flies to the HUD is
// withheld from what the HUD shows.
#pragma once
#include <string>

#include "engine/base/Observable.h"
#include "engine/base/Run.h"
#include "game/base/Currency.h"

class PlayerHelper : Subscriber {
 public:
  static PlayerHelper& Get() { return Run::Get<PlayerHelper>(); }

  static constexpr int FreeAdCooldownTime = 600;  // seconds between two free rewards for advertisements

  void Init();  // takes the balances from the player's record, and keeps them there from now on
  bool IsInited() const { return isInited; }

  const Observable<Currency>& MyHardProperty() const { return MyHard; }
  const Observable<Currency>& MyHardWithholdProperty() const { return MyHardWithhold; }
  const Observable<Currency>& EventTokensProperty() const { return EventTokens; }
  const Observable<Currency>& EventTokensWithholdProperty() const { return EventTokensWithhold; }
  const Observable<Currency>& TicketsProperty() const { return Tickets; }
  const Observable<Currency>& TicketsWithholdProperty() const { return TicketsWithhold; }
  const Observable<Currency>& SkinTokensProperty() const { return SkinTokens; }
  const Observable<Currency>& EliteSkinTokensProperty() const { return EliteSkinTokens; }

  // Null for a currency that is not kept, or not withheld, here. Such a currency is never changed either.
  const Currency* GetMyMoney(CurrencyType type);
  const Currency* GetWithhold(CurrencyType type);

  void AddMoney(CurrencyType type, double count, const std::string& placement, int chestId = -1);
  void WithholdMoney(CurrencyType type, double count);
  void RemoveWithhold(CurrencyType type, double count);
  void ResetWithhold();

  // Advertisement tickets are only spent one at a time.
  bool CanBuy(CurrencyType type, double price);
  void SpendMoney(CurrencyType type, double count);
  void SpendTicket(const std::string& placement);
  // Pays the price, or else tells how much of the currency is missing: the shop offers that.
  bool TryBuy(CurrencyType type, double price);
  Event<CurrencyType, double> OnMissing;

  bool LvlReached(int lvlToReach) const;
  void TryUpdateFreeChestTimers();  // each day begins with all free chests

 private:
  Observable<Currency>* Balance(CurrencyType type);
  Observable<Currency>* Withhold(CurrencyType type);

  bool isInited = false;
  Observable<Currency> MyHard{Currency(CurrencyType::Hard)};
  Observable<Currency> MyHardWithhold{Currency(CurrencyType::Hard)};
  Observable<Currency> EventTokens{Currency(CurrencyType::EventToken)};
  Observable<Currency> EventTokensWithhold{Currency(CurrencyType::EventToken)};
  Observable<Currency> Tickets{Currency(CurrencyType::AdTicket)};
  Observable<Currency> TicketsWithhold{Currency(CurrencyType::AdTicket)};
  Observable<Currency> SkinTokens{Currency(CurrencyType::SkinToken)};
  Observable<Currency> EliteSkinTokens{Currency(CurrencyType::EliteSkinToken)};
};
