/*
 * Edits a line of UTF-8 at a byte cursor while the keyboard listens to it. A release inside takes
 * the focus; typed bytes and the deleting keys go through `Change`, which replaces a range, moves
 * the cursor, redraws and tells the listeners. `Show` refreshes label, caret and hint, and slides
 * the label to keep the caret in view. Text written from outside is noticed in `Update`, by
 * comparison with the copy last shown.
 */
#include "platform/widgets/TextInput.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/base/Services.h"
#include "platform/paint/Label.h"

namespace tumbro {

Type TextInput::Describe() {
  return Described<TextInput>(
      "TextInput",
      {Field("text", &TextInput::text), Field("limit", &TextInput::limit), Field("label", &TextInput::label),
       Field("caret", &TextInput::caret), Field("hint", &TextInput::hint), Field("submitted", &TextInput::submitted)},
      {Operation("Focus", &TextInput::Focus), Operation("Leave", &TextInput::Leave)}, TypeOf<Touchable>());
}

static bool Continues(char byte) {
  return (byte & 0xC0) == 0x80;
}  // inside a letter of UTF-8

// From the end of "aé", at byte 3, it goes to 2, finds the inside of a letter there and stops at
// 1. At 0 it stays.
static size_t LetterBefore(const std::string& text, size_t at) {
  if (at > 0) --at;
  while (at > 0 && Continues(text[at])) --at;
  return at;
}

static size_t LetterAfter(const std::string& text, size_t at) {
  if (at < text.size()) ++at;
  while (at < text.size() && Continues(text[at])) ++at;
  return at;
}

// Counts the bytes that begin a code point, so a combining accent is a letter of its own.
static int Letters(std::string_view text) {
  return int(text.size() - std::count_if(text.begin(), text.end(), Continues));
}

// Keeps what looks like markup as the letters it is: no tag begins with the "<" of another.
static std::string WithoutMarkup(std::string_view text) {
  std::string safe;
  for (char letter : text) {
    safe += letter;
    if (letter == '<') safe += "<b></b>";
  }
  return safe;
}

bool TextInput::IsTyping() const {
  return The<Keyboard>().Hears(*this);
}

void TextInput::Focus() {
  cursor_ = text.size();
  The<Keyboard>().ListenWith(this);
  Show();
}

void TextInput::Leave() {
  // Gives up the keyboard only if this field has it, so another field that took over goes on
  // typing.
  if (IsTyping()) The<Keyboard>().ListenWith(nullptr);
}

void TextInput::StoppedTyping() {
  Show();
}
void TextInput::BecameEnabled() {
  Show();
}

void TextInput::BecameDisabled() {
  // The keyboard service may be gone already when the widget is disabled, and `Leave` would ask
  // for it.
  if (Services::Current().Has<Keyboard>()) Leave();
}

void TextInput::Released(const Pointer&, bool inside) {
  if (inside) Focus();
}

void TextInput::Typed(std::string_view utf8) {
  std::string clean;
  int room = limit > 0 ? limit - Letters(text) : INT32_MAX;
  for (char byte : utf8) {
    // Control bytes are dropped and take no room. Without the cast, the first byte of "é" would be
    // negative where `char` is signed, and be dropped too.
    if (!Continues(byte) && (uint8_t(byte) < ' ' || byte == 127)) continue;
    // Room is spent on a letter's first byte, so the limit doesn't cut a letter in half: with room
    // for one, both bytes of "é" enter.
    if (!Continues(byte) && room-- <= 0) break;
    clean += byte;
  }
  if (!clean.empty()) Change(cursor_, cursor_, clean);
}

void TextInput::KeyPressed(EditKey key) {
  cursor_ = std::min(cursor_, text.size());
  switch (key) {
    case EditKey::Left:
      cursor_ = LetterBefore(text, cursor_);
      break;
    case EditKey::Right:
      cursor_ = LetterAfter(text, cursor_);
      break;
    case EditKey::Home:
      cursor_ = 0;
      break;
    case EditKey::End:
      cursor_ = text.size();
      break;
    case EditKey::Backspace:
      // At the beginning both ends are 0, and `Change` returns without telling anybody.
      return Change(LetterBefore(text, cursor_), cursor_, {});
    case EditKey::Delete:
      return Change(cursor_, LetterAfter(text, cursor_), {});
    case EditKey::Escape:
      return Leave();
    case EditKey::Enter:
      return Submit();
  }
  Show();
}

void TextInput::Submit() {
  // Leaves first, so that a listener may give the focus to a field without losing it again here.
  Leave();
  auto wired = submitted;
  auto added = onSubmit;
  std::string now = text;
  for (auto& action : wired) node->world.Guard(*this, "submitted", action);
  for (auto& listener : added) node->world.Guard(*this, "onSubmit", [&] { listener(now); });
}

void TextInput::Change(size_t from, size_t to, std::string_view by) {
  if (from == to && by.empty()) return;
  // `text` may have been shortened from outside since the cursor was set, and `replace` throws
  // when it starts beyond the end.
  from = std::min(from, text.size());
  text.replace(from, to - from, by);
  cursor_ = from + by.size();
  Show();
  auto added = onChange;
  std::string now = text;
  for (auto& listener : added) node->world.Guard(*this, "onChange", [&] { listener(now); });
}

void TextInput::Update() {
  if (shown_ != text) Show();
  if (!IsTyping()) return;
  for (const Pointer& pointer : The<Pointers>().All()) {
    if (pointer.phase == Pointer::Phase::Began && !CoversNow(pointer.world)) return Leave();
  }
  double shownFor = node->world.clock.realTime - since_;
  // Visible in the first half of each second since the last `Show`, so it stays lit while keys
  // come quickly.
  if (Node* line = caret.Get()) line->SetActive(std::fmod(shownFor, 1.) < .5);
}

void TextInput::Show() {
  since_ = node->world.clock.realTime;
  shown_ = text;
  cursor_ = std::min(cursor_, text.size());
  bool typing = IsTyping();
  Label* shows = label ? label.Get() : node->GetBelow<Label>(true);
  if (shows) {
    shows->shrink = false;
    shows->SetText(WithoutMarkup(text));
    // After `SetText`, because the caret's place is measured in the new text.
    PlaceCaret(*shows);
  }
  if (Node* line = caret.Get()) line->SetActive(typing);
  if (Node* empty = hint.Get()) empty->SetActive(text.empty() && !typing);
}

void TextInput::PlaceCaret(Label& shows) {
  Box box = Node::LocalBox(shows.node->Extent(), shows.node->place.pivot);
  float x = shows.Caret(cursor_).x - box.left;
  // Without the focus, the label slides back to its beginning.
  Slide(shows, IsTyping() ? x : 0);
  Node* line = caret.Get();
  if (!line) return;
  line->place.anchorMin.x = line->place.anchorMax.x = 0;
  line->place.position.x = x;
}

// No further than the caret needs.
void TextInput::Slide(Label& shows, float caretX) {
  float room = std::max(shows.node->Extent().x, 0.f);                          // below 0 until all around it has a size
  float spare = std::max({0.f, shows.NaturalSize().x - room, caretX - room});  // spaces at the end don't count
  // With room 100, a text of 150 and the caret at 130, a label that hasn't slid goes 30 to the
  // left. If the caret then returns to 20, it stands at 20, and the caret is at the left edge.
  float wanted = std::clamp(std::clamp(slid_, caretX - room, std::max(caretX, 0.f)), 0.f, spare);
  // Moves by the difference alone, so the label's own place needn't be remembered.
  shows.node->place.position.x -= wanted - std::exchange(slid_, wanted);
}

}  // namespace tumbro
