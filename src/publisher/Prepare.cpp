/*
 * Brings up the publisher's side of the game: activities, the game-management service, mail,
 * notifications, log files and the developers' tools.
 */
#include "publisher/Prepare.h"

#include "activity/Prepare.h"
#include "persistence/PlayerNews.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "publisher/developer/ServiceTools.h"
#include "publisher/gm/AskPublisher.h"
#include "publisher/logs/LogFiles.h"
#include "publisher/mail/ServerMailPanel.h"
#include "publisher/mail/TrelmGMIntegrator.h"
#include "publisher/notifications/NotificationHandle.h"

namespace tumbro {

void PreparePublisher() {
  PrepareActivity();
  Services::Current().Provide<TrelmGM>(std::make_unique<GameManagement>());
  The<Templates>().Know<TrelmGMIntegrator, ServerMailPanel>();
  // Letters belong to the account, so they are dropped when it is deleted. The log files listen to
  // the same news.
  The<PlayerNews>().accountDeleting.Add([] { The<Mailbox>().Forget(); });
  NotificationHandle::Begin();
  LogFiles::Begin();
  PrepareServiceTools();
}

}  // namespace tumbro
