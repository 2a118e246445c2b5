#pragma once
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "progression/cards/CardCollections.h"

namespace tumbro {

// One card, wherever it lies.
class UIDeckCard final : public Component {
 public:
  static Type Describe();

  Ref<Node> face;  // all but its back
  Ref<Node> back;
  Ref<Image> cardIcon, frame;
  Ref<Label> cardName;
  Ref<Node> badgeNew;
  Ref<Node> badgeCount;
  Ref<Label> count;
  Ref<Node> chosen, tick;
  Ref<Node> speechBubble;

  void Show(const Card&);         // its face
  void ShowMissing(const Card&);  // only what it is called
  void ShowBadges(bool isNew, int32_t howOften = 1);
  void ShowSpeechBubble();
  void Select(bool);
  void Turn(bool faceUp);
  const Card& GetCard() const { return card_; }

 private:
  void WriteName(bool missing);

  Card card_;
};

}  // namespace tumbro
