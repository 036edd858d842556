#pragma once
#include "events/progress/windows/ProgressEventManagerItemView.h"
#include "ui/GameWindow.h"

// All managers of a progress event, the hired ones first.
class ProgressEventManagerCollectionWindow : public GameWindow<ProgressEventManagerCollectionWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  WindowType windowType() const override { return WindowType::FullScreen; }
  const std::vector<Ref<ProgressEventManagerItemView>>& ManagerItemViews() const { return managers; }

  FIELDS(collectionContainer, progressEventManagerItemViewPrefab)

 private:
  void PreInit() override;

  Ref<Element> collectionContainer;
  std::string progressEventManagerItemViewPrefab;  // the template of a card
  std::vector<Ref<ProgressEventManagerItemView>> managers;
};
