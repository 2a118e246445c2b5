/*
 * Lists the system's network interfaces afresh on each call and judges the connection by them. An
 * interface counts if it is up, running, not loopback and has an IPv4 or IPv6 address. Nothing is
 * sent, so a network that leads nowhere counts too.
 */
#include "platform/network/Connection.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

namespace tumbro {
namespace {

std::vector<std::string> NetworksInUse() {
  std::vector<std::string> names;
  ifaddrs* all = nullptr;
  if (::getifaddrs(&all) != 0) return names;
  for (ifaddrs* one = all; one; one = one->ifa_next) {
    bool up = one->ifa_flags & IFF_UP && one->ifa_flags & IFF_RUNNING && !(one->ifa_flags & IFF_LOOPBACK);
    bool internet = one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
    // An interface with both kinds of address is listed twice, which neither caller minds.
    if (up && internet) names.emplace_back(one->ifa_name);
  }
  ::freeifaddrs(all);
  return names;
}

bool IsMobile(std::string_view name) {
  return name.starts_with("wwan") || name.starts_with("wwp") || name.starts_with("ppp") || name.starts_with("rmnet");
}

}  // namespace

bool Connection::Online() const {
  return !NetworksInUse().empty();
}

bool Connection::OnlyMobile() const {
  auto names = NetworksInUse();
  // all_of is true for an empty list; without the first test, no network at all would count as
  // mobile.
  return !names.empty() && std::all_of(names.begin(), names.end(), IsMobile);
}

}  // namespace tumbro
