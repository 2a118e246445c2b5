/*
 * Builds addresses and texts from the deployment settings and hands them to the browser or the
 * share sheet. Letters are mailto addresses and go the same way as pages, through OpenOutside;
 * invitations, the game and scores go through the ShareSheet in service, whose basic version
 * copies the text.
 */
#include "toolkit/services/Contact.h"

#include "persistence/servers/DeploymentSettings.h"
#include "persistence/servers/DeviceIDManager.h"
#include "platform/application/Browser.h"
#include "platform/application/Clipboard.h"
#include "platform/application/Device.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/network/Http.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/services/UtilityTumbro.h"

namespace tumbro {
namespace {

std::string Appended(const std::string& address) {
  // The blank comes with the address, so a missing one leaves no gap at the end of the text.
  return address.empty() ? "" : ' ' + address;
}

void WriteLetter(const std::string& address, std::string_view subject, std::string_view body) {
  using UtilityTumbro::MyEscapeURL;
  // Subject and body are escaped, since an ampersand in them would otherwise end the field early;
  // the recipient goes in as it is.
  OpenOutside("mailto:" + address + "?subject=" + MyEscapeURL(subject) + "&body=" + MyEscapeURL(body));
}

}  // namespace

void OpenOutside(const std::string& address) {
  The<Browser>().Open(address, [] { Tell(Texts::Get("txt_NothingOpens")); });
}

void WriteToSupport(std::string_view subject) {
  Device& device = The<Device>();
  std::string body = FormatText("\n\n ---------------------\nv. {0} Game ID: {1}\nSystem: {2} {3}",
                                {Device::version, DeviceIDManager::GetDeviceID(), device.System(), device.Model()});
  WriteLetter(The<DeploymentSettings>().SupportEmailTrelm, subject, body);
}

void WriteFeedback(std::string_view player) {
  std::string body =
      "Dear Orvek Games,\r\n"
      "What I like about Tumbro :\r\n\r\n"
      "What I don't like about Tumbro :\r\n\r\n\r\n\r\n\r\n\r\n";
  // The id comes last, below the blank lines left for the answer; an empty one adds nothing.
  WriteLetter(The<DeploymentSettings>().ContactEmailAddress, "My FeedBack About Tumbro", body.append(player));
}

void OpenStorePage(const std::string& address) {
  if (IsPublicPage(address)) return OpenOutside(address);
  Tell(Texts::Get("txt_NoStoreHere"));
}

void ShareSheet::Share(const std::string& text) {
  The<Clipboard>().Put(text);
  Tell(Texts::Get("txt_ShareCopied"));
}

std::string Sharing::GetGameStoreURL() {
  return Appended(The<DeploymentSettings>().GameRateUrlUnified);
}

void Sharing::InviteFriends() {
  The<ShareSheet>().Share(Texts::Get("txt_Share_Message") + Appended(The<DeploymentSettings>().FBInviteUrl));
}

void Sharing::ShareTheGame() {
  The<ShareSheet>().Share(Texts::Get("txt_Share_Message") + GetGameStoreURL());
}

void Sharing::ShareHighscore(int32_t score) {
  The<ShareSheet>().Share("I scored " + std::to_string(score) + " #tumbro" + GetGameStoreURL());
}

}  // namespace tumbro
