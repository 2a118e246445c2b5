#include "platform/sound/Sounds.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <csignal>
#include <cstdlib>
#include <limits>
#include <utility>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"

namespace tumbro {
namespace {

constexpr int channels = 32;
constexpr double shortestRepeat = .03;  // the same clip twice at once is only louder
constexpr double pileUp = .2;           // sooner than this, it is softer: ten gems are no louder than they should be
constexpr float patience = .25f;        // a sound later than this no longer fits what is seen
constexpr int hushMilliseconds = 60;    // cut off at once, it would click
constexpr unsigned longestEnd = 3;      // seconds: a sound server may hang

}  // namespace

void Sounds::Init() {
  std::error_code error;
  for (auto& file : std::filesystem::directory_iterator(The<Folders>().built / "sound" / "effects", error)) {
    if (file.path().extension() != ".ogg") continue;
    std::string name = file.path().stem().stem();  // BlockDrop5.2.ogg is another take of BlockDrop5
    clips_[name].takes.emplace_back().path = file.path();
  }
  if (error) LogWarning("no sound effects: " + error.message());
  music_.SetFolder(The<Folders>().built / "sound" / "music");
}

void Sounds::StayUnheard() {
  untilNextLook_ = std::numeric_limits<float>::infinity();
}

bool Sounds::FindDevice() {
  begun_ = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
  if (!begun_) {
    Miss(SDL_GetError());
  } else if (SDL_GetNumAudioDevices(false) == 0) {
    Miss("there is no device");  // opening one all the same is noisy
  } else {
    return true;
  }
  return false;
}

// From the beginning each time: a sound server that starts after the game needs another driver. Its answers may take
// several frames, or never come.
void Sounds::LookForDevice() {
  untilNextLook_ = pause;
  if (loader_.joinable()) loader_.join();
  device_ = Device::Opening;
  loader_ = std::thread([this] {
    Close();
    if (FindDevice()) OpenAndLoad();
    SDL_TLSCleanup();  // SDL does that for its own threads only
  });
}

Sounds::~Sounds() {
  std::signal(SIGALRM, [](int) { std::_Exit(EXIT_FAILURE); });
  alarm(longestEnd);
  closing_ = true;
  if (loader_.joinable()) loader_.join();
  Close();
  for (auto& [name, clip] : clips_) {
    for (Take& take : clip.takes) Mix_FreeChunk(take.chunk);
  }
  Mix_Quit();
  alarm(0);
}

void Sounds::Close() {
  if (std::exchange(opened_, false)) {  // another game in this process may play on
    Mix_HookMusic(nullptr, nullptr);
    Mix_HaltChannel(-1);
    Mix_CloseAudio();
  }
  if (std::exchange(begun_, false)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Sounds::OpenAndLoad() {
  Mix_Init(MIX_INIT_OGG);
  constexpr int asWished = 0;  // the clips outlive a device, and the music has one rate
  if (Mix_OpenAudioDevice(44100, AUDIO_S16SYS, 2, 1024, nullptr, asWished) != 0) {
    return Miss(Mix_GetError());
  }
  opened_ = true;
  Mix_AllocateChannels(channels);
  Mix_HookMusic([](void* music, uint8_t* bytes,
                   int count) { static_cast<Music*>(music)->Fill(reinterpret_cast<int16_t*>(bytes), count / 4); },
                &music_);
  device_ = Device::Open;
  for (auto& [name, clip] : clips_) {
    for (Take& take : clip.takes) {
      if (closing_ || device_ != Device::Open) return;
      if (take.chunk) continue;
      take.chunk = Mix_LoadWAV(take.path.c_str());
      if (!take.chunk) LogWarning("can't play " + take.path.string() + ": " + Mix_GetError());
    }
  }
}

void Sounds::Miss(const std::string& why) {
  if (std::exchange(missing_, why) != why) LogInfo("playing without sound: " + why);
  device_ = Device::Missing;
}

void Sounds::DeviceGone() {
  auto open = Device::Open;
  device_.compare_exchange_strong(open, Device::Missing);
}

void Sounds::Play(std::string_view name, float delay, bool loop) {
  if (name.empty()) return;
  auto clip = clips_.find(name);
  if (clip == clips_.end()) return LogWarning("no sound \"" + std::string(name) + '"');
  Waiting effect{&clip->second, clip->first, delay, loop};
  if (delay > 0) {
    waiting_.push_back(std::move(effect));
  } else {
    Start(effect);
  }
}

void Sounds::Start(Waiting effect) {
  Clip& clip = *effect.clip;
  double since = now_ - clip.lastStart;
  if (since < shortestRepeat) return;
  clip.lastStart = now_;
  effect.loudness = float(std::clamp(since / pileUp, .5, 1.));
  effect.take = &clip.takes[clip.next++ % clip.takes.size()];
  if (onStart) onStart(effect.name);
  if (Sound(effect)) return;
  loading_.push_back(effect);
  loading_.back().seconds = effect.loop ? 10 : patience;
}

bool Sounds::Sound(const Waiting& effect) {
  if (device_ == Device::Missing) return true;
  Mix_Chunk* chunk = effect.take->chunk;
  if (device_ == Device::Opening || !chunk) return false;
  int channel = Mix_PlayChannel(-1, chunk, effect.loop ? -1 : 0);
  if (channel < 0) return true;  // thirty at once: nobody misses this one
  Mix_Volume(channel, effectsMuted_ ? 0 : int(std::lround(effect.loudness * MIX_MAX_VOLUME)));
  return true;
}

void Sounds::StopAllEffects() {
  waiting_.clear();
  loading_.clear();
  if (device_ != Device::Open) return;
  if (effectsMuted_) {  // what can't be heard can't fade
    Mix_HaltChannel(-1);
  } else {
    Mix_FadeOutChannel(-1, hushMilliseconds);
  }
}

void Sounds::MuteEffects(bool muted) {
  effectsMuted_ = muted;
  if (device_ == Device::Open) Mix_Volume(-1, muted ? 0 : MIX_MAX_VOLUME);
}

void Sounds::Update(float gameSeconds, float realSeconds) {
  now_ += realSeconds;
  if (device_ == Device::Missing && (untilNextLook_ -= realSeconds) <= 0) LookForDevice();
  std::erase_if(loading_, [&](Waiting& effect) { return Sound(effect) || (effect.seconds -= realSeconds) < 0; });

  std::vector<Waiting> due;
  std::erase_if(waiting_, [&](Waiting& effect) {
    effect.seconds -= gameSeconds;
    if (effect.seconds > 0) return false;
    due.push_back(std::move(effect));
    return true;
  });
  for (const Waiting& effect : due) Start(effect);
}

void Sounds::Pause() {
  music_.Pause(true);
  if (device_ == Device::Open) Mix_Pause(-1);
}

void Sounds::Resume() {
  music_.Pause(false);
  if (device_ == Device::Open) Mix_Resume(-1);
}

}  // namespace tumbro
