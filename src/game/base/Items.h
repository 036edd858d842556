// Rows by id, in the order in which they came. Rows stay where they are, so that others may keep pointers to
// them: replacing a row changes it in place, and a removed one stays readable until the run ends.
#pragma once
#include <algorithm>
#include <memory>
#include <unordered_map>
#include <vector>

template <class T>
class Items {
 public:
  T* Find(int id) const {
    auto found = byId.find(id);
    return found == byId.end() ? nullptr : found->second;
  }
  T& Add(T row) {
    auto& added = *rows.emplace_back(std::make_unique<T>(std::move(row)));
    byId.emplace(added.id, &added);
    return added;
  }
  // A row that was removed comes back itself; of any other a copy joins.
  void AddOrBringBack(T& row) {
    auto place = std::ranges::find_if(removed, [&](auto& one) { return one.get() == &row; });
    if (place == removed.end()) return void(Add(row));
    rows.push_back(std::move(*place));
    removed.erase(place);
    byId.emplace(row.id, &row);
  }
  bool Remove(int id) {
    auto found = byId.find(id);
    if (found == byId.end()) return false;
    auto place = std::ranges::find_if(rows, [&](auto& row) { return row.get() == found->second; });
    removed.push_back(std::move(*place));
    rows.erase(place);
    byId.erase(found);
    return true;
  }
  void Clear() {
    std::ranges::move(rows, std::back_inserter(removed));
    rows.clear();
    byId.clear();
  }
  size_t Count() const { return rows.size(); }

  auto begin() { return Iterator<T>{rows.begin()}; }
  auto end() { return Iterator<T>{rows.end()}; }
  auto begin() const { return Iterator<const T>{rows.begin()}; }
  auto end() const { return Iterator<const T>{rows.end()}; }

 private:
  using Rows = std::vector<std::unique_ptr<T>>;
  template <class Row>
  struct Iterator {
    using value_type = T;
    using difference_type = std::ptrdiff_t;
    typename Rows::const_iterator at;
    Row& operator*() const { return **at; }
    Iterator& operator++() {
      ++at;
      return *this;
    }
    Iterator operator++(int) { return {at++}; }
    bool operator==(const Iterator&) const = default;
  };
  Rows rows, removed;
  std::unordered_map<int, T*> byId;
};
