#pragma once

// A row of a game table.
struct BaseData {
  int id = 0;

  virtual ~BaseData() = default;
  virtual void OnDeSerealized() {}  // after the row was read or replaced: completes derived values
};
