#include "engine/scene/BoardLife.h"

#include "engine/scene/BrickBody.h"
#include "engine/scene/BrickFace.h"
#include "engine/scene/BrickGrip.h"
#include "platform/input/Pointers.h"
#include "platform/motion/Whim.h"
#include "platform/scene/Services.h"
#include "platform/scene/World.h"

namespace tumbro {

Type BoardLife::Describe() {
  return Described<BoardLife>("BoardLife", {Field("pause", &BoardLife::pause), Field("monster", &BoardLife::monster),
                                            Field("grip", &BoardLife::grip)},
                              {Operation("Eat", &BoardLife::Eat)});
}

void BoardLife::Eat() {
  if (monster && !monster->IsPlaying("chew")) monster->Overlay("chew");
}

void BoardLife::BecameEnabled() {
  CancelCalls("stir");
  After(The<Whim>().Range(pause.x, pause.y), [this] { Stir(); }, "stir");
}

void BoardLife::Stir() {
  if (!Running()) return;
  BecameEnabled();
  auto bricks = node->world.FindWithTag("Brick");
  if (!bricks.empty()) Stir(*bricks[The<Whim>().Below(int(bricks.size()))]);
}

void BoardLife::Stir(Node& brick) {
  Whim& whim = The<Whim>();
  if (grip && grip->Held() == &brick) return;
  auto* face = brick.Get<BrickFace>();
  auto* body = brick.Get<BrickBody>();
  if (!face || !face->Enabled()) {
    if (body) body->Bounce(.5f);
    return;
  }
  if (grip && grip->Held()) {  // everybody wants to see what the finger does
    float way = grip->Held()->place.position.x - brick.place.position.x;
    return face->Show(way > 0 ? BrickFace::Eyes::Right : BrickFace::Eyes::Left, whim.Range(.5f, .9f));
  }
  switch (whim.Below(6)) {
    case 0:
      return face->Wink(whim.Below(2), whim.Range(.25f, .4f));
    case 1:
      return face->Show(BrickFace::Eyes::Up, whim.Range(.5f, .9f));
    case 2:
      return face->Show(whim.Below(2) ? BrickFace::Eyes::Left : BrickFace::Eyes::Right, whim.Range(.5f, .9f));
    case 3:
      if (body) body->Bounce(.6f);
      return face->Show(BrickFace::Eyes::Joy, .45f);
    default:
      return face->Show(BrickFace::Eyes::Shut, .13f);
  }
}

void BoardLife::Update() {
  Watch();
}

void BoardLife::Watch() {
  if (!monster) return;
  if (grip && grip->Held()) {
    monster->LookAt(grip->Held()->WorldPosition());
    watching_ = .8f;
  } else if (const Pointer* finger = The<Pointers>().First()) {
    monster->LookAt(finger->world);
    watching_ = .8f;
  } else if (watching_ > 0) {
    watching_ -= node->world.clock.delta;
    if (watching_ <= 0) monster->LookAhead();
  }
}

}  // namespace tumbro
