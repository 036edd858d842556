// A flat figure, cut out of pictures that hang together by joints, and what it can do.
// content/animations/README.md tells the format.
#pragma once
#include <memory>

#include "engine/animation/AnimatorPlan.h"
#include "engine/base/Geometry.h"

struct PuppetShape {
  struct Part {
    std::string name, sprite;
    int parent = -1;  // stands before its children
    Vector2 at;     // of its joint, from the parent's joint; of the first parts from the figure's upper left
    Vector2 joint;  // in its picture
    float alpha = 1;        // while no clip shows it
    bool isBehind = false;  // drawn before its parent
  };

  Vector2 size;
  std::vector<Part> parts;
  std::shared_ptr<const AnimatorPlan> plan;

  static std::shared_ptr<const PuppetShape> Parse(const std::string& fileName, std::string_view text);
  static std::shared_ptr<const PuppetShape> Read(const ContentFile& file);
};
