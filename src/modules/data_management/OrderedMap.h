#pragma once
#include <optional>
#include <unordered_map>
#include <utility>
#include <vector>

namespace DataManagement {

// A dictionary that lists its entries in the order in which they came. An entry that is removed and added
// again keeps its place. Entries may be removed while the map is walked.
template <class K, class V>
class OrderedMap {
 public:
  using Entry = std::pair<const K, V>;

  explicit OrderedMap(size_t capacity) {
    entries.reserve(capacity);
    places.reserve(capacity);
  }

  const V* Find(const K& key) const {
    auto found = places.find(key);
    return found == places.end() ? nullptr : &entries[found->second]->second;
  }
  // False: the key is taken, and nothing changes.
  bool Add(const K& key, V value) {
    size_t place = free.empty() ? entries.size() : free.back();
    if (!places.try_emplace(key, place).second) return false;
    if (free.empty()) {
      entries.emplace_back();
    } else {
      free.pop_back();
    }
    entries[place].emplace(key, std::move(value));
    return true;
  }
  bool Remove(const K& key) {
    auto found = places.find(key);
    if (found == places.end()) return false;
    free.push_back(found->second);
    places.erase(found);
    entries[free.back()].reset();
    return true;
  }
  void Clear() {
    entries.clear();
    free.clear();
    places.clear();
  }
  size_t Count() const { return places.size(); }

  auto begin() const {
    Iterator first{entries.begin(), entries.end()};
    first.SkipFree();
    return first;
  }
  auto end() const { return Iterator{entries.end(), entries.end()}; }

 private:
  using Entries = std::vector<std::optional<Entry>>;
  struct Iterator {
    using value_type = Entry;
    using difference_type = std::ptrdiff_t;
    typename Entries::const_iterator at, end;

    const Entry& operator*() const { return **at; }
    Iterator& operator++() {
      ++at;
      SkipFree();
      return *this;
    }
    Iterator operator++(int) {
      auto before = *this;
      ++*this;
      return before;
    }
    bool operator==(const Iterator& other) const { return at == other.at; }
    void SkipFree() {
      while (at != end && !*at) ++at;
    }
  };
  Entries entries;
  std::vector<size_t> free;
  std::unordered_map<K, size_t> places;
};

}  // namespace DataManagement
