// A restaurant as its file in content/levels describes it. Lengths are tiles; content/levels/README.md tells
// what each part means.
#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/content/ContentFile.h"

// A place on the floor, and which way somebody faces there.
struct Spot {
  float x = 0, z = 0, turn = 0;
  Vector3 At(float height = 0) const { return {x, height, z}; }
  Quaternion Facing() const { return Quaternion::About({0, 1, 0}, turn); }
};
void Map(Archive& archive, Spot& spot);

// Two corners of the floor.
struct FloorArea {
  float left = 0, back = 0, right = 0, front = 0;
  Rectangle ToRectangle(float scale) const {
    return {left * scale, back * scale, (right - left) * scale, (front - back) * scale};
  }
};
void Map(Archive& archive, FloorArea& area);

struct LevelPlan {
  struct Palette {
    std::string staff;                // what cooks and waiters wear
    std::vector<std::string> guests;  // shirts that suit the place; none: all
    FIELDS(staff, guests)
  };
  struct Camera {
    Spot start;
    float back = 0, front = 0;  // of the ground that can be scrolled into view
    std::vector<Spot> tour;     // that a first visit begins with: from the first place to the second
    FIELDS(start, back, front, tour)
  };
  struct Floor {
    std::vector<FloorArea> walk, blocked;
    FIELDS(walk, blocked)
  };
  struct CookingPlace {
    Spot at, cook;
    std::string open, closed;  // models
    FIELDS(at, cook, open, closed)
  };
  struct Rides {  // tracks by name
    std::vector<std::string> there, back;
    FIELDS(there, back)
  };
  struct Bench {
    int id = 0;
    std::string tint, cooks;
    std::string staff;         // "waiter": they work here, not the cooks
    std::optional<Spot> sign;  // none: it hangs over the first place
    Vector3 bubble, arrow, gem;
    int tray = 0;
    std::optional<Spot> manager;
    std::optional<Vector3> goods;
    std::vector<CookingPlace> places;
    std::optional<Rides> rides;
    FIELDS(id, tint, cooks, staff, sign, bubble, arrow, gem, tray, manager, goods, places, rides)
  };
  struct Chair {
    std::optional<Spot> at;  // none: the guest stays in the car
    Spot look;
    std::string pose, model, tint;
    int stop = -1;  // of the belt
    FIELDS(at, look, pose, model, tint, stop)
  };
  struct Table {
    int index = 0;
    bool open = false;
    Spot at;
    std::string model, tint;
    std::optional<Spot> worker;  // where orders are taken
    Vector3 tips;
    std::vector<Chair> chairs;
    FIELDS(index, open, at, model, tint, worker, tips, chairs)
  };
  struct PickupPoint {
    Vector3 dish;
    Spot put, take;
    FIELDS(dish, put, take)
  };
  struct Pickup {
    std::vector<PickupPoint> points;
    FIELDS(points)
  };
  struct Belt {
    struct Stop {
      Spot at;
      bool serves = false;  // the guest whose chair names it
      bool free = false;    // the next dish may start
      FIELDS(at, serves, free)
    };
    std::vector<Spot> put;     // where cooks stand,
    std::vector<Vector3> lay;  // and where they lay the dish
    Vector3 wait;
    std::vector<Stop> stops;
    std::string tray;
    FIELDS(put, lay, wait, stops, tray)
  };
  struct Lane {
    struct Point {
      Spot at;
      std::string kind;  // cars stop where they wait, order or take
      FIELDS(at, kind)
    };
    struct Phones {
      Vector3 staff, guests;
      FIELDS(staff, guests)
    };
    std::vector<Point> way;
    Spot takeOrder;              // where waiters stand
    std::vector<Spot> giveDish;  // at the hatch
    Vector3 hatch;               // where they put the dish
    Phones phones;
    FIELDS(way, takeOrder, giveDish, hatch, phones)
  };
  struct Rails {
    std::string name;
    std::vector<Spot> way;  // people get on at the first, and off at the last
    FIELDS(name, way)
  };
  struct Guests {
    struct Gate {
      Spot at;
      std::vector<int> tables;  // whose guests have it for themselves; none: it is for all others
      int activator = 0;        // without which it is closed
      FIELDS(at, tables, activator)
    };
    std::vector<Gate> starts, ends;
    FIELDS(starts, ends)
  };
  struct Vehicle {  // brings guests, waits and takes them home
    std::string model, tint;
    Vector3 start, stop;
    Spot landing;  // where they get off
    std::vector<Vector3> seats;
    Vector3 driver;
    float speed;
    FIELDS(model, tint, start, stop, landing, seats, driver, speed)
  };
  struct Workers {
    std::vector<Spot> points;
    bool player = false;  // the player's own figure waits here too
    FIELDS(points, player)
  };
  struct Staff {
    Workers cook, waiter;
    FIELDS(cook, waiter)
  };
  struct Visitor {
    Spot box, exit;
    FIELDS(box, exit)
  };
  struct Investor {
    std::vector<Spot> in, out;
    bool stays = false;  // until he has an answer
    FIELDS(in, out, stays)
  };
  // What guests carry away from the stations of a progress event makes a treasure grow, stage by stage.
  struct Standing {
    std::string model;
    Spot at;
    FIELDS(model, at)
  };
  struct Treasure {
    Spot at;
    std::vector<Spot> deliver;  // where guests throw it in
    Spot camera;
    FIELDS(at, deliver, camera)
  };
  struct Stages {
    Standing wheel, leader, investor;
    std::vector<Spot> heaps;
    std::vector<float> sizes;                 // of the heaps
    std::vector<std::vector<float>> heights;  // the same, a row for each stage and one for the end
    FIELDS(wheel, leader, investor, heaps, sizes, heights)
  };
  struct Helper {  // a manager without a station
    int id = 0;
    Spot at;
    FIELDS(id, at)
  };
  // What somebody does now and then who has nothing to do. Without a trigger: nothing.
  struct WeightedIdle {
    int weight;
    std::string trigger;
    int Weight() const { return weight; }
    FIELDS(weight, trigger)
  };
  // A round that passers-by or cars make again and again.
  struct Street {
    struct Point {
      Spot at;
      std::vector<float> wait;  // from so many seconds to so many
      std::string pose;         // in which they wait: "sit"
      std::string light;        // "before" or "after" the crossing
      FIELDS(at, wait, pose, light)
    };
    std::string who;  // "guest" or "car"
    int count = 1;
    std::vector<Point> points;
    bool jump = false;    // from the last point to the first, out of sight
    bool random = false;  // no round: they choose each next point by chance
    std::vector<WeightedIdle> idles;
    FIELDS(who, count, points, jump, random, idles)
  };
  struct Crossing {  // with a traffic light
    Spot at;
    std::vector<Spot> lights;
    float interval;  // of its changes, in seconds
    FIELDS(at, lights, interval)
  };
  struct Footprints {
    std::string ground, step, rare;  // models
    Spot at;
    double rareChance;  // in percent
    float seconds;
    FIELDS(ground, step, rare, at, rareChance, seconds)
  };
  struct Thing {
    std::string model, tint;
    Vector3 at, turn;
    Vector3 stretch{1, 1, 1};
    FIELDS(model, tint, at, turn, stretch)
  };

  int id = 0;
  std::string name;
  Palette palette;
  Camera camera;
  Floor floor;
  std::vector<Bench> benches;
  std::vector<Table> tables;
  std::optional<Pickup> pickup;
  std::optional<Belt> belt;
  std::optional<Lane> lane;
  std::vector<Rails> tracks;
  Guests guests;
  std::vector<Vehicle> vehicles;
  Staff staff;
  std::optional<Visitor> visitor;  // none: no guest cook helps here
  Investor investor;
  std::vector<Street> street;
  std::optional<Crossing> crossing;
  std::optional<Footprints> footprints;
  std::optional<Treasure> treasure;
  std::optional<Stages> stages;
  std::vector<Helper> managers;
  std::vector<Thing> scenery;
  std::map<std::string, std::string> classes;  // in place of the usual ones: "Manager": "CarManager"
  std::string light;                           // parts of the usual light that are different here, as JSON
  FIELDS(id, name, palette, camera, floor, benches, tables, pickup, belt, lane, tracks, guests, vehicles,
         staff, visitor, investor, street, crossing, footprints, treasure, stages, managers, scenery, classes)

  static std::shared_ptr<const LevelPlan> Read(const ContentFile& file);
};
