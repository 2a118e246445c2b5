// Moves a player to or from another edition of the game, through the game server. Dormant: nothing starts a move, and
// the loader scene never waits for one.
#pragma once
#include <functional>
#include <string>

#include "persistence/servers/MigrationRecords.h"
#include "platform/scene/Component.h"

namespace tumbro {

class MigrationManager {
 public:
  bool IsSilent = false;  // no waiting panel, little patience

  bool IsMigrationFinished() const { return isMigrationFinished; }
  void FinishTheProcess() { isMigrationFinished = true; }
  void OnSocialCalled();  // the play-games service has answered

  // Kept in the preferences
  std::string SocialId() const;
  std::string Token() const;
  void SetToken(const std::string&);
  bool Prompted() const;
  void SetPrompted(bool);
  // Kept in the player's record
  bool IsDone() const;
  void SetDone(bool);

  // `responseAnalyzer` gets the reply's text, or none when there was no answer.
  void CommonServerCommunication(Component& asker, const std::string& serverDescription, Value request,
                                 std::function<void(const std::string& reply)> responseAnalyzer);
  // False for "0", the code of success; any other is logged with its meaning.
  static bool ErrorTracker(const std::string& code, const std::string& serverDescription);

 private:
  bool isMigrationFinished = true;
};

}  // namespace tumbro
