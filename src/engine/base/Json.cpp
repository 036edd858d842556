#include "engine/base/Json.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>
#include <limits>
#include <stdexcept>

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "engine/base/Base64.h"
#include "engine/base/Text.h"

namespace {

bool HasPart(const FieldOptions& options, JsonMapping mapping) {
  return options.kind == FieldKind::Public ||
         (options.kind == FieldKind::Private) == (mapping == JsonMapping::Record);
}

const char* NameIn(JsonMapping mapping, const char* name, const FieldOptions& options) {
  return mapping == JsonMapping::General && options.general ? options.general : name;
}

// What is no number would be written as null, and the record would be lost when it is read.
void CheckNumber(double value, const std::string& field) {
  if (!std::isfinite(value))
    throw std::runtime_error(fmt::format("{} is {}, which is no number", field, value));
}

// Writes the text in one go, without a document in between.
class JsonWriter final : public Archive {
 public:
  JsonWriter(JsonMapping mapping, int indent) : Archive(false), mapping(mapping), indent(indent) {}
  std::string text;

  bool EnterField(const char* name, const FieldOptions& options) override {
    if (!HasPart(options, mapping)) return false;
    field = NameIn(mapping, name, options);
    Key(field);
    return true;
  }
  void LeaveField() override {}

  void Value(bool& value) override { text += value ? "true" : "false"; }
  void Value(int64_t& value) override { text += std::to_string(value); }
  void Value(uint64_t& value) override { text += std::to_string(value); }
  void Value(double& value) override { Number(value); }
  void Value(float& value) override { Number(value); }
  void Value(std::string& value) override { Text(value); }
  void Bytes(std::vector<uint8_t>& value) override { Text(ToBase64(value)); }
  bool HasValue(bool hasValue) override {
    if (!hasValue) text += "null";
    return hasValue;
  }
  bool WritesBlankObjects() const override { return mapping == JsonMapping::Record; }

  void BeginObject() override { Begin('{'); }
  void EndObject() override { End('}'); }
  size_t BeginList(size_t count) override {
    Begin('[');
    return count;
  }
  void EnterItem(size_t) override { NextItem(); }
  void LeaveItem() override {}
  void EndList() override { End(']'); }
  size_t BeginDictionary(size_t count) override {
    Begin('{');
    return count;
  }
  void EnterKey(size_t, std::string& key) override { Key(key); }
  void LeaveKey() override {}
  void EndDictionary() override { End('}'); }

 private:
  void Begin(char bracket) {
    text += bracket;
    ++depth;
    isEmpty = true;
  }
  void End(char bracket) {
    --depth;
    if (!std::exchange(isEmpty, false)) BreakLine();
    text += bracket;
  }
  void NextItem() {
    if (!std::exchange(isEmpty, false)) text += ',';
    BreakLine();
  }
  void BreakLine() {
    if (indent >= 0) text.append("\n").append(size_t(depth * indent), ' ');
  }
  void Key(std::string_view key) {
    NextItem();
    Text(key);
    text += indent >= 0 ? ": " : ":";
  }
  // A broken byte in a player's text must not lose the record.
  void Text(std::string_view value) {
    bool isPlain = std::ranges::all_of(value, [](char letter) { return letter >= ' '; });
    std::string valid = isPlain ? "" : ToValidUtf8(value);
    text += '"';
    for (char letter : isPlain ? value : valid) {
      if (letter == '"' || letter == '\\') text += '\\';
      if (letter >= 0 && letter < ' ') {
        fmt::format_to(std::back_inserter(text), "\\u{:04x}", int(letter));
      } else {
        text += letter;
      }
    }
    text += '"';
  }
  // With the digits that the type has: a float's are not those of the nearest double.
  template <class T>
  void Number(T value) {
    CheckNumber(value, field);
    double size = std::abs(double(value));
    bool isFixed = size == 0 || (size >= 1e-5 && size < 1e15);
    char digits[32];
    auto end = std::to_chars(digits, digits + sizeof digits, value,
                             isFixed ? std::chars_format::fixed : std::chars_format::scientific)
                   .ptr;
    text.append(digits, end);
    if (isFixed && std::find(digits, end, '.') == end) text += ".0";
  }

  JsonMapping mapping;
  int indent, depth = 0;
  bool isEmpty = true;
  std::string field;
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
    CheckNumber(value, key);
    Element(Double);
    Number(value);
  }
  void Value(float& value) override {
    double wide = value;
    Value(wide);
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

  // A null leaves the field's default: earlier versions wrote infinite numbers so.
  void Value(bool& value) override {
    if (!At().is_null()) value = At().is_number() ? At().get<double>() != 0 : Read<bool>();
  }
  void Value(int64_t& value) override { ReadWhole(value); }
  void ShortValue(int64_t& value) override {
    int64_t wide = value;
    ReadWhole(wide);
    if (wide < std::numeric_limits<int32_t>::min() || wide > std::numeric_limits<uint32_t>::max()) TooLarge();
    value = wide;
  }
  void Value(uint64_t& value) override { ReadWhole(value); }
  void Value(double& value) override {
    if (!At().is_null()) value = Read<double>();
  }
  void Value(float& value) override {
    if (!At().is_null()) value = Read<float>();
  }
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
  template <class T>
  void ReadWhole(T& value) const {
    if (At().is_null()) return;
    constexpr double kEnd = 2. * double(std::numeric_limits<T>::max() / 2 + 1);
    bool isTooLarge =
        At().is_number_float()
            ? !(std::abs(At().get<double>()) < kEnd)
            : At().is_number_unsigned() && At().get<uint64_t>() > uint64_t(std::numeric_limits<T>::max());
    if (isTooLarge) TooLarge();
    value = Read<T>();
  }
  [[noreturn]] void TooLarge() const { Fail("a smaller number is needed"); }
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

constexpr int kDeepest = 100;  // no document of ours is nested so deeply, and others could exhaust the stack
[[noreturn]] void TooDeep() { throw std::runtime_error("this JSON is nested too deeply"); }

// Goes through a document only to see how deeply it is nested.
struct DepthCheck final : nlohmann::json_sax<Json> {
  int depth = 0;

  bool Enter() { return ++depth <= kDeepest; }
  bool Leave() { return --depth >= 0; }
  bool start_object(size_t) override { return Enter(); }
  bool end_object() override { return Leave(); }
  bool start_array(size_t) override { return Enter(); }
  bool end_array() override { return Leave(); }
  bool key(string_t&) override { return true; }
  bool null() override { return true; }
  bool boolean(bool) override { return true; }
  bool number_integer(number_integer_t) override { return true; }
  bool number_unsigned(number_unsigned_t) override { return true; }
  bool number_float(number_float_t, const string_t&) override { return true; }
  bool string(string_t&) override { return true; }
  bool binary(binary_t&) override { return true; }
  bool parse_error(size_t, const std::string&, const nlohmann::detail::exception&) override { return false; }
};

}  // namespace

Json ParseJson(std::string_view text) {
  int depth = 0;
  bool isInText = false;
  for (size_t i = 0; i < text.size(); ++i) {
    char letter = text[i];
    if (isInText && letter == '\\') ++i;
    if (letter == '"') isInText = !isInText;
    if (isInText) continue;
    if (letter == '[' || letter == '{') ++depth;
    if (letter == ']' || letter == '}') --depth;
    if (depth > kDeepest) TooDeep();
  }
  return Json::parse(text);
}

void ReadJson(const Json& json, JsonMapping mapping, const std::function<void(Archive&)>& fields) {
  JsonReader reader(json, mapping);
  fields(reader);
}

void WriteMember(Json& object, const std::string& name, JsonMapping mapping,
                 const std::function<void(Archive&)>& fields) {
  object[name] = Json::parse(WriteJsonText(mapping, fields));
}

std::string JsonToText(const Json& json, int indent) {
  return json.dump(indent, ' ', false, Json::error_handler_t::replace);
}

void ReadJsonText(std::string_view text, JsonMapping mapping, const std::function<void(Archive&)>& fields) {
  ReadJson(ParseJson(text), mapping, fields);
}

std::string WriteJsonText(JsonMapping mapping, const std::function<void(Archive&)>& fields, int indent) {
  JsonWriter writer(mapping, indent);
  fields(writer);
  return std::move(writer.text);
}

std::vector<uint8_t> WriteBson(const std::function<void(Archive&)>& fields) {
  BsonWriter writer;
  fields(writer);
  return std::move(writer.bytes);
}

void ReadBson(const std::vector<uint8_t>& bson, const std::function<void(Archive&)>& fields) {
  DepthCheck check;
  Json::sax_parse(bson, &check, Json::input_format_t::bson);
  if (check.depth > kDeepest) TooDeep();
  ReadJson(Json::from_bson(bson), JsonMapping::General, fields);
}
