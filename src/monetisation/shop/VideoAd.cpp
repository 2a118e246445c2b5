/*
 * Shows and hides the bubble and its text, and offers these operations by name through Describe.
 */
#include "monetisation/shop/VideoAd.h"

#include "platform/base/Log.h"

namespace tumbro {

Type VideoAd::Describe() {
  using V = VideoAd;
  return Described<V>(
      "VideoAd", {Field("pnlVideoAdMessage", &V::pnlVideoAdMessage), Field("txtVideoMessage", &V::txtVideoMessage)},
      {Operation("ShowMessage", &V::ShowMessage), Operation("HideMessage", &V::HideMessage),
       Operation("btn_WatchVideoAdClicked", &V::btn_WatchVideoAdClicked)});
}

void VideoAd::ShowMessage(const std::string& text) {
  // The text comes first, so that the bubble doesn't appear with the previous one.
  txtVideoMessage->SetText(text);
  pnlVideoAdMessage->SetActive(true);
}

void VideoAd::HideMessage() {
  pnlVideoAdMessage->SetActive(false);
}

// The press is logged and has no other effect here.
void VideoAd::btn_WatchVideoAdClicked() {
  LogInfo("btn_WatchVideoAdClicked");
}

}  // namespace tumbro
