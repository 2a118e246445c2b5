/*
 * Keeps the newest deep link and logs it, whether it opened the game or came while it ran.
 */
#include "persistence/servers/ProcessDeepLinkMngr.h"

#include "platform/application/DeepLinks.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"

namespace tumbro {

void ProcessDeepLinkMngr::Init() {
  DeepLinks& links = The<DeepLinks>();
  links.onActivated.Add([this](const std::string& url) { onDeepLinkActivated(url); });
  // A link that came before the handler was added is caught up on here.
  if (!links.openedWith.empty()) onDeepLinkActivated(links.openedWith);
}

void ProcessDeepLinkMngr::onDeepLinkActivated(const std::string& url) {
  deeplinkURL = url;
  LogInfo("****Deeplink: " + url);
}

}  // namespace tumbro
