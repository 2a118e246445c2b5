#include "platform/network/Connection.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

namespace tumbro {

bool Connection::Online() const {
  ifaddrs* all = nullptr;
  if (::getifaddrs(&all) != 0) return false;
  bool online = false;
  for (ifaddrs* one = all; one; one = one->ifa_next) {
    bool up = one->ifa_flags & IFF_UP && one->ifa_flags & IFF_RUNNING && !(one->ifa_flags & IFF_LOOPBACK);
    bool internet = one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
    online |= up && internet;
  }
  ::freeifaddrs(all);
  return online;
}

}  // namespace tumbro
