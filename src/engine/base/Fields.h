// A type names its fields once, and every mapping walks that list: the JSON of tables and records, the
// general JSON of documents and network messages, BSON, and the values and references of templates.
//
//   struct Dish {
//     int id = 0;
//     std::string name;
//     FIELDS(id, name)
//   };
//
// Where a field needs more than its name, the list is written out:
//
//   void Fields(Archive& archive) {
//     Food::Fields(archive);  // the base's fields first
//     VISIT(name, price)
//     archive("secret", secret, {.kind = FieldKind::Private});
//     archive("id", id, {.general = "_id", .older = "Id"});
//   }
#pragma once
#include <array>
#include <concepts>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "engine/base/Enumerators.h"
#include "engine/base/Geometry.h"

class SceneObject;

enum class FieldKind {
  Public,    // in every mapping
  Private,   // saved with the record, but no part of the general JSON
  Property,  // only in the general JSON
};

struct FieldOptions {
  FieldKind kind = FieldKind::Public;
  const char* general = nullptr;  // its name in the general JSON and in BSON
  const char* older = nullptr;    // also read under this name
};

// A field that refers to a part of the scene; see Ref in engine/objects.
struct ReferenceField {
  void* field;
  bool (*take)(void* field, SceneObject& object);  // false: the object has nothing of the field's type
  const std::type_info* type;
  bool isList;
};

// One mapping at work: it writes the fields it is shown, or reads into them.
class Archive {
 public:
  explicit Archive(bool isReading) : isReading(isReading) {}
  virtual ~Archive() = default;
  const bool isReading;

  template <class T>
  void operator()(const char* name, T& field, const FieldOptions& options = {}) {
    if (!EnterField(name, options)) return;
    Map(*this, field);
    LeaveField();
  }

  // False: the field has no part in this mapping, or nothing was given for it and it keeps its value.
  virtual bool EnterField(const char* name, const FieldOptions& options) = 0;
  virtual void LeaveField() = 0;

  virtual void Value(bool& value) = 0;
  virtual void Value(int64_t& value) = 0;
  virtual void ShortValue(int64_t& value) { Value(value); }  // of a field with 32 bits or less
  virtual void Value(uint64_t& value) = 0;
  virtual void Value(float& value) = 0;
  virtual void Value(double& value) = 0;
  virtual void Value(std::string& value) = 0;
  virtual void Bytes(std::vector<uint8_t>& value) = 0;
  // Templates write enums and colours by their names. False: as a list of four numbers.
  virtual void Enumerator(int64_t& value, const char*) { ShortValue(value); }
  virtual bool Value(Colour&) { return false; }
  // Writing: writes a null if there is no value. Both ways: answers whether a value follows.
  virtual bool HasValue(bool hasValue) = 0;
  // The mapping knows no absent objects and writes blank ones in their place.
  virtual bool WritesBlankObjects() const { return false; }

  virtual void BeginObject() = 0;
  virtual void EndObject() = 0;
  // Lists and dictionaries: the number of items given or found, then each item between Enter and Leave.
  static constexpr size_t kUnchanged = size_t(-1);  // nothing was given: the list stays as it is
  virtual size_t BeginList(size_t count) = 0;
  virtual void EnterItem(size_t index) = 0;
  virtual void LeaveItem() = 0;
  virtual void EndList() = 0;
  virtual size_t BeginDictionary(size_t count) = 0;
  virtual void EnterKey(size_t index, std::string& key) = 0;
  virtual void LeaveKey() = 0;
  virtual void EndDictionary() = 0;

  virtual void Reference(const ReferenceField&) {}  // has a part only in templates
};

template <class T>
concept HasFields = requires(T& value, Archive& archive) { value.Fields(archive); };

inline void Map(Archive& archive, bool& value) { archive.Value(value); }
inline void Map(Archive& archive, float& value) { archive.Value(value); }
inline void Map(Archive& archive, double& value) { archive.Value(value); }
inline void Map(Archive& archive, std::string& value) { archive.Value(value); }
inline void Map(Archive& archive, std::vector<uint8_t>& value) { archive.Bytes(value); }

template <class T>
  requires std::integral<T> || std::is_enum_v<T>
void Map(Archive& archive, T& value) {
  std::conditional_t<std::is_same_v<T, uint64_t>, uint64_t, int64_t> wide =
      static_cast<decltype(wide)>(value);
  if constexpr (HasEnumeratorNames<T>) {
    archive.Enumerator(wide, EnumeratorList<T>());
  } else if constexpr (sizeof(T) <= 4) {
    archive.ShortValue(wide);
  } else {
    archive.Value(wide);
  }
  if (archive.isReading) value = static_cast<T>(wide);
}

template <HasFields T>
void Map(Archive& archive, T& value) {
  archive.BeginObject();
  value.Fields(archive);
  archive.EndObject();
}

// Where a blank object must stand for an absent one; answers whether it did.
template <class T>
bool MapBlank(Archive& archive, bool hasValue) {
  if constexpr (HasFields<T>) {
    if (!archive.isReading && !hasValue && archive.WritesBlankObjects()) {
      T blank{};
      Map(archive, blank);
      return true;
    }
  }
  return false;
}

template <class T>
void Map(Archive& archive, std::optional<T>& value) {
  if (MapBlank<T>(archive, value.has_value())) return;
  if (archive.HasValue(value.has_value())) {
    if (!value) value.emplace();
    Map(archive, *value);
  } else if (archive.isReading) {
    value.reset();
  }
}
template <class T>
void Map(Archive& archive, std::shared_ptr<T>& value) {
  if (MapBlank<T>(archive, value != nullptr)) return;
  if (archive.HasValue(value != nullptr)) {
    if (!value || archive.isReading) value = std::make_shared<T>();
    Map(archive, *value);
  } else if (archive.isReading) {
    value.reset();
  }
}

template <class T>
void Map(Archive& archive, std::vector<T>& list) {
  size_t count = archive.BeginList(list.size());
  if (count == Archive::kUnchanged) return;
  if (archive.isReading) list = std::vector<T>(count);
  for (size_t i = 0; i < count; ++i) {
    archive.EnterItem(i);
    if constexpr (std::is_same_v<T, bool>) {
      bool item = list[i];
      Map(archive, item);
      list[i] = item;
    } else {
      Map(archive, list[i]);
    }
    archive.LeaveItem();
  }
  archive.EndList();
}
template <class T, size_t N>
void Map(Archive& archive, std::array<T, N>& list) {
  size_t count = archive.BeginList(N);
  if (count == Archive::kUnchanged) return;
  for (size_t i = 0; i < count && i < N; ++i) {
    archive.EnterItem(i);
    Map(archive, list[i]);
    archive.LeaveItem();
  }
  archive.EndList();
}

inline void Map(Archive& archive, Vector2& value) {
  std::array<float, 2> list{value.x, value.y};
  Map(archive, list);
  value = {list[0], list[1]};
}
inline void Map(Archive& archive, Vector3& value) {
  std::array<float, 3> list{value.x, value.y, value.z};
  Map(archive, list);
  value = {list[0], list[1], list[2]};
}
inline void Map(Archive& archive, Colour& value) {
  if (archive.Value(value)) return;
  std::array<float, 4> list{value.r, value.g, value.b, value.a};
  Map(archive, list);
  value = {list[0], list[1], list[2], list[3]};
}

template <class K>
std::string KeyToText(const K& key) {
  if constexpr (std::is_convertible_v<K, std::string>) {
    return key;
  } else {
    return std::to_string(static_cast<int64_t>(key));
  }
}
template <class K>
K KeyFromText(const std::string& text) {
  if constexpr (std::is_convertible_v<K, std::string>) {
    return text;
  } else {
    return static_cast<K>(std::stoll(text));
  }
}

template <class M>
void MapDictionary(Archive& archive, M& dictionary) {
  size_t count = archive.BeginDictionary(dictionary.size());
  if (count == Archive::kUnchanged) return;
  std::string key;
  if (archive.isReading) {
    dictionary.clear();
    for (size_t i = 0; i < count; ++i) {
      archive.EnterKey(i, key);
      Map(archive, dictionary[KeyFromText<typename M::key_type>(key)]);
      archive.LeaveKey();
    }
  } else {
    size_t i = 0;
    for (auto& [id, value] : dictionary) {
      key = KeyToText(id);
      archive.EnterKey(i++, key);
      Map(archive, value);
      archive.LeaveKey();
    }
  }
  archive.EndDictionary();
}
template <class K, class V>
void Map(Archive& archive, std::map<K, V>& dictionary) {
  MapDictionary(archive, dictionary);
}
template <class K, class V>
void Map(Archive& archive, std::unordered_map<K, V>& dictionary) {
  MapDictionary(archive, dictionary);
}

// VISIT(a, b) shows the archive each field under its own name.
#define VISIT_PARENTHESES ()
#define VISIT_AGAIN() VISIT_ONE
#define VISIT_ONE(field, ...) \
  archive(#field, field);     \
  __VA_OPT__(VISIT_AGAIN VISIT_PARENTHESES(__VA_ARGS__))
#define VISIT_4(...) __VA_ARGS__
#define VISIT_3(...) VISIT_4(VISIT_4(VISIT_4(VISIT_4(__VA_ARGS__))))
#define VISIT_2(...) VISIT_3(VISIT_3(VISIT_3(VISIT_3(__VA_ARGS__))))
#define VISIT(...) VISIT_2(VISIT_2(VISIT_2(VISIT_2(VISIT_ONE(__VA_ARGS__)))))

#define FIELDS(...) \
  void Fields(Archive& archive) { VISIT(__VA_ARGS__) }
#define FIELDS_AFTER(Base, ...)   \
  void Fields(Archive& archive) { \
    Base::Fields(archive);        \
    VISIT(__VA_ARGS__)            \
  }
