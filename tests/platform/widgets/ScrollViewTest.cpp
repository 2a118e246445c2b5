/*
 * Drives a ScrollView with simulated fingers and checks where its content ends up. A 400 by 600
 * window holds a content node filled with equal buttons that share one click count, so a test can
 * tell a drag from a tap. Pixels become world units by subtracting the screen's centre (540, 960)
 * and dividing by 100. Layouts and motions show only after frames have passed.
 */
#include "platform/widgets/ScrollView.h"

#include "platform/input/Fingers.h"
#include "platform/widgets/Button.h"
#include "platform/widgets/Layout.h"

namespace tumbro {
namespace {

class ScrollViewTest : public Fingers {
 protected:
  Node& window = Box("list", {0, 0}, {400, 600});
  Node& content = Box("content", {0, 0}, {400, 0}, &window);
  ScrollView& list = window.Add<ScrollView>();
  int clicks = 0;

  // Needs its Row or Column on the content beforehand, since the closing frame lays the items out.
  void Fill(int count, Vec2 size) {
    for (int i = 0; i < count; ++i) {
      Box("item" + std::to_string(i), {0, 0}, size, &content).Add<Button>().onClick.push_back([this] { ++clicks; });
    }
    Frame();
  }
  // Bounded at 600 frames, so a list that never rests fails the test and does not hang it.
  void Wait() {
    for (int i = 0; i < 600 && list.Moving(); ++i) Frame();
    EXPECT_FALSE(list.Moving());
  }
};

class TallListTest : public ScrollViewTest {
 protected:
  TallListTest() {
    // Ten items of 200 make the content 2000 high, which leaves 1400 to scroll in the 600 window.
    content.Add<Column>().fitHeight = true;
    Fill(10, {400, 200});
  }
};

TEST_F(TallListTest, StartsAtTheTopAndCanBePutAnywhere) {
  EXPECT_FLOAT_EQ(list.Position().y, 1);
  EXPECT_FLOAT_EQ(content.Child("item0")->WorldPosition().y, (500 - 960) / 100.f);
  list.SetVertical(0);
  EXPECT_FLOAT_EQ(content.Child("item9")->WorldPosition().y, (100 - 960) / 100.f);
  list.SetVertical(1.2f);
  EXPECT_FLOAT_EQ(list.Position().y, 1.2f);
  Wait();
  EXPECT_NEAR(list.Position().y, 1, .001f) << "eases back";
}

TEST_F(TallListTest, ADragMovesItAndDoesNotClick) {
  Slide({200, 100}, {200, 400}, 10);
  float dragged = content.place.position.y;
  Frame(20);  // holds still
  Release({200, 400});
  Frame(5);
  EXPECT_EQ(clicks, 0);
  // 300 of 1400 scrolled takes the position from 1 to about .79.
  EXPECT_LT(list.Position().y, .85f);
  EXPECT_NEAR(content.place.position.y, dragged, 2) << "no flick, no rolling";
  Tap({200, 400});
  EXPECT_EQ(clicks, 1);
}

TEST_F(TallListTest, AFlickRollsOnUntilATouchStopsIt) {
  Slide({200, 100}, {200, 300}, 4);
  Release({200, 300});
  float released = content.place.position.y;
  Frame(5);
  EXPECT_GT(content.place.position.y, released + 50);
  Press({200, 300});
  float stopped = content.place.position.y;
  Frame(5);
  EXPECT_EQ(content.place.position.y, stopped);
  Release({200, 300});
  EXPECT_EQ(clicks, 0) << "that touch was for the list";
  Wait();
}

TEST_F(TallListTest, GivesWayAtTheEndsAndComesBack) {
  Slide({200, 500}, {200, 100}, 10);
  float over = list.Position().y - 1;
  EXPECT_GT(over, .05f);
  // Unresisted, 400 beyond the end would be 400 / 1400, about .29; the upper bound shows that the
  // content follows by less than the finger moves.
  EXPECT_LT(over, .25f);
  Release({200, 100});
  Wait();
  EXPECT_NEAR(list.Position().y, 1, .001f);
}

TEST_F(TallListTest, CodeCanTakeTheDragAway) {
  Slide({200, 100}, {200, 300}, 5);
  list.LetGo();
  list.Stop();
  float at = content.place.position.y;
  Move({200, 500});
  Frame(5);
  EXPECT_EQ(content.place.position.y, at);
}

TEST_F(TallListTest, ASidewaysDragIsNotForIt) {
  Slide({100, 100}, {150, 100}, 4);
  Release({150, 100});
  EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollViewTest, PagesComeToRestInTheMiddle) {
  list.horizontal = list.pages = true;
  list.vertical = false;
  list.page = 2;
  content.place.size.y = 600;
  auto& row = content.Add<Row>();
  row.fitWidth = true;
  Fill(5, {300, 600});
  auto middle = [&](int page) { return content.Children()[page]->WorldPosition().x * 100 + 540; };
  EXPECT_NEAR(middle(2), 200, .5f) << "the page to start with";
  std::vector<int> pages;
  list.onPageChange.push_back([&](int page) { pages.push_back(page); });
  // 80 is less than half of a 300 wide page, so it is the speed that turns it.
  Slide({300, 300}, {220, 300}, 4);  // a short flick turns the page all the same
  Release({220, 300});
  Wait();
  EXPECT_NEAR(middle(3), 200, .5f);
  Slide({100, 300}, {150, 300}, 30);
  Frame(20);
  Release({150, 300});
  Wait();
  EXPECT_NEAR(middle(3), 200, .5f) << "too slow and too short";
  list.ShowPage(0);
  Wait();
  EXPECT_NEAR(middle(0), 200, .5f);
  // Coming back to page 3 after the weak drag is no change and is not reported.
  EXPECT_EQ(pages, (std::vector{3, 0}));
}

}  // namespace
}  // namespace tumbro
