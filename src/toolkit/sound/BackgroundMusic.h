#pragma once
#include <string>

#include "persistence/Player.h"
#include "platform/base/Describe.h"
#include "platform/base/Services.h"
#include "platform/scene/Component.h"
#include "platform/sound/Sounds.h"

namespace tumbro {

// A scene's tune. It goes on into the next scene if that has the same.
class BackgroundMusic final : public Component {
 public:
  static Type Describe() {
    return Described<BackgroundMusic>("BackgroundMusic", {Field("music", &BackgroundMusic::music),
                                                          Field("winterMusic", &BackgroundMusic::winterMusic)});
  }

  std::string music;
  std::string winterMusic;  // in the winter theme, if there is one

  void Started() override { Play(); }
  void Play() {  // again once the theme has changed
    bool winter = !winterMusic.empty() && Player().currentActiveTheme == "winter";
    The<Sounds>().PlayMusic(winter ? winterMusic : music);
  }
};

}  // namespace tumbro
