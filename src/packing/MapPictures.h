// The maps of the cities, each in three layers: ground and water, all that stands on it, and the clouds.
// maps/NAME.json describes one; its points are those of the map window, where the road of maps/road.json
// leads from restaurant to restaurant.
#pragma once
#include <string>

#include "packing/ModelPictures.h"

inline constexpr Vector2 kMapSize{1080, 2400};

enum class MapLayer { Low, Middle, High };

Image DrawMap(ModelPictures& models, const std::string& map, const std::string& road, MapLayer layer);
