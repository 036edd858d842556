// Mappings of types with a field list (engine/base/Fields.h) to JSON and BSON.
#pragma once
#include <functional>
#include <string_view>

#include <nlohmann/json_fwd.hpp>

#include "engine/base/Fields.h"

using Json = nlohmann::ordered_json;  // include <nlohmann/json.hpp> where documents are handled by hand

enum class JsonMapping {
  Record,   // saved fields, private ones too; a null text reads as empty, an absent object is blank
  General,  // public fields and properties under their general names; nulls stay, bytes are Base64
};

// Throws where the text is no JSON, or nested deeper than any document of ours.
Json ParseJson(std::string_view text);

// Reading keeps a field's value where its key is missing or null, and throws with the field's path where a
// value does not fit. Writing throws where a number is infinite.
void ReadJson(const Json& json, JsonMapping mapping, const std::function<void(Archive&)>& fields);
void WriteMember(Json& object, const std::string& name, JsonMapping mapping,
                 const std::function<void(Archive&)>& fields);
std::string JsonToText(const Json& json, int indent = -1);  // -1: in one line
void ReadJsonText(std::string_view text, JsonMapping mapping, const std::function<void(Archive&)>& fields);
std::string WriteJsonText(JsonMapping mapping, const std::function<void(Archive&)>& fields, int indent = -1);
std::vector<uint8_t> WriteBson(const std::function<void(Archive&)>& fields);
void ReadBson(const std::vector<uint8_t>& bson, const std::function<void(Archive&)>& fields);

// Archives write through the same list of mutable fields that they read into.
template <class T>
auto FieldsOf(const T& value) {
  return [&value](Archive& archive) { Map(archive, const_cast<T&>(value)); };
}

template <class T>
std::string ToJson(const T& value, JsonMapping mapping = JsonMapping::Record) {
  return WriteJsonText(mapping, FieldsOf(value));
}
template <class T>
void ReadFromJson(std::string_view text, T& value, JsonMapping mapping = JsonMapping::Record) {
  ReadJsonText(text, mapping, FieldsOf(value));
}
template <class T>
T FromJson(std::string_view text, JsonMapping mapping = JsonMapping::Record) {
  T value{};
  ReadFromJson(text, value, mapping);
  return value;
}
template <class T>
T FromJson(const Json& json, JsonMapping mapping = JsonMapping::Record) {
  T value{};
  ReadJson(json, mapping, FieldsOf(value));
  return value;
}
template <class T>
std::vector<uint8_t> ToBson(const T& value) {
  return WriteBson(FieldsOf(value));
}
template <class T>
T FromBson(const std::vector<uint8_t>& bson) {
  T value{};
  ReadBson(bson, FieldsOf(value));
  return value;
}
