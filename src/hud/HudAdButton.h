// The round button of a visitor. Its ring empties with the time that is left; an offer hurries in its last
// half.
#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/Picture.h"
#include "level/visitors/VisitorTime.h"

class HudAdButton : public Component {
 public:
  void Show(VisitorTime time, Picture& ring, bool isOffer);
  void Hide() { Owner().SetActive(false); }

  void OnFrame() override;

  Ref<Animator> _animator;
  FIELDS(_animator)

 private:
  void Pulsate() { _animator->SetTrigger("Pulsate"); }

  VisitorTime time{};
  Ref<Picture> ring;
  bool willHurry = false;
};
