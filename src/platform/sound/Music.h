// One piece of music at a time, looping; the next one cross-fades in. Pieces are Ogg Vorbis, stereo, 44.1 kHz.
//
// SDL_mixer streams one piece only, and stops all sound while it decodes a whole one. So the pieces are streamed here,
// straight into its output.
#pragma once
#include <cstdint>
#include <filesystem>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace tumbro {

class Music {
 public:
  Music();
  ~Music();

  void SetFolder(std::filesystem::path folder) { folder_ = std::move(folder); }
  void Play(std::string_view name, float fadeSeconds);
  void SetVolume(float volume);
  float Volume() const { return volume_; }
  void Mute(bool muted);
  bool Muted() const { return muted_; }
  void Pause(bool paused);

  // The sound device's thread asks for the next samples, left and right in turn.
  void Fill(int16_t* samples, size_t frames);

 private:
  class Stream;

  std::filesystem::path folder_;
  std::string name_;
  float volume_ = 1;
  bool muted_ = false;

  std::mutex lock_;  // guards what follows
  std::vector<std::unique_ptr<Stream>> streams_;
  float fadeSeconds_ = 1;
  float loudness_ = 0;  // glides to `wantedLoudness_`, so that a change doesn't click
  float wantedLoudness_;
  bool paused_ = false;
  bool heard_ = false;  // someone asks for samples
};

}  // namespace tumbro
