// What the player's records and the game's servers tell. Whoever cares subscribes from a folder of its own.
#pragma once
#include <cstdint>
#include <string>

#include "platform/base/Event.h"

namespace tumbro {

enum class GemSinkSources : int32_t;
struct Reward;
struct TribePref;

enum class Severity { Debug, Info, Warning, Error, Critical };

struct ApiCall {
  enum class Api { Sync, Config } api;
  std::string error;  // empty: it succeeded
  float seconds;
};

struct PlayerNews {
  Event<const Reward&> rewardGranted;
  Event<int32_t, GemSinkSources> gemsSpent;
  Event<> stocksChanged;              // gems or boosters, for the eyes: what is earned must first fly to its counter
  Event<int32_t, float> gemsLanding;  // there: how many, and in how many seconds
  Event<> recordsSaved;
  Event<> accountDeleting;                      // whoever keeps something of the player elsewhere wipes it
  Event<> recordsReadFromServer;                // they have replaced the player's
  Event<const TribePref&, bool> tribeReplaced;  // by a new player's, or (true) by the cloud's

  Event<const ApiCall&> apiCalled;
  Event<const std::string&, const std::string&> playerIdKnown;  // whose id, and the id
  Event<const std::string&> adsConfigReceived;                  // JSON; empty: none
  Event<Severity, const std::string&> failed;                   // worth a report
};

}  // namespace tumbro
