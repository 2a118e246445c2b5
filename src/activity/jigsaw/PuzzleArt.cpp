/*
 * Answers questions about a picture's loaded data: its name, where its pieces lie, and whether it
 * can be played at all. The art is measured from its top left corner with y down, while the
 * lookups return points from the middle with y up. SizeOf, MiddleOf and FromMiddle don't check the
 * lengths of the lists they index, so they count on data for which Fault returned an empty string.
 */
#include "activity/jigsaw/PuzzleArt.h"

#include <algorithm>

#include "platform/files/Texts.h"

namespace tumbro {

Type PuzzleArt::Describe() {
  using A = PuzzleArt;
  return Described<A>("PuzzleArt", {Field("id", &A::puzzleArtID), Field("names", &A::names), Field("size", &A::size),
                                    Field("freePieces", &A::freePieceNum), Field("layers", &A::layers),
                                    Field("places", &A::places), Field("paint", &A::paint)});
}

std::string PuzzleArt::Name() const {
  for (const std::string& language : {The<Texts>().Language(), std::string("English")}) {
    if (auto name = names.find(language); name != names.end()) return name->second;
  }
  // Neither language is there: the first name in the map's key order must do.
  return names.empty() ? "" : names.begin()->second;
}

int32_t PuzzleArt::PieceNum() const {
  return int32_t(paint.size());
}

Vec2 PuzzleArt::SizeOf(const std::string& piece) const {
  const auto& place = places.at(piece);
  return {place[2], place[3]};
}

Vec2 PuzzleArt::MiddleOf(const std::string& piece) const {
  const auto& place = places.at(piece);
  return FromMiddle({place[0] + place[2] / 2, place[1] + place[3] / 2});
}

Vec2 PuzzleArt::FromMiddle(const std::vector<float>& point) const {
  // In art of 1000 x 800, a piece at left 100, top 50, 200 wide and 100 high has its middle at
  // (200, 100), which becomes (-300, 300).
  return {point[0] - size[0] / 2, size[1] / 2 - point[1]};
}

void PuzzleArt::CheckSaveData(PuzzleSaveData& saved) const {
  saved.totalPieceNum = PieceNum();
  saved.puzzlePieceStates.resize(saved.totalPieceNum);
  // The flags only grow, so none that is already set gets cut off.
  if (saved.puzzleRewardReceived.size() < layers.size()) saved.puzzleRewardReceived.resize(layers.size());
}

std::string PuzzleArt::Fault() const {
  std::vector<std::string> all;
  for (const auto& layer : layers) {
    if (layer.empty()) return "a layer has no pieces";
    all.insert(all.end(), layer.begin(), layer.end());
  }
  if (all.empty()) return "it has no pieces";
  if (size.size() != 2) return "its size isn't two numbers";
  if (freePieceNum < 0 || freePieceNum > PieceNum()) return "it gives more pieces away than it has";
  for (const std::string& piece : all) {
    auto place = places.find(piece);
    if (place == places.end() || place->second.size() != 4) return "nobody knows where " + piece + " lies";
  }
  // Sorted copies are compared, so the order doesn't matter, but a piece that is missing or
  // repeated on one side does. The paint order itself has to stay as it is.
  auto painted = paint;
  std::sort(all.begin(), all.end());
  std::sort(painted.begin(), painted.end());
  return all == painted ? "" : "its layers and what it paints hold different pieces";
}

}  // namespace tumbro
