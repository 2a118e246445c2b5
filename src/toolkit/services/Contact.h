// Ways out of the game: to those who make it, and to the player's friends. What this device lacks it says.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace tumbro {

// A page or a letter that the player has asked for.
void OpenOutside(const std::string& address);

// A letter that says which game and device it comes from.
void WriteToSupport(std::string_view subject);
// One that asks what the player likes about the game and what not. `player`: his id at the social network, if any.
void WriteFeedback(std::string_view player);

// Tells the player when there is no such page.
void OpenStorePage(const std::string& address);

// The device's own way of handing a text on. Without one the text is copied, and the player told to paste it.
class ShareSheet {
 public:
  virtual ~ShareSheet() = default;
  virtual void Share(const std::string& text);
};

namespace Sharing {

std::string GetGameStoreURL();
void ShareTheGame();
void InviteFriends();
void ShareHighscore(int32_t score);

}  // namespace Sharing
}  // namespace tumbro
