#pragma once
#include "engine/ui/Bar.h"
#include "engine/ui/Text.h"
#include "ui/GameWindow.h"

// Stands before the player while a place is downloaded: asks first, or shows at once how far it is.
class ContentLoadingWarningWindow : public GameWindow<ContentLoadingWarningWindow> {
 public:
  // Does nothing if it is there already.
  static Task<> ShowAsync(std::vector<std::string> labels, int64_t totalBytes, bool isNeedLoadingConfirm,
                          WindowPriority priority);
  Task<> WaitForUserConfirmDownload();  // asks, also when a download has begun before and failed

  bool canCloseWindowByEsc() const override { return false; }
  void OnHide() override;

  FIELDS(contentSizeText, downloadProgressText, confirmButton, confirmButtonImage, sizeHolder, confirmLabel,
         progressBar, loadingIndicator, fillImage, activeButtonColor, inactiveButtonColor)
  OPERATIONS(Confirm)

 private:
  void PreInit() override;
  void Confirm();
  void ShowState(bool isAsking);
  Routine<> ShowProgress();

  Ref<Text> contentSizeText, downloadProgressText;
  Ref<Button> confirmButton;
  Ref<Picture> confirmButtonImage;
  Ref<Element> sizeHolder, confirmLabel;       // while it asks
  Ref<Element> progressBar, loadingIndicator;  // while it downloads
  Ref<Bar> fillImage;
  Colour activeButtonColor, inactiveButtonColor;

  std::vector<std::string> _labels;
  int64_t _totalBytes = 0;
  bool _isNeedLoadingConfirm = false;
  TaskSource<> confirmation;
  RoutineHandle refreshing;
};
