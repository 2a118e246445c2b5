/*
 * Plays the banner before a game: a shade fades in, a band unfolds while two lines slide in from
 * opposite sides, and once they have folded away a last word grows and fades. Show builds the node
 * from a template and holds the board lock; Started, Open and Go then follow one another through
 * tween callbacks, with a wait in between while tips are on the screen. The lock is released only
 * when the last fade begins.
 */
#include "hud/flow/StartBanner.h"

#include <algorithm>

#include "engine/outside/CanvasManager.h"
#include "hud/flow/BeginGame.h"
#include "hud/flow/Haste.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr float beyondScreen = 1296;
constexpr float middle = 20;        // of the band, for a line that has it to itself
constexpr float coverLeaves = .2f;  // the one that hid the scene's beginning
constexpr float linesLeave = 1.5f, goComes = 1.6f;

// Tips count as being read for as long as a node of this name can be found.
bool NoTipsAreRead() {
  return !The<World>().Find("CanvasTutorialSecondStep");
}

}  // namespace

Type StartBanner::Describe() {
  return Described<StartBanner>(
      "StartBanner", {Field("shade", &StartBanner::shade), Field("band", &StartBanner::band),
                      Field("txtGameStartFirst", &StartBanner::txtGameStartFirst),
                      Field("txtGameStartSecond", &StartBanner::txtGameStartSecond), Field("go", &StartBanner::go),
                      Field("txtGameStartThird", &StartBanner::txtGameStartThird)});
}

void StartBanner::Show(const std::string& first, const std::string& second) {
  The<Templates>().Make("hud/CanvasGameStartLite"_template, The<World>().Scene(), [&](Node& made) {
    auto* banner = made.Get<StartBanner>();
    The<BoardLock>().Hold(*banner, BoardLock::Play);
    banner->txtGameStartFirst->SetText(first);
    banner->txtGameStartSecond->SetText(second);
    banner->band->SetActive(!first.empty() || !second.empty());
    banner->txtGameStartFirst->node->place.position.x = -beyondScreen;
    banner->txtGameStartSecond->node->place.position.x = beyondScreen;
    // The second line moves to the middle only when it stands alone; a first line without a second
    // keeps its height.
    if (first.empty()) banner->txtGameStartSecond->node->place.position.y = middle;
    banner->go->SetActive(false);
  });
}

void StartBanner::Started() {
  shade->Get<FadeGroup>()->alpha = 0;
  The<Tweens>().FadeTo(*shade, 1, coverLeaves);
  band->place.scale = {1, 0};
  // Waits only for what is left of the cover's .2 s: a scene loaded .05 s ago leaves .15 s, one
  // loaded .5 s ago leaves none.
  float hidden = std::max(coverLeaves - float(The<Scenes>().SinceLoaded()), 0.f);
  The<Tweens>().Wait(*this, hidden).OnComplete([this] {
    if (NoTipsAreRead()) return Open();
    Run(OpenAfterTips());
  });
}

Routine StartBanner::OpenAfterTips() {
  co_await Until(NoTipsAreRead);
  Open();
}

void StartBanner::Open() {
  constexpr float opens = .2f, closes = .15f;
  Haste::Allow();
  auto slideIn = [](Node& line, float delay) {
    The<Tweens>().MoveTo(line, {0, line.place.position.y}, .5f).Delayed(delay).Eased(ease::OutBack);
  };
  slideIn(*txtGameStartFirst->node, 0);
  slideIn(*txtGameStartSecond->node, .5f);
  The<SoundTrigger>().PlayLevelStartLite();
  The<Tweens>().ScaleTo(*band, {1, 1}, opens).Eased(ease::OutBack);
  // Folding starts at 1.35 s and ends at 1.5 s, just before Go at 1.6 s. The second line arrives
  // at 1 s, so both can be read together for about a third of a second.
  for (Node* part : {band.Get(), txtGameStartFirst->node->Parent()}) {
    The<Tweens>().ScaleTo(*part, {1, 0}, closes).Delayed(linesLeave - closes).Eased(ease::InQuad);
  }
  The<Tweens>().Wait(*this, goComes).OnComplete([this] { Go(); });
}

void StartBanner::Go() {
  constexpr float stays = 1, fades = .3f;
  band->SetActive(false);
  go->SetActive(true);
  Node& word = *txtGameStartThird->node;
  word.place.scale = {.4f, .4f};
  The<Tweens>().ScaleTo(word, {1.2f, 1.2f}, .5f).Eased(ease::OutElastic);
  The<Tweens>().ScaleTo(word, {1.6f, 1.6f}, fades).Delayed(stays).Eased(ease::InQuad);
  The<Tweens>().FadeTo(*shade, 0, fades).Delayed(stays);
  // The game begins as this fade starts, not when it ends, so the player can already move while
  // the word vanishes. The node goes last because the callbacks use it.
  The<Tweens>()
      .FadeTo(*go, 0, fades)
      .Delayed(stays)
      .OnStart([this] {
        Haste::End();
        The<BoardLock>().Release(*this);
        BeginGame();
      })
      .OnComplete([this] { node->world.Destroy(*node); });
}

}  // namespace tumbro
