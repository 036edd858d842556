// What chests, stages and levels give: a set of records, each of a kind of its own.
#pragma once
#include <memory>
#include <vector>

#include "game/base/Currency.h"

struct ShopKitElement;

struct RewardData {
  double count = 0;
  int sortedPriority = 0;
  FIELDS(count, sortedPriority)

  RewardData() = default;
  explicit RewardData(double count) : count(count) {}
  virtual ~RewardData() = default;
  static int Sort(const RewardData& left, const RewardData& right);
};
using RewardRef = std::shared_ptr<RewardData>;

// Each kind has an order: below 0 puts this record before the other. Use only "below 0", because chests of
// equal rank answer 1 both ways.
struct CurrencyReward : RewardData {
  CurrencyType type = CurrencyType::Soft;
  int min = 0;
  int max = 0;
  FIELDS_AFTER(RewardData, type, min, max)

  CurrencyReward() = default;
  CurrencyReward(CurrencyType type, double count) : RewardData(count), type(type) {}
  int CompareTo(const CurrencyReward* other) const;
};

struct ManagerCardReward : RewardData {
  int managerId = 0;
  int chance = 0;
  FIELDS_AFTER(RewardData, managerId, chance)

  ManagerCardReward() = default;
  ManagerCardReward(int managerId, double count) : RewardData(count), managerId(managerId) {}
  int CompareTo(const ManagerCardReward* other) const;
};

enum class EBoosterType : uint8_t { X2 = 1, X5, SkipTime };

struct BoosterReward : RewardData {
  EBoosterType type{};
  FIELDS_AFTER(RewardData, type)

  BoosterReward() = default;
  BoosterReward(EBoosterType type, double count) : RewardData(count), type(type) {}
  int CompareTo(const BoosterReward* other) const;
};

struct ChestReward : RewardData {
  int id = 0;
  FIELDS_AFTER(RewardData, id)

  ChestReward() = default;
  ChestReward(int id, double count) : RewardData(count), id(id) {}
  int CompareTo(const ChestReward* other) const;
};

struct EquipmentReward : RewardData {
  int equipmentId = 0;
  int grade = 0;
  int level = 0;
  int chance = 0;
  FIELDS_AFTER(RewardData, equipmentId, grade, level, chance)

  EquipmentReward() = default;
  EquipmentReward(int equipmentId, int grade) : equipmentId(equipmentId), grade(grade) {}
  int CompareTo(const EquipmentReward* other) const;
};

struct SkinReward : RewardData {
  int id = 0;
  FIELDS_AFTER(RewardData, id)

  int CompareTo(const SkinReward* other) const;
};

enum class SpecialRewardType : uint8_t { None, AdSkip, X2, EventPremium, MoneyBox, X4 };

struct SpecialReward : RewardData {
  SpecialRewardType type = SpecialRewardType::None;
  FIELDS_AFTER(RewardData, type)

  int CompareTo(const SpecialReward* other) const;
};

// Records are shared: a copy of the set, and all lists made from it, hold the same ones.
struct Rewards {
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  List<EquipmentReward> equipmentRewards;
  List<CurrencyReward> currencyRewards;
  List<ManagerCardReward> managerCardRewards;
  List<BoosterReward> boosterRewards;
  List<ChestReward> chestRewards;
  List<SkinReward> skinRewards;
  std::shared_ptr<SpecialReward> specialReward = std::make_shared<SpecialReward>();  // None: there is none
  FIELDS(equipmentRewards, currencyRewards, managerCardRewards, boosterRewards, chestRewards, skinRewards,
         specialReward)

  int Count() const { return int(ToList().size()); }
  std::vector<RewardRef> ToList() const;
  std::vector<RewardRef> ToSortedList() const;
  // Null unless there is one, and in the latter two only one.
  RewardRef GetSingleReward() const;
  bool IsSingleReward(RewardRef& reward) const;
  bool IsCurrencyReward(std::shared_ptr<CurrencyReward>& reward) const;

  void Add(const RewardRef& reward);
  void Stack();  // joins what is alike: currencies, chests and boosters
  static Rewards StackList(const std::vector<Rewards>& list);
  // Null where the element is nothing that a record can show.
  static RewardRef ConvertShopKitElementToRewardData(const ShopKitElement& element);
};
