// Reads and writes players' records in the database "user.sqlite", one table for each type.
#pragma once
#include <set>

#include "engine/base/Event.h"
#include "engine/base/Text.h"
#include "storage/SQLQueries.h"
#include "storage/SqliteDataProvider.h"

namespace DBHelper {

inline constexpr const char* dataField = "DATA";

// The run's database, opened on first use.
Database::SqliteDataProvider& Provider();

// What the action writes is stored together, or nothing of it.
void AllOrNothing(const std::function<void()>& action);
// Such an action has failed. These tables are as they were before it, and what the game has of them must
// follow.
Event<const std::set<std::string>&>& OnUndone();

std::string Path();
// False while the disk is full, or what is there can't be written. To be asked before the database is opened.
bool CanWrite();

// A full disk refuses rows, which the game still has.
bool HasRoom();            // on the disk
bool IsAllWritten();       // what the game has would survive its end
bool WaitForDisk();        // the same, and a power cut; that takes as long as a frame or more
Event<>& OnWritesAgain();  // now the database takes them
// The record can't be stored as it is, whatever the disk says.
void NoteUnstored(const std::string& table, int id);

// The time of the records as a whole. It stands in the database, so that it is lost, copied and brought back
// with them.
int SaveTime();
void SetSaveTime(int time);

// False: nothing was written.
bool SaveRow(const std::string& table, const std::pair<int, std::string>& row);
void RemoveRow(const std::string& table, int id);

template <class T>
std::string GetTableName() {
  return T::kNames.table;
}
template <class T>
void CreateTableIfNotExists() {
  Provider().Execute(Compose(SQLQueries::SQL_CREATE_TABLE, {GetTableName<T>(), dataField, dataField}));
}
template <class T>
bool DeleteTable() {
  return Provider().Execute(Compose(SQLQueries::SQL_DELETE_TABLE, {GetTableName<T>()}));
}
template <class T>
void DropTable() {
  Provider().Execute(Compose(SQLQueries::SQL_DROP_TABLE, {GetTableName<T>()}));
}
template <class T>
int GetMaxId() {
  return Provider().GetMaxId(GetTableName<T>());
}
template <class T>
bool LoadAllObjects(const Database::SqliteDataProvider::StatementAction& resultSqlQuery) {
  return Provider().Execute(Compose(SQLQueries::SQL_SELECT_ALL_TABLE, {dataField, GetTableName<T>()}), {},
                            resultSqlQuery);
}
template <class T>
bool LoadObject(int key, const Database::SqliteDataProvider::StatementAction& resultSqlQuery) {
  return Provider().Execute(
      Compose(SQLQueries::SQL_SELECT_OBJECT, {dataField, GetTableName<T>(), std::to_string(key)}), {},
      resultSqlQuery);
}
template <class T>
bool SaveObject(const T& item) {
  return SaveRow(GetTableName<T>(), item.PrepareToSave());
}
template <class T>
void RemoveObject(int id) {
  RemoveRow(GetTableName<T>(), id);
}

}  // namespace DBHelper
