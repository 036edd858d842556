// Sets the fields of a new component from its line in the template: values by their names, references by the
// ids of elements. A reference without a value takes the element whose id is the field's name.
#pragma once
#include <span>

#include "engine/base/Fields.h"
#include "engine/ui/Blueprint.h"

class TemplateBinder final : public Archive {
 public:
  // `made` are the elements of the blueprint's nodes from `first` on.
  TemplateBinder(const Blueprint& blueprint, std::span<Element* const> made, int first)
      : Archive(true), blueprint(blueprint), made(made), first(first) {}

  void Bind(int node, const Blueprint::Class& use, Component& component);
  std::vector<std::string> problems;

  bool EnterField(const char* name, const FieldOptions& options) override;
  void LeaveField() override { --depth; }
  using Archive::Value;
  void Value(bool& value) override;
  void Value(int64_t& value) override;
  void Value(uint64_t& value) override;
  void Value(float& value) override;
  void Value(double& value) override;
  void Value(std::string& value) override;
  void Enumerator(int64_t& value, const char* names) override;
  bool Value(Colour& value) override;
  void Bytes(std::vector<uint8_t>&) override {}
  bool HasValue(bool hasValue) override { return hasValue || given; }

  void BeginObject() override {}
  void EndObject() override {}
  size_t BeginList(size_t count) override;
  void EnterItem(size_t index) override { word = items[index]; }
  void LeaveItem() override {}
  void EndList() override {}
  size_t BeginDictionary(size_t) override { return kUnchanged; }
  void EnterKey(size_t, std::string&) override {}
  void LeaveKey() override {}
  void EndDictionary() override {}

  void Reference(const ReferenceField& field) override;

 private:
  void Complain(std::string_view problem);
  void ComplainAboutUnknown();
  template <class T>
  void ReadNumber(T& value);

  const Blueprint& blueprint;
  std::span<Element* const> made;
  int first, node = 0, depth = 0;
  const Blueprint::Class* use = nullptr;
  const char* field = nullptr;
  const Blueprint::Value* given = nullptr;  // for this field; null: nothing is
  std::string word;                         // of the value, or of one of its items
  std::vector<std::string> items, known;
};
