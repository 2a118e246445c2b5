// What the game server tells the game to do beside the player's data: show a page, quit. It may want both repeated at
// every start: the loader scene does that.
#pragma once
#include <string>

namespace tumbro {

class Component;
struct SyncResult;

constexpr const char* openAtStart = "qURL";  // preferences: the page's address
constexpr const char* quitAtStart = "qSET";  // 1: yes

// `host` lives as long as the process.
void FollowOrders(Component& host, const SyncResult&);

}  // namespace tumbro
