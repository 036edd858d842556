#pragma once
#include "engine/base/Image.h"
