// Something won: its pieces pop up, then fly one by one to where it is counted. HUD makes one for each win.
//
// What was given is in the balance at once, but withheld from what the HUD shows until the first piece lands.
#pragma once
#include <functional>

#include "engine/animation/Animator.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/base/Currency.h"

class CurrencyWidget;

class CurrencyTakeAnimation : public Component {
 public:
  // The usual one says nothing of this.
  struct Way {
    std::string playShowAnim;        // the last piece plays this trigger where it has landed
    bool useAlternativeFly = false;  // pops up slowly
    bool isInstant = false;          // is there at once
    float size = 1;
    SpriteRef alternateCenterIcon;  // of the piece in the middle
    int glowIndex = 0;              // -1: none
  };

  void Init(CurrencyWidget& widgetItem, double elementCount, bool needWithhold,
            std::function<void()> takeAnimationComplete);
  void Init(SpriteRef currencySprite, double elementCount, Vector2 endPos,
            std::function<void()> takeAnimationComplete, const Way& way);
  void Complete();  // at once, whatever still flies

  void OnDestroy() override { Complete(); }

  std::vector<Ref<Element>> elements;
  std::vector<Ref<Picture>> elementsIcons;  // the first is the one in the middle
  Ref<Picture> currencyIcon;
  Curve moveCurve;
  float timeMoveElement = 0, timeBetweenElements = 0;
  Ref<Animator> animator;
  Ref<Text> countCurrency;
  Ref<Element> amountAnimGO;
  std::vector<Ref<Element>> glowObjects;
  FIELDS(elements, elementsIcons, currencyIcon, moveCurve, timeMoveElement, timeBetweenElements, animator,
         countCurrency, amountAnimGO, glowObjects)
  OPERATIONS(StartMove, OnShowAnimEnd)

 private:
  void Start(SpriteRef sprite, double elementCount, Vector2 endPos,
             std::function<void()> takeAnimationComplete, const Way& way);
  Routine<> StartMove();
  Routine<> Fly(int index);
  void Land(Element& piece);
  void ReturnWithhold();
  void OnShowAnimEnd() { Complete(); }

  Ref<CurrencyWidget> widgetItem;  // in which money lands
  Vector2 targetPosition;
  int countElements = 0, finishedElements = 0;
  std::function<void()> _addAfterWithholdAction;  // until the withheld amount is returned
  std::function<void()> _takeAnimationComplete;
  bool _isInEvent = false;  // as it began: another level has balances of its own
  bool _completed = false;
  std::string _showAnim;
};
