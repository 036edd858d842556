#include "hud/buttons/ShowBadge.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Element.h"

void ShowBadge(Element& badge, bool isShown) {
  if (badge.IsActive() == isShown) return;
  badge.SetActive(isShown);
  if (isShown) Animator::Of(badge).SetTrigger("on");
}
