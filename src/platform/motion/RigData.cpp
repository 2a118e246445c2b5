/*
 * Turns a rig's XML into a RigData and answers questions about the result. RigReader's constructor
 * loads and parses the file, Read then fills one RigData step by step, and a mistake on the way is
 * thrown as BadTemplate. Rigs::Find is where such an error stops. Parts are known by their index
 * in `parts`, so that list must keep its order once `follows`, `order` and the tracks refer to it.
 */
#include "platform/motion/RigData.h"

#include <charconv>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/motion/Ease.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

class RigReader {
 public:
  explicit RigReader(const std::string& name) {
    file_.name = "rigs/" + name + ".xml";
    if (auto error = ReadFile(The<Folders>().content / file_.name, file_.text)) {
      throw BadTemplate(file_.name + ": " + error.message());
    }
    auto result = file_.document.load_buffer(file_.text.data(), file_.text.size());
    if (!result) throw BadTemplate(file_.name + ": " + result.description());
  }

  // Good for one call, since it moves the rig out. Parts are read in two rounds so that one may
  // follow a part written further down, and clips come last because their keys look parts up by
  // name.
  RigData Read() {
    pugi::xml_node top = file_.document.document_element();
    rig_.origin = Flipped(Numbers(top, "origin", 2));
    rig_.mirror = top.attribute("mirror").as_float();
    for (pugi::xml_node part : top.children("Part")) ReadPart(part);
    for (pugi::xml_node part : top.children("Part")) Connect(part);
    Order();
    for (pugi::xml_node clip : top.children("Clip")) ReadClip(clip);
    return std::move(rig_);
  }

 private:
  [[noreturn]] void Complain(pugi::xml_node at, const std::string& what) const {
    throw BadTemplate(file_.Place(at) + ": " + what);
  }

  static Vec2 Flipped(Vec2 drawn) { return {drawn.x, -drawn.y}; }

  // One or two numbers; a missing attribute is zero.
  Vec2 Numbers(pugi::xml_node at, const char* attribute, int count) const {
    // pugixml gives an empty string for a missing attribute, so one written as "" is zero as well.
    // The overload below complains about empty text instead.
    std::string_view text = at.attribute(attribute).value();
    return text.empty() ? Vec2{} : Numbers(at, text, count);
  }
  Vec2 Numbers(pugi::xml_node at, std::string_view text, int count) const {
    std::string_view rest = text;
    float numbers[2]{};
    for (int i = 0; i < count; ++i) {
      // from_chars doesn't skip spaces itself. If only spaces are left, the minimum turns npos
      // into the remaining size, and from_chars then fails on nothing: that is how a missing
      // second number is noticed.
      rest.remove_prefix(std::min(rest.find_first_not_of(' '), rest.size()));
      auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), numbers[i]);
      if (error != std::errc())
        Complain(at, '"' + std::string(text) + "\" should be " + std::to_string(count) + " numbers");
      rest.remove_prefix(end - rest.data());
    }
    if (rest.find_first_not_of(' ') != rest.npos) Complain(at, "too many numbers in \"" + std::string(text) + '"');
    return {numbers[0], numbers[1]};
  }

  int PartNamed(pugi::xml_node at, std::string_view name) const {
    int found = rig_.FindPart(name);
    if (found < 0) Complain(at, "there is no part \"" + std::string(name) + '"');
    return found;
  }

  void ReadPart(pugi::xml_node at) {
    RigData::Part part;
    part.name = at.attribute("name").value();
    part.picture = at.attribute("picture").value();
    part.at = Flipped(Numbers(at, "at", 2));
    part.pivot = Flipped(Numbers(at, "pivot", 2));
    part.hidden = at.attribute("hidden").as_bool();
    part.mirrored = at.attribute("mirrored").as_bool();
    part.roams = at.attribute("roams").as_float();
    part.layer = at.attribute("layer").value();
    // Followers and keys find a part by its name, so no two may share one, not even an empty one.
    if (rig_.FindPart(part.name) >= 0) Complain(at, "a second part \"" + part.name + '"');
    rig_.parts.push_back(std::move(part));
  }

  void Connect(pugi::xml_node at) {
    std::string_view leader = at.attribute("follows").value();
    if (!leader.empty()) rig_.parts[PartNamed(at, at.attribute("name").value())].follows = PartNamed(at, leader);
  }

  // Goes over the parts repeatedly, placing those whose leader is already placed. With face (0)
  // following ball (1), the first round places 1, the second 0, and the order is {1, 0}.
  void Order() {
    std::vector<bool> placed(rig_.parts.size());
    while (rig_.order.size() < rig_.parts.size()) {
      size_t before = rig_.order.size();
      for (int i = 0; i < int(rig_.parts.size()); ++i) {
        int leader = rig_.parts[i].follows;
        if (placed[i] || (leader >= 0 && !placed[leader])) continue;
        placed[i] = true;
        rig_.order.push_back(i);
      }
      // After a round that places nothing, the next would do no better: those left wait for each
      // other, or for themselves.
      if (rig_.order.size() == before)
        Complain(file_.document.document_element(), "parts follow each other in a circle");
    }
  }

  void ReadClip(pugi::xml_node at) {
    RigData::Clip clip;
    clip.name = at.attribute("name").value();
    clip.seconds = at.attribute("seconds").as_float();
    clip.loops = at.attribute("loops").as_bool();
    // Must be known before ReadKeys, which copies it into each track.
    clip.even = at.attribute("even").as_bool();
    clip.during = at.attribute("during").value();
    clip.every = Numbers(at, "every", 2);
    // Also catches a missing length, which as_float turns into 0.
    if (clip.seconds <= 0) Complain(at, "a clip needs its length in seconds");
    for (pugi::xml_node keys : at.children("Keys")) ReadKeys(keys, clip);
    rig_.clips.push_back(std::move(clip));
  }

  void ReadKeys(pugi::xml_node at, RigData::Clip& clip) {
    static constexpr std::pair<const char*, RigData::Channel> channels[] = {{"move", RigData::Channel::Move},
                                                                            {"turn", RigData::Channel::Turn},
                                                                            {"scale", RigData::Channel::Scale},
                                                                            {"fade", RigData::Channel::Fade}};
    std::string_view names = at.attribute("part").value();
    while (!names.empty()) {
      size_t end = std::min(names.find(' '), names.size());
      int part = PartNamed(at, names.substr(0, end));
      names.remove_prefix(std::min(end + 1, names.size()));
      for (auto [name, channel] : channels) {
        std::string_view text = at.attribute(name).value();
        if (!text.empty()) clip.tracks.push_back({part, channel, KeysIn(at, text, channel), clip.even});
      }
    }
  }

  // Called with text that isn't empty, and each round adds a key or throws, so the result has at
  // least one key. Track::At counts on that.
  std::vector<RigData::Key> KeysIn(pugi::xml_node at, std::string_view text, RigData::Channel channel) const {
    bool pair = channel == RigData::Channel::Move || channel == RigData::Channel::Scale;
    std::vector<RigData::Key> keys;
    while (!text.empty()) {
      size_t end = std::min(text.find(','), text.size());
      std::string_view key = text.substr(0, end);
      text.remove_prefix(std::min(end + 1, text.size()));
      size_t colon = key.find(':');
      if (colon == key.npos) Complain(at, "a key is written \"second: value\", not \"" + std::string(key) + '"');
      float time = Numbers(at, key.substr(0, colon), 1).x;
      Vec2 value = Numbers(at, key.substr(colon + 1), pair ? 2 : 1);
      if (channel == RigData::Channel::Move) value = Flipped(value);
      // Clockwise degrees become counterclockwise, in step with the flipped y: 10 in the file is
      // -10 here.
      if (channel == RigData::Channel::Turn) value.x = -value.x;
      // Strictly later, or Track::At would divide by zero between two keys of the same time.
      if (!keys.empty() && time <= keys.back().time) Complain(at, "keys must follow each other in time");
      keys.push_back({time, value});
    }
    return keys;
  }

  TemplateFile file_;
  RigData rig_;
};

}  // namespace

RigData RigData::Read(const std::string& name) {
  return RigReader(name).Read();
}

// Holds the first value before the first key and the last value after the last. With keys 0: 1,
// .15: .94, .6: 1 on an even track, time .375 skips the first stretch, lies .225 of .45 into the
// second and gives .97.
Vec2 RigData::Track::At(float time) const {
  if (time <= keys.front().time) return keys.front().value;
  for (size_t i = 1; i < keys.size(); ++i) {
    const Key &from = keys[i - 1], &to = keys[i];
    if (time >= to.time) continue;
    float share = (time - from.time) / (to.time - from.time);
    return Mix(from.value, to.value, even ? share : ease::InOutSine(share));
  }
  return keys.back().value;
}

// The pointer leads into `clips` and holds only while that list stays as it is.
const RigData::Clip* RigData::FindClip(std::string_view name) const {
  for (const Clip& clip : clips) {
    if (clip.name == name) return &clip;
  }
  return nullptr;
}

int RigData::FindPart(std::string_view name) const {
  for (size_t i = 0; i < parts.size(); ++i) {
    if (parts[i].name == name) return int(i);
  }
  return -1;
}

// The reference stays good while other rigs are added, since an unordered_map doesn't move its
// elements.
const RigData& Rigs::Find(const std::string& name) {
  auto found = rigs_.find(name);
  if (found != rigs_.end()) return found->second;
  try {
    return rigs_[name] = RigData::Read(name);
  } catch (const std::exception& error) {
    LogError(error.what());
    // Kept like a good one, so the file isn't read and logged again at the next call.
    return rigs_[name] = {};
  }
}

}  // namespace tumbro
