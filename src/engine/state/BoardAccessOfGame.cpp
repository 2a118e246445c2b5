/*
 * Turns the running game's board into JSON and puts a board given as JSON in its place. Both use
 * "rows" of brick ids and "bricks" with the looks by id; "next", the coming row, is only shown and
 * is ignored by Load. Loading first builds and checks a separate board, then clears the old scene,
 * and finally has the engine build the new one.
 */
#include "engine/state/BoardAccessOfGame.h"

#include <nlohmann/json.hpp>
#include <stdexcept>
#include <string>

#include "engine/state/GameData.h"
#include "engine/turn/AnimManager.h"
#include "engine/turn/GameEngine.h"
#include "platform/base/Services.h"
#include "platform/files/Records.h"

namespace tumbro {
namespace {

using Json = nlohmann::ordered_json;

template <class E>
std::string NameOfMember(E member) {
  // Enum members travel by name, so the JSON doesn't depend on their numbers.
  return TypeOf<E>()->Print(&member);
}

template <class E>
E MemberNamed(const Json& brick, const char* key, E fallback) {
  // A missing key keeps the fallback, so a brick needs to list only what differs from the
  // defaults.
  if (!brick.contains(key)) return fallback;
  E member = fallback;
  FromJson(brick[key], ValueOf(member));
  return member;
}

BrickFeature ReadBrick(int32_t id, const Json& bricks) {
  BrickFeature record{.brickId = id};
  auto found = bricks.find(std::to_string(id));
  // An id without an entry is still a brick, with the default look.
  if (found == bricks.end()) return record;
  record.brickType = MemberNamed(*found, "type", record.brickType);
  record.brickThemeType = MemberNamed(*found, "feature", record.brickThemeType);
  record.brickColorId = found->value("colour", 0);
  return record;
}

Board ReadBoard(const Json& json, const Board& present) {
  Board board;
  // Starts empty in the present game's mode. Fewer rows than the board has are allowed; the rest
  // stay as Reset left them.
  board.Reset(present.gameMode);
  const Json& rows = json.at("rows");
  if (int(rows.size()) > board.boardMatrix.Rows()) throw std::runtime_error("the board has 10 rows");
  const Json bricks = json.value("bricks", Json::object());
  for (size_t row = 0; row < rows.size(); ++row) {
    if (rows[row].size() != BoardMatrix::columns) throw std::runtime_error("a row has 8 ids");
    for (int column = 0; column < BoardMatrix::columns; ++column) {
      int32_t id = rows[row][column].get<int32_t>();
      board.boardMatrix[int(row)][column] = id;
      if (id == 0) continue;
      board.brickFeatures.Add(ReadBrick(id, bricks));
      // Ids count in fours: 1 to 4 give 1, 5 to 8 give 2. The highest wins, so the counter doesn't
      // lag behind the ids on the board.
      board.brickIdCounter = std::max(board.brickIdCounter, (id - 1) / 4 + 1);
    }
  }
  // A board that contradicts itself is refused here, with the fault as the message.
  if (std::string fault = board.FindFault(); !fault.empty()) throw std::runtime_error(fault);
  return board;
}

}  // namespace

Json BoardAccessOfGame::Show() const {
  const GameData& game = The<GameData>();
  Json rows = Json::array(), bricks = Json::object(), next = Json::array();
  for (int row = 0; row < game.board.boardMatrix.Rows(); ++row) {
    const int32_t* cells = game.board.boardMatrix[row];
    rows.push_back(std::vector<int32_t>(cells, cells + BoardMatrix::columns));
  }
  for (const BrickFeature& record : game.board.brickFeatures) {
    bricks[std::to_string(record.brickId)] = {{"type", NameOfMember(record.brickType)},
                                              {"colour", record.brickColorId},
                                              {"feature", NameOfMember(record.brickThemeType)}};
  }
  // Gaps appear as 0, bricks as their length.
  for (const Brick& brick : game.nextBrickList) next.push_back(brick.IsGap() ? 0 : brick.brickLength);
  return {{"rows", rows}, {"bricks", bricks}, {"next", next}};
}

void BoardAccessOfGame::Load(const Json& json) {
  Board& present = The<GameData>().board;
  // Throws on bad input, before anything of the running game has been touched.
  Board board = ReadBoard(json, present);
  // The JSON holds neither score nor level, so both carry over from the present game.
  board.currentScore = present.currentScore;
  board.currentLevel = present.currentLevel;
  // Waiting animations belong to the old board and must not run on into the new one.
  The<AnimManager>().AnimQueue.clear();
  The<AnimTimingManager>().resetAnimList();
  The<GameEngine>().RemoveAllBricks();
  present = board;
  // Takes no board, so the new one must already be in GameData.
  The<GameEngine>().CreateRowsForSavedGame();
}

Vec2 BoardAccessOfGame::Grip(int brick) const {
  Node* node = The<GameEngine>().FindBrick(brick);
  // An unknown id is an error, not a position of zero.
  if (!node) throw std::runtime_error("no brick " + std::to_string(brick) + " is on the board");
  return node->WorldPosition();
}

}  // namespace tumbro
