// The SQL texts of the modules' database. {0}, {1} and {2} take names and whole numbers as they are.
#pragma once

namespace DataManagement::SqlQueries {

inline constexpr const char* SqlGetMaxId = "SELECT max(id) AS max FROM {0};";
inline constexpr const char* SqlCreateTable =
    "CREATE TABLE IF NOT EXISTS {0} (id INTEGER PRIMARY KEY NOT NULL, {1} {2} NOT NULL);";
inline constexpr const char* SqlSelectAllObject = "SELECT {0} FROM {1};";
inline constexpr const char* SqlSelectObject = "SELECT {0} FROM {1} WHERE id = {2};";
inline constexpr const char* SqlSaveObject = "INSERT OR REPLACE INTO {0} (id, {1}) values (?, ?);";
inline constexpr const char* SqlRemoveObject = "DELETE FROM {0} WHERE id = {1}";
inline constexpr const char* SqlDeleteTable =
    "DELETE FROM {0} WHERE EXISTS (SELECT name FROM sqlite_master WHERE type='table' AND name='{0}');";
inline constexpr const char* SqlDropTable = "DROP TABLE IF EXISTS {0};";

}  // namespace DataManagement::SqlQueries
