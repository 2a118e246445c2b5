/*
 * Sends the game's cues to the sound system, choosing the clip where it depends on skin, chance or
 * combo. The chest and shaman cues also change the music's volume, which stays changed until
 * SetMusicOn.
 */
#include "toolkit/sound/SoundTrigger.h"

#include <array>

#include "platform/base/Services.h"
#include "platform/motion/Whim.h"
#include "platform/sound/Sounds.h"

namespace tumbro {

void SoundTrigger::Play(const std::string& clip, float delay, bool loop) {
  if (!clip.empty()) The<Sounds>().Play(clip, delay, loop);
}

void SoundTrigger::SetMusicVolume(float volume) {
  The<Sounds>().SetMusicVolume(volume);
}

void SoundTrigger::LoadAndPlaySkin(SkinSFX_Type type) {
  Play(The<SkinManager>().GetCurrentSkin().GetSFX(type));
}

std::string SoundTrigger::randomPopping() {
  constexpr int poppingSoundsPlusOne = 8;
  // The upper bound is exclusive: popping1 to popping7.
  return "popping" + std::to_string(The<Whim>().Range(1, poppingSoundsPlusOne));
}

void SoundTrigger::PlayBlockEat() {
  Play(The<Whim>().Below(2) ? "BlockEat2"_sound : "BlockEat1"_sound);
}

void SoundTrigger::PlayRowDestroyed_Combo(int multiplier, float delay) {
  constexpr std::array steps = {0, 1, 2, 4, 8, 12, 16, 20, 24, 28};  // each multiplier's clip is its place here
  // 8 stands at place 4 and plays Combo4, 28 plays Combo9. The size check ends the search for a
  // multiplier that isn't listed.
  size_t step = 0;
  while (step < steps.size() && steps[step] != multiplier) ++step;
  Play("Combo" + std::to_string(step), delay);
}

void SoundTrigger::PlayShamanPower(bool turnMusicDown) {
  turnMusicDown ? TurnMusicVolumeDown() : TurnMusicOff();
  Play("ShamanPower"_sound);
}

void SoundTrigger::StartChestOpeningBg() {
  Play("ChestOpeningBg"_sound, 0, true);
  TurnMusicOff();
}

void SoundTrigger::StopChestOpeningBg() {
  // Play returns nothing by which to stop the loop alone.
  The<Sounds>().StopAllEffects();
  SetMusicOn();
}

}  // namespace tumbro
