#include "equipment/relics/RelicWindow.h"

#include <algorithm>

#include "engine/input/Touchable.h"
#include "engine/ui/Templates.h"
#include "equipment/relics/CardShowWindow.h"
#include "game/player/PlayerUserStorage.h"
#include "game/relics/RelicHelper.h"
#include "game/relics/Relics.h"
#include "hud/buttons/ShowBadge.h"
#include "sound/SoundsManager.h"

COMPONENT(RelicWindow)

using enum RelicWindowState;

Task<> RelicWindow::ShowAsync(WindowPriority priority) {
  bool areAlternative = PlayerUserStorage::Get().RelicsAreAlternative();
  co_await Open(priority, {}, areAlternative ? "AlternativeRelicWindow" : "RelicWindow");
}

Task<> RelicWindow::ShowWithOpenedRelic(WindowPriority priority, const RelicData& relic) {
  co_await ShowAsync(priority);
  co_await CardShowWindow::ShowAsync(WindowPriority::FromClick, relic);
}

void RelicWindow::PreInit() {
  GameWindow::PreInit();
  MakeCards();
  Reinit();
}

void RelicWindow::OnBecomeTopWindowAgain() {
  GameWindow::OnBecomeTopWindowAgain();
  Reinit();
}

std::vector<const RelicData*> RelicWindow::GetRelics() const { return RelicHelper::GetInOrder(); }

void RelicWindow::MakeCards() {
  constexpr size_t kInRow = 3;
  auto& templates = Templates::Get();
  Element* row = nullptr;
  for (auto* relic : GetRelics()) {
    if (_relicCards.size() % kInRow == 0) row = templates.Create(rowTemplate, *cardPlaceholder);
    auto* card = row ? templates.Create<RelicCard>(relicCardTemplate, *row) : nullptr;
    if (!card) return;
    card->EnableShowPin();
    card->Init(*relic);
    _relicCards.push_back(card);
  }
}

void RelicWindow::Reinit() {
  if (_state == Relic) ReInitCards();
  _clickedData = nullptr;
  _clickedDataLvl = 0;
  InitFooter();
}

void RelicWindow::ReInitCards() {
  for (auto& card : _relicCards) {
    card->Reinit();
    TryShowAnimations(*card);
  }
  InitFooter();
}

void RelicWindow::TryShowAnimations(RelicCard& card) {
  auto& relic = card.Data();
  int level = RelicHelper::GetLevel(relic);
  bool wasLevelledUp = &relic == _clickedData && _clickedDataLvl != 0 && level != _clickedDataLvl;
  if (wasLevelledUp && level == relic.maxLvl) {
    card.SetMaxStateAnimation();
  } else if (&relic == _openedData) {
    card.SetOpenStateAnimation();
    _openedData = nullptr;
  }
}

void RelicWindow::CardClicked(const RelicData& relic) {
  _clickedData = &relic;
  _clickedDataLvl = RelicHelper::GetLevel(relic);
}

static const RelicData* FindNextRelic() {
  for (auto* relic : RelicHelper::GetInOrder()) {
    if (RelicHelper::GetLevel(*relic) == 0) return relic;
  }
  return nullptr;
}

void RelicWindow::InitFooter() {
  if (!relicFoter) return;
  auto* next = FindNextRelic();
  bool isShown = next && _state == Relic && RelicLessons::Get().NeedShowRelicFooter();
  relicFoter->SetActive(isShown);
  if (!isShown) return;
  openNewRelicButton->Init(CurrencyType::Hard, next->unlockPrice);
  openNewRelicButton->SetActiveState();
  ShowBadge(*_pin, RelicHelper::CanBuyUpgrade(*next));
}

void RelicWindow::BuyNewRelicClick() {
  auto* next = FindNextRelic();
  if (!next || !RelicHelper::CanUpgrade(*next) || !RelicHelper::TryBuyLevel(*next)) return;
  Touchable::Of(openNewRelicButton->Owner()).Rest();  // the next one has another price
  _openedData = next;
  Reinit();
}

void RelicWindow::Choose(RelicWindowState state) {
  if (_state == state) return;
  _state = state;
  bool areRelics = state == Relic;
  relicGO->SetActive(areRelics);
  guestsGO->SetActive(!areRelics);
  relicToggle->SetSprite(areRelics ? activeTab : inactiveTab);
  guestsToggle->SetSprite(areRelics ? inactiveTab : activeTab);
  relicText->colour = areRelics ? activeColor : inactiveColor;
  guestsText->colour = areRelics ? inactiveColor : activeColor;
  SoundsManager::Get().PlayOneShotUI(AudioClips::TAB_SELECTION);
  Reinit();
}

Element* RelicWindow::CardAt(size_t index) const {
  return index < _relicCards.size() ? &ElementOf(*_relicCards[index]) : nullptr;
}
Element* RelicWindow::GetRelic(RelicType type) const {
  auto found = std::ranges::find(_relicCards, type, [](auto& card) { return card->Data().type; });
  return found == _relicCards.end() ? nullptr : &ElementOf(**found);
}
Element* RelicWindow::GetOpenNewRelicButton() const {
  return openNewRelicButton ? &ElementOf(*openNewRelicButton) : nullptr;
}
