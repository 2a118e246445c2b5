// What the loader scene opens next.
#pragma once
#include <array>
#include <cstdint>

namespace tumbro {

// Carries the request from one scene to the loader: which scene to open, with a challenge command
// and a referrer beside it. Each part starts as None, so a sender sets only what it needs.
enum class SceneCommandEnum : int32_t {
  None,
  LoadHomeScene,
  LoadChallengeScene,
  LoadGameSingle,
  LoadChallengeHome,
  LoadGameChallenge,
  LoadSettings,
  LoadLevelChallenge,
  LoadActivityMode,
  LoadPuzzleGame,
};
// Names stand in the order of the enumerators, which count from 0: LoadGameSingle is 3 in both. A
// new command needs its name at the same place.
inline auto Names(SceneCommandEnum*) {
  return std::array{"None",           "LoadHomeScene",      "LoadChallengeScene",
                    "LoadGameSingle", "LoadChallengeHome",  "LoadGameChallenge",
                    "LoadSettings",   "LoadLevelChallenge", "LoadActivityMode",
                    "LoadPuzzleGame"};
}
enum class ChallengeCommand : int32_t { None, LoadNewAutoMatch, LoadFriends };
enum class CommandReferrer : int32_t { None, RestartSinglePlayer };

struct SceneCommand {
  SceneCommandEnum command = SceneCommandEnum::None;
  ChallengeCommand challengeCommand = ChallengeCommand::None;
  CommandReferrer commandReferrer = CommandReferrer::None;
};

}  // namespace tumbro
