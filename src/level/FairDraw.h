// Draws one of several so that nothing comes too often: what was drawn has half the chance from then on, and
// gets it back when it is given back.
#pragma once
#include <algorithm>
#include <limits>
#include <utility>
#include <vector>

#include "game/base/RandomHelper.h"

template <class T>
class FairDraw {
 public:
  static constexpr int kUsualWeight = 2048;

  bool IsEmpty() const { return entries.empty(); }
  void Add(T item) {
    if (!Find(item)) entries.push_back({std::move(item), kUsualWeight});
  }
  const T& Next() {
    int total = 0;
    for (auto& entry : entries) total += entry.weight;
    int left = RandomHelper::Next(0, total - 1);
    auto drawn = std::ranges::find_if(entries, [&](auto& entry) { return (left -= entry.weight) <= 0; });
    drawn->weight = std::max(1, drawn->weight / 2);
    return drawn->item;
  }
  void GiveBack(const T& item, int most = std::numeric_limits<int>::max()) {
    if (auto* entry = Find(item)) entry->weight = std::min(entry->weight * 2, most);
  }

 private:
  struct Entry {
    T item;
    int weight;
  };
  Entry* Find(const T& item) {
    auto found = std::ranges::find(entries, item, &Entry::item);
    return found == entries.end() ? nullptr : &*found;
  }
  std::vector<Entry> entries;  // in the order in which they were added
};
