/*
 * Checks that PostScreenshot2 hides the share button, writes savedShare.png at once and shows the
 * button again within six seconds.
 */
#include "hud/results/SharedPicture.h"

#include "hud/GameScreen.h"
#include "platform/files/Folders.h"
#include "platform/paint/DriverMemory.h"
#include "platform/paint/Pictures.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"

namespace tumbro {
namespace {

TEST_F(GameScreen, TheResultsAreKeptAsAPictureWithoutTheirButton) {
  Node& results = *UILoader::LoadUIStatic(UIPrefabs::canvasGameOver);
  Pass(1);
  DriverMemory driverMemory;
  driver.Do("shot " + (folder.path / "all.png").string());  // paints from now on
  auto& picture = *results.Get<SharedPicture>();
  picture.PostScreenshot2();
  EXPECT_FALSE(picture.btnShareToHide->Active());
  std::string bytes;
  // ReadFile answers with something that is false on success, hence the reversed assertion.
  ASSERT_FALSE(ReadFile(folder.path / "savedShare.png", bytes));
  // Decoding the bytes as a sprite proves that they are a picture and gives its size.
  const Sprite* saved = The<Pictures>().AddBytes("saved", bytes.data(), bytes.size());
  ASSERT_TRUE(saved);
  EXPECT_EQ(saved->size, Vec2(1080, 900));
  Pass(6);
  EXPECT_TRUE(picture.btnShareToHide->Active());
}

}  // namespace
}  // namespace tumbro
