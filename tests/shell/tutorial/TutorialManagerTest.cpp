/*
 * Checks in a table which scene the tutorial continues with for a given stage, and what is written
 * back to the player.
 */
#include "shell/tutorial/TutorialManager.h"

#include <gtest/gtest.h>

#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

TEST(TutorialManager, LeadsToWhereItWasLeft) {
  struct Case {
    int stage;
    bool played, village;
    const char* scene;
    int stageAfter;
  };
  // With a village, stages -1 and 1 lead to Tribe and the stage becomes -1. Stage 3, or -1 without
  // a village, leads to the board at stage 6. Stage 7 and a played tutorial give no scene.
  for (const Case& now : {Case{-1, false, true, "Tribe", -1},
                          {1, false, true, "Tribe", -1},
                          {3, false, true, "LevelCommonScene", 6},
                          {-1, false, false, "LevelCommonScene", 6},
                          {6, false, true, "LevelCommonScene", 6},
                          {7, false, true, "", 7},
                          {2, true, true, "", 7}}) {
    // Fresh services for each case keep player and templates of the last one out.
    Services services;
    // No template can come from this folder, so the village exists just when it is put in below.
    The<Templates>().folder = "nowhere";
    if (now.village) {
      The<Templates>().Put("scenes/Tribe", "<Node/>");
      The<Templates>().Put("village/Tutorial", "<Node/>");
    }
    UserPref& player = Player();
    player.tutorialStage = now.stage;
    player.tutorialPlayed = now.played;
    EXPECT_EQ(TutorialManager().DetermineNextScene(true), now.scene) << now.stage;
    EXPECT_EQ(player.tutorialStage, now.stageAfter) << now.stage;
    // An empty scene name and a played tutorial go together.
    EXPECT_EQ(player.tutorialPlayed, now.scene[0] == 0) << now.stage;
  }
}

}  // namespace
}  // namespace tumbro
