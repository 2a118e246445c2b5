/*
 * Asks the asset server which bundles there are for this game and device. The request becomes
 * JSON, is reduced to ASCII and encrypted by the envelope; the answer takes the same way back and
 * must hold both a code and data. Every outcome reaches the caller through the one callback, with
 * nothing in it when a step failed.
 */
#include "bundles/AssetCheck.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "bundles/AssetEnvelope.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/application/Device.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Records.h"
#include "platform/files/Texts.h"
#include "platform/network/Http.h"
#include "platform/scene/Component.h"

namespace tumbro {

AssetClientData AssetClientData::Create(const std::string& appLanguage) {
  Device& device = The<Device>();
  // Filled by position, and all seven are texts, so the compiler wouldn't notice two that are
  // swapped. The order must be that of the struct.
  return {Device::version, device.System(), appLanguage,      DeviceLanguage(),
          Device::bundle,  device.Model(),  device.UniqueId()};
}

Type AssetClientData::Describe() {
  using Data = AssetClientData;
  return Described<Data>("ClientData",
                         {Field("appVersion", &Data::appVersion), Field("osVersion", &Data::osVersion),
                          Field("appLanguage", &Data::appLanguage), Field("systemLanguage", &Data::systemLanguage),
                          Field("appBundle", &Data::appBundle), Field("deviceModel", &Data::deviceModel),
                          Field("deviceId", &Data::deviceId)});
}

Type CheckAssetRequest::Describe() {
  using Request = CheckAssetRequest;
  return Described<Request>("CheckAssetRequest",
                            {Field("buildVersion", &Request::buildVersion), Field("group", &Request::group),
                             Field("bundleName", &Request::bundleName), Field("clientData", &Request::clientData)});
}

Type CheckAssetResponse::Describe() {
  return Described<CheckAssetResponse>(
      "CheckAssetResponse", {Field("code", &CheckAssetResponse::code), Field("data", &CheckAssetResponse::data)});
}

namespace {

// One question mark for each character that the server can't read.
std::string Ascii(std::string_view text) {
  std::string plain;
  for (unsigned char byte : text) {
    // In UTF-8 the second and later bytes of a character begin with the bits 10. They are dropped
    // and the first byte gives the question mark, so "aé" with its three bytes becomes "a?".
    bool continues = (byte & 0xC0) == 0x80;
    if (!continues) plain += byte < 0x80 ? char(byte) : '?';
  }
  return plain;
}

CheckAssetResponse ReadAnswer(const std::string& text) {
  auto json = nlohmann::json::parse(text);
  // A fresh response has code 0, which equals `success`, so an answer without a code must not get
  // past this point.
  if (!json.contains("code") || !json.contains("data")) throw BadRecord("it lacks the code or the data");
  CheckAssetResponse response;
  FromJson(json, ValueOf(response));
  return response;
}

}  // namespace

void AskAssetServer(Component& asker, const std::string& address, const CheckAssetRequest& request,
                    std::function<void(std::optional<CheckAssetResponse>)> answered) {
  const DeploymentSettings& settings = The<DeploymentSettings>();
  AssetEnvelope envelope(settings.AssetServerKey, settings.AssetClientKey);
  HttpRequest sent{.url = address, .headers = {{"Content-Type", "application/octet-stream"}}};
  try {
    // Throws the envelope's own error so that a refused address and a failed encryption end in the
    // same handler.
    if (!IsSafeAddress(address)) throw BadAssetEnvelope("the address must begin with https");
    // `ValueOf` wants an object it could change, hence the cast.
    sent.body = envelope.encContent(Ascii(WriteJson(ValueOf(const_cast<CheckAssetRequest&>(request)))));
  } catch (const BadAssetEnvelope& error) {
    LogError("can't ask the asset server at " + address + ": " + error.what());
    // Goes through `After` instead of calling back from inside this function, so the caller
    // needn't expect an answer before the call returns.
    return asker.After(0, [answered] { answered({}); });
  }
  // Shared by the two functions below: the first fills it, the second hands it on. It stays empty
  // when the reading throws or never happens.
  auto response = std::make_shared<std::optional<CheckAssetResponse>>();
  // Captures by value, because the envelope and the other locals are gone when the answer arrives.
  sent.read = [=](HttpAnswer& answer) { *response = ReadAnswer(Ascii(envelope.decContent(answer.body))); };
  The<Http>().Send(asker, std::move(sent), [=](const HttpAnswer& answer) {
    if (!answer.error.empty()) LogWarning(address + ": " + answer.error);
    // A code other than `success` is passed on as well, so the receiver has to check it.
    answered(std::move(*response));
  });
}

}  // namespace tumbro
