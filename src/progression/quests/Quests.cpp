/*
 * Holds the quest pack of the running game in data_, which Load reads from GameData and Save
 * writes back there. HasQuestBrick picks the brick that will carry a pack, Initiate opens the pack
 * once that brick has gone, and the Count overloads book the game's news until a finished pack is
 * exchanged for a star. Counting needs a pack, a season and the listening flag, which is off for a
 * new pack until Listen or OnComboDown sets it. Others follow through the events.
 */
#include "progression/quests/Quests.h"

#include "engine/GameNews.h"
#include "engine/scene/BrickIntermediateLayer.h"
#include "engine/state/GameData.h"
#include "engine/turn/GameEngine.h"
#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/codec/BinaryRecords.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Named.h"
#include "platform/base/Random.h"
#include "platform/motion/Whim.h"
#include "platform/paint/Camera.h"
#include "platform/scene/World.h"
#include "progression/quests/QuestDefiner.h"
#include "progression/season/BattlePassManager.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {
namespace {

constexpr const char* questBrick = "progression/QuestBrick"_template;
constexpr int32_t shamanRankWithPower = 4;

// Beside the middle, or in it.
Vec2 SomewhereNear(Vec2 middle) {
  Whim& whim = The<Whim>();
  return middle - Vec2{float(whim.Below(2)), float(whim.Below(2))};
}

// Without a main camera this is the world's origin.
Vec2 MiddleOfView() {
  const Camera* camera = Camera::Main();
  return camera ? camera->node->WorldPosition() : Vec2{};
}

}  // namespace

Type Quests::Describe() {
  return Described<Quests>("Quests", {Field("data", &Quests::data_), Field("panelOpen", &Quests::panelOpen)},
                           {Operation("Restore", &Quests::Restore)});
}

const QuestPack* Quests::Pack() const {
  // Without a season the pack is only hidden: it stays in data_ and shows again when there is a
  // season.
  return data_.questPack && The<BattlePassManager>().IsThereAnyBattlePass() ? &*data_.questPack : nullptr;
}

void Quests::Forget() {
  data_ = {};
  panelOpen = false;
}

void Quests::Load() {
  if (const auto& stored = The<GameData>().now.questDataSource) data_ = ReadQuestData(stored);
  // An outdated pack has to go before Restore, which would otherwise put its length icons on the
  // bricks.
  ForgetLastSeason();
  Restore();
  if (Pack()) packOpened.Raise();
}

void Quests::Save() {
  data_.ready = Pack();
  The<GameData>().now.questDataSource = Bytes{ToBinary(data_)};
}

void Quests::Restore() {
  if (!The<BattlePassManager>().IsThereAnyBattlePass()) return;
  if (const QuestPack* pack = Pack()) ShowLengthIcons(pack->OpenLength(), true);
  std::string& holder = data_.brickQuestHolderId;
  if (holder.empty()) return;
  Node* brick = The<GameEngine>().FindBrick(std::stoi(holder));
  auto* layer = brick ? brick->Get<BrickIntermediateLayer>() : nullptr;
  // Restore runs on every season change too, so a brick that already wears its quest brick must
  // not get a second one.
  if (layer && brick->GetBelow<QuestBrick>()) return;
  layer ? layer->AttachQuestPrefab(questBrick) : holder.clear();  // a revival may have taken it
}

void Quests::ForgetLastSeason() {
  // InitializeData fills lastQuestPack for each pack it opens, and a change of season replaces it
  // with what the new season had. Empty therefore means that the pack here belongs to the season
  // before.
  if (!Player().lastQuestPack) data_.questPack.reset();  // a new one has begun since
}

void Quests::FollowSeason() {
  if (!The<BoardLock>().GameStands()) return;
  ForgetLastSeason();
  Restore();
  if (Pack() && !panelOpen) packOpened.Raise();
}

void Quests::ShowLengthIcons(std::optional<int> length, bool shown) {
  if (!length) return;
  for (auto* brick : The<World>().FindComponents<BrickIntermediateLayer>()) brick->CheckForlengthIcon(*length, shown);
}

void Quests::OnEliminateBrick(const GoneBrick& brick) {
  Count({.bricks = {{brick.length, brick.colour}}},
        [&](QuestType type) { return type == QuestType::Length ? brick.lengthIcon : brick.position; });
}

void Quests::OnComboDown(int combo) {
  Count({.combo = combo}, [](QuestType) { return SomewhereNear(MiddleOfView()); });
  // Set after the counting, so the move that brought the pack adds nothing to it; the next move
  // does.
  data_.listening = true;
}

void Quests::Count(const QuestTurn& turn) {
  Count(turn, [](QuestType) { return MiddleOfView(); });
}

void Quests::Count(const QuestTurn& turn, const std::function<Vec2(QuestType)>& from) {
  if (!Pack() || !data_.listening) return;
  QuestPack& pack = *data_.questPack;
  // Asked before CountTurn, because a length quest that this turn completes no longer tells its
  // length, and its icons must still be taken off.
  std::optional<int> lengthBefore = pack.OpenLength();
  for (const QuestProgress& more : CountTurn(pack, turn)) {
    const Quest& quest = pack.items[more.quest];
    counted.Raise({quest.id, more.amount, from(quest.type)});
  }
  if (!pack.OpenLength()) ShowLengthIcons(lengthBefore, false);
  if (!pack.isSatisfied) return;
  // `pack` refers into questPack and must not be used from here on. The pack goes before the star
  // is earned and packDone is raised, so listeners find none open.
  data_.questPack.reset();
  The<GameData>().Earn({RewardKind::SeasonStar, 1, GemEarnedSources::SeasonReward});
  packDone.Raise();
}

std::string Quests::HasQuestBrick(int32_t brickId) {
  const BattlePassManager& season = The<BattlePassManager>();
  std::string& holder = data_.brickQuestHolderId;
  if (!holder.empty() && !The<GameEngine>().FindBrick(std::stoi(holder))) holder.clear();  // pushed off the board
  // This asks data_.questPack and not Pack(), so a pack that is hidden for want of a season still
  // keeps another brick from coming.
  bool wanted = Player().count_TotalGameEnd >= 2 && !season.IsBattlePassComplete() && !data_.questPack && !panelOpen &&
                holder.empty() && !The<GameData>().board.IsActivity();
  if (!wanted) return {};
  // Noted before the brick wears anything; UnsuccessQuetBrickAttaching clears it again if that
  // fails.
  holder = std::to_string(brickId);
  return questBrick;
}

void Quests::Initiate(Vec2 from) {
  if (!InitializeData()) return;
  ShowLengthIcons(data_.questPack->OpenLength(), true);
  packOpened.Raise();
  packBrought.Raise(from);
}

// A game begins with the quests that the last one had.
bool Quests::InitializeData() {
  data_.brickQuestHolderId.clear();
  if (data_.questPack) return false;  // a revival has let two such bricks come
  const BattlePassManager& season = The<BattlePassManager>();
  auto difficulty = season.GetDifficulty(data_.numberOfInitializedQuestPack);
  if (!difficulty) return false;
  UserPref& player = Player();
  // Only a game's first pack repeats the stored one. The second is always drawn anew, as is the
  // first when nothing is stored.
  if (data_.numberOfInitializedQuestPack == 0) data_.questPack = ReadQuestPack(player.lastQuestPack);
  if (!data_.questPack) {
    bool hasPower = player.shamanRank >= shamanRankWithPower;
    data_.questPack = season.Season()->questDefiner->GetQuestPack(*difficulty, hasPower, The<Random>());
  }
  data_.questPack->Restart();
  data_.listening = false;
  // Raised only after GetDifficulty has read it, so the first pack of a game is asked for with 0.
  data_.numberOfInitializedQuestPack++;
  player.lastQuestPack = Bytes{ToBinary(*data_.questPack)};
  SavePlayer();
  return true;
}

std::string QuestsForBoard::HasUnsatisfiedQuestPack() {
  const QuestPack* pack = The<Quests>().Pack();
  return pack && pack->IsAboutToBeSatisfied() ? "progression/QuestPack"_template : "";
}

std::optional<int> QuestsForBoard::IsThereAnyLengthQuest() {
  const QuestPack* pack = The<Quests>().Pack();
  return pack ? pack->OpenLength() : std::nullopt;
}

}  // namespace tumbro
