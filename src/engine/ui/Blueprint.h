// A template made ready: its parts put in, its words turned into values, its mistakes found. Elements are
// then made from it quickly and as often as wanted.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/Element.h"

class AnimatorPlan;
struct ComponentType;

struct Blueprint {
  // Ids belong to the file that they are written in; each use of a part has ids of its own.
  struct Id {
    int scope;
    std::string name;
    std::string place;  // "file:row"
  };
  struct Value {
    std::string name, value, place;
  };
  using Values = std::vector<Value>;
  static const Value* Find(const Values& values, std::string_view name);
  struct Class {
    std::string name, place;
    const ComponentType* type;  // null: no code defines it yet
    Values values;
    int scope, partScope;  // the part that the line was put into, whose ids it sees too
    mutable std::map<std::string, std::vector<int>, std::less<>> found{};  // nodes by reference
  };
  // An operation that a gesture or a motion calls: "Skip(4)".
  struct Call {
    std::string operation, place;
  };
  struct Node {
    std::string name;
    int parent = -1, end = 0;  // it has the nodes up to `end` in it
    std::vector<Id> ids;
    std::vector<Class> classes;
    std::vector<Call> calls;
    std::string caption;  // its text's number in the table of texts

    Layout layout;
    float alpha = 1, turn = 0;
    bool isActive = true, isBehind = false, catchesTouches = false, cutsTopAndBottom = false;
    std::vector<std::function<void(Element&)>> steps;  // what gives an element its components
    std::shared_ptr<AnimatorPlan> motions;
  };

  std::string address;
  std::vector<Node> nodes;  // each before what stands in it
  std::vector<std::string> problems;
  bool isTried = false;  // the classes' fields have been compared with the template

  // The nodes that `#id` or `#part.id` means for a class on this node. They stand on it or in it.
  std::vector<int> Find(int node, const Class& asking, std::string_view reference) const;
};
