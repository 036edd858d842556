#include <doctest/doctest.h>

#include "engine/base/Lines.h"

TEST_CASE("indented lines become a tree") {
  auto file = LinesFile::Parse("some.ui",
                               "// a comment\n"
                               "column #bubble #first back=ui-bubble pad=1,2\n"
                               "  text title \"Two  words\" // 1026\n"
                               "\n"
                               "    width=80\n"
                               "    tip=\"a = b\"\n"
                               "  row\n"
                               "other");
  CHECK(file.problems == std::vector<std::string>{});
  REQUIRE(file.lines.size() == 2);
  auto& column = file.lines[0];
  CHECK(column.kind == "column");
  CHECK(column.ids == std::vector<std::string>{"bubble", "first"});
  CHECK(*column.Find("pad") == "1,2");
  CHECK_FALSE(column.Find("width"));
  REQUIRE(column.children.size() == 2);
  auto& text = column.children[0];
  CHECK(text.words == std::vector<std::string>{"title"});
  CHECK(text.text == "Two  words");
  CHECK(*text.Find("tip") == "a = b");
  CHECK(text.row == 3);
  CHECK(text.values[1].row == 6);
}

TEST_CASE("every mistake in a file is told with its line") {
  auto file = LinesFile::Parse("some.ui",
                               "width=3\n"
                               "box width=3\n"
                               "      far\n"
                               "   odd\n"
                               "\ttab\n"
                               "  text \"open\n"
                               "  width=4\n");
  CHECK(file.problems == std::vector<std::string>{
                             "some.ui:1: there is nothing to continue",
                             "some.ui:3: indented too far",
                             "some.ui:4: indent by two spaces",
                             "some.ui:5: indent with spaces, not tabs",
                             "some.ui:6: a quote is not closed",
                             "some.ui:7: width is given twice",
                         });
}

TEST_CASE("a near name is suggested, a far one isn't") {
  CHECK(DidYouMean("widht", {"height", "width"}) == ", did you mean 'width'?");
  CHECK(DidYouMean("colour", {"height", "width"}) == "");
}

TEST_CASE("lists of numbers are read whole or not at all") {
  CHECK(ReadNumbers("1,-.5,20") == std::vector<float>{1, -.5f, 20});
  for (auto wrong : {"", "1,", "1,x", "1 2", "a"}) {
    CAPTURE(wrong);
    CHECK_FALSE(ReadNumbers(wrong));
  }
}
