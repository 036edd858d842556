// Carts that carry people along rails to far benches. One comes when somebody wants to ride, and waits out of
// sight for the next.
#pragma once
#include <map>

#include "engine/objects/Scene.h"
#include "level/LevelPlan.h"
#include "level/moving/Track.h"

class Transports : public Component, public Published<Transports> {
 public:
  struct Path {
    Spot start, end;
    Track way;
  };

  void Place(const std::vector<LevelPlan::Rails>& plan);

  Path& Find(const std::string& name) { return paths.at(name); }
  bool IsStartFree(const Path& path) const;
  SceneObject& GetTransport(Path& path);  // stands at its start
  void ReturnTransport(SceneObject& cart);

 private:
  std::map<std::string, Path> paths;
  std::vector<Ref<SceneObject>> parked;  // the last one is taken first
};
