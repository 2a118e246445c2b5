// The quests of the game that is being played. A brick brings a pack, the game's news count for it, and once all of it
// is done it gives the season's star with the next save of the board. The panel hears of each step.
#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "engine/outside/QuestManager.h"
#include "platform/base/Event.h"
#include "platform/base/Geometry.h"
#include "platform/base/Services.h"
#include "progression/quests/Quest.h"

namespace tumbro {

struct GoneBrick;

struct QuestCounted {
  int32_t id;      // the quest's place in the pack
  int32_t amount;  // so many more
  Vec2 from;       // where that was, in the world
};

class Quests {
 public:
  Event<> packOpened;       // also the one of a game that goes on
  Event<Vec2> packBrought;  // by the brick at that place. Told after `packOpened`
  Event<const QuestCounted&> counted;
  Event<> packDone;

  // The open pack; null when there is none, or no season that it could count for.
  const QuestPack* Pack() const;
  bool panelOpen = false;  // a new pack waits until the last one's panel has gone

  // The game
  void Forget();  // its screen has been opened
  void Load();    // its board is there
  void Save();
  void Restore();       // what its bricks wear, on new objects
  void FollowSeason();  // one has begun, or the time has become known
  void OnRevival() { data_.brickQuestHolderId.clear(); }

  // Its news
  void Listen() { data_.listening = true; }  // not to what the move that has brought them still sets off
  void OnEliminateBrick(const GoneBrick&);
  void OnComboDown(int combo);  // the board rests after a move
  void Count(const QuestTurn&);

  // The brick that brings a pack
  std::string HasQuestBrick(int32_t brickId);
  void UnsuccessQuetBrickAttaching() { data_.brickQuestHolderId.clear(); }
  void Initiate(Vec2 from);  // it has been cleared

  static Type Describe();

 private:
  // `from` tells where something has happened that counts for such a quest.
  void Count(const QuestTurn&, const std::function<Vec2(QuestType)>& from);
  bool InitializeData();
  void ForgetLastSeason();
  void ShowLengthIcons(std::optional<int> length, bool shown);

  QuestData data_;
};

// For the board and the revival offer.
class QuestsForBoard final : public QuestManager {
 public:
  std::string HasUnsatisfiedQuestPack() override;
  std::string HasQuestBrick(int32_t brickId) override { return The<Quests>().HasQuestBrick(brickId); }
  void UnsuccessQuetBrickAttaching() override { The<Quests>().UnsuccessQuetBrickAttaching(); }
  std::optional<int> IsThereAnyLengthQuest() override;
};

}  // namespace tumbro
