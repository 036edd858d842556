#pragma once

// What somebody can do for the restaurant. Each bench names the one that it takes to cook there.
enum class InteractionType {
  GetOrder = 1,
  InteractAsCook,
  InteractAsWaiter,
  PutOrderOnPickupPoint,
  GetOrderFromPickupPoint,
  PutOrderOnConveyor,
};
