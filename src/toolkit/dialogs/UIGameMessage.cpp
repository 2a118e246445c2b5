/*
 * Makes a hint from its template, moves the older ones out of its way and lets it fade after its
 * time. DisplayMessage starts a Lift for each older hint and a Live for the new one; both are
 * coroutines that go on over many frames. They share msgList, where a hint stays until Live takes
 * it out. Nodes can die between two frames, so the coroutines hold Refs and test them after
 * waiting.
 */
#include "toolkit/dialogs/UIGameMessage.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Frames.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Label.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/UILoader.h"

namespace tumbro {
namespace {

constexpr float line = 20;  // from one message to the next

// Seconds of waiting that the last frame counts for.
float Counted() {
  // The real delta is used, so hints also run out while game time stands still.
  return .02f * FramesIn(The<World>().clock.realDelta);
}

}  // namespace

Type UIDialogGameMessage::Describe() {
  return Described<UIDialogGameMessage>("UIDialogGameMessage", {Field("height", &UIDialogGameMessage::height)});
}

Type UIGameMessage::Describe() {
  return Described<UIGameMessage>("UIGameMessage", {}, {}, TypeOf<UIDialogGameMessage>());
}

void UIGameMessage::DisplayMessage(std::string_view textKey, Vec2 position, float duration) {
  // The node that carries the UILoader must carry a UIGameMessage too, as the result is
  // dereferenced at once.
  UIGameMessage& shown = *UILoader::Instance().node->Get<UIGameMessage>();
  // The base class is named because the static method hides its namesake; without it this would
  // call itself forever.
  shown.UIDialogGameMessage::DisplayMessage(textKey, position, duration);
}

void UIDialogGameMessage::DisplayMessage(std::string_view textKey, Vec2 position, float duration) {
  Node& message = The<Templates>().Make("toolkit/Hint"_template, *node, [&](Node& top) {
    top.place.size.y = height;
    top.SetWorldPosition(position);
    top.GetBelow<Label>(true)->SetText(Texts::Get(textKey));
  });
  // Dead entries go first, or they would be counted below and leave gaps between the hints.
  std::erase_if(msgList, [](auto& older) { return !older; });
  // With two older hints the oldest goes to 40 above the new one and the next to 20. The targets
  // start from the new hint's place, so older ones also follow it sideways.
  float above = line * float(msgList.size());
  for (auto& older : msgList) {
    Run(Lift(older, message.place.position + Vec2{0, above}, .15f));
    above -= line;
  }
  msgList.push_back(message);
  Run(Live(message, duration));
}

Routine UIDialogGameMessage::Live(Ref<Node> message, float duration) {
  for (float elapsed = 0; elapsed < duration; elapsed += Counted()) co_await NextFrame();
  if (!message) co_return;
  The<Tweens>().FadeTo(*message, 0, .3f).InRealTime();
  Run(Lift(message, message->place.position + Vec2{0, line}, .3f));
  // This wait outlasts the fade and the lift of .3 seconds. Meanwhile the hint is still in the
  // list, so a new one can lift it further.
  for (float elapsed = 0; elapsed < .75f; elapsed += Counted()) co_await NextFrame();
  std::erase(msgList, message);
  if (message) node->world.Destroy(*message);
}

// Of two for the same message the later one wins: it writes last in every frame.
Routine UIDialogGameMessage::Lift(Ref<Node> message, Vec2 to, float seconds) {
  Vec2 from = message->place.position;
  for (float elapsed = 0; elapsed < seconds; elapsed += Counted()) {
    message->place.position = Mix(from, to, elapsed / seconds);
    co_await NextFrame();
    if (!message) co_return;
  }
  // The loop ends before the share reaches 1, so the exact target is set here.
  message->place.position = to;
}

}  // namespace tumbro
