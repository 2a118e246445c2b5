/*
 * Starts the application on the test's scratch folder with two bare scenes and a counter for
 * cards, so a second start finds what the first one saved.
 */
#include "village/VillageTest.h"

#include "persistence/records/RewardKind.h"

namespace tumbro {

void VillageTest::Begin() {
  Options options;
  options.data = scratch.path;
  options.prepare = [this] {
    PrepareVillage();
    The<IOManager>().LoadPlayerRecords();
    Player().consentGiven = 1;
    The<Templates>().Put("scenes/Tribe", "<Node name='Tribe'><VillageScene/></Node>");
    The<Templates>().Put("scenes/Home", "<Node name='Home'/>");
    The<Rewards>().Know(RewardKind::Card, [this](const Reward& reward) {
      cards += reward.amount;
      return Rewards::Record::Cards;
    });
  };
  // The new application is built before the pointer lets go of an old one, so KillAndBeginAgain
  // resets it first.
  application = std::make_unique<Application>(options);
  application->Start();
}

}  // namespace tumbro
