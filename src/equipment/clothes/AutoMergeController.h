// Merges many clothes at once: three of a kind and grade make one of the next grade, again and again.
#pragma once
#include "equipment/clothes/WearController.h"

namespace AutoMergeController {

using WearController::Clothes;
using Groups = std::map<int, std::map<int, Clothes>>;  // by grade, then by kind

struct Outcome {
  Clothes allNewItems;         // the best first
  double totalTokenCount = 0;  // paid back for levels that were bought
};
Outcome MergeGrades(const std::vector<int>& grades);

}  // namespace AutoMergeController
