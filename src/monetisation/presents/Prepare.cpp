/*
 * Joins the presents to the rest of the game at start-up. It makes their components known to the
 * templates, puts the implementations behind the interfaces that other code asks for, adds the
 * piggy's button to the home screen, and listens for the beginning and end of a game.
 */
#include "monetisation/presents/Prepare.h"

#include "engine/GameNews.h"
#include "hud/results/PiggyBankPanel.h"
#include "monetisation/presents/DialogPiggyBank.h"
#include "monetisation/presents/PiggyBank.h"
#include "monetisation/presents/PiggyBankView.h"
#include "monetisation/presents/PiggyInGame.h"
#include "monetisation/presents/PresentBricks.h"
#include "monetisation/presents/PresentOffer.h"
#include "monetisation/presents/PresentPopupPanel.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "shell/home/HomePlaces.h"

namespace tumbro {
namespace {

// Answers the results panel from the bank itself, so both go by the same end date.
class PiggyBankForResults final : public PiggyBankPanel {
 public:
  bool IsPiggyOfferActive() override { return The<PiggyBank>().IsPiggyOfferActive(); }
};

}  // namespace

void PreparePresents() {
  The<Templates>().Know<PresentOffer, PresentPopupPanel, PiggyInGame, BonusGemPiggy, PiggyBankView, DialogPiggyBank>();

  Services& services = Services::Current();
  // Provided under the base type, which is how PiggyBank asks for it when it saves a present's
  // records.
  services.Provide<PresentUtility>(std::make_unique<PresentBricks>());
  services.Provide<PresentBlockPanel>(std::make_unique<PresentOfferInScene>());
  services.Provide<PiggyBankPanel>(std::make_unique<PiggyBankForResults>());
  The<HomePlaces>().Add(HomePlace::Right, 30, "monetisation/PiggyButton"_template);

  GameNews& news = The<GameNews>();
  news.boardReady.Add([] {
    // The day's tally is brought up to date before PresentOffer goes on, so a game begun after
    // midnight doesn't carry yesterday's gems.
    ManageLastDayReward();
    PresentOffer::GoOn();
  });
  news.gameEnded.Add([](const GameEnd&) { PresentOffer::GameEnds(); });
}

}  // namespace tumbro
