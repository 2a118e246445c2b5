/*
 * Checks that each skin leads to existing pictures, texts and templates, and that a change of skin
 * is announced and saved. The skins are read from SkinManager by number, while the player's record
 * holds the number in use. The dialog test takes the whole way from the button over the dialog to
 * the saved record and back to the button's picture.
 */
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/records/BoosterKinds.h"
#include "platform/files/Texts.h"
#include "platform/paint/Pictures.h"
#include "shell/ShellTest.h"
#include "shell/skins/SkinSelect.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {
namespace {

using SkinTest = ShellTest;

TEST_F(SkinTest, EverythingASkinNamesExists) {
  const Pictures& pictures = The<Pictures>();
  for (int id = 0; id < 3; ++id) {
    const Skin& skin = The<SkinManager>().LoadSkinByID(id);
    EXPECT_EQ(skin.Id(), id);
    // Picture names are gathered here and looked up together at the end, so a missing one is
    // reported by its name.
    std::vector<std::string> names = {skin.GetStoneIcon(), skin.GetVineIcon(), skin.GetIceIcon()};
    for (int colour = 0; colour < 5; ++colour) {
      names.push_back(skin.GetNormalIconByColorID(colour));
      names.push_back(skin.GetEyeSprite(true, colour));
      names.push_back(skin.GetEyeSprite(false, colour));
      names.push_back(skin.GetBoosterSpriteCleanColor(colour));
    }
    for (const BoosterKind& kind : BoosterKinds::All()) {
      BoosterName booster = kind.name;
      for (int look = 0; look < 4; ++look) names.push_back(skin.GetBoosterIcon(booster, SkinBoosterIconType(look)));
      EXPECT_TRUE(The<Templates>().Has(skin.GetBoosterPrefab(booster)));
      for (auto& text : {skin.GetBoosterName(booster), skin.GetBoosterDesc(booster), skin.GetBoosterTip(booster)}) {
        EXPECT_TRUE(The<Texts>().Has(text)) << text;
      }
    }
    for (auto& effect : {skin.GetRowHighlightEffect(), skin.GetRowDestroyEffect()}) {
      EXPECT_TRUE(The<Templates>().Has(effect)) << effect;
    }
    for (int feature = 0; feature <= 6; ++feature) {
      // Feature 2 is left out, so this test says nothing about a target picture for it.
      if (feature != 2) names.push_back(The<SkinManager>().GetTargetSprite(feature, id, 4));
    }
    for (auto& name : names) EXPECT_TRUE(pictures.Has(name)) << name;
    // A colour beyond the five above still gets a picture: 7 gives that of colour 0.
    EXPECT_EQ(skin.GetBoosterSpriteCleanColor(7), skin.GetBoosterSpriteCleanColor(0));
    // A booster name of 0 gives an empty icon name instead of another booster's picture.
    EXPECT_TRUE(skin.GetBoosterIcon(BoosterName(0), SkinBoosterIconType::NORMAL).empty());
  }
}

TEST_F(SkinTest, AChangeIsToldOnce) {
  SkinManager& skins = The<SkinManager>();
  int& selected = Player().selectedSkinIndex;
  int told = 0;
  skins.skinChangedEvent.Add(The<World>().Scene(), [&] { ++told; });
  // The player's number has not changed yet, so there is nothing to tell.
  skins.ChangeSkin();
  EXPECT_EQ(told, 0);
  selected = 1;
  skins.ChangeSkin();
  // The new skin was taken over by the call before, which leaves this one silent and the count at
  // 1.
  skins.ChangeSkin();
  EXPECT_EQ(told, 1);
  EXPECT_EQ(skins.GetCurrentSkin().Id(), 1);
}

TEST_F(SkinTest, TheDialogKeepsTheChoice) {
  auto& button = The<World>().Scene().Add("btnChangeSkin").Add<SkinSelectButton>();
  button.selectedSkinObject = The<World>().Scene().Add("worn").Add<Image>();
  // The list is indexed by the skin's number, so skin 1 must show the second entry.
  button.skinSelectedSpriteList = {"people/monster", "skin-cat/people/monster"};
  button.btnShowSkinSelection_Clicked(false);
  auto* dialog = The<World>().FindComponent<SkinSelect>();
  ASSERT_TRUE(dialog);
  EXPECT_TRUE(Player().changeSkinButtonClicked);
  dialog->GUIEventBtnSelectSkinClick(1);
  // The first click decides. This one arrives while the dialog is still there and must not turn
  // the choice back to 0.
  dialog->GUIEventBtnSelectSkinClick(0);  // a second finger
  // Read through IOManager and not from Player(), to see that the choice has been stored.
  UserPref saved = *The<IOManager>().GetUserPref();
  EXPECT_EQ(saved.selectedSkinIndex, 1);
  EXPECT_EQ(saved.selectedSkinIndex_PreviousSelection, 1);
  EXPECT_EQ(button.selectedSkinObject->sprite, "skin-cat/people/monster");
  After(60);
  EXPECT_FALSE(The<World>().FindComponent<SkinSelect>());
}

}  // namespace
}  // namespace tumbro
