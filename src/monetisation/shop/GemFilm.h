// The button that plays a film for some gems. Then there is a pause, which all these buttons share.
#pragma once
#include <optional>

#include "platform/base/DateTime.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "toolkit/dialogs/Dialog.h"
#include "videos/FilmOffer.h"

namespace tumbro {

class GemFilm final : public Component {
 public:
  static Type Describe();
  static constexpr int32_t gems = 8;

  Ref<Label> title;     // says how many gems
  Ref<Node> source;     // the gems fly from here
  bool closes = false;  // its dialog, which has done its work then

  static std::optional<Ticks> Pause();  // how long it still takes

  void Watch();

  void Created() override;

 private:
  void LetGemsFly();
  void CongratulateAndGiveGems();

  Ref<Dialog> dialog_;
  Ref<FilmOffer> film_;
  bool inGame_ = false;
};

}  // namespace tumbro
