// Every random decision of the game draws from here.
#pragma once
#include <concepts>
#include <initializer_list>
#include <ranges>

namespace RandomHelper {

int Next(int minValue, int maxValue);    // both included; minValue without a draw when maxValue is below it
int Next(int maxValue);                  // from 0 to below maxValue
bool IsChanceTriggered(double percent);  // draws from 0 to 100, both included

template <std::ranges::random_access_range L>
auto& AnyOf(const L& list) {  // which is not empty
  return list[size_t(Next(int(std::ranges::size(list))))];
}

// For tests: the next draws give these. One that the caller could never draw throws std::out_of_range.
void Script(std::initializer_list<int> draws);
// For tests: chance in all games that begin from now on follows from this number.
void Seed(unsigned number);

}  // namespace RandomHelper

template <class T>
concept IWeighted = requires(const T& element) {
  { element.Weight() } -> std::convertible_to<int>;
};

namespace RandomWeightedHelper {

// Null for an empty list; the last element when all weigh nothing.
template <std::ranges::contiguous_range L>
  requires IWeighted<std::ranges::range_value_t<L>>
auto* GetWeightedRandomElement(L& elements) {
  int total = 0;
  for (auto& element : elements) total += element.Weight();
  int left = std::ranges::empty(elements) ? 0 : RandomHelper::Next(total);
  decltype(std::ranges::data(elements)) last = nullptr;
  for (auto& element : elements) {
    last = &element;
    if ((left -= element.Weight()) < 0) break;
  }
  return last;
}

}  // namespace RandomWeightedHelper
