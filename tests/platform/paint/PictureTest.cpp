/*
 * Paints small scenes with a real renderer and compares single pixels, batch counts and the
 * painted share of the screen with values worked out by hand. A test puts nodes and images into
 * the world, calls Show() to run a frame and read the pixels back, then asks At() for the colour
 * at a world point. Pixels given as numbers are ARGB, so 0xffff0000 is red. The view is 10 units
 * wide and 20 high, so what lies beyond 5 to the side is out of sight. Some tests drive the
 * painter, the stage or the pictures directly.
 */
#include <zstd.h>

#include <filesystem>
#include <fstream>

#include "PaintTest.h"
#include "platform/base/Eventually.h"
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"
#include "platform/motion/SkinnedMeshCombiner.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Groups.h"
#include "platform/paint/MeshCombiner.h"

namespace tumbro {
namespace {

constexpr Colour red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};

// The dark blue ground is 102, or 66 in hex. Half of red over it leaves 80 of red and 33 of blue,
// while glow adds the red and keeps the whole 66.
TEST_F(PaintTest, ColoursCoverBlendAndGlow) {
  AddImage("white", {0, 0}, {8, 16}, {0, 0, .4f, 1});
  AddImage("white", {0, 5}, {2, 2}, red);
  AddImage("white", {0, 0}, {2, 2}, {1, 0, 0, .5f});
  AddImage("white", {0, -5}, {2, 2}, red).glow = 1;
  Show();
  EXPECT_EQ(At(0, 5), "#FF0000");
  EXPECT_EQ(At(0, 0), "#800033");
  EXPECT_EQ(At(0, -5), "#FF0066");
  EXPECT_EQ(At(3, 0), "#000066");
}

// In each group the rule under test works against one that ranks below it, so two rules swapped
// would show in the pixels.
TEST_F(PaintTest, OrderIsCanvasThenLayerThenDepthThenTree) {
  // The smaller z lies in front: red at -1 hides green at 1, though green comes later in the tree.
  AddImage("white", {-3, 0}, {2, 2}, red).node->place.z = -1;
  AddImage("white", {-3, 0}, {2, 2}, green).node->place.z = 1;

  AddImage("white", {0, 0}, {2, 2}, red);
  AddImage("white", {0, 0}, {2, 2}, green);

  // Layer 1 wins over the z of -5, which would otherwise bring the green to the front.
  Image& lifted = AddImage("white", {3, 0}, {2, 2}, red);
  lifted.node->Add<SortingGroup>().layer = 1;
  AddImage("white", {3, 0}, {2, 2}, green).node->place.z = -5;

  Node& sheet = world.Scene().Add("sheet");
  // With a reference as large as the screen one canvas unit is one pixel, so {0, 50} is the world
  // point (0, 5), where the red image of layer 9 lies.
  sheet.Add<Canvas>().reference = {100, 200};
  AddImage(sheet, "white", {0, 50}, {20, 20}, blue);
  Image& under = AddImage("white", {0, 5}, {2, 2}, red);
  under.node->Add<SortingGroup>().layer = 9;
  Show();
  EXPECT_EQ(At(-3, 0), "#FF0000");
  EXPECT_EQ(At(0, 0), "#00FF00");
  EXPECT_EQ(At(3, 0), "#FF0000");
  EXPECT_EQ(At(0, 5), "#0000FF");
}

TEST_F(PaintTest, CombinedPicturesLookAsBeforeAndTakeOneBatchAPage) {
  AddPicture("dark", {0xff808080});
  Node& town = world.Scene().Add("town");
  // Offset and uneven scale have to survive the merging: the child at x -1 lands at 1 + 2 * -1 =
  // -1.
  town.place.position = {1, 0};
  town.place.scale = {2, 1};
  Node& faded = town.Add("faded");
  faded.Add<FadeGroup>().alpha = .5f;
  AddImage(town, "white", {-1, 2}, {1, 1}, red);
  AddImage(town, "dark", {-1, 2}, {.5f, .5f});
  AddImage(town, "white", {1, 2}, {1, 1}, green).node->place.z = -3;
  AddImage(faded, "white", {0, -3}, {1, 1}, blue);
  AddImage(town, "dark", {0, -6}, {1, 1});
  Image& bar = AddImage(town, "white", {0, 7}, {1, 1}, red);
  bar.mode = Image::Mode::Linear;
  bar.fill = .5f;
  // A Ref turns false once its image is destroyed, so these two tell what was merged: the plain
  // red picture goes, the partly filled bar stays.
  Ref<Image> moving = bar, still = *town.Child("white")->Get<Image>();
  Show();
  auto before = pixels;
  int batches = The<Stage>().painter.batches;
  town.Add<MeshCombiner>();
  Show();
  Show();
  EXPECT_EQ(pixels, before);
  EXPECT_LE(The<Stage>().painter.batches, batches);
  EXPECT_FALSE(still);
  EXPECT_TRUE(moving);
  // One item for each picture in use, white and dark. Three white images are merged, the faded one
  // among them; the bar would have made it four.
  ASSERT_EQ(town.AllBelow<MeshCombineItem>().size(), 2u);
  EXPECT_EQ(town.AllBelow<MeshCombineItem>()[0]->combineInstances.size(), 3u);
}

TEST_F(PaintTest, CombinedRigsShareAPageOrStayAlone) {
  ScratchFolder scratch;
  std::filesystem::create_directories(scratch.path / "rigs");
  The<Folders>().content = scratch.path;
  AddPicture("dark", {0xff808080});
  Node& crowd = world.Scene().Add("crowd");
  std::string error;
  // One rig is going to be refused, so the report is kept here, where the fixture's handler would
  // fail the test.
  world.fault = [&](const std::string& text) { error = text; };
  float x = -3;
  for (const char* picture : {"white", "white", "dark"}) {
    std::string name = "doll" + std::to_string(int(x));
    // The temporary stream closes at the end of this statement, so the file is whole before the
    // rig of that name is added.
    std::ofstream(scratch.path / "rigs" / (name + ".xml")) << "<Rig><Part name='a' picture='" << picture << "'/></Rig>";
    Node& doll = crowd.Add(name);
    doll.place.position = {x, 0};
    doll.Add<Rig>(name).unit = 1;
    x += 3;
  }
  Show();
  auto before = pixels;
  crowd.Add<SkinnedMeshCombiner>();
  Show();
  EXPECT_EQ(pixels, before);
  EXPECT_NE(error.find("Please add SkinnedMeshRenderer with same material"), error.npos) << error;
  std::vector<bool> combined;
  for (Rig* rig : crowd.AllBelow<Rig>()) combined.push_back(rig->combined);
  // The two white dolls share a page and are merged; the dark one finds no partner, which is what
  // the report is about.
  EXPECT_EQ(combined, (std::vector<bool>{true, true, false}));
}

// What lies below is half as large as the screen, what lies on it a fifth.
TEST_F(PaintTest, OnlyWhatShowsIsPainted) {
  AddImage("", {0, 0}, {10, 10}, red);
  Image& upper = AddImage("", {0, 0}, {8, 5}, green);
  struct Case {
    const char* what;
    std::function<void()> change;
    const char* middle;
    float filled;
  };
  Node& node = *upper.node;
  // The screen has 200 square units, the red field 100 and the green one 8 * 5 = 40. Where green
  // covers, red is only painted around it: 60 + 40 = 100, or .5. Moved up by 5, half of the green
  // leaves the red: 80 + 40 = 120, or .6. The cases run in order on the same node, and each starts
  // from what the one before left.
  const Case cases[] = {
      {"opaque", [] {}, "#00FF00", .5f},
      {"over the whole",
       [&] {
         node.place.size = {10, 10};
       },
       "#00FF00", .5f},
      {"half outside",
       [&] {
         node.place.size = {8, 5}, node.place.position = {0, 5};
       },
       "#FF0000", .6f},
      {"cut off",
       [&] {
         // Green is now 4 by 5, or 20 units, and stays so. In the cases after this one it no
         // longer counts as covering, so red is painted whole: 100 + 20 = 120, or .6.
         node.place.position = {0, 0}, node.Add<ClipBox>(), node.place.size = {4, 5};
       },
       "#00FF00", .5f},
      {"glowing", [&] { upper.glow = 1; }, "#FFFF00", .6f},
      {"faded", [&] { upper.glow = 0, upper.colour.a = .5f; }, "#7F8000", .6f},
      {"turned", [&] { upper.colour.a = 1, node.place.rotation = 90; }, "#00FF00", .6f},
  };
  for (const Case& one : cases) {
    one.change();
    Show();
    EXPECT_EQ(At(0, 0), one.middle) << one.what;
    // Compared as text, since equal literals need not share an address. The point lies in the red
    // field, beyond the green one, which reaches to -4 at most except when it covers the whole.
    EXPECT_EQ(At(-4.8f, 0), one.what == std::string("over the whole") ? "#00FF00" : "#FF0000") << one.what;
    EXPECT_EQ(At(0, -4.8f), one.what == std::string("over the whole") ? "#00FF00" : "#FF0000") << one.what;
    EXPECT_EQ(At(0, -5.2f), "#000000") << one.what;
    EXPECT_NEAR(The<Stage>().painter.Filled(), one.filled, .001f) << one.what;
  }
}

// The image covers a fiftieth of the screen.
TEST_F(PaintTest, OnlyWhatChangedIsPaintedAnew) {
  Stage& stage = The<Stage>();
  Camera::Main()->background = blue;
  Image& image = AddImage("white", {0, 0}, {2, 2}, red);
  struct Case {
    const char* what;
    std::function<void()> change;
    const char* colour;
    bool all;
  };
  // Each case goes on from the picture that the one before has presented. As long as that picture
  // holds, no more than the image's place is filled; once it is void, the share goes above nine
  // tenths.
  const Case cases[] = {
      {"first picture", [] {}, "#FF0000", true},
      {"the same again", [] {}, "#FF0000", false},
      {"another colour", [&] { image.colour = {}; }, "#FFFFFF", false},
      {"other pixels", [] { AddPicture("white", {0xff00ff00}); }, "#00FF00", false},
      {"a lost renderer", [&] { stage.Use(nullptr), stage.Use(Renderer()); }, "#00FF00", true},
      {"a window that was covered", [&] { stage.PaintAnew(); }, "#00FF00", true},
      {"over a picture that nobody saw", [&] { stage.Paint(); }, "#00FF00", true},
  };
  for (const Case& one : cases) {
    one.change();
    Show();
    EXPECT_EQ(At(0, 0), one.colour) << one.what;
    EXPECT_EQ(At(3, 8), "#0000FF") << one.what;
    EXPECT_EQ(stage.painter.Filled() > .9f, one.all) << one.what;
    // Tells the stage that the picture was seen. Without it the next round would paint everything,
    // as the last case shows by painting twice in between.
    stage.Present();
  }
}

TEST_F(PaintTest, GroupsFadeAndClipWhatLiesBelow) {
  Node& group = world.Scene().Add("group");
  group.place.size = {4, 4};
  group.Add<FadeGroup>().alpha = .5f;
  group.Add<ClipBox>();
  // Even turned by 30 degrees the image covers both points below, so only the group's box, which
  // ends at x 2, can cut off the second.
  AddImage(group, "white", {2, 0}, {4, 2}).node->place.rotation = 30;
  Show();
  EXPECT_EQ(At(1.5f, 0), "#808080");
  EXPECT_EQ(At(2.2f, 0), "#000000");
}

TEST_F(PaintTest, PicturesAreMirroredAndPartlyFilled) {
  // Red on the left, blue on the right; mirrored, the blue comes first.
  AddPicture("half", {0xffff0000, 0xff0000ff});
  AddImage("half", {-3, 5}, {2, 2});
  AddImage("half", {3, 5}, {2, 2}).flipX = true;
  Image& linear = AddImage("white", {-3, 0}, {2, 2});
  linear.mode = Image::Mode::Linear;
  linear.from = Side::Right;
  // Two fifths of the width, counted from the right: of the span from -4 to -2 only -2.8 to -2 is
  // shown.
  linear.fill = .4f;
  Image& radial = AddImage("white", {3, 0}, {2, 2});
  radial.mode = Image::Mode::Radial;
  // .3 of a turn is 108 degrees, clockwise from the top: a quarter and 18 degrees more. Seen from
  // the middle, (.5, -.1) lies 11 degrees into the second quarter and is shown, (.5, -.8) lies 58
  // degrees into it and is not.
  radial.fill = .3f;
  Show();
  EXPECT_EQ(At(-3.8f, 5), "#FF0000");
  EXPECT_EQ(At(2.2f, 5), "#0000FF");
  EXPECT_EQ(At(-2.3f, 0), "#FFFFFF");
  EXPECT_EQ(At(-3.3f, 0), "#000000");
  EXPECT_EQ(At(3.5f, .5f), "#FFFFFF");   // the first quarter of the turn
  EXPECT_EQ(At(3.5f, -.1f), "#FFFFFF");  // and a bit
  EXPECT_EQ(At(3.5f, -.8f), "#000000");
  EXPECT_EQ(At(2.5f, .5f), "#000000");
}

TEST_F(PaintTest, APictureKnowsItsPlaceInTheWorld) {
  Image& image = AddImage("white", {3, 1}, {4, 2});
  // The position now means the lower left corner. A quarter turn to the left sends the width of 4
  // upwards and the height of 2 to the left, so the box runs from 3 - 2 = 1 to 3 across and from 1
  // to 1 + 4 = 5 upwards.
  image.node->place.pivot = {0, 0};
  image.node->place.rotation = 90;
  Box box = image.Bounds();
  EXPECT_NEAR(box.left, 1, 1e-4f);
  EXPECT_NEAR(box.right, 3, 1e-4f);
  EXPECT_NEAR(box.bottom, 1, 1e-4f);
  EXPECT_NEAR(box.top, 5, 1e-4f);
}

TEST_F(PaintTest, BordersKeepTheirSizeWhenStretched) {
  // A red frame of one pixel around a blue field, trimmed to all but its empty left column.
  const uint32_t r = 0xffff0000, b = 0xff0000ff;
  // A copy, so the changes below don't reach the picture in the store.
  Sprite framed = *AddPicture("framed", {r, r, r, r, r, b, b, r, r, b, b, r, r, r, r, r}, 4);
  // Four columns are stored, but the picture counts as five wide. Borders are measured from the
  // untrimmed edge, so the left one of 2 is the empty column and the red one.
  framed.size = {5, 4};
  framed.trim = {1, 0, 5, 4};
  float border[]{2, 1, 1, 1};
  std::copy(border, border + 4, framed.border);
  Look look;
  auto& painter = The<Stage>().painter;
  SDL_RenderClear(Renderer());
  // The same view as the fixture's camera: ten pixels a unit, y turned over, the origin at pixel
  // (50, 100).
  painter.Begin({10, 0, 0, -10, 50, 100}, width, height);
  // At one unit for each sprite pixel the left border takes -4 to -2, its first half empty, and
  // the right one 3 to 4. Only the blue between them is stretched.
  painter.Sliced(look, {-4, -4, 4, 4}, framed, {}, 1);
  End(painter);
  EXPECT_EQ(At(-3.5f, 0), "#000000");  // trimmed
  EXPECT_EQ(At(-2.7f, 0), "#FF0000");
  EXPECT_EQ(At(0, 0), "#0000FF");
  EXPECT_EQ(At(0, 3.7f), "#FF0000");
  EXPECT_EQ(At(3.7f, 0), "#FF0000");

  framed.hollow = true;
  // Wipes the first pass, whose blue would otherwise still stand in the middle that a hollow
  // picture leaves out.
  SDL_RenderClear(Renderer());
  painter.Begin({10, 0, 0, -10, 50, 100}, width, height);
  painter.Sliced(look, {-4, -4, 4, 4}, framed, {}, 1);
  End(painter);
  EXPECT_EQ(At(0, 0), "#000000");
  EXPECT_EQ(At(3.7f, 0), "#FF0000");
}

TEST_F(PaintTest, TheEndsOfABarGrowWithItsHeight) {
  const uint32_t r = 0xffff0000, b = 0xff0000ff;
  Sprite bar = *AddPicture("bar", {r, r, b, b, r, r, r, r, b, b, r, r}, 6);
  // Without a border above and below, the height is stretched from 2 to 3 and the ends grow alike,
  // from 2 to 3 units. They reach to -1 and begin again at 1; at their old width the points at 1.8
  // would be blue.
  bar.border[0] = bar.border[2] = 2;
  auto& painter = The<Stage>().painter;
  painter.Begin({10, 0, 0, -10, 50, 100}, width, height);
  painter.Sliced({}, {-4, -1.5f, 4, 1.5f}, bar, {}, 1);
  End(painter);
  EXPECT_EQ(At(-1.8f, 0), "#FF0000");
  EXPECT_EQ(At(0, 0), "#0000FF");
  EXPECT_EQ(At(1.8f, 0), "#FF0000");
}

TEST_F(PaintTest, WhatDoesNotOverlapSharesBatches) {
  AddPicture("other", {0xff00ff00});
  // The images are 1 high and stand 2 apart, so their order doesn't matter, and the four of each
  // kind can be gathered into one batch though they alternate in the tree.
  for (int i = 0; i < 8; ++i) AddImage(i % 2 ? "white" : "other", {0, float(i * 2 - 8)}, {1, 1});
  Show();
  EXPECT_EQ(The<Stage>().painter.batches, 2);

  // These four lie on each other, so their order must hold: the last one, white, has to end on
  // top, whatever is gathered.
  for (int i = 0; i < 4; ++i) AddImage(i % 2 ? "white" : "other", {3, 0}, {1, 1});
  Show();
  EXPECT_EQ(At(3, 0), "#FFFFFF");
  EXPECT_LE(The<Stage>().painter.batches, 5);
}

TEST_F(PaintTest, WhatACoveringRectangleHidesIsNotPainted) {
  for (int i = 0; i < 9; ++i) AddImage("white", {0, 0}, {4, 4});
  // Solid and as large as the screen, so of all the images only this one and the small one after
  // it need painting.
  Image& cover = AddImage("", {0, 0}, {10, 20}, {0, 0, 1, 1});
  AddImage("white", {0, 0}, {2, 2});
  The<Stage>().Paint();
  int covered = The<Stage>().painter.triangles;
  // Now the ground shows through, so the nine images come back, at two triangles each.
  cover.colour.a = .9f;
  The<Stage>().Paint();
  EXPECT_EQ(The<Stage>().painter.triangles, covered + 9 * 2);
}

TEST_F(PaintTest, CamerasShowTheirLayersInOrder) {
  Node& second = world.Scene().Add("second");
  second.place.position = {100, 0};
  Camera& camera = second.Add<Camera>();
  camera.order = 1;
  // A mask and not a number: 2 is the bit of layer 1, which the green image gets below.
  camera.layers = 2;
  camera.halfHeight = 10;
  AddImage("white", {0, 0}, {4, 4}, red);
  Node* other = AddImage("white", {100, 0}, {2, 2}, green).node;
  other->layer = 1;
  // For the second camera this would stand at x 3, but its layer is not in the mask; for the main
  // camera it is far out of view.
  AddImage("white", {103, 0}, {2, 2}, blue);
  Show();
  EXPECT_EQ(At(0, 0), "#00FF00");
  // The second camera paints over the first one's picture and doesn't clear it.
  EXPECT_EQ(At(1.5f, 0), "#FF0000");
  EXPECT_EQ(At(3, 0), "#000000");
}

TEST_F(PaintTest, PicturesComeBackWithANewRenderer) {
  AddImage("white", {0, 0}, {2, 2}, red);
  Show();
  The<Stage>().Use(nullptr);
  // The world goes on while there is no renderer, and this frame must not spoil what is painted
  // later.
  world.Frame(1 / 60.f);
  The<Stage>().Use(Renderer());
  Show();
  EXPECT_EQ(At(0, 0), "#FF0000");
}

// Writes the same atlas, one red page with the picture "ball", for both sizes. The fixture's
// services exist before this body runs, and the folder is set before a test asks for a picture.
struct SizesTest : PaintTest {
  SizesTest() {
    constexpr size_t side = 16;
    const std::vector<uint32_t> pixels(side * side, 0xffff0000);
    // Zstd is given room for the worst case; the string is then cut to the length it returns.
    std::string packed(ZSTD_compressBound(pixels.size() * 4), '\0');
    packed.resize(ZSTD_compress(packed.data(), packed.size(), pixels.data(), pixels.size() * 4, 1));
    for (auto size : {"half", "full"}) {
      std::filesystem::path atlas = built.path / "atlas" / size;
      create_directories(atlas);
      std::ofstream(atlas / "toys.page", std::ios::binary) << packed;
      std::ofstream(atlas / "toys.atlas")
          << "atlas 1\npage toys.page 16 16\npicture ball 0  0 0 4 4  0 0 4 4  0 0 4 4  0 0 0 0  0 0 0 0 0\n";
    }
    The<Folders>().built = built.path;
  }
  ScratchFolder built;
};

TEST_F(SizesTest, WhatIsShownStaysUntilItIsThereInTheOtherSize) {
  auto& pictures = The<Pictures>();
  const Sprite* ball = pictures.Find("ball");
  pictures.LoadGroup("toys");
  // Wide, narrow and wide again, so each pass calls for the other size. The pointer stays the same
  // throughout; what changes is its page.
  for (int across : {1000, width, 1000}) {
    int before = ball->page;
    The<Screen>().Resize(across, height);
    EXPECT_EQ(ball->page, before);
    // Run while waiting, so that the page in use is seen to have a texture before each frame, not
    // just at the end.
    auto frame = [&] {
      EXPECT_TRUE(pictures.Texture(ball->page));
      world.Frame(1 / 60.f);
    };
    EXPECT_TRUE(Eventually([&] { return ball->page != before; }, frame));
    EXPECT_TRUE(pictures.Texture(ball->page));
  }
}

TEST_F(PaintTest, AMissingPictureIsSeenAndAnUnreadableOneIsNone) {
  auto& pictures = The<Pictures>();
  // An unknown name gives a placeholder that has a size. A later Add fills it in place, so
  // pointers taken early stay good; Has() tells the two apart.
  const Sprite* missing = pictures.Find("no/such");
  ASSERT_TRUE(missing);
  EXPECT_FALSE(pictures.Has("no/such"));
  EXPECT_GT(missing->size.x, 0);
  EXPECT_EQ(AddPicture("no/such", {0xffffffff}), missing);  // whoever holds the placeholder sees the new one
  EXPECT_TRUE(pictures.Has("no/such"));
  EXPECT_EQ(pictures.AddBytes("photo", "no picture", 10), nullptr);
}

TEST_F(PaintTest, APngAppearsOnceItIsDecoded) {
  auto& pictures = The<Pictures>();
  auto path = std::filesystem::path(testing::TempDir()) / "late.png";
  // This plain green screen becomes the PNG for what follows. The image is destroyed afterwards,
  // so green can then only come from the decoded file.
  Image& whole = AddImage("white", {0, 0}, {10, 20}, green);
  Show();
  ASSERT_TRUE(The<Stage>().SavePicture(path));
  world.Destroy(*whole.node);
  std::string bytes;
  ASSERT_FALSE(ReadFile(path, bytes));
  auto file = std::make_shared<const std::string>(bytes);

  auto* late = const_cast<Sprite*>(pictures.AddPng("late", file));  // as an atlas tells of its pictures
  EXPECT_EQ(late->size, Vec2(width, height));
  late->opaque = late->trim;
  // Sixty bytes hold the PNG's header but not all of its image data, so the picture shows nothing
  // and leaves black.
  pictures.AddPng("torn", std::make_shared<const std::string>(bytes.substr(0, 60)));
  pictures.AddPng("gone", file);
  // If the decoded green still arrived after this, it could land in "next" and the red at x 3
  // would be lost.
  pictures.Remove("gone");
  AddPicture("next", {0xffff0000});  // in its place
  AddImage("white", {-3, 0}, {3, 3}, blue);
  for (float x : {-3.f, 0.f, 3.f}) AddImage(x < 0 ? "late" : x > 0 ? "next" : "torn", {x, 0}, {2, 2});
  // The first frame asks for the pictures, FinishLoading() waits for them and Show() paints them.
  // The second round does it again after the renderer was taken away and given back.
  for (int renderer = 0; renderer < 2; ++renderer) {
    world.Frame(1 / 60.f);
    pictures.FinishLoading();
    Show();
    EXPECT_EQ(At(-3, 0), "#00FF00");
    EXPECT_EQ(At(0, 0), "#000000");
    EXPECT_EQ(At(3, 0), "#FF0000");
    The<Stage>().Use(nullptr);
    The<Stage>().Use(Renderer());
  }
  // The length is given because the data has zero bytes in it, at the first of which a plain
  // literal would end.
  constexpr std::string_view redPixel(
      "\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\0\1\0\0\0\1\b\2\0\0\0\x90\x77\x53\xde\0\0\0\fIDAT\x78\xda\x63\xf8\xcf"
      "\xc0\0\0\3\1\1\0\xf7\3\x41\x43\0\0\0\0IEND\xae\x42\x60\x82",
      69);
  EXPECT_EQ(pictures.AddPng("red", std::make_shared<const std::string>(redPixel))->opaque, (Box{0, 0, 1, 1}));
  // The loop has just given the renderer anew and nothing waits for the decoding here, so "late"
  // is not back yet.
  Show();
  EXPECT_EQ(At(-3, 0), "#0000FF") << "it hides nothing until then";
  EXPECT_EQ(pictures.AddPng("text", std::make_shared<const std::string>("no picture")), nullptr);
}

// A screen in pixels and the canvas extent it must lead to. A match of 0 keeps the reference
// width, 1 the height, and what lies between mixes both scales. With expand, match has no say and
// neither side falls below the reference.
struct CanvasCase {
  int width, height;
  float match;
  Vec2 size;
  bool expand = false;
};

class CanvasTest : public PaintTest, public testing::WithParamInterface<CanvasCase> {};

TEST_P(CanvasTest, CoversTheViewInArtPixels) {
  const CanvasCase& wanted = GetParam();
  Camera& camera = *Camera::Main();
  // Away from the origin, so the canvas has to follow the camera.
  camera.node->place.position = {3.5f, 4.5f};
  Node& sheet = world.Scene().Add("sheet");
  auto& canvas = sheet.Add<Canvas>();
  canvas.match = wanted.match;
  canvas.expand = wanted.expand;
  Node& corner = sheet.Add("corner");
  // Pinned to the upper right corner of the canvas, which must fall on (width, height) of the
  // screen, as ToScreen() counts from the lower left.
  corner.place.anchorMin = corner.place.anchorMax = {1, 1};
  The<Stage>().painting = false;
  The<Screen>().Resize(wanted.width, wanted.height);
  EXPECT_NEAR(sheet.Extent().x, wanted.size.x, .5f);
  EXPECT_NEAR(sheet.Extent().y, wanted.size.y, .5f);
  Vec2 shown = camera.ToScreen(corner.WorldPosition());
  EXPECT_NEAR(shown.x, float(wanted.width), .1f);
  EXPECT_NEAR(shown.y, float(wanted.height), .1f);
  Vec2 back = camera.ToWorld(shown);
  EXPECT_NEAR((back - corner.WorldPosition()).Length(), 0, 1e-3f);
}

// These numbers rest on a reference of 1080 by 1920. At match 0, 1536 by 2048 gives a height of
// 1080 * 2048 / 1536 = 1440. For 540 by 1920 the scales are .5 and 1; halfway lies the root of
// their product, .707, and 540 / .707 is 763.7. With expand the smaller scale is taken, 1.07 and
// not 1.42, which gives 1440 by 1920.
INSTANTIATE_TEST_SUITE_P(
    Screens, CanvasTest,
    testing::Values(CanvasCase{1080, 1920, 0, {1080, 1920}}, CanvasCase{1080, 2400, 0, {1080, 2400}},
                    CanvasCase{1536, 2048, 0, {1080, 1440}}, CanvasCase{1536, 2048, 1, {1440, 1920}},
                    CanvasCase{540, 1920, .5f, {763.7f, 2715.3f}}, CanvasCase{1536, 2048, 0, {1440, 1920}, true},
                    CanvasCase{1080, 2400, 1, {1080, 2400}, true}));

}  // namespace
}  // namespace tumbro
