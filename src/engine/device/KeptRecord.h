// A record that outlives the game in a readable file of the persistent folder. Without a home it lasts as
// long as the run.
#pragma once
#include "engine/base/Json.h"

// False: there is no such file, or it can't be read and the record stays as it is.
bool ReadKeptFile(const std::string& name, const std::function<void(Archive&)>& fields);
void WriteKeptFile(const std::string& name, const std::function<void(Archive&)>& fields);

template <class T>
class KeptRecord {
 public:
  explicit KeptRecord(std::string file) : file(std::move(file)) {
    if (T read; ReadKeptFile(this->file, FieldsOf(read))) value = std::move(read);
  }
  T* operator->() { return &value; }
  const T* operator->() const { return &value; }
  void Save() const { WriteKeptFile(file, FieldsOf(value)); }

 private:
  std::string file;
  T value;
};
