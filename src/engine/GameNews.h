// What happens on the board and around it. Whoever cares subscribes from a folder of its own, in that folder's
// Prepare.cpp; the game never changes for a new listener. Activity levels tell it too: ask `Board::IsActivity()`.
#pragma once
#include <cstdint>
#include <string_view>

#include "platform/base/Event.h"
#include "platform/base/Geometry.h"

namespace tumbro {

class MoveSuggester;
enum class BoosterName : int32_t;
enum class GameModeEnum : int32_t;
struct Brick;
struct LevelUp;
struct Reward;

struct GameEnd {
  enum class Reason { Restart, Exit, GameOver } reason;
  GameModeEnum mode;
  int32_t score;
};

struct GoneBrick {
  int length, colour;
  Vec2 position, lengthIcon;  // in the world; the icon of a quest for its length lay over it
};

struct GameNews {
  // A game, from its screen to its end
  Event<> screenOpened;                 // which game will be on it is decided after this
  Event<> boardReady;                   // a new game's, or that of one that goes on
  Event<GameModeEnum, bool> gameBegun;  // true: a challenge. The bricks may move
  Event<> gameSaving;                   // what shall be in its file must now be in GameData
  Event<> revived;
  Event<const GameEnd&> gameEnded;
  Event<> activityLevelWon;

  // A move
  Event<> brickSlid;                        // by the player. What it sets off comes after
  Event<int32_t> brickCleared;              // its id. It is still seen
  Event<const GoneBrick&> brickGone;        // from the screen; not told of one that held a quest
  Event<const Brick&, Vec2> targetCleared;  // in activity levels: a feature of a brick, or with none the brick itself
  Event<const LevelUp&> levelUp;
  Event<int> boardSettled;  // after a move and all that it set off: its combo

  // What the player earns and uses
  Event<int> shamoEarned;
  Event<int32_t> gemsCleared, presentCleared;  // their brick
  Event<BoosterName> boosterUsed;
  Event<BoosterName, int, int32_t> boosterBought;       // how many, and for how many gems
  Event<const Reward&, std::string_view> presentTaken;  // from the "panel" or the "popup"
  Event<> shamanPowerReady, shamanPowerUsed;

  // What the screen shows of it now. The rules are ahead
  Event<> scoreChanged;
  Event<int> comboGrown;        // its multiplier
  Event<int> dangerChanged;     // how many short warnings are due; `dangerZoneList` has the bricks
  Event<int> clockChanged;      // the seconds that a timed game still has
  Event<> dominantColourFound;  // each second
  Event<> bricksRedrawn;        // all are new objects

  Event<MoveSuggester&> hintsReady;
  Event<> tutorialFinished;
};

}  // namespace tumbro
