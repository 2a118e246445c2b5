// Effects and music. A device without a sound card plays in silence: everything else stays the same.
#pragma once
#include <atomic>
#include <deque>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "platform/sound/Music.h"

struct Mix_Chunk;

namespace tumbro {

class Sounds {
 public:
  Sounds() = default;
  ~Sounds();  // ends the process if the sound server doesn't answer: all must be saved by then
  void Init();
  void StayUnheard();  // as if there never were a sound card

  bool IsOpen() const { return device_ == Device::Open; }  // false as well while there is no sound card

  // The delay is game time. An unknown clip is a line in the log.
  void Play(std::string_view clip, float delay = 0, bool loop = false);
  void StopAllEffects();  // delayed ones as well
  void MuteEffects(bool muted);
  bool EffectsMuted() const { return effectsMuted_; }

  // Loops, and cross-fades from what plays now. An empty name fades to silence.
  void PlayMusic(std::string_view name, float fadeSeconds = 1) { music_.Play(name, fadeSeconds); }
  void SetMusicVolume(float volume) { music_.SetVolume(volume); }  // 0 to 1; the mute switch is another matter
  float MusicVolume() const { return music_.Volume(); }
  void MuteMusic(bool muted) { music_.Mute(muted); }
  bool MusicMuted() const { return music_.Muted(); }

  void Update(float gameSeconds, float realSeconds);  // once a frame
  void Pause();                                       // the game leaves the screen
  void Resume();
  void DeviceGone();  // unplugged, or its server ended; another one is looked for until there is one

  std::function<void(std::string_view clip)> onStart;  // each effect that begins, heard or not: for tests

 private:
  struct Take {
    std::filesystem::path path;
    std::atomic<Mix_Chunk*> chunk = nullptr;
  };
  struct Clip {
    std::deque<Take> takes;  // played in turn, so that what is heard all the time doesn't tire
    size_t next = 0;
    double lastStart = -1;
  };
  struct Waiting {
    Clip* clip;
    std::string name;
    float seconds;  // until it begins
    bool loop;
    float loudness = 1;
    Take* take = nullptr;  // chosen when it begins
  };
  enum class Device { Opening, Open, Missing };

  static constexpr float pause = 5;  // seconds between two looks for a device

  bool FindDevice();
  void LookForDevice();  // returns at once: it opens and the clips load on a thread of their own
  void Close();
  void OpenAndLoad();
  void Miss(const std::string& why);
  void Start(Waiting);
  bool Sound(const Waiting&);  // false: its clip is still loading

  std::map<std::string, Clip, std::less<>> clips_;
  std::vector<Waiting> waiting_;
  std::vector<Waiting> loading_;  // begun, but the clip isn't there yet; `seconds` counts down to giving up
  std::atomic<Device> device_ = Device::Missing;
  std::atomic<bool> closing_ = false;
  float untilNextLook_ = 0;
  std::thread loader_;
  // While it runs, only the loader knows these.
  bool begun_ = false;   // SDL's part
  bool opened_ = false;  // the mixer
  std::string missing_;  // why, as told
  Music music_;
  double now_ = 0;  // real time
  bool effectsMuted_ = false;
};

}  // namespace tumbro
