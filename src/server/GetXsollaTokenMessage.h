#pragma once
#include <optional>
#include <string>

#include "engine/base/Fields.h"
#include "engine/tasks/Task.h"

struct UnfinishedPurchase {
  std::string orderId;
  int shopSlotId = 0;
  int shopSlotOverrideId = 0;
  FIELDS(orderId, shopSlotId, shopSlotOverrideId)
};

struct XsollaTokenInModel {
  int status = 0;
  std::string token;
  UnfinishedPurchase unfinishedPurchase;
  FIELDS(status, token, unfinishedPurchase)
};

// Asks for the token with which this player can pay on the web.
namespace GetXsollaTokenMessage {

// None if the backend was not reached or has refused.
Task<std::optional<XsollaTokenInModel>> SendRequest(std::string uid);

std::string KeptToken();  // the last one; empty: there is none

}  // namespace GetXsollaTokenMessage
