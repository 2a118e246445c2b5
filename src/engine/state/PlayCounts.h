#pragma once

namespace tumbro {

// Counts the player's games from now on (offers, tips and revivals go by that), and tells the leaderboard their scores.
void CountGames();

}  // namespace tumbro
