#pragma once
#include "equipment/relics/RelicCard.h"
#include "ui/GameWindow.h"

enum class RelicWindowState { Relic, Guests };

// The player's relics. They are unlocked one after another, the next one at the foot; RelicAlternativeWindow
// takes this one's place for players who may choose.
class RelicWindow : public GameWindow<RelicWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority);
  static Task<> ShowWithOpenedRelic(WindowPriority priority, const RelicData& relic);

  WindowType windowType() const override { return WindowType::FullScreen; }
  bool SilencesLevel() const override { return true; }
  void OnBecomeTopWindowAgain() override;

  virtual void UpdateView() {}  // a relic has become the player's
  void Reinit();
  void ReInitCards();
  void CardClicked(const RelicData& relic);  // its own window opens

  void BuyNewRelicClick();
  void OnRelicValueChanged() { Choose(RelicWindowState::Relic); }
  void OnGuestsValueChanged() { Choose(RelicWindowState::Guests); }

  // For the tutorial; null where there is none
  Element* GetOpenNewRelicButton() const;
  Element* GetFirstRelic() const { return CardAt(0); }
  Element* GetRelic(RelicType type) const;
  Element& GetSuitsButton() const { return *suitsButton; }
  Element& GetCloseButtonContainer() const { return ElementOf(*closeButton); }

  SHARED_FIELDS(GameWindow, relicToggle, guestsToggle, relicGO, guestsGO, relicText, guestsText, activeColor,
                inactiveColor, activeTab, inactiveTab, relicCardTemplate, rowTemplate, cardPlaceholder,
                relicFoter, openNewRelicButton, _pin, suitsButton)
  SHARED_OPERATIONS(GameWindow, BuyNewRelicClick, OnRelicValueChanged, OnGuestsValueChanged)

 protected:
  void PreInit() override;
  virtual std::vector<const RelicData*> GetRelics() const;  // in the order of their cards
  const std::vector<Ref<RelicCard>>& Cards() const { return _relicCards; }

 private:
  void MakeCards();
  void Choose(RelicWindowState state);
  void InitFooter();
  void TryShowAnimations(RelicCard& card);
  Element* CardAt(size_t index) const;

  Ref<Picture> relicToggle, guestsToggle;
  Ref<Element> relicGO, guestsGO;
  Ref<Text> relicText, guestsText;
  Colour activeColor, inactiveColor;
  SpriteRef activeTab, inactiveTab;
  std::string relicCardTemplate, rowTemplate;
  Ref<Element> cardPlaceholder, relicFoter, _pin, suitsButton;
  Ref<BuyForCurrencyButton> openNewRelicButton;

  RelicWindowState _state = RelicWindowState::Relic;
  std::vector<Ref<RelicCard>> _relicCards;
  const RelicData* _clickedData = nullptr;  // whose own window was opened, at that level
  int _clickedDataLvl = 0;
  const RelicData* _openedData = nullptr;  // was just unlocked
};
