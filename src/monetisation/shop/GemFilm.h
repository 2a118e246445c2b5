// The button that plays a film for some gems. Then there is a pause, which all these buttons share.
#pragma once
#include <optional>

#include "platform/base/DateTime.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "toolkit/dialogs/Dialog.h"
#include "videos/RewardedVideo.h"

namespace tumbro {

class GemFilm final : public Component {
 public:
  static Type Describe();
  static constexpr int32_t gems = 8;

  Ref<Label> title;       // says how many gems
  Ref<Label> message;     // why there is no film yet
  Ref<Node> hint;         // in its place otherwise
  Ref<Node> icon, wheel;  // while it is ready, and while it is loaded
  Ref<Node> source;       // the gems fly from here
  bool closes = false;    // its dialog, which has done its work then

  static std::optional<Ticks> Pause();  // how long it still takes

  void Watch();

  void Created() override;
  void Update() override;

 private:
  void Say(std::string_view key);
  void LetGemsFly();
  void CongratulateAndGiveGems();

  Ref<Dialog> dialog_;
  Ref<RewardedVideo> video_;
  bool inGame_ = false;
};

}  // namespace tumbro
