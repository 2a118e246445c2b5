/*
 * Fills a tip from its message type and decides what its one button does. init looks up text,
 * picture and button label through MessageFor and makes the button close the tip and report to the
 * GUIEventListener. Sell then turns the same button into a purchase, so it has to come after init,
 * which would overwrite its click action.
 */
#include "toolkit/dialogs/DialogMessageWithImage.h"

#include "persistence/records/BoosterKinds.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/GUIEventListener.h"
#include "toolkit/services/SkinManager.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

struct Message {
  std::string text;  // key
  std::string picture;
  std::string button = "btn_useNow";  // key
};

// Booster kinds are searched first, by their message name. A type that matches neither a kind nor
// "Bonus" gets no text and no picture, just the continue button.
Message MessageFor(std::string_view type) {
  auto& skin = The<SkinManager>().GetCurrentSkin();
  auto tip = [&](BoosterName booster) {
    return Message{skin.GetBoosterTip(booster), skin.GetBoosterIcon(booster, SkinBoosterIconType::NORMAL)};
  };
  for (const BoosterKind& kind : BoosterKinds::All()) {
    if (kind.message == type) return tip(kind.name);
  }
  if (type == "Bonus") return {"GameMessageSparklingBonus", "icons/gem"_picture, "btn_TutorialContinue"};
  return {{}, {}, "btn_TutorialContinue"};
}

}  // namespace

Type DialogMessageWithImage::Describe() {
  using D = DialogMessageWithImage;
  return Described<D>(
      "DialogMessageWithImage",
      {Field("txtGameMessageImage", &D::txtGameMessageImage), Field("imgGameMessageImage", &D::imgGameMessageImage),
       Field("btnGameMessageImageContinue", &D::btnGameMessageImageContinue), Field("amount", &D::amount),
       Field("price", &D::price)},
      {Operation("init", &D::init)}, TypeOf<Dialog>());
}

void DialogMessageWithImage::init(std::string messageType) {
  Message message = MessageFor(messageType);
  txtGameMessageImage->SetText(message.text.empty() ? "" : Texts::Get(message.text));
  imgGameMessageImage->sprite = message.picture;
  // Without a picture the node is switched off, so no empty image is drawn.
  imgGameMessageImage->node->SetActive(!message.picture.empty());
  btnGameMessageImageContinue->node->GetBelow<Label>()->SetText(Texts::Get(message.button));
  // The type is captured by value, because the tap comes long after init has returned.
  btnGameMessageImageContinue->onClick = {[this, messageType] {
    if (IsHiding()) return;  // one tap, one booster
    Hide();
    The<GUIEventListener>().GameMessageImageContinue_Clicked(messageType);
  }};
}

void DialogMessageWithImage::Sell(int32_t gems, std::function<bool()> buy) {
  btnGameMessageImageContinue->node->GetBelow<Label>()->node->SetActive(false);
  price->SetText(ShownNumber(gems));
  price->node->Parent()->SetActive(true);
  amount->SetActive(true);
  btnGameMessageImageContinue->onClick = {[this, buy = std::move(buy)] {
    // When buy returns false the tip stays open and the button can be tapped again. The IsHiding
    // test comes first, so a second tap during the closing doesn't buy twice.
    if (!IsHiding() && buy()) Hide();
  }};
}

void DialogMessageWithImage::Hide() {
  The<SoundTrigger>().PlayButtonClick();
  // Game time runs at normal speed again, whatever scale it had while the tip was open.
  node->world.clock.scale = 1;
  Dialog::Hide();
}

}  // namespace tumbro
