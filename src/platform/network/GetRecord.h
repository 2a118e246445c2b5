// Fetches a described record that a web server has as JSON. It is read on another thread.
//
//   GetRecord<Prices>(*this, address, [this](const Prices& prices) { … }, [](const std::string& error) { … });
#pragma once
#include <memory>

#include "platform/base/Services.h"
#include "platform/files/Records.h"
#include "platform/network/Http.h"

namespace tumbro {

template <class T, class Callback, class OnError>
void GetRecord(Component& asker, const std::string& url, Callback callback, OnError onError) {
  auto record = std::make_shared<T>();
  HttpRequest request{.url = url};
  request.read = [record, url](HttpAnswer& answer) { ReadJson(answer.body, url, ValueOf(*record)); };
  The<Http>().Send(asker, std::move(request),
                   [=](const HttpAnswer& answer) { answer.error.empty() ? callback(*record) : onError(answer.error); });
}

}  // namespace tumbro
