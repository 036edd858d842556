// JSON of records, tables and the documents that come with the game. List documents are objects whose member
// "Items" holds the list.
#pragma once
#include "engine/base/Json.h"

template <class T>
struct JsonListSerializeWrapper {
  T Items;
  FIELDS(Items)
};

namespace JsonHelper {

std::string ReadResource(const std::string& path);  // throws where there is none
void WriteFile(const std::string& fileName, const std::string& text);

template <class T>
std::string ToJson(const T& object) {
  return WriteJsonText(JsonMapping::Record, FieldsOf(object), 4);
}
template <class T>
std::string ToJsonFromList(const T& list) {
  return ::ToJson(JsonListSerializeWrapper<T>{list});
}
template <class T>
T FromJson(std::string_view json) {
  return ::FromJson<T>(json);
}
template <class T>
T FromJsonList(std::string_view json) {
  return ::FromJson<JsonListSerializeWrapper<T>>(json).Items;
}
template <class T>
T LoadFromFileFromResources(const std::string& path) {
  return FromJson<T>(ReadResource(path));
}
template <class T>
std::vector<T> LoadFromFileListOfElementsFromResources(const std::string& path) {
  return FromJsonList<std::vector<T>>(ReadResource(path));
}
template <class T>
void SaveToFile(const T& json, const std::string& fileName) {
  WriteFile(fileName, ToJson(json));
}
void CreateFileIfNotExists(const std::string& fileName);

}  // namespace JsonHelper
