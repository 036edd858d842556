// Makes few large models of many that never change, such as a level's floor and walls: they are then drawn at
// once.
#pragma once
#include "engine/render/Model.h"

// Things of one square of the ground become one model, so that those out of view cost nothing.
std::vector<ModelInstance> MergeModels(const std::vector<ModelInstance>& things, float squareSize = 8);
