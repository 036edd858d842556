// The gift basket: little gifts that come back for three days.
#pragma once
#include "days/ThreeDaysRewardRow.h"
#include "ui/GameWindow.h"

class ThreeDaysRewardWindow : public GameWindow<ThreeDaysRewardWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  WindowType windowType() const override { return WindowType::WindowMode; }
  ThreeDaysRewardRow* GetFirstRow() const { return _rows.empty() ? nullptr : &*_rows.front(); }

  FIELDS(rowTemplate, placeholder)

 private:
  void PreInit() override;

  Ref<ThreeDaysRewardRow> rowTemplate;
  Ref<Element> placeholder;
  std::vector<Ref<ThreeDaysRewardRow>> _rows;
};
