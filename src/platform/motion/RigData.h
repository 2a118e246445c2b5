// A character made of pictures, and what it can do. Read from content/rigs/NAME.xml:
//
//   <Rig origin="540 960">                                          the drawing's point that lies on the node
//     <Part name="ball" picture="rigs/charger/ball"/>               from back to front
//     <Part name="face" picture="…" follows="ball" pivot="0 6"/>    turns and grows round its pivot
//     <Clip name="wait" seconds="0.6" loops="true">
//       <Keys part="ball face" scale="0: 1 1, .15: .94 1.08, .6: 1 1" turn="0: 0, .6: 10"/>
//     </Clip>
//   </Rig>
//
// Movements ease in and out from key to key; a clip with even="true" doesn't.
//
// The file speaks the drawing's language: art pixels, y down, degrees clockwise. In here y grows upwards.
#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/base/Geometry.h"

namespace tumbro {

struct RigData {
  struct Part {
    std::string name;
    std::string picture;
    int follows = -1;
    Vec2 at;  // where the picture's own origin lies
    Vec2 pivot;
    bool hidden = false;    // at rest
    bool mirrored = false;  // the picture shows on the other side of the drawing's `mirror` line
    float roams = 0;        // how far from its pivot it wanders towards what the rig looks at
    std::string layer;      // painted by the RigLayer of that name instead of the rig
  };
  enum class Channel { Move, Turn, Scale, Fade };
  struct Key {
    float time;
    Vec2 value;
  };
  struct Track {
    int part;
    Channel channel;
    std::vector<Key> keys;
    bool even = false;
    Vec2 At(float time) const;  // eases in and out between keys, unless it moves evenly
  };
  struct Clip {
    std::string name;
    float seconds = 0;
    bool loops = false;
    bool even = false;
    std::vector<Track> tracks;
    // Plays by itself while the clip `during` does, every so many seconds.
    std::string during;
    Vec2 every;
  };

  Vec2 origin;
  float mirror = 0;
  std::vector<Part> parts;
  std::vector<int> order;  // of the parts: who is followed comes first
  std::vector<Clip> clips;

  const Clip* FindClip(std::string_view name) const;
  int FindPart(std::string_view name) const;  // −1 if there is none

  // Throws BadTemplate with the file, the line and what is wrong.
  static RigData Read(const std::string& name);
};

// Each read once.
class Rigs {
 public:
  // A file with a mistake is logged and gives a rig without parts.
  const RigData& Find(const std::string& name);

 private:
  std::unordered_map<std::string, RigData> rigs_;
};

}  // namespace tumbro
