#pragma once

// A storage whatever its rows are. Who calls InitItems through it compiles nothing of their JSON.
class AnyStorage {
 public:
  virtual ~AnyStorage() = default;
  virtual void InitItems() = 0;
};
