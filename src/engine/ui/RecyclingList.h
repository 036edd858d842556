// A list or grid of any length in a scroll view. It has rows only for the items in view: a row that leaves at
// one end comes back at the other. Rows may differ in kind and height and may change their height at any
// time; until a row has been seen its height is guessed. What is in view never jumps when a guess was wrong.
//
// Games derive from ListAdapter or GridAdapter.
#pragma once
#include <memory>
#include <vector>

#include "engine/ui/ScrollView.h"
#include "engine/ui/ViewsHolder.h"

class RecyclingList : public Component {
 public:
  int Count() const { return count; }
  void ResetItems(int newCount);  // all are other items now
  void InsertItems(int index, int added);
  void RemoveItems(int index, int removed);
  void Refresh();  // shows the items in view anew
  // The item's row folds up and the others close the gap; then the item is removed, in `onEnd` from the
  // game's own list.
  void FoldAway(int index, std::function<void()> onEnd = {}, float seconds = .25f);
  void GuessHeight(int index, float height);  // of a row that has not been seen

  ScrollView& View() const { return *view; }
  Element& Content() const { return *content; }  // the rows stand in it
  // In the order of their items. Some stand ready just outside of the view.
  const std::vector<ViewsHolder*>& Visible() const { return visible; }
  ViewsHolder* FindVisible(int index) const;
  // The row at the view's upper edge, for headings that stay there; null in an empty list.
  ViewsHolder* FindFirstInView() const;

  // `at` is the place in the view: 0 brings the item to its top, .5 to its middle.
  void ScrollToItem(int index, float seconds = 0, float at = 0);

  void OnCreate() override { Start(); }
  void OnLateFrame() override;

 protected:
  // Takes over the element with the rows, and hides the lines that its template has there: they are patterns.
  // A game that overrides it calls this one too.
  virtual void Start();
  Element* CopyFirstLine();  // a row for the list, made like the first of those lines; null if there is none
  // The template's `list`, or a `grid` in it.
  virtual Element& ListElement() { return ElementOf(*this); }

  virtual std::unique_ptr<ViewsHolder> MakeHolder(int index) = 0;  // with a row in Content()
  virtual void UpdateHolder(ViewsHolder& holder) = 0;
  virtual bool CanReuse(ViewsHolder&, int) { return true; }

 private:
  struct Lines {  // of the grid; a list has one item in each
    int first, end;
  };
  int LineCount() const { return (count + grid.across - 1) / grid.across; }
  float HeightOf(int line) const { return heights[size_t(line)] == kUnknown ? guess : heights[size_t(line)]; }
  float TopOf(int line);  // of the line after the last one: where the content ends
  void SetHeight(int line, float height);
  float CellWidth() const;
  void FitWidth(Element& row) const;
  float ViewTop() const;  // in the content
  Lines LinesInView();

  Element& FindContent();
  void HideLines(Element& element);
  void Arrange();
  void FillView();
  void TakeHeight(int line);
  void TakeGuess();
  void Show(int index);
  ViewsHolder* FindFree(int index);
  void Free(ViewsHolder& holder);
  void Forget(int index, int removed);
  void KeepInView(int changedIndex, const std::function<void()>& change);
  void PlaceRows();

  Ref<ScrollView> view;
  Ref<Element> content, firstLine;
  Layout grid;  // as the template wrote it
  int count = 0;

  static constexpr float kUnknown = -1e9f;
  std::vector<float> heights;  // of all lines
  std::vector<float> tops;     // of as many lines as have been asked for
  float guess = 0;             // for lines that have not been seen: the mean of the first that were
  bool isFresh = false, isArranging = false, hasChanged = false;

  std::vector<std::unique_ptr<ViewsHolder>> holders;
  std::vector<ViewsHolder*> visible;
};
