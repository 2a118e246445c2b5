// One page with every widget, on a phone, a tall phone with a notch and a tablet.
#include <filesystem>

#include "platform/Prepare.h"
#include "platform/input/Fingers.h"
#include "platform/input/Touchable.h"
#include "platform/paint/Label.h"
#include "platform/scene/Templates.h"
#include "platform/widgets/ScrollView.h"

namespace tumbro {
namespace {

struct Phone {
  int width, height;
  // Holds two corners, not a corner and a size: {0, 60, 1080, 2300} is 2240 high.
  Box safeArea;
};

// Runs each test once for every screen listed at the end, with the gallery page built anew.
class GalleryTest : public Fingers, public testing::WithParamInterface<Phone> {
 protected:
  GalleryTest() {
    auto& templates = The<Templates>();
    templates.folder = std::filesystem::path(__FILE__).parent_path() / "../../content";
    PreparePlatform();
    world.ClearScene();
    const Phone& phone = GetParam();
    // The screen gets its size before the page is made, and a few frames pass before anything is
    // measured.
    The<Screen>().Resize(phone.width, phone.height, phone.safeArea);
    templates.Make("scenes/Gallery", scene);
    Frame(3);
  }
};

TEST_P(GalleryTest, TextsKeepToTheirBoxes) {
  for (Label* label : world.FindComponents<Label>()) {
    Vec2 room = label->node->Extent(), size = label->Layout().size;
    EXPECT_LE(size.x, room.x + .5f) << label->ShownText();
    // Measures from the top of the capitals to the last baseline, so tails of letters below it may
    // stick out. Half a unit is allowed for rounding.
    EXPECT_LE(label->Layout().capTop - label->Layout().lastBaseline, room.y + .5f) << label->ShownText();
  }
}

TEST_P(GalleryTest, WidgetsAreWithinReach) {
  Camera& camera = *Camera::Main();
  for (Touchable* widget : world.FindComponents<Touchable>()) {
    if (widget->node->GetInParents<ScrollView>()) continue;  // may have been rolled away
    Vec2 middle = camera.ToScreen(widget->node->WorldPosition());
    EXPECT_TRUE(The<Screen>().safeArea.Contains(middle)) << widget->node->name;
    // A touch in the middle must reach the widget itself, so nothing may lie over it.
    EXPECT_EQ(Pointers::At(middle), widget) << widget->node->name;
  }
}

INSTANTIATE_TEST_SUITE_P(Screens, GalleryTest,
                         testing::Values(Phone{1080, 1920, {0, 0, 1080, 1920}}, Phone{1080, 2400, {0, 60, 1080, 2300}},
                                         Phone{1536, 2048, {0, 0, 1536, 2048}}));

}  // namespace
}  // namespace tumbro
