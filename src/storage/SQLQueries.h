// The SQL texts of the record database. {0}, {1} and {2} take table and column names, which come from
// StoragesMap alone.
#pragma once

namespace SQLQueries {

inline constexpr const char* SQL_BEGIN_TRANSACTION = "BEGIN TRANSACTION;";
inline constexpr const char* SQL_COMMIT = "COMMIT;";
inline constexpr const char* SQL_ROLLBACK = "ROLLBACK;";
inline constexpr const char* SQL_GET_MAX_ID = "SELECT max(id) AS max FROM {0};";
inline constexpr const char* SQL_FIELD_MAX_ID = "max";
inline constexpr const char* SQL_SELECT_ALL_TABLE = "SELECT id, {0} FROM {1};";
inline constexpr const char* SQL_DELETE_TABLE = "DELETE FROM {0};";
inline constexpr const char* SQL_DROP_TABLE = "DROP TABLE {0};";
inline constexpr const char* SQL_REMOVE_OBJECT = "DELETE FROM {0} WHERE id = {1}";
inline constexpr const char* SQL_CREATE_TABLE =
    "CREATE TABLE IF NOT EXISTS {0} (id INTEGER PRIMARY KEY NOT NULL, {1} {2} NOT NULL);";
inline constexpr const char* SQL_SELECT_OBJECT = "SELECT {0} FROM {1} WHERE id = {2};";
inline constexpr const char* SQL_SAVE_OBJECT = "INSERT OR REPLACE INTO {0} (id, {1}) values (?, ?);";

}  // namespace SQLQueries
