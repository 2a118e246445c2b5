/*
 * Mixes streamed pieces into the sound device's buffer. Play opens a file and marks the other
 * streams as leaving; Fill, on the device's thread, decodes, moves each level towards 0 or 1
 * sample by sample and drops what has faded out. The two meet under lock_; folder_, name_, volume_
 * and muted_ stay outside it because Fill doesn't touch them.
 */
#include "platform/sound/Music.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>

#include "platform/base/Log.h"

namespace tumbro {
namespace {

constexpr float musicLoudness = .5f;  // the pieces are made for it: touches sit just above them
constexpr float glideSeconds = .15f;
constexpr int rate = 44100;

// Stops exactly at the goal, so Fill can compare a level with 0.
float Towards(float value, float goal, float step) {
  return value < goal ? std::min(value + step, goal) : std::max(value - step, goal);
}

}  // namespace

class Music::Stream {
 public:
  static std::unique_ptr<Stream> Open(const std::filesystem::path& path, std::string name) {
    auto stream = std::make_unique<Stream>();
    if (ov_fopen(path.c_str(), &stream->file_) != 0) return nullptr;
    // Noted before the format is checked: a rejected file must be cleared by the destructor too.
    stream->open_ = true;
    vorbis_info* info = ov_info(&stream->file_, -1);
    stream->name = std::move(name);
    return info->channels == 2 && info->rate == rate ? std::move(stream) : nullptr;
  }
  ~Stream() {
    if (open_) ov_clear(&file_);
  }

  // From the start again when the piece is over. False when nothing more can be read.
  bool Read(int16_t* samples, size_t frames) {
    char* to = reinterpret_cast<char*>(samples);
    size_t left = frames * 2 * sizeof(int16_t);
    // One read may bring less than asked, hence the loop. At the end of the piece, count is 0 and
    // the stream is rewound. The failure count keeps an empty or broken file from looping forever:
    // the fourth fruitless try in a row gives up and leaves silence.
    for (int failures = 0; left > 0;) {
      int section;
      long count = ov_read(&file_, to, int(left), 0, 2, 1, &section);
      if (count > 0) {
        to += count;
        left -= count;
        failures = 0;
      } else if (++failures > 3 || (count == 0 && ov_pcm_seek(&file_, 0) != 0)) {
        std::fill(to, to + left, 0);
        return false;
      }
    }
    return true;
  }

  std::string name;
  float level = 0;
  bool leaving = false;

 private:
  OggVorbis_File file_{};
  bool open_ = false;
};

Music::Music() : wantedLoudness_(musicLoudness) {}
Music::~Music() = default;

void Music::Play(std::string_view name, float fadeSeconds) {
  if (name == name_) return;
  name_ = name;
  std::unique_ptr<Stream> fresh;  // opened before the lock: the device's thread mustn't wait for the disk
  if (!name_.empty()) {
    fresh = Stream::Open(folder_ / (name_ + ".ogg"), name_);
    if (!fresh) LogWarning("no music \"" + name_ + "\" (Ogg Vorbis, stereo, 44.1 kHz)");
  }
  std::scoped_lock hold(lock_);
  // Kept above 0, because Fill divides by it.
  fadeSeconds_ = std::max(fadeSeconds, .01f);
  // While nobody calls Fill, no stream would ever fade out and go.
  if (!heard_) streams_.clear();
  bool back = false;
  for (auto& stream : streams_) {
    stream->leaving = stream->name != name_;
    back = back || !stream->leaving;
  }
  // A piece that was still fading out rises again from where it is, and the fresh stream is
  // dropped.
  if (back || !fresh) return;
  if (streams_.empty()) fresh->level = 1;
  streams_.push_back(std::move(fresh));
}

void Music::SetVolume(float volume) {
  volume_ = std::clamp(volume, 0.f, 1.f);
  // Works out wantedLoudness_ again; muted music stays muted.
  Mute(muted_);
}

void Music::Mute(bool muted) {
  muted_ = muted;
  std::scoped_lock hold(lock_);
  wantedLoudness_ = muted ? 0 : volume_ * musicLoudness;
}

void Music::Pause(bool paused) {
  std::scoped_lock hold(lock_);
  paused_ = paused;
}

void Music::Fill(int16_t* samples, size_t frames) {
  std::fill(samples, samples + frames * 2, 0);
  std::scoped_lock hold(lock_);
  heard_ = true;
  if (paused_) return;
  if (loudness_ == 0 && wantedLoudness_ == 0) {  // silent music waits where it is
    std::erase_if(streams_, [](auto& stream) { return stream->leaving; });
    return;
  }

  constexpr size_t most = 1024;
  int16_t piece[most * 2];
  for (size_t done = 0; done < frames; done += most) {
    size_t count = std::min(frames - done, most);
    // Each stream follows the same ramp from loudness_, which is stored only after the last one.
    float loudness = loudness_;
    for (auto& stream : streams_) {
      if (!stream->Read(piece, count)) stream->leaving = true;
      loudness = loudness_;
      for (size_t i = 0; i < count; ++i) {
        stream->level = Towards(stream->level, stream->leaving ? 0 : 1, 1 / (fadeSeconds_ * rate));
        loudness = Towards(loudness, wantedLoudness_, 1 / (glideSeconds * rate));
        // Bent upwards: two pieces at half level are together as loud as one.
        float gain = stream->level * (2 - stream->level) * loudness;
        for (size_t side : {i * 2, i * 2 + 1}) {
          int16_t& sample = samples[done * 2 + side];
          // Held in range before the cast: 30000 + 20000 * .5 would be 40000 and becomes 32767.
          sample = int16_t(std::clamp(sample + piece[side] * gain, -32768.f, 32767.f));
        }
      }
    }
    loudness_ = streams_.empty() ? wantedLoudness_ : loudness;
  }
  std::erase_if(streams_, [](auto& stream) { return stream->leaving && stream->level == 0; });
}

}  // namespace tumbro
