/*
 * Checks how a special theme takes over the selected skin and how the player's own choice returns
 * from the second field when the theme is over.
 */
#include <gtest/gtest.h>

#include "hud/results/ModesManager.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"

namespace tumbro {
namespace {

TEST(SkinThemeHandlerTest, ASpecialThemeBorrowsTheBoardAndGivesItBack) {
  ScratchFolder folder;
  Services services;
  The<Folders>().data = folder.path;
  UserPref& player = Player();
  struct Case {
    std::string theme;
    int32_t skin, own, skinAfter, ownAfter;
  };
  // With "winter" and skin 1, the 1 is put aside and skin 0 used. "activity" finds 0 and 1 already
  // so and must not overwrite the 1 with 0. Without a theme, 0 and 1 become 1 and 1.
  for (const Case& each : {Case{"winter", 1, 0, 0, 1}, Case{"activity", 0, 1, 0, 1}, Case{"", 0, 1, 1, 1},
                           Case{"", 1, 0, 1, 1}, Case{"", 1, 1, 1, 1}}) {
    player.currentActiveTheme = each.theme;
    player.selectedSkinIndex = each.skin;
    player.selectedSkinIndex_PreviousSelection = each.own;
    SkinThemeHandler handler;
    handler.DoSkinSetting();
    EXPECT_EQ(player.selectedSkinIndex, each.skinAfter) << each.theme << each.skin << each.own;
    EXPECT_EQ(player.selectedSkinIndex_PreviousSelection, each.ownAfter) << each.theme << each.skin << each.own;
  }
}

}  // namespace
}  // namespace tumbro
