#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "equipment/rewards/ShopKitSlotElement.h"
#include "shop/slots/ShopBuyButton.h"
#include "ui/GameWindow.h"

struct ActionQuestData;

// A goal with its two prizes.
class QuestRow : public Component {
 public:
  void Init(const ActionQuestData& quest, int position);
  void PlayUnlockAnimation();
  void OnUnlocked() { lockGO->SetActive(false); }

  FIELDS(firstLvlGo, barGO, defaultCanvasGroup, premCanvasGroup, prizeDefaultCheck, prizePremCheck, lockGO,
         lvlText, lvlTextBar, questName, prizeDefault, prizePrem)
  OPERATIONS(OnUnlocked)

 private:
  Ref<Element> firstLvlGo, barGO, defaultCanvasGroup, premCanvasGroup, prizeDefaultCheck, prizePremCheck,
      lockGO;
  Ref<Text> lvlText, lvlTextBar, questName;
  Ref<ShopKitSlotElement> prizeDefault, prizePrem;
};

// All goals of the event's story, and the offer of the second prizes.
class QuestWindow : public GameWindow<QuestWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  WindowType windowType() const override { return WindowType::FullScreen; }
  void OnFrame() override;
  void OnBuyPremClicked();

  FIELDS(buyPremGO, rowTemplate, buyPrem, title, timer, lvl, lvlCounter, bigImage, _nameBackground)
  OPERATIONS(OnBuyPremClicked)

 private:
  void PreInit() override;
  void Reinit();
  void InitStep();
  void InitPremium();

  Ref<Element> buyPremGO;
  Ref<QuestRow> rowTemplate;
  Ref<ShopBuyButton> buyPrem;
  Ref<Text> title, timer, lvl, lvlCounter;
  Ref<Picture> bigImage, _nameBackground;

  std::vector<Ref<QuestRow>> rows;
  bool hadPremium = false;
};
