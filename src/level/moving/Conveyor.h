// The belt that carries dishes from the kitchen past the guests. Cooks lay them on it; they gather before the
// guests' part, and go on one at a time.
#pragma once
#include <optional>

#include "engine/objects/Scene.h"
#include "level/LevelPlan.h"
#include "level/Order.h"
#include "level/moving/Track.h"

class Conveyor : public Component, public Published<Conveyor> {
 public:
  struct PutPoint {
    Spot cook;
    Vector3 dish;  // in the world
    Track way;     // over the gathering point to the end
  };

  void Place(const LevelPlan::Belt& plan);

  const PutPoint& GetPutOrderPoint() const;  // for a dish that somebody is about to bring
  bool HasRoomAt(const PutPoint& point) const;
  void PutOrder(Order order, const PutPoint& point);

  void OnFrame() override;

 private:
  struct Tray {
    Ref<SceneObject> object;
    const PutPoint* from;
    std::optional<Order> order;  // until it is served
    float distance;              // from the gathering point; negative before it
    size_t nextStop = 0;
    bool holdsBack = false;  // the next, until it passes a free stop
  };
  bool CanPlaceOrder() const;  // the next may leave the gathering point
  void Move(size_t index, float way);
  void Pass(Tray& tray, size_t stop);
  void Leave(Tray& tray);
  Vector3 PlaceOf(const Tray& tray, float distance) const;
  bool IsFree(Vector3 place, size_t traysAhead) const;
  Routine<> HandOver(Order order);

  LevelPlan::Belt plan;
  std::vector<PutPoint> putPoints;
  std::vector<float> stops;  // from the gathering point
  std::vector<Tray> trays;   // the foremost first
};
