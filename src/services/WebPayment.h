// Sells on a web page what the platform's store can't sell in the player's country. The game opens the page
// for an order and asks afterwards what became of it; orders stay known for ever.
#pragma once
#include "engine/base/Event.h"
#include "services/NamedValue.h"
#include "services/Outcome.h"

struct WebItem {
  std::string sku;
  std::string amount, currency;  // "299.00", "RUB"
};

struct WebOrder {
  int id = 0;
  std::string page;  // where it is paid
};

struct WebOrderStatus {
  // "new", "paid", "done" once the goods can be granted, "canceled"; "unknown": the shop has no such order
  std::string status;
  std::vector<std::string> items;  // their skus
  std::string page;                // where a new one is paid
};

class WebPayment {
 public:
  static WebPayment& Get();
  virtual ~WebPayment() = default;

  virtual void SetToken(std::string token) = 0;  // lets this player pay; the backend gives it
  virtual bool HasToken() const = 0;

  virtual Task<Outcome<std::vector<WebItem>>> GetItems(int limit, int offset) = 0;

  virtual Task<Outcome<WebOrder>> CreateOrder(std::string sku, NamedValues parameters,
                                              NamedValues headers) = 0;
  virtual Task<> ShowPage(std::string page) = 0;  // ends when the player has closed it
  virtual Task<Outcome<WebOrderStatus>> GetOrderStatus(int orderId) = 0;

  Event<> pageOpened, pageClosed;
};
