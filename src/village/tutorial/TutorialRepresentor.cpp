/*
 * Starts the village lessons for a new player and shows the node of the step that has been
 * reached. When the tutorial doesn't lead through the village it destroys its own node; when the
 * player has already begun to build, it skips the lessons. Later steps arrive through the tutorial
 * manager's news.
 */
#include "village/tutorial/TutorialRepresentor.h"

#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"
#include "shell/tutorial/TutorialManager.h"
#include "toolkit/dialogs/Attention.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {
namespace {

bool HasBuilt(const Tribe& tribe) {
  const TribeElements* statue = tribe.Find(elementsType::statue);
  // A tribe without a statue counts as built, since the lesson would have nothing to point at. So
  // does an upgrade still running at level 0.
  return tribe.Id() > 0 || !statue || statue->GetCurrentLevel() > 0 ||
         statue->upgradeManager.GetUpgradeUIState() == UpgradeUIState::Upgrading;
}

}  // namespace

Type TutorialRepresentor::Describe() {
  return Described<TutorialRepresentor>("TutorialRepresentor", {Field("stages", &TutorialRepresentor::stages),
                                                                Field("later", &TutorialRepresentor::later)});
}

void TutorialRepresentor::Started() {
  TutorialManager& tutorial = The<TutorialManager>();
  if (!tutorial.LeadsThroughVillage()) return node->world.Destroy(*node);
  The<Attention>().Hold(*this, Attention::Lessons);
  for (auto& button : later) button->SetActive(false);
  // Followed before the first check below, so a step that begins during that check isn't missed.
  tutorial.CheckForTutorial.Add(*this, [this](int stage) { CheckForTutorial(stage); });
  Tribe* tribe = The<TribeManager>().CurrentTribe();
  if (!tribe || HasBuilt(*tribe)) return tutorial.SkipVillage();
  CheckForTutorial(Player().tutorialStage);
}

void TutorialRepresentor::CheckForTutorial(int stage) {
  if (stage == TutorialManager::notStarted) return The<TutorialManager>().GoToNextLevel();
  // The stage number is the index of its node. Former stages aren't hidden here: each does that
  // itself in EndStage.
  stages.at(size_t(stage))->SetActive(true);
}

}  // namespace tumbro
