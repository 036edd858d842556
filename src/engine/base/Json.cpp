#include "engine/base/Json.h"

#include <charconv>
#include <cstring>
#include <limits>
#include <stdexcept>

#include <nlohmann/json.hpp>

#include "engine/base/Base64.h"

namespace {

bool HasPart(const FieldOptions& options, JsonMapping mapping) {
  return options.kind == FieldKind::Public ||
         (options.kind == FieldKind::Private) == (mapping == JsonMapping::Record);
}

const char* NameIn(JsonMapping mapping, const char* name, const FieldOptions& options) {
  return mapping == JsonMapping::General && options.general ? options.general : name;
}

class JsonWriter final : public Archive {
 public:
  JsonWriter(Json& json, JsonMapping mapping) : Archive(false), mapping(mapping), path{&json} {}

  bool EnterField(const char* name, const FieldOptions& options) override {
    if (!HasPart(options, mapping)) return false;
    path.push_back(&(*path.back())[NameIn(mapping, name, options)]);
    return true;
  }
  void LeaveField() override { path.pop_back(); }

  void Value(bool& value) override { *path.back() = value; }
  void Value(int64_t& value) override { *path.back() = value; }
  void Value(uint64_t& value) override { *path.back() = value; }
  void Value(double& value) override { *path.back() = value; }
  void Value(float& value) override {  // with the digits that a float has, not those of the nearest double
    char text[32];
    auto end = std::to_chars(text, text + sizeof text, value).ptr;
    double wide = value;
    std::from_chars(text, end, wide);
    *path.back() = wide;
  }
  void Value(std::string& value) override { *path.back() = value; }
  void Bytes(std::vector<uint8_t>& value) override { *path.back() = ToBase64(value); }
  bool HasValue(bool hasValue) override {
    if (!hasValue) *path.back() = nullptr;
    return hasValue;
  }
  bool WritesBlankObjects() const override { return mapping == JsonMapping::Record; }

  void BeginObject() override { *path.back() = Json::object(); }
  void EndObject() override {}
  size_t BeginList(size_t count) override {
    *path.back() = Json(Json::array_t(count));
    return count;
  }
  void EnterItem(size_t index) override { path.push_back(&(*path.back())[index]); }
  void LeaveItem() override { path.pop_back(); }
  void EndList() override {}
  size_t BeginDictionary(size_t count) override {
    *path.back() = Json::object();
    return count;
  }
  void EnterKey(size_t, std::string& key) override { path.push_back(&(*path.back())[key]); }
  void LeaveKey() override { path.pop_back(); }
  void EndDictionary() override {}

 private:
  JsonMapping mapping;
  std::vector<Json*> path;
};

// Writes the bytes in one go: a document is its length, its elements and a zero.
class BsonWriter final : public Archive {
 public:
  BsonWriter() : Archive(false) {}
  std::vector<uint8_t> bytes;

  bool EnterField(const char* name, const FieldOptions& options) override {
    if (!HasPart(options, JsonMapping::General)) return false;
    key = NameIn(JsonMapping::General, name, options);
    return true;
  }
  void LeaveField() override {}

  void Value(bool& value) override {
    Element(Boolean);
    bytes.push_back(value);
  }
  void Value(int64_t& value) override {
    Element(Int64);
    Number(value);
  }
  void ShortValue(int64_t& value) override {
    if (value > std::numeric_limits<int32_t>::max()) TooLarge();
    Element(Int32);
    Number(int32_t(value));
  }
  void Value(uint64_t& value) override {
    if (value > uint64_t(std::numeric_limits<int64_t>::max())) TooLarge();
    Element(Int64);
    Number(value);
  }
  void Value(double& value) override {
    Element(Double);
    Number(value);
  }
  void Value(float& value) override {
    Element(Double);
    Number(double(value));
  }
  void Value(std::string& value) override {
    Element(String);
    Number(int32_t(value.size() + 1));
    Text(value);
  }
  void Bytes(std::vector<uint8_t>& value) override {
    Element(Binary);
    Number(int32_t(value.size()));
    bytes.push_back(0);  // of no special kind
    bytes.insert(bytes.end(), value.begin(), value.end());
  }
  bool HasValue(bool hasValue) override {
    if (!hasValue) Element(Null);
    return hasValue;
  }

  void BeginObject() override { Begin(Object); }
  void EndObject() override { End(); }
  size_t BeginList(size_t count) override {
    Begin(List);
    return count;
  }
  void EnterItem(size_t index) override { key = std::to_string(index); }
  void LeaveItem() override {}
  void EndList() override { End(); }
  size_t BeginDictionary(size_t count) override {
    Begin(Object);
    return count;
  }
  void EnterKey(size_t, std::string& name) override { key = name; }
  void LeaveKey() override {}
  void EndDictionary() override { End(); }

 private:
  enum Type : uint8_t {
    Double = 1,
    String,
    Object,
    List,
    Binary,
    Boolean = 8,
    Null = 10,
    Int32 = 16,
    Int64 = 18
  };
  void Element(Type type) {
    bytes.push_back(type);
    Text(key);
  }
  void Begin(Type type) {
    if (!starts.empty()) Element(type);
    starts.push_back(bytes.size());
    Number(int32_t(0));
  }
  void End() {
    bytes.push_back(0);
    auto length = int32_t(bytes.size() - starts.back());
    std::memcpy(&bytes[starts.back()], &length, sizeof length);
    starts.pop_back();
  }
  void Text(const std::string& text) {
    bytes.insert(bytes.end(), text.c_str(), text.c_str() + text.size() + 1);
  }
  template <class T>
  void Number(T value) {
    auto* start = reinterpret_cast<const uint8_t*>(&value);
    bytes.insert(bytes.end(), start, start + sizeof value);
  }
  [[noreturn]] void TooLarge() const { throw std::runtime_error(key + ": too large for BSON"); }

  std::string key;
  std::vector<size_t> starts;  // of the documents that are open
};

class JsonReader final : public Archive {
 public:
  JsonReader(const Json& json, JsonMapping mapping) : Archive(true), mapping(mapping), path{{&json, ""}} {}

  bool EnterField(const char* name, const FieldOptions& options) override {
    if (!HasPart(options, mapping) || !At().is_object()) return false;
    auto found = At().find(NameIn(mapping, name, options));
    if (found == At().end() && options.older) found = At().find(options.older);
    if (found == At().end()) return false;
    path.push_back({&*found, name});
    return true;
  }
  void LeaveField() override { path.pop_back(); }

  void Value(bool& value) override { value = At().is_number() ? At().get<double>() != 0 : Read<bool>(); }
  void Value(int64_t& value) override { value = Read<int64_t>(); }
  void Value(uint64_t& value) override { value = Read<uint64_t>(); }
  void Value(double& value) override { value = Read<double>(); }
  void Value(float& value) override { value = Read<float>(); }
  void Value(std::string& value) override { value = At().is_null() ? "" : Read<std::string>(); }
  void Bytes(std::vector<uint8_t>& value) override {
    if (At().is_binary()) {
      value = At().get_binary();
    } else {
      value = FromBase64(At().is_null() ? "" : Read<std::string>());
    }
  }
  bool HasValue(bool) override { return !At().is_null(); }

  void BeginObject() override {
    if (!At().is_object() && !At().is_null()) Fail("an object is needed");
  }
  void EndObject() override {}
  size_t BeginList(size_t) override {
    if (!At().is_array() && !At().is_null()) Fail("a list is needed");
    return At().size();
  }
  void EnterItem(size_t index) override { path.push_back({&At()[index], ""}); }
  void LeaveItem() override { path.pop_back(); }
  void EndList() override {}
  size_t BeginDictionary(size_t) override {
    BeginObject();
    keys.push_back(At().begin());
    return At().size();
  }
  void EnterKey(size_t, std::string& key) override {
    key = keys.back().key();
    path.push_back({&*keys.back(), ""});
    ++keys.back();
  }
  void LeaveKey() override { path.pop_back(); }
  void EndDictionary() override { keys.pop_back(); }

 private:
  struct Place {
    const Json* json;
    const char* name;
  };
  const Json& At() const { return *path.back().json; }
  template <class T>
  T Read() const {
    try {
      return At().get<T>();
    } catch (const Json::exception&) {
      Fail(std::is_same_v<T, std::string> ? "a text is needed" : "a number is needed");
    }
  }
  [[noreturn]] void Fail(const char* what) const {
    std::string message;
    for (auto& place : path) {
      if (*place.name) message += std::string(place.name) + ": ";
    }
    throw std::runtime_error(message + what + ", not " + At().dump().substr(0, 40));
  }

  JsonMapping mapping;
  std::vector<Place> path;
  std::vector<Json::const_iterator> keys;
};

}  // namespace

void WriteJson(Json& json, JsonMapping mapping, const std::function<void(Archive&)>& fields) {
  JsonWriter writer(json, mapping);
  fields(writer);
}

void ReadJson(const Json& json, JsonMapping mapping, const std::function<void(Archive&)>& fields) {
  JsonReader reader(json, mapping);
  fields(reader);
}

// A broken byte in a player's text must not lose the record.
std::string JsonToText(const Json& json, int indent) {
  return json.dump(indent, ' ', false, Json::error_handler_t::replace);
}

void ReadJsonText(std::string_view text, JsonMapping mapping, const std::function<void(Archive&)>& fields) {
  ReadJson(Json::parse(text), mapping, fields);
}

std::string WriteJsonText(JsonMapping mapping, const std::function<void(Archive&)>& fields, int indent) {
  Json json;
  WriteJson(json, mapping, fields);
  return JsonToText(json, indent);
}

std::vector<uint8_t> WriteBson(const std::function<void(Archive&)>& fields) {
  BsonWriter writer;
  fields(writer);
  return std::move(writer.bytes);
}

void ReadBson(const std::vector<uint8_t>& bson, const std::function<void(Archive&)>& fields) {
  ReadJson(Json::from_bson(bson), JsonMapping::General, fields);
}
