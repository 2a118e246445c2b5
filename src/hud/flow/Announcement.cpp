/*
 * Shows one large text at a time: Say makes a canvas from a template, colours and fills its label
 * and lets it pop up, and Leave shrinks it away. said_ holds the canvas on view, and both start
 * from it.
 */
#include "hud/flow/Announcement.h"

#include <array>
#include <string_view>

#include "engine/rules/Constants.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

void ColourAsBackground(Label& label) {
  Node* ground = The<World>().Find("imgBgFon");
  auto* picture = ground ? ground->Get<Image>() : nullptr;
  if (!picture) return;
  std::string_view name = picture->sprite;
  // Without a slash rfind gives npos, which plus 1 is 0, so the whole name stays.
  name.remove_prefix(name.rfind('/') + 1);
  constexpr std::array tones = {Constants::colorOutlineLevel1, Constants::colorOutlineLevel1,
                                Constants::colorOutlineLevel3, Constants::colorOutlineLevel4,
                                Constants::colorOutlineLevel5};
  for (size_t i = 0; i < tones.size(); i++) {
    // bg_3 takes the third tone; a name outside bg_1 to bg_5 leaves the outline as the template
    // has it.
    if (name == "bg_" + std::to_string(i + 1)) label.line = {tones[i].r, tones[i].g, tones[i].b, 1};
  }
}

}  // namespace

Node& Announcement::Say(const std::string& text, std::string_view look) {
  if (said_) said_->world.Destroy(*said_);
  Node& canvas = The<Templates>().Make(look, The<World>().Scene(), [&](Node& made) {
    Label& label = *made.Child("text")->Get<Label>();
    ColourAsBackground(label);
    label.SetText(text);
  });
  Node& shown = *canvas.Child("text");
  shown.place.scale = {.8f, .8f};
  The<Tweens>().ScaleTo(shown, {1.3f, 1.3f}, .4f).Eased(ease::OutElastic);
  said_ = canvas;
  return canvas;
}

void Announcement::Leave() {
  constexpr float leaves = .2f;
  if (!said_) return;
  Node& words = *said_;
  // Let go before the tween, so that a second Leave does nothing and a Say meanwhile does not
  // destroy the words that the tween will destroy.
  said_ = nullptr;
  The<Tweens>().ScaleTo(*words.Child("text"), {0, 0}, leaves).Eased(ease::InBack).OnComplete([&words] {
    words.world.Destroy(words);
  });
}

}  // namespace tumbro
