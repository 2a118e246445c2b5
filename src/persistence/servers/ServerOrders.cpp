/*
 * Carries out the orders in a sync's answer: opening a page and ending the session, both delayed
 * through the host. With save set, they are also written to the preferences.
 */
#include "persistence/servers/ServerOrders.h"

#include "persistence/servers/SyncData.h"
#include "platform/application/Browser.h"
#include "platform/application/Session.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Preferences.h"
#include "platform/network/Http.h"
#include "platform/scene/Component.h"

namespace tumbro {
void FollowOrders(Component& host, const SyncResult& orders) {
  Preferences& preferences = The<Preferences>();
  std::string address = orders.url.value_or("");
  if (IsPublicPage(address)) {
    if (orders.save) preferences.SetText(openAtStart, address);
    // The address is captured by value because the call outlives this function.
    host.After(0.1, [address] { The<Browser>().Open(address); });
  } else if (!address.empty()) {
    LogWarning("the game server names no page that can be shown: " + address);
  }
  if (orders.quit) {
    if (orders.save) preferences.SetInt(quitAtStart, 1);
    // If both are ordered, the page opens first, after 0.1, and the end follows at 9.8.
    host.After(9.8, [] { The<Session>().End(); });
  }
  if (orders.save) preferences.Save();
}

}  // namespace tumbro
