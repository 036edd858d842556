#include "engine/base/Mistakes.h"

#include "engine/base/Log.h"

void Mistakes::Tell(std::string_view who, const std::exception& mistake) { Log::LogException(mistake, who); }
