#include "main/FirstBubbles.h"

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/render/ModelLibrary.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/FollowsWorld.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Templates.h"
#include "engine/ui/Text.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "level/people/Customer.h"

COMPONENT(FirstBubbles)

void FirstBubbles::OnCreate() {
  auto& news = LevelNews::Get();
  news.levelOpened.Subscribe(this, [this](Manager& manager) { ShowSigns(manager); });
  news.customerOrdered.Subscribe(this, [this](Customer& customer) { ShowOrder(customer); });
  news.benchClicked.Subscribe(this,
                              [](Bench& bench) { bench.isOpened() ? bench.Upgrade() : bench.Install(); });
}

Element* FirstBubbles::AddBubble(std::string_view name, Vector3 point, SceneObject* target) {
  auto* bubble = Templates::Get().Create(name, Owner());
  if (!bubble) return nullptr;
  auto& place = bubble->Add<FollowsWorld>();
  place.target = target;
  place.point = point * ModelLibrary::Get().Scale();
  return bubble;
}

static void ShowIcon(Element& bubble, std::string_view id, const Bench& bench) {
  for (auto* icon : FindElements(bubble, id))
    icon->Find<Picture>()->SetSprite(Content::Get().Load<Sprite>(bench.GetSpritePath()));
}

void FirstBubbles::ShowSigns(Manager& manager) {
  Owner().DestroyChildren();
  for (auto& bench : manager.benches) {
    if (manager.pickupTable) manager.scene->Place("signPost", bench->plan.sign);
    auto* sign = AddBubble("BenchIconBubble", bench->plan.bubble);
    if (!sign) continue;
    ShowIcon(*sign, "_icon", *bench);
    for (auto* other : FindElements(*sign, "_disabledIcon")) other->SetActive(false);
  }
}

void FirstBubbles::ShowOrder(Customer& customer) {
  if (!customer.myOrder) return;  // a car has several
  auto* bubble = AddBubble("ClientBubble", {0, 2.05f, 0}, &customer.Owner());
  if (!bubble) return;
  ShowIcon(*bubble, "icon", *customer.myOrder->bench);
  Animator::Of(*bubble).SetTrigger("Open");
  StartRoutine([](Ref<Element> shown, Ref<Customer> of) -> Routine<> {
    for (; of && of->myOrder->count > 0; co_await NextFrame()) {
      for (auto* count : FindElements(*shown, "number")) {
        count->SetActive(of->myOrder->count > 1);
        if (auto* text = count->FindBelow<Text>()) text->SetText(std::to_string(of->myOrder->count));
      }
    }
    if (shown) shown->Destroy();
  }(bubble, &customer));
}
