// Rows of tables that come from outside, as remote configuration sends them.
#pragma once
#include <string>

#include "engine/base/Json.h"

namespace RemoteRows {

// What a row doesn't name stays as it is in the table's own document: somebody may have forgotten it, and
// players would lose what depends on it.
void Complete(Json& rows, const std::string& document);

}  // namespace RemoteRows
