// A web shop without money. Its orders stand in services/web-payment.json in the home folder.
#pragma once
#include "engine/device/KeptRecord.h"
#include "services/WebPayment.h"

class LocalWebPayment : public WebPayment {
 public:
  void SetToken(std::string newToken) override { token = std::move(newToken); }
  bool HasToken() const override { return !token.empty(); }
  Task<Outcome<std::vector<WebItem>>> GetItems(int limit, int offset) override;
  Task<Outcome<WebOrder>> CreateOrder(std::string sku, NamedValues parameters, NamedValues headers) override;
  Task<> ShowPage(std::string page) override;
  Task<Outcome<WebOrderStatus>> GetOrderStatus(int orderId) override;

 private:
  struct Order {
    int id = 0;
    std::string sku, page;
    std::string status = "new";
    double doneTime = 0;  // of a paid one: when the goods can be granted, in seconds since 1970
    std::map<std::string, std::string> details;  // parameters and headers, for whoever reads the file
    FIELDS(id, sku, page, status, doneTime, details)
  };
  struct Books {
    std::vector<Order> orders;
    FIELDS(orders)
  };

  Task<Outcome<>> Ask() const;  // fails without a token too
  void Pay(const std::string& page);

  KeptRecord<Books> books{"services/web-payment.json"};
  std::string token;
};
