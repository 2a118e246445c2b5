// Every sound of the game by what happens. The player's switches are the sound system's business: no cue asks for them.
#pragma once
#include <string>

#include "platform/base/Named.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {

// Callers say what happened, and the clip names stay in here. Nearly all cues name a fixed clip;
// two ask the current skin each time they play. The class has no fields, so it doesn't remember
// what is playing or who changed the volume: starting and stopping, or turning down and up, must
// be paired by the callers.
class SoundTrigger {
 public:
  // The way in for names known only at run time, such as the one from randomPopping.
  void LoadAndPlay(const std::string& name) { Play(name); }  // an empty name is silence
  // The skin is asked at each call, so a new choice counts from the next cue on. A skin that
  // returns an empty name makes this cue silent.
  void LoadAndPlaySkin(SkinSFX_Type);                        // as the chosen skin has it
  // Only picks the name and plays nothing; hand the result to LoadAndPlay.
  static std::string randomPopping();                        // the name of one of seven little pops

  // Buttons and dialogs
  void PlayButtonClick() { Play("UIClickTapHybrid_ButtonClick"_sound); }
  void PlayMaskModalMaskchanged() { Play("UIClickTapSubtle"_sound); }
  void PlayPopupOpen() { Play("PopupOpen"_sound); }
  void PlayPopupClose() { Play("PopupClose"_sound); }

  // Bricks and rows
  void PlayBlockLifted() { Play("BrickLift"_sound); }
  void PlayBlockReleased() { Play("BlockRelease"_sound); }
  void PlayBlockNoMove() { Play("BlockNoMove"_sound); }
  // The delay is handed to the sound system, so the caller can ask at once for a sound that comes
  // later.
  void PlayBlockDrop(float delay) { Play("BlockDrop5"_sound, delay); }
  void PlayRowRise() { Play("RowRise"_sound); }
  // With the base Skin this is RowDestroyClassic; a skin changes it by overriding GetSFX.
  void PlayDestroyRow() { LoadAndPlaySkin(SkinSFX_Type::ROW_DESTROY); }
  // Expects one of the multipliers listed in the definition, from 0 to 28. The clip's number is
  // the place in that list, not the multiplier itself.
  void PlayRowDestroyed_Combo(int multiplier, float delay);
  void PlayComboEffect1() { Play("comboEffect1"_sound); }
  void PlayBlowingBurn() { Play("BlowingEffect3"_sound); }
  void PlayPresentBlockCleared() { Play("PresentBlockCleared"_sound); }
  void PlayGemsEarned() { Play("GemsEarned"_sound); }
  void PlaySnowBallHitImpact() { Play("SnowballImpact2"_sound); }
  void PlaySnowBallReleaseEffect() { Play("SnowRelease"_sound); }
  void PlayWindStorm() { Play("WinterWindStorm3"_sound); }

  // Monster and the end of a game
  void PlayMonsterTeethClose() { LoadAndPlaySkin(SkinSFX_Type::MONSTER_EAT); }
  // Picks one of two clips by chance and, unlike the teeth, doesn't ask the skin.
  void PlayBlockEat();
  void PlayMonsterStuned() { Play("MonsterStunned"_sound); }
  void PlayMonsterSleepFunny() { Play("MonsterSleeping"_sound); }
  void PlayGameOverText() { Play("LevelOverText"_sound); }
  void PlayNewBest() { Play("NewBest"_sound); }
  void PlayLevelStartLite() { Play("LevelStartLite"_sound); }
  // The delay is fixed here, so callers shouldn't add a wait of their own for it.
  void PlayRevivalFail() { Play("GameOverRevive"_sound, .3f); }
  void PlayXpEarned() { Play("RankUpEffect"_sound); }

  // Boosters and spirits
  void PlayRefillBoosterClingEffect() { Play("SFX_Button_Press"_sound); }
  void PlaySmasherBooster() { Play("SmasherBooster"_sound); }
  void PlaySmasherBoosterHit() { Play("SmasherBoosterHit"_sound); }
  void PlayBlowingBooster() { Play("BlowingBooster3"_sound); }
  void PlayColloectorEffect() { Play("CollectorGhost"_sound); }
  void PlayCollectorJump() { Play("CollectorJump"_sound); }
  void PlayCollectorBlockEat() { Play("CollectorBlockEat"_sound); }
  // True leaves the music at half volume, false silences it. Neither is undone here, so SetMusicOn
  // must follow when the scene of the shaman is over.
  void PlayShamanPower(bool turnMusicDown);
  void PlayElderSpiritCeremony() { Play("EldersCeremony"_sound); }
  void PlayElderSpiritStunSpell() { Play("ElderSpiritSendingStunWawes"_sound); }
  void PlayMagicBlockRowDestroy() { Play("BlockMagicRowDestroy3"_sound); }

  // Chests and rewards
  void StartChestOpeningBg();
  // Must follow StartChestOpeningBg, whose clip loops without end. Sets the music to full volume,
  // whatever it was before the chest.
  void StopChestOpeningBg();  // and every other effect
  void PlayChestOpened() { Play("ChestOpened2"_sound); }
  void PlayRewardScaleUp() { Play("RewardScaleUp"_sound); }
  void PlayCountReward() { Play("CountReward"_sound); }
  void PlayShamanTreasureAfterClaimGiftItemAppear() { Play("TreasureItem_Appear"_sound); }
  void PlayShamanTreasureAfterClaimTickAppear() { Play("Treasure_Claimed_Tick"_sound); }
  void PlayShamanTreasureNextGiftUnlock() { Play("Treasure_Unlock_PadlockOpen"_sound); }
  void PlayShamanTreasureLockedGiftClick() { Play("Treasure_Item_Locked"_sound); }

  // Village and map
  void PlayLongCling() { Play("GemReward_First"_sound); }
  void PlayTribeGem_Appear() { Play("TribeGemReward_Appear"_sound); }
  void PlayTribeGem_Received() { Play("GemReward_Received"_sound); }
  void PlayTribeBuildingStart() { Play("TribeBuildingStart"_sound); }
  void PlayTribeBuildingComplete() { Play("TribeBuildingComplete"_sound); }
  void PlayTribeBuildingClick() { Play("TribeBuildingClick"_sound); }
  void PlayMapLineAppear() { Play("MapLineAppear"_sound); }

  // Quests, seasons and activities
  void PlayQuestFTUE_Opening() { Play("QuestFtue_Opening"_sound); }
  void PlayQuestFTUE_Item() { Play("QuestFtue_Items_1"_sound); }
  void PlayQuestPanel_Appear() { Play("QuestPanel_Open_1"_sound); }
  void PlayQuestIcon_FlyStart() { Play("QuestIcon_FlyStart"_sound); }
  // Shares its clip with PlayQuestIcon_FlyStart; a new sound for one leaves the other as it is.
  void PlayQuestStar_Fly() { Play("QuestIcon_FlyStart"_sound); }
  void PlayQuestStar_Land() { Play("StarLands"_sound); }
  void PlayQuestPanel_QuestAchieved() { Play("QuestAchieved_2"_sound); }
  void PlaySeasonStageOpen() { Play("SeasonStage_Open"_sound); }
  void PlayFirecrackersEffect() { Play("Firecrackers"_sound); }
  void PlayChristmasBells() { Play("ChristmasBells"_sound); }
  void PlayActivityModePlusStepPopupOpen() { Play("LevelFail"_sound); }

  // Cards
  void PlayCardSpawnItem() { Play("CardSpawnItem"_sound); }
  void PlayRareCard() { Play("RareCard"_sound); }
  void PlayCardTransformToToken() { Play("CardTransformToToken"_sound); }
  void PlayCardTokenHitProgressBar() { Play("TokenHitProgressBar"_sound); }
  void PlayCardItemAppearFast() { Play("Item_Appear_Fast"_sound); }
  void PlayCardItemDisappearFast() { Play("Item_Disappear_Fast"_sound); }

  // Music makes room for a video or a great moment. Whoever turns it down turns it on again.
  void TurnMusicOff() { SetMusicVolume(0); }
  // An absolute level, not a step: after TurnMusicOff this raises the music from 0 to .5.
  void TurnMusicVolumeDown() { SetMusicVolume(.5f); }
  // Calls aren't counted. If two callers have turned the music down, the first to call this
  // restores it for both. The player's own switch is separate: SoundSwitch mutes instead of
  // changing the volume.
  void SetMusicOn() { SetMusicVolume(1); }

 private:
  // Every clip passes through here, so empty names are dropped in one place. Only
  // StartChestOpeningBg asks for a loop.
  static void Play(const std::string& clip, float delay = 0, bool loop = false);
  // Private, so that callers can choose only among 0, .5 and 1.
  static void SetMusicVolume(float);
};

}  // namespace tumbro
