/*
 * Fills the "Board" group of the developers' drawer with shortcuts that act on the running game.
 * PrepareBoardTools only registers buttons; services and scene objects are looked up at the tap,
 * because the scene may have changed since the registration. Small helpers take a pointer to a
 * member function, find or make the object for it and then call it, so a button needs no more than
 * a lambda without captures. What can't be done in the present scene is answered with a remark.
 */
#include "shell/developer/BoardTools.h"

#include <memory>
#include <string>
#include <vector>

#include "effects/HelperSpirit.h"
#include "effects/MoreSpirits.h"
#include "engine/boosters/BoosterEvent.h"
#include "engine/boosters/BoosterManager.h"
#include "engine/levels/ContentTables.h"
#include "engine/levels/MoveSearch.h"
#include "engine/state/GameData.h"
#include "engine/turn/AnimManager.h"
#include "engine/turn/ClearingShow.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/LevelManager.h"
#include "engine/turn/Main.h"
#include "hud/display/shaman/AnimShamanMagic.h"
#include "persistence/PlayerRecords.h"
#include "platform/application/Clipboard.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/motion/Whim.h"
#include "platform/scene/World.h"
#include "shell/developer/DeveloperTools.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

void CleanTheBoard() {
  auto* boosters = The<World>().FindComponent<BoosterEvent>();
  boosters ? boosters->UseCleanTheBoard() : ShowDeveloperRemark("There is no board here");
}

void Change(void (Main::*game)()) {
  auto* main = SingletonManager::Get<Main>();
  main ? (main->*game)() : ShowDeveloperRemark("There is no board here");
}

// The MoreSpirits made here lives only until the call returns, so a method passed in must not
// leave its `this` in work that runs on later.
void Call(void (MoreSpirits::*spirits)()) {
  if (!The<BoardLock>().MayMove()) return ShowDeveloperRemark("The board doesn't rest");
  (MoreSpirits().*spirits)();
}

void LiftABrick() {
  constexpr float lowest = 15, highest = 25;
  std::vector<Node*> bricks;
  for (const BrickFeature& record : The<GameData>().board.brickFeatures) {
    // A record whose brick has no node is passed over, so Pick can't get a null.
    if (Node* brick = The<GameEngine>().FindBrick(record.brickId)) bricks.push_back(brick);
  }
  // Emptiness is tested before Pick has to choose. The same remark also answers a board that is
  // still moving.
  if (bricks.empty() || !The<BoardLock>().MayMove()) return ShowDeveloperRemark("Discarded shaman destroy block");
  auto magic = std::make_shared<AnimShamanMagic>(*The<Whim>().Pick(bricks));
  // The height, from 15 to 25, has to be set before Enqueue, since the move hands the pointer
  // over.
  magic->destinationHeight = The<Whim>().Range(lowest, highest);
  The<AnimManager>().Enqueue(std::move(magic));
}

void CallSpirit(void (HelperSpirit::*order)()) {
  auto* spirits = SingletonManager::Get<HelperSpirit>();
  if (spirits) (spirits->*order)();
  // The object is looked at after the order, so the remark tells of the state that the order
  // leaves behind, and not of the one it found.
  if (!spirits || !spirits->helperSpiritObject) ShowDeveloperRemark("There is no spirit here");
}

// Bricks whose colour and kind are unknown.
std::string FindLostFeatures(const Board& board) {
  std::string text;
  for (int row = 0; row < board.boardMatrix.Rows(); ++row) {
    for (int column = 0; column < BoardMatrix::columns; ++column) {
      int32_t id = board.boardMatrix[row][column];
      // A cell with 0 has no record to look for. An id that fills several cells gets a line for
      // each of them, so a lost brick over three cells shows up three times.
      if (id != 0 && !board.brickFeatures.Find(id)) text += "BrickFeature not found!! id:" + std::to_string(id) + '\n';
    }
  }
  return text;
}

// For reports of a board that behaves oddly.
void DescribeBoard() {
  const Board& board = The<GameData>().board;
  std::string fault = board.FindFault();
  // "All is well" speaks for FindFault alone; lines about lost records can still follow it. The
  // matrix comes after both, so the faults stand at the top of the report.
  std::string text = (fault.empty() ? "All is well\n" : fault + '\n') + FindLostFeatures(board) + board.PrintMatrix();
  for (const BrickFeature& record : board.brickFeatures) {
    if (record.brickType == BrickTypeEnum::Blowing) text += std::to_string(record.brickId) + "\t\tBlowing\n";
  }
  if (!BoosterEvent::BoardIncludesNormalBrick()) text += "There is no normal brick\n";
  std::vector<BlockMovementInfo> movements;
  // ListMovements fills the vector that it is given. A brick 7 with a stepsCount of 2 then appears
  // as "7 , 2".
  rules::ListMovements(board, movements);
  for (const auto& move : movements) text += std::to_string(move.id) + " , " + std::to_string(move.stepsCount) + '\n';
  text += The<AnimTimingManager>().PrintAnimList();
  LogInfo(text);
  The<Clipboard>().Put(text);
  ShowDeveloperRemark("The board is on the clipboard and in the log");
}

void ShowFinger() {
  // A reference, so the flip changes the flag in GameData itself and the remark reads the new
  // value.
  bool& shown = The<GameData>().fingerMode;
  shown = !shown;
  ShowDeveloperRemark(shown ? "A hand shows what you drag" : "No hand shows what you drag");
}

void DimTheRest() {
  bool& dims = The<GameData>().dimMode;
  dims = !dims;
  ShowDeveloperRemark(dims ? "The valley darkens behind what you drag" : "The valley stays as it is");
}

void FlashBricks() {
  for (const BrickFeature& record : The<GameData>().board.brickFeatures) {
    if (Node* brick = The<GameEngine>().FindBrick(record.brickId)) CastStoneEffect(*brick);
  }
}

void CheckLevelTables() {
  std::string bricks = The<LevelManager>().TestLevelDataIntegrity();
  ShowDeveloperRemark(std::to_string(GetLevels().levelListItem.size()) + " levels, " +
                      std::to_string(GetChLevels().levelListItem.size()) + " for challenges, " +
                      std::to_string(GetActivityLevels().levelListItem.size()) + " for activities\n" +
                      bricks.substr(0, bricks.find('\n')) + ": the log has the others");
}

}  // namespace

// The buttons stand in the drawer in the order of these calls. Each call adds a row, so running
// this twice would show each button twice.
void PrepareBoardTools() {
  AddDeveloperTool(
      "Next level", [] { Change(&Main::BtnLevelIp_Clicked); }, "Board");
  AddDeveloperTool(
      "5,000 points", [] { Change(&Main::QABtn_Add1000Score); }, "Board");
  AddDeveloperTool("Clean the board", CleanTheBoard, "Board");
  AddDeveloperTool("Describe the board", DescribeBoard, "Board");
  AddDeveloperTool("Hand", ShowFinger, "Board");
  AddDeveloperTool("Dim the rest", DimTheRest, "Board");
  AddDeveloperTool("Flash", FlashBricks, "Board");
  AddDeveloperTool("Lift a brick", LiftABrick, "Board");
  AddDeveloperTool(
      "Call the spirit", [] { CallSpirit(&HelperSpirit::CallHelperSpiritCharacter); }, "Board");
  AddDeveloperTool(
      "Stun the monster", [] { CallSpirit(&HelperSpirit::StunMonster); }, "Board");
  AddDeveloperTool(
      "Send him away", [] { CallSpirit(&HelperSpirit::SendHelperSpiritCharacterAway); }, "Board");
  AddDeveloperTool(
      "One by one", [] { Call(&MoreSpirits::DestroyBlocksOneByOne); }, "Board");
  AddDeveloperTool(
      "Swarm", [] { Call(&MoreSpirits::DestroyBlocks); }, "Board");
  AddDeveloperTool(
      "Lightning", [] { Call(&MoreSpirits::Lightning); }, "Board");
  AddDeveloperTool(
      "Rows", [] { Call(&MoreSpirits::DestroyRows); }, "Board");
  AddDeveloperTool(
      "Storm", [] { Call(&MoreSpirits::Storm); }, "Board");
  AddDeveloperTool(
      "Kind spirit", [] { Call(&MoreSpirits::RevivalAngel); }, "Board");
  AddDeveloperTool(
      "Refill boosters", [] { The<BoosterManager>().TrackBoosterRefill(The<PlayerRecords>().gameBoosters); }, "Board");
  AddDeveloperTool("Level tables", CheckLevelTables, "Board");
}

}  // namespace tumbro
