#pragma once
#include "advertising/AdButton.h"
#include "engine/ui/LivePicture.h"
#include "engine/ui/Picture.h"
#include "ui/GameWindow.h"

struct StaffBonus;

// One thing that the guest cook is good at.
class StaffBonusRow : public Component {
 public:
  void Init(const StaffBonus& bonus, IContentConsumer& window);
  FIELDS(_icon, _text)

 private:
  Ref<Picture> _icon;
  Ref<Text> _text;
};

// Introduces the cook who offers his help. For an advertisement he comes.
class StaffWindow : public GameWindow<StaffWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  WindowType windowType() const override { return WindowType::WindowMode; }

  FIELDS(rawImage, _adButton, _timeText, _nameText, _staffBonusContainer, _staffBonusRowTemplate)

 private:
  void PreInit() override;
  void Hire();

  Ref<LivePicture> rawImage;
  Ref<AdButton> _adButton;
  Ref<Text> _timeText, _nameText;
  Ref<Element> _staffBonusContainer;
  Ref<StaffBonusRow> _staffBonusRowTemplate;
};
