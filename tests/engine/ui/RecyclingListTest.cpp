#include <doctest/doctest.h>
#include <fmt/format.h>

#include "engine/input/Finger.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/ListAdapter.h"
#include "engine/ui/PinnedHeading.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "engine/ui/Text.h"

namespace {

struct Dish {
  int name;
  float height;
  bool isHeader;
};

struct DishHolder : ViewsHolder {
  bool isHeader = false;
  int shownName = -1;
};

class DishList : public ListAdapter<DishHolder> {
 public:
  std::vector<Dish> dishes;
  int made = 0, updated = 0;

  void SetDishes(std::vector<Dish> newDishes) {
    dishes = std::move(newDishes);
    ResetItems(int(dishes.size()));
  }
  std::unique_ptr<DishHolder> CreateViewsHolder(int index) override {
    ++made;
    auto holder = std::make_unique<DishHolder>();
    holder->isHeader = dishes[size_t(index)].isHeader;
    holder->Init(Content().AddChild<Element>("row"));
    return holder;
  }
  void UpdateViewsHolder(DishHolder& holder) override {
    ++updated;
    auto& dish = dishes[size_t(holder.ItemIndex())];
    holder.shownName = dish.name;
    holder.Root().SetHeight(dish.height);
  }
  bool IsRecyclable(DishHolder& holder, int index) override {
    return holder.isHeader == dishes[size_t(index)].isHeader;
  }
};

// A view of 800 x 1000 units; the window has two units a pixel.
struct Phone {
  static constexpr float kGap = 10;
  Run run;
  Element& element = ScreenRoot::Get().AddChild<Element>("list");
  ScrollView* view;
  DishList* list;

  explicit Phone(int across = 1) {
    element.ChangeLayout() = {
        .flow = Layout::Column, .size = {800, 1000}, .isAnchored = true, .at = {0, 0}, .pivot = {0, 0}};
    view = &element.Add<ScrollView>();
    auto& rows = element.AddChild<Element>("grid");
    rows.ChangeLayout() = {.flow = across > 1 ? Layout::Grid : Layout::Column,
                           .fillsColumn = true,
                           .gap = kGap,
                           .across = across};
    list = &rows.Add<DishList>();
  }
  static std::vector<Dish> Menu(int count) {
    std::vector<Dish> dishes;
    for (int i = 0; i < count; ++i)
      dishes.push_back({i, i % 10 ? 90 + float(i * 37 % 11) * 20 : 60, i % 10 == 0});
    return dishes;
  }
  float Top(const ViewsHolder& holder) const { return holder.Root().ToCanvas({0, 0}).y; }

  // Every item in view has its own row, right below the one before, and shows the right dish.
  void CheckRows() const {
    auto& visible = list->Visible();
    REQUIRE_FALSE(visible.empty());
    for (size_t i = 0; i < visible.size(); ++i) {
      auto& holder = static_cast<DishHolder&>(*visible[i]);
      REQUIRE(holder.shownName == list->dishes[size_t(holder.ItemIndex())].name);
      REQUIRE(holder.Root().IsActiveInTree());
      if (i == 0) continue;
      REQUIRE(holder.ItemIndex() == visible[i - 1]->ItemIndex() + 1);
      REQUIRE(Top(holder) ==
              doctest::Approx(Top(*visible[i - 1]) + visible[i - 1]->Root().Size().y + kGap).epsilon(1e-4));
    }
    bool isAtTop = visible.front()->ItemIndex() == 0,
         isAtEnd = visible.back()->ItemIndex() + 1 == list->Count();
    REQUIRE((isAtTop || Top(*visible.front()) <= 0));
    REQUIRE((isAtEnd || Top(*visible.back()) + visible.back()->Root().Size().y >= 1000));
  }
};

}  // namespace

TEST_CASE("a list of thousands has a few rows, and no gap while it scrolls") {
  for (double frame : {1 / 60., 1 / 12.}) {
    Phone phone;
    phone.list->SetDishes(Phone::Menu(5000));
    phone.CheckRows();
    for (Vector2 way : {Vector2{100, -400}, {100, -400}, {100, 300}, {100, -400}, {100, 400}}) {
      auto drag = Finger().Drag({100, 250 - way.y / 2}, {100, 250 + way.y / 2}, 0.1);
      for (double time = 0; time < 2; time += frame) {
        Loop::Frame(frame);
        phone.CheckRows();
      }
    }
    CHECK(phone.view->Offset() > 1000);
    CHECK(phone.list->made < 20);
    phone.list->ScrollToItem(4999, 0.5);
    for (int i = 0; i < 100; ++i) Loop::Frame(frame);
    phone.CheckRows();
    CHECK(phone.list->Visible().back()->ItemIndex() == 4999);
    CHECK(phone.Top(*phone.list->Visible().back()) + phone.list->Visible().back()->Root().Size().y ==
          doctest::Approx(1000));
    CHECK(phone.list->made < 20);
  }
}

TEST_CASE("rows stay where they are while others are met on the way up") {
  Phone phone;
  phone.list->SetDishes(Phone::Menu(1000));
  phone.list->ScrollToItem(500, 0, 0.5f);
  Loop::Frame(0.016);
  auto* middle = phone.list->FindVisible(500);
  REQUIRE(middle);
  CHECK(phone.Top(*middle) + middle->Root().Size().y / 2 == doctest::Approx(500));

  // Upwards all rows are new, and their heights were guessed wrong.
  Finger finger;
  finger.Press({100, 50});
  finger.MoveTo({100, 60});
  Loop::Frame(0.016);
  int met = 0;
  for (float y = 60; y < 480; y += 7) {
    auto* row = phone.list->Visible()[2];
    int index = row->ItemIndex();
    float before = phone.Top(*row);
    finger.MoveTo({100, y + 7});
    Loop::Frame(0.016);
    phone.CheckRows();
    REQUIRE(phone.list->FindVisible(index));
    CHECK(phone.Top(*phone.list->FindVisible(index)) - before == doctest::Approx(14).epsilon(0.01));
    met = index;
  }
  CHECK(met < 497);
}

TEST_CASE(
    "a heading over the list's edge can tell the row below it, and comes along when the list is pulled "
    "down") {
  Phone phone;
  phone.list->SetDishes(std::vector<Dish>(50, {7, 90, false}));
  auto& heading = ScreenRoot::Get().AddChild<Element>("heading");
  heading.ChangeLayout() = {.size = {800, 90}, .isAnchored = true, .at = {0, 0}, .pivot = {0, 0}};
  {
    Instantiation making;
    auto& pinned = heading.Add<PinnedHeading>();
    pinned.heading = &heading;
    pinned.list = phone.view;
  }
  CHECK(phone.list->FindFirstInView()->ItemIndex() == 0);
  for (auto [offset, index] : {std::pair{89.f, 0}, {91.f, 1}, {1000.f, 10}}) {
    phone.view->SetOffset(offset);
    Loop::Frame(0.016);
    CHECK(phone.list->FindFirstInView()->ItemIndex() == index);
    CHECK(heading.Position().y == 0);
  }
  phone.view->SetOffset(0);
  Finger finger;
  finger.Press({100, 100});
  for (float y : {120.f, 180.f}) {
    finger.MoveTo({100, y});
    Loop::Frame(0.016);
  }
  CHECK(heading.Position().y > 20);
  CHECK(heading.Position().y == doctest::Approx(phone.Top(*phone.list->FindVisible(0))));
}

TEST_CASE("items come and go") {
  Phone phone;
  phone.list->SetDishes(Phone::Menu(40));
  auto& dishes = phone.list->dishes;
  SUBCASE("below the first in view") {
    dishes.insert(dishes.begin() + 1, {{100, 50, false}, {101, 50, false}});
    phone.list->InsertItems(1, 2);
    phone.CheckRows();
    dishes.erase(dishes.begin());
    phone.list->RemoveItems(0, 1);
    phone.CheckRows();
    CHECK(phone.list->Visible()[0]->ItemIndex() == 0);
    CHECK(phone.Top(*phone.list->Visible()[0]) == 0);
  }
  SUBCASE("above the view, where nobody sees it") {
    phone.list->ScrollToItem(20);
    auto isInView = [&](int index) {
      Loop::Frame(0.016);
      phone.CheckRows();
      auto* first = phone.list->FindFirstInView();
      return first->ItemIndex() == index && phone.Top(*first) == doctest::Approx(0);
    };
    CHECK(isInView(20));
    dishes.erase(dishes.begin() + 1, dishes.begin() + 3);
    phone.list->RemoveItems(1, 2);
    CHECK(isInView(18));
    dishes.insert(dishes.begin() + 1, {100, 50, false});
    phone.list->InsertItems(1, 1);
    CHECK(isInView(19));
    phone.list->FoldAway(1, [&] { dishes.erase(dishes.begin() + 1); });
    CHECK(isInView(18));
  }
  SUBCASE("until none is left") {
    dishes.clear();
    phone.list->RemoveItems(0, 40);
    Loop::Frame(0.016);
    CHECK(phone.list->Visible().empty());
    CHECK(phone.view->LastOffset() == 0);
  }
  SUBCASE("with a row that folds away and is then ready for others") {
    float below = phone.Top(*phone.list->FindVisible(3)), last = below;
    bool isOver = false;
    phone.list->FoldAway(2, [&] {
      dishes.erase(dishes.begin() + 2);
      isOver = true;
    });
    ViewsHolder* row = phone.list->FindVisible(3);
    float height = phone.list->FindVisible(2)->Root().Size().y;
    while (!isOver) {
      Loop::Frame(0.016);
      CHECK(phone.Top(*row) <= last);
      CHECK(phone.Top(*row) > last - 40);
      last = phone.Top(*row);
    }
    CHECK(last == doctest::Approx(below - height - Phone::kGap));
    CHECK(phone.list->Count() == 39);
    Loop::Frame(0.016);
    phone.CheckRows();

    // Others come into view in the very frame that ends the folding.
    phone.list->FoldAway(3, [&] { dishes.erase(dishes.begin() + 3); });
    Loop::Frame(0.5);
    phone.CheckRows();
  }
  SUBCASE("and one that grows by itself moves those below") {
    dishes[1].height = 400;
    phone.list->FindVisible(1)->Root().SetHeight(400);
    Loop::Frame(0.016);
    phone.CheckRows();
  }
}

TEST_CASE("a grid puts its cells side by side") {
  Phone phone(4);
  std::vector<Dish> dishes(1002, {7, 250, false});
  phone.list->SetDishes(dishes);
  CHECK(phone.list->made <= 24);
  auto* sixth = phone.list->FindVisible(5);
  CHECK(sixth->Root().Size().x == doctest::Approx((800 - 30) / 4.f));
  CHECK(sixth->Root().ToCanvas({0, 0}).x == doctest::Approx((800 - 30) / 4.f + 10));
  CHECK(sixth->Root().ToCanvas({0, 0}).y == 260);
  CHECK(phone.view->LastOffset() == 251 * 260 - 10 - 1000);
  phone.list->ScrollToItem(1001);
  Loop::Frame(0.016);
  CHECK(phone.list->Visible().back()->ItemIndex() == 1001);
  phone.list->RemoveItems(1000, 2);
  CHECK(phone.view->LastOffset() == 250 * 260 - 10 - 1000);
}

namespace {

class NameRow : public Component {
 public:
  Ref<Text> name;
  FIELDS(name)
};
COMPONENT(NameRow)

struct NameHolder : ViewsHolder {
  NameRow* row = nullptr;
  void CollectViews() override { row = Root().Find<NameRow>(); }
};

class NameList : public ListAdapter<NameHolder> {
 public:
  void UpdateViewsHolder(NameHolder& holder) override {
    holder.row->name->SetText(std::to_string(holder.ItemIndex()));
  }
  std::string NameInRow(size_t row) const {
    return static_cast<NameHolder*>(Visible().at(row))->row->name->GetText();
  }
};
COMPONENT(NameList)

class NameWindow : public Component {
 public:
  Ref<NameList> list;
  FIELDS(list)
  void OnEnable() override { list->InsertItems(0, 50); }
};
COMPONENT(NameWindow)

}  // namespace

TEST_CASE("rows are copies of the first line in the template, and the window around them may ask first") {
  Run run;
  for (std::string_view list : {"  list #list height=400 width=300\n"
                                "    NameList\n"
                                "    row height=100\n"
                                "      NameRow\n"
                                "      text body #name \"a name\"\n",
                                "  list height=400 width=300\n"
                                "    grid #list across=1\n"
                                "      NameList\n"
                                "      row height=100\n"
                                "        NameRow\n"
                                "        text body #name \"a name\"\n"}) {
    Templates::Get().Add("names", fmt::format("box\n  NameWindow\n{}", list));
    auto* window = Templates::Get().Create<NameWindow>("names", ScreenRoot::Get());
    REQUIRE(window);
    auto& names = *window->list;
    Loop::Frame(0.016);
    REQUIRE(names.Visible().size() >= 4);
    CHECK(names.NameInRow(1) == "1");
    CHECK(names.Visible()[1]->Root().Size() == Vector2{300, 100});
    names.ScrollToItem(49);
    CHECK(names.NameInRow(names.Visible().size() - 1) == "49");
  }
}
