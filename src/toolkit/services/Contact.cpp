#include "toolkit/services/Contact.h"

#include "persistence/servers/DeploymentSettings.h"
#include "persistence/servers/DeviceIDManager.h"
#include "platform/application/Browser.h"
#include "platform/application/Clipboard.h"
#include "platform/application/Device.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/network/Http.h"
#include "platform/scene/Services.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/services/UtilityTumbro.h"

namespace tumbro {
namespace {

std::string Appended(const std::string& address) {
  return address.empty() ? "" : ' ' + address;
}

}  // namespace

using UtilityTumbro::MyEscapeURL;

void WriteToSupport(std::string_view subject) {
  Device& device = The<Device>();
  std::string body = FormatText("\n\n ---------------------\nv. {0} Game ID: {1}\nSystem: {2} {3}",
                                {Device::version, DeviceIDManager::GetDeviceID(), device.System(), device.Model()});
  The<Browser>().Open(FormatText("mailto:{0}?subject={1}&body={2}", {The<DeploymentSettings>().SupportEmailTrelm,
                                                                     MyEscapeURL(subject), MyEscapeURL(body)}));
}

void OpenStorePage(const std::string& address) {
  if (IsPublicPage(address)) return The<Browser>().Open(address);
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
