// A restaurant whose guests stay in their cars. They come along a lane, order at a post by phone, wait in
// line and get their dishes at the hatch.
#pragma once
#include "engine/animation/Animator.h"
#include "level/Manager.h"
#include "level/moving/Track.h"

class CarCustomer;

class CarManager : public Manager {
 public:
  void Init() override;

  void SpawnCustomer(int spawnerIndex) override;
  size_t Join(CarCustomer& car);                           // the line; answers how many came before
  void RegisterFreeCustomer(Customer& customer) override;  // stands at the post
  void RegisterNewWaitingCar(CarCustomer& car);            // stands at the hatch
  void RemoveCustomer(Customer& customer) override;

  void BeginOrder() override;
  void MakeOrder(Customer& customer) override;
  bool CanDeliverOrder() const override;
  void TryMakeTips(Table& table) override;
  Order GetOrderToTake() override;
  Spot GetPositionToTakeOrder(const Customer& customer) const override;
  Spot GetPositionToGiveOrder(const Customer& customer) override;

  // The lane. Its places are numbered from its beginning.
  const Track& Way() const { return way; }
  int OrderPlace() const { return orderPlace; }
  int TakePlace() const { return takePlace; }
  void RecalculateCustomersMap();              // lets all cars drive as far as they can
  float EndFor(const CarCustomer& car) const;  // how far that is for now

 private:
  const LevelPlan::Lane& Lane() const { return *scene->Plan().lane; }
  bool IsTaken(int place) const;
  Animator& PlacePhone(Vector3 place);

  Track way;
  std::vector<float> places;  // the last is the lane's end
  int orderPlace = 0, takePlace = 0;
  std::vector<Ref<CarCustomer>> cars;   // the foremost first
  Ref<CarCustomer> currentCarCustomer;  // at the hatch
  size_t joined = 0;
  size_t nextToGive = 0;  // of the places at the hatch
  Ref<Animator> staffPhone, guestPhone;
};
