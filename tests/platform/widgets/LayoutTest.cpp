/*
 * Checks how rows, columns, grids, insets and screen-fitting components place and size nodes. Most
 * tests fill one box of 1000 by 500 with plain items, add a layout, run a frame and compare the
 * centres that Places writes out as text. A layout works when it is added and again in a frame
 * after something it depends on has changed, so tests change its settings first and then call
 * Frame.
 */
#include "platform/widgets/Layout.h"

#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"
#include "platform/files/Texts.h"
#include "platform/input/Fingers.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/paint/Mirroring.h"
#include "platform/widgets/Insets.h"
#include "platform/widgets/KeepShape.h"
#include "platform/widgets/SafeArea.h"

namespace tumbro {
namespace {

class LayoutTest : public Fingers {
 protected:
  Node& box = Box("box", {0, 0}, {1000, 500});

  std::string Places() {
    std::string text;
    for (auto& child : box.Children()) {
      // Takes the centre of each child, whatever its pivot, and turns world units into pixels: 100
      // to a unit, with the world's origin at (540, 960). A centre at (-.4, -7.1) reads "500,250".
      Vec2 at = (child->ToWorld() * Node::LocalBox(child->Extent(), child->place.pivot).Centre()) * 100;
      text += std::to_string(int(std::lround(at.x + 540))) + ',' + std::to_string(int(std::lround(at.y + 960))) + ' ';
    }
    return text;
  }
  void Fill(int count, Vec2 size = {100, 50}) {
    for (int i = 0; i < count; ++i) box.Add("item").place.size = size;
  }
};

TEST_F(LayoutTest, WhatFillsTheNodeIsABackground) {
  Node& paper = box.Add("paper");
  paper.place.anchorMin = {0, 0};
  paper.place.anchorMax = {1, 1};
  Fill(2);
  box.Add<Row>();
  // The paper's anchors span the whole box, so the row leaves it alone and centres only the two
  // items, at 450 and 550.
  EXPECT_EQ(Places(), "500,250 450,250 550,250 ");
  EXPECT_EQ(paper.Extent(), (Vec2{1000, 500}));
}

TEST_F(LayoutTest, ARowStandsFromTheLeft) {
  Fill(3);
  auto& row = box.Add<Row>();
  EXPECT_EQ(Places(), "400,250 500,250 600,250 ") << "at once, when it is made";
  row.spread = 40;
  Frame();
  EXPECT_EQ(Places(), "360,250 500,250 640,250 ");
  row.spread = 0;
  row.spacing = 20;
  row.align = {0, 1};
  row.left = 10;
  row.top = 5;
  // An odd pivot must not move the item's box: its centre is still 10 + 50 = 60 across and 500 - 5
  // - 25 = 470 up. The next items follow at steps of 100 + 20.
  box.Children()[0]->place.pivot = {0, 0};
  Frame();
  EXPECT_EQ(Places(), "60,470 180,470 300,470 ");
  row.share = row.stretch = true;
  Frame();
  // Sharing splits what is left of the width: 1000 less 10 on the left and two gaps of 20, over
  // three items. Stretching gives the height less the 5 at the top.
  EXPECT_EQ(box.Children()[1]->Extent(), (Vec2{(990 - 40) / 3.f, 495}));
}

TEST_F(LayoutTest, InArabicWhatIsReadBeginsAtTheRight) {
  ScratchFolder scratch;
  ASSERT_FALSE(WriteWhole(scratch.path / "texts/Arabic.txt", "txt_LanguageName = العربية"));
  The<Folders>().content = scratch.path;
  The<Texts>().SetLanguage("Arabic");
  box.Add<Canvas>();  // takes the screen, 1080 wide
  Node& words = box.Add("words");
  words.Add<Label>();
  words.place.size = {200, 100};
  words.place.position = {300, 0};
  Node& flower = box.Add("flower");  // adorns its corner
  flower.place.anchorMin = flower.place.anchorMax = {0, 0};
  The<Mirroring>().pictures = {"arrow"};
  Node& arrow = words.Add("pictures").Add("arrow");
  arrow.Add<Image>().sprite = "arrow";
  arrow.place.position = {50, 0};
  arrow.place.rotation = -90;
  Node& badge = words.Add("figure").Add("badge");
  badge.place.position = {70, 0};
  badge.Add<Label>();
  // Keeps what lies under "figure" from being mirrored, so the badge stays at 70.
  badge.Parent()->Add<KeepSides>();
  Mirroring::Apply(box);
  EXPECT_EQ(badge.place.position.x, 70);
  Mirroring::Apply(badge);
  EXPECT_EQ(badge.place.position.x, 70) << "what comes later into a drawing stays, too";
  // The arrow is listed in pictures, so the image itself is flipped; its angle has to change sign
  // along with its position.
  EXPECT_EQ(arrow.place.position.x, -50);
  EXPECT_EQ(arrow.place.rotation, 90) << "turned round, it still points down";
  // The words were 300 right of the middle and are now 300 left of it, at 540 - 300 = 240. The
  // flower stays in its corner.
  EXPECT_EQ(Places(), "240,960 0,0 ");
  auto& row = box.Add<Row>();
  row.align = {0, 0};
  row.left = 10;
  flower.place.size = {100, 100};
  Frame();
  // The row now starts at the right, and left counts from there: 1080 - 10 - 100 = 970 for the
  // words, which are 200 wide, then 1080 - 10 - 200 - 50 = 820 for the flower.
  EXPECT_EQ(Places(), "970,50 820,50 ");
}

TEST_F(LayoutTest, WorksAgainOnlyWhenSomethingChanges) {
  Fill(3);
  auto& column = box.Add<Column>();
  Frame();
  EXPECT_EQ(Places(), "500,300 500,250 500,200 ");
  box.Children()[1]->place.position.x += 30;  // a tween at work
  Frame(2);
  // Moving an item is no reason to lay out again, or the column would undo the tween in every
  // frame.
  EXPECT_EQ(Places(), "500,300 530,250 500,200 ");
  box.Children()[0]->SetActive(false);
  Frame(2);
  // Hiding an item is such a reason. The two left are centred again, which also undoes the 30,
  // while the hidden one keeps its old place.
  EXPECT_EQ(Places(), "500,300 500,275 500,225 ");
  column.fitHeight = true;
  Frame();
  EXPECT_EQ(box.place.size, (Vec2{1000, 100}));
}

TEST_F(LayoutTest, StretchedItemsFollowTheirNewWords) {
  auto& words = box.Add("words").Add<Label>();
  words.SetText("Terms");
  box.Add("line").place.size = {0, 4};
  auto& column = box.Add<Column>();
  // The label's words decide the width and the line is stretched to match. The width that
  // stretching gave must not count as a need of its own, or the box could never get narrower again
  // at the end.
  column.stretch = column.fitWidth = true;
  Frame();
  float narrow = box.place.size.x;
  EXPECT_GT(narrow, 0);
  words.SetText("Terms and conditions");
  Frame();
  EXPECT_GT(box.place.size.x, narrow * 2);
  EXPECT_FLOAT_EQ(box.Child("line")->Extent().x, box.place.size.x);
  words.SetText("Terms");
  Frame();
  EXPECT_FLOAT_EQ(box.place.size.x, narrow);
}

TEST_F(LayoutTest, AGridFillsItsRowsFromTheTopLeft) {
  Fill(5);
  auto& grid = box.Add<Grid>();
  grid.columns = 2;
  grid.spacing = {10, 10};
  grid.align = {0, 1};
  Frame();
  // With no cell size set, the items' own 100 by 50 counts, so steps are 110 across and 60 down.
  EXPECT_EQ(Places(), "50,475 160,475 50,415 160,415 50,355 ");
  // With 0 columns, as many as fit are used: three cells of 300 with two gaps take 920 of the
  // 1000, and a fourth would not fit.
  grid.columns = 0;
  grid.cell = {300, 100};
  Frame();
  EXPECT_EQ(Places(), "150,450 460,450 770,450 150,340 460,340 ");
}

TEST_F(LayoutTest, InsetsHoldANodeAtAnEdge) {
  Node& item = box.Add("item");
  item.place.size = {100, 50};
  item.place.pivot = {0, 1};
  // Gives the distance from the edge and then the size along it: the centre lies at 1000 - 20 -
  // 100 = 880.
  SetInset(item, Side::Right, 20, 200);
  SetInset(item, Side::Top, 30, 100);
  EXPECT_EQ(Places(), "880,420 ");
  box.place.size.x = 800;  // its middle stays
  // The box now ends at 900, and the item keeps its 20 from that edge: 900 - 20 - 100 = 780.
  EXPECT_EQ(Places(), "780,420 ");
  SetInset(item, Side::Left, 20, 200);
  SetInset(item, Side::Bottom, 30, 100);
  EXPECT_EQ(Places(), "220,80 ");
  item.place.anchorMax = {1, 1};
  SetWidth(item, 300);
  SetHeight(item, 70);
  // The sizes asked for are the final ones, even though the anchors now span part of the box.
  EXPECT_EQ(item.Extent(), (Vec2{300, 70}));
}

TEST_F(LayoutTest, FitsEveryScreen) {
  Node& safe = canvas->Add("safe");
  safe.Add<SafeArea>();
  Node& valley = canvas->Add("valley");
  valley.Add<KeepShape>().cover = true;
  valley.Get<KeepShape>()->shape = {1080, 2400};
  struct Case {
    int width, height;
    // Box alone means the fixture's function here, so the type needs the word struct.
    struct Box safeArea;
    Vec2 safe, valley;
  };
  // The canvas is 1080 wide on every screen, so 1536 by 2048 becomes 1080 by 1440. The valley
  // keeps its shape and covers the canvas, so it stays 2400 high even where that is more than the
  // screen shows.
  for (const Case& c : std::initializer_list<Case>{{1080, 1920, {0, 0, 1080, 1920}, {1080, 1920}, {1080, 2400}},
                                                   {1080, 2400, {0, 60, 1080, 2300}, {1080, 2240}, {1080, 2400}},
                                                   {1536, 2048, {0, 0, 1536, 2048}, {1080, 1440}, {1080, 2400}}}) {
    The<Screen>().Resize(c.width, c.height, c.safeArea);
    Frame(2);
    EXPECT_NEAR(safe.Extent().x, c.safe.x, .01f) << c.height;
    EXPECT_NEAR(safe.Extent().y, c.safe.y, .01f) << c.height;
    EXPECT_NEAR(valley.Extent().y, c.valley.y, .01f) << c.height;
  }
}

}  // namespace
}  // namespace tumbro
