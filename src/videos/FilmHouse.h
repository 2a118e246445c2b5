// Where the films of the valley are shown: over everything, while the game stands still. Whoever leaves before the end
// is asked first.
//
// A film is a template with a rig whose clip "film" is the film, and cues for all that a rig can't do.
#pragma once
#include <string>
#include <vector>

#include "platform/motion/Rig.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/widgets/Button.h"

namespace tumbro {

class FilmDriver;

// At a moment of its film the node appears and is heard.
class FilmCue final : public Component {
 public:
  static Type Describe();

  float at = 0;
  float until = 0;  // 0: it stays
  std::string sound;
  bool funny = false;  // the audience laughs
  float shake = 0;     // of the whole picture

  void Begin();
  void End() { node->SetActive(false); }
};

class FilmHouse final : public Component {
 public:
  static Type Describe();

  std::vector<std::string> pictures;  // groups that the films need
  std::vector<std::string> films;     // templates; shown in turn
  Ref<Node> content, screen, question, audience, reward;
  Ref<Label> seconds;
  Ref<Image> ring;

  static bool Open(FilmDriver&);  // false: it can't be built
  void AskToLeave();
  void WatchOn();
  void Leave() { Close(false); }

  void BecameEnabled() override;
  void Update() override;
  void LateUpdate() override;
  void Paused(bool) override;
  void BecameDisabled() override;

 private:
  void Begin();
  void Laugh();
  void Close(bool watched);
  void LetGameGoOn();

  FilmDriver* driver_ = nullptr;  // until it knows how it went
  Ref<Rig> film_;
  float left_ = 0;
  float length_ = 0;
  float gameSpeed_ = 1;
  bool paused_ = false;
};

}  // namespace tumbro
