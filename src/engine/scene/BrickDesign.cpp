/*
 * Chooses a brick's pictures from kind, colour, length and skin, and builds the nodes from
 * templates. Names go through SkinPicture, which falls back to the classic picture where a skin
 * has none of its own. MakeBrick stretches the brick's node by its length, so whatever hangs on it
 * has to undo that scale. Skins index folders directly and must lie between 0 and 2.
 */
#include "engine/scene/BrickDesign.h"

#include "engine/rules/Constants.h"
#include "engine/scene/BrickFace.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Particles.h"
#include "platform/paint/Image.h"
#include "platform/paint/Pictures.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

constexpr float cell = 104;  // art pixels
constexpr std::array colours{"blue", "pink", "red", "yellow", "teal"};
constexpr std::array folders{"", "skin-cat/", "skin-activity/"};

// Shows the picture where it was drawn on the brick's cells.
void Dress(Node& node, const std::string& picture, int length) {
  auto& image = *node.Get<Image>();
  image.sprite = picture;
  const Sprite& sprite = image.Picture();
  Vec2 middle = sprite.origin + sprite.size / 2;
  float width = float(length);
  // The brick is already scaled by its length; this brings the picture back to its drawn width.
  node.place.scale.x = 1 / width;
  // Art pixels count from the left and downwards, places from the brick's middle and upwards. A
  // sprite whose middle lies at (104, 40) on a brick of length 2 ends up at x 0, y 12 / 104.
  node.place.position = {(middle.x - cell * width / 2) / cell / width, (cell / 2 - middle.y) / cell};
}

// The longer the brick, the more often, and white: light of the opposite colour falls on it.
void AddSparkles(Node& brick, int length, int colour) {
  constexpr std::array reach{.25f, .9f, 1.25f, 1.9f};
  The<Templates>().Make("engine/PrefabSparkleSpawner"_template, brick, [&](Node& sparkles) {
    sparkles.place.scale.x = 1 / float(length);
    auto& particles = *sparkles.Get<Particles>();
    // Needs a length from 1 to 4, as reach has four entries.
    particles.area.x = reach[size_t(length - 1)];
    particles.rate *= float(length);
    const Colour& own = Constants::colorList[colour];
    particles.tones = {{1 - own.r, 1 - own.g, 1 - own.b, 1}};
  });
}

}  // namespace

std::string SkinPicture(int skin, const std::string& classic) {
  std::string own = folders[skin] + classic;
  // For skin 0 the folder is empty, so both names are the same.
  return The<Pictures>().Has(own) ? own : classic;
}

std::string BrickPicture(int skin, const std::string& name) {
  return SkinPicture(skin, "bricks/" + name);
}

std::string ColourName(int colour) {
  return colours[colour];
}

std::string MonsterPicture(int skin, const std::string& part, const std::string& classic) {
  if (skin != 1) return classic;
  if (classic == "people/monster") return "people/cat"_picture;
  // A part without a classic picture is looked up by its own name, so the skin can dress parts
  // that are otherwise bare.
  std::string own = "skin-cat/" + (classic.empty() ? "monster/" + part : classic);
  if (The<Pictures>().Has(own)) return own;
  // Parts of the classic monster that the skin lacks are hidden; pictures from elsewhere stay as
  // they are.
  return classic.starts_with("monster/") ? "" : classic;
}

std::string BrickDesign::Picture() const {
  std::string end = "-" + std::to_string(length);
  switch (kind) {
    case Kind::Plain:
      return BrickPicture(skin, "brick-" + ColourName(colour) + end);
    case Kind::Bonus:
      return BrickPicture(skin, "bonus-" + ColourName(colour) + end);
    case Kind::Blowing:
      return BrickPicture(skin, "blowing" + end);
    case Kind::Present:
      return BrickPicture(skin, length == 2 ? "present-2" : "present-1");
    case Kind::Bird:
      return BrickPicture(skin, "bird");
  }
  return {};
}

std::array<Vec2, 2> BrickDesign::Eyes() const {
  // In art pixels from the brick's middle, upwards positive.
  float left = -25 * EyeScale(), right = 25 * EyeScale(), up = 8;
  if (skin == 1) {
    // This skin has its face at the left end, whatever the length: for length 3 the eyes sit at
    // -128 and -80.
    left = 28 - cell * float(length) / 2, right = left + 48, up = 2;
  } else if (skin == 2) {
    left = -20.5f, right = 20.5f, up = 6;
  }
  return {Vec2{left, up}, Vec2{right, up}};
}

float BrickDesign::EyeScale() const {
  return skin == 0 && length > 2 ? 1.1f : 1;
}

Vec2 BrickDesign::Mouth() const {
  auto eyes = Eyes();
  constexpr std::array below{25.f, 27.f, 22.f};
  // Starts halfway between the eyes and goes down. For skin 0 and length 3 that is 8 - 25 * 1.1 =
  // -19.5.
  return (eyes[0] + eyes[1]) / 2 - Vec2{0, below[size_t(skin)] * EyeScale()};
}

Node& MakeBrick(const BrickDesign& design, Node& parent, Vec2 position) {
  return The<Templates>().Make("engine/Brick"_template, parent, [&](Node& brick) {
    float length = float(design.length);
    brick.place.position = position;
    brick.place.scale.x = length;
    Node& front = *brick.Child("Front");
    Dress(front, design.Picture(), design.length);
    std::string frozen = BrickPicture(design.skin, "frozen-" + std::to_string(design.length));
    Dress(*brick.Child("FrozenFront"), frozen, design.length);
    Node& shadow = *brick.Child("Shadow");
    shadow.place.scale.x = 1 / length;
    // The shadow grows in size, by one for each further cell, after its scale has cancelled the
    // brick's stretching.
    shadow.place.size.x += length - 1;

    if (design.kind == BrickDesign::Kind::Bonus) AddSparkles(brick, design.length, design.colour);

    auto& face = *brick.Get<BrickFace>();
    // Other kinds have no eyes or mouth to place, so the setup ends here with the face switched
    // off.
    if (design.kind != BrickDesign::Kind::Plain) return face.SetEnabled(false);
    face.eye = std::string(folders[design.skin]) + "bricks/eye-?-" + ColourName(design.colour);
    Node& mouth = *front.Child("Mouth");
    mouth.Get<Image>()->sprite = BrickPicture(design.skin, "mouth-fear-" + ColourName(design.colour));
    // Turns art pixels into cells, then makes the place relative to Front. Front's x is a share of
    // the brick's length, hence the factor.
    mouth.place.position = design.Mouth() / cell - front.place.position * Vec2{length, 1};
    mouth.place.scale = Vec2{1, 1} * design.EyeScale();
    auto eyes = design.Eyes();
    for (int i = 0; i < 2; ++i) {
      Place& place = front.Child(i ? "EyeRight" : "EyeLeft")->place;
      // Same conversion as for the mouth, so eyes and mouth keep their distance at every length.
      place.position = eyes[i] / cell - front.place.position * Vec2{length, 1};
      place.scale = Vec2{1, 1} * design.EyeScale();
    }
  });
}

Node& MakeBrickFeature(const std::string& feature, int length, int skin, Node& brick) {
  return The<Templates>().Make("engine/Feature"_template, brick, [&](Node& overlay) {
    // Named after the feature, so that the overlay can be told from the brick's other children.
    overlay.name = feature;
    Dress(overlay, BrickPicture(skin, feature + "-" + std::to_string(length)), length);
  });
}

Node& MakeNextBrick(int length, int column, int skin, Node& boardMonster) {
  constexpr std::array offsets{-6.37f, -5.47f, -4.54f, -3.62f};
  std::string digit = std::to_string(length);
  return The<Templates>().Make("engine/NextBrick"_template, boardMonster, [&](Node& next) {
    next.name += digit;
    // Columns lie 1.81 apart, and each length from 1 to 4 has its own start: length 1 in column 2
    // lands at 3.62 - 6.37 = -2.75.
    next.place.position.x = float(column) * 1.81f + offsets[length - 1];
    next.Get<Image>()->sprite = BrickPicture(skin, "next-" + digit);
  });
}

}  // namespace tumbro
