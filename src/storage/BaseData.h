#pragma once

struct TableNames {
  const char* document = "";         // where its rows stand
  const char* remoteRows = nullptr;  // those in a remote configuration; null: none can come from there
};

// A row of a game table. Each type names its table:
//
//   static constexpr TableNames kNames{"Data/Tables/CityData", "cityStorage"};
struct BaseData {
  int id = 0;

  virtual ~BaseData() = default;
  virtual void OnDeSerealized() {}  // after the row was read or replaced: completes derived values
};
