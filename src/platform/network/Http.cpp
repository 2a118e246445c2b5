/*
 * Carries web requests over curl's multi interface on one thread of its own. Send prepares a
 * Transfer on the caller's thread and puts it on the worker's waiting list. The worker's thread
 * moves it to the running list, lets curl drive it, and at its end either sends it on to a
 * redirection or finishes it. The answer goes back through World::Post, and the callback runs only
 * if the asker still exists. The waiting list and the end flag are shared between the threads
 * under a lock. The address rules at the end also decide which redirections are followed.
 */
#include "platform/network/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <mutex>
#include <thread>
#include <vector>

#include "platform/base/Trimmed.h"
#include "platform/scene/Node.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

// curl keeps pointers into this object (the error buffer, the body, the object itself for the
// callbacks), so it must stay at one address from Prepare until its handle is gone.
struct Transfer {
  HttpRequest request;
  std::function<void(HttpAnswer)> finish;
  HttpAnswer answer;
  CURL* handle = nullptr;
  curl_slist* headers = nullptr;
  char message[CURL_ERROR_SIZE] = "";

  Transfer(HttpRequest r, std::function<void(HttpAnswer)> f) : request(std::move(r)), finish(std::move(f)) {}
  Transfer(const Transfer&) = delete;
  ~Transfer() {
    // The handle goes first, as it refers to the list until then. Both calls accept null.
    curl_easy_cleanup(handle);
    curl_slist_free_all(headers);
  }

  void Prepare();
  bool Follow(CURLcode);  // true: it has another way to go
  void Finish(CURLcode);
};

size_t KeepBody(char* bytes, size_t, size_t count, void* to) {
  auto& transfer = *static_cast<Transfer*>(to);
  // Any count but the one given makes curl end with CURLE_WRITE_ERROR, which Finish puts into
  // words.
  if (transfer.answer.body.size() + count > transfer.request.mostBytes) return 0;  // curl gives up
  transfer.answer.body.append(bytes, count);
  return count;
}

std::string LowerCase(std::string_view text) {
  std::string lower(text);
  for (char& c : lower) {
    if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
  }
  return lower;
}

size_t KeepHeader(char* bytes, size_t, size_t count, void* to) {
  auto& headers = static_cast<Transfer*>(to)->answer.headers;
  std::string_view line(bytes, count);
  size_t colon = line.find(':');
  // The blank line at the end has no colon and is skipped. Once 200 names are kept, further lines
  // are dropped without failing the transfer; before that, a repeated name replaces its earlier
  // value.
  if (colon != line.npos && headers.size() < 200) {
    headers[LowerCase(Trimmed(line.substr(0, colon)))] = Trimmed(line.substr(colon + 1));
  }
  return count;
}

void Transfer::Prepare() {
  handle = curl_easy_init();
  if (!handle) throw std::bad_alloc();
  // curl_easy_setopt is variadic and converts nothing, so each value must already have the type
  // its option reads: 1L and not 1, curl_off_t for the body's size.
  auto set = [&](CURLoption option, auto value) { curl_easy_setopt(handle, option, value); };
  set(CURLOPT_PRIVATE, this);
  set(CURLOPT_ERRORBUFFER, message);
  set(CURLOPT_URL, request.url.c_str());
  set(CURLOPT_PROTOCOLS_STR, "http,https");
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_QUICK_EXIT, 1L);  // a name that nobody resolves must not hold up the end of the game
  set(CURLOPT_TIMEOUT_MS, long(request.seconds * 1000));
  set(CURLOPT_ACCEPT_ENCODING, "");
  set(CURLOPT_WRITEFUNCTION, KeepBody);
  set(CURLOPT_WRITEDATA, this);
  set(CURLOPT_HEADERFUNCTION, KeepHeader);
  set(CURLOPT_HEADERDATA, this);
  if (request.body) {
    set(CURLOPT_POST, 1L);
    set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body->size()));
    set(CURLOPT_POSTFIELDS, request.body->data());
    headers = curl_slist_append(headers, "Expect:");  // no extra trip to ask whether the body is welcome
  }
  if (!request.method.empty()) set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
  for (auto& [name, value] : request.headers) headers = curl_slist_append(headers, (name + ": " + value).c_str());
  set(CURLOPT_HTTPHEADER, headers);
}

bool Transfer::Follow(CURLcode result) {
  char *here = nullptr, *next = nullptr;
  curl_easy_getinfo(handle, CURLINFO_EFFECTIVE_URL, &here);
  curl_easy_getinfo(handle, CURLINFO_REDIRECT_URL, &next);
  // curl isn't told to follow redirections itself, so each step passes MayLead. With none left, a
  // 302 goes on to Finish and has no error there, since only 400 and above count as one.
  if (result != CURLE_OK || !here || !next || request.redirections == 0 || !MayLead(here, next)) return false;
  --request.redirections;
  // What the redirecting server sent must not run into the next answer's body and headers.
  answer = {};
  return curl_easy_setopt(handle, CURLOPT_URL, next) == CURLE_OK;
}

void Transfer::Finish(CURLcode result) {
  long status = 0;
  curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
  answer.status = int(status);
  if (result == CURLE_WRITE_ERROR) {
    answer.error = "the answer is too long";
  } else if (result != CURLE_OK) {
    answer.error = *message ? message : curl_easy_strerror(result);
  } else if (status >= 400) {
    answer.error = "HTTP status " + std::to_string(status);
  }
  // Runs on the worker's thread, so `read` must not touch what the main thread is using. It is
  // skipped when there is an error already.
  if (request.read && answer.error.empty()) {
    try {
      request.read(answer);
    } catch (const std::exception& error) {
      answer.error = error.what();
    }
  }
  finish(std::move(answer));
}

}  // namespace

// One thread for all transfers.
class Http::Worker {
 public:
  Worker() : transfers_(curl_multi_init()), thread_([this] { Run(); }) {}

  ~Worker() {
    {
      std::scoped_lock hold(lock_);
      over_ = true;
    }
    // The wakeup cuts the poll short. Only after the join may this thread touch running_, and each
    // handle must leave the multi handle before it is cleaned up. Transfers still running end
    // without a callback.
    curl_multi_wakeup(transfers_);
    thread_.join();
    for (auto& transfer : running_) curl_multi_remove_handle(transfers_, transfer->handle);
    running_.clear();
    curl_multi_cleanup(transfers_);
  }

  void Add(std::unique_ptr<Transfer> transfer) {
    {
      std::scoped_lock hold(lock_);
      waiting_.push_back(std::move(transfer));
    }
    curl_multi_wakeup(transfers_);
  }

 private:
  void Run() {
    while (TakeWaiting()) {
      int count = 0;
      curl_multi_perform(transfers_, &count);
      FinishDone();
      // Sleeps until a socket is ready, a wakeup comes or a second has passed. A wakeup sent just
      // before the poll isn't lost: the poll then returns at once.
      curl_multi_poll(transfers_, nullptr, 0, 1000, nullptr);
    }
  }

  bool TakeWaiting() {
    std::scoped_lock hold(lock_);
    for (auto& transfer : waiting_) {
      curl_multi_add_handle(transfers_, transfer->handle);
      running_.push_back(std::move(transfer));
    }
    waiting_.clear();
    return !over_;
  }

  void FinishDone() {
    int left = 0;
    while (CURLMsg* message = curl_multi_info_read(transfers_, &left)) {
      if (message->msg != CURLMSG_DONE) continue;
      CURL* handle = message->easy_handle;
      CURLcode result = message->data.result;  // the message goes with the handle
      curl_multi_remove_handle(transfers_, handle);
      auto done = std::find_if(running_.begin(), running_.end(), [&](auto& other) { return other->handle == handle; });
      if ((*done)->Follow(result)) {
        curl_multi_add_handle(transfers_, handle);
        continue;
      }
      (*done)->Finish(result);
      running_.erase(done);
    }
  }

  CURLM* transfers_;
  std::vector<std::unique_ptr<Transfer>> running_;
  std::mutex lock_;
  std::vector<std::unique_ptr<Transfer>> waiting_;
  bool over_ = false;
  // Stays the last member, so that all the others exist when Run starts to use them.
  std::thread thread_;
};

Http::Http() = default;
Http::~Http() = default;

void Http::Send(Component& asker, HttpRequest request, std::function<void(const HttpAnswer&)> answered) {
  if (!worker_) {
    // A static, so curl is set up once for the whole process, and a failure is reported to later
    // callers too.
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (ready != CURLE_OK) throw std::runtime_error(curl_easy_strerror(ready));
    worker_ = std::make_unique<Worker>();
  }
  World& world = asker.node->world;
  auto finish = [&world, asker = Ref<Component>(asker), answered = std::move(answered)](HttpAnswer answer) mutable {
    world.Post([asker, answered = std::move(answered), answer = std::move(answer)] {
      if (asker) answered(answer);
    });
  };
  auto transfer = std::make_unique<Transfer>(std::move(request), std::move(finish));
  // Done here, so that a failure to get a handle throws at the caller and not on the worker's
  // thread.
  transfer->Prepare();
  worker_->Add(std::move(transfer));
}

namespace {

// "https" and "example.org" of "https://example.org:8080/page"; empty when it is no address.
struct Address {
  std::string scheme, host;

  explicit Address(std::string_view url) {
    CURLU* parts = curl_url();
    // The flag admits schemes that curl can't fetch itself, such as the "market" that IsPublicPage
    // looks for.
    if (curl_url_set(parts, CURLUPART_URL, std::string(url).c_str(), CURLU_NON_SUPPORT_SCHEME) == CURLUE_OK) {
      scheme = Part(parts, CURLUPART_SCHEME);
      host = Part(parts, CURLUPART_HOST);
    }
    curl_url_cleanup(parts);
  }

  static std::string Part(CURLU* parts, CURLUPart which) {
    char* text = nullptr;
    if (curl_url_get(parts, which, &text, 0) != CURLUE_OK) return {};
    std::string part = text;
    curl_free(text);
    return part;
  }
};

}  // namespace

bool OnThisMachine(std::string_view url) {
  // The host is compared whole, so a longer name that merely starts with "localhost" doesn't pass.
  std::string host = Address(url).host;
  return host == "localhost" || host == "127.0.0.1" || host == "[::1]";
}

bool IsSafeAddress(std::string_view url) {
  return Address(url).scheme == "https" || (Address(url).scheme == "http" && OnThisMachine(url));
}

bool MayLead(std::string_view from, std::string_view to) {
  // From a server elsewhere, a localhost address is refused although it counts as safe; from this
  // machine both kinds of target are open.
  return IsSafeAddress(to) && (OnThisMachine(from) || !OnThisMachine(to));
}

bool IsPublicPage(std::string_view url) {
  Address address(url);
  return !address.host.empty() && (address.scheme == "https" || address.scheme == "http" || address.scheme == "market");
}

}  // namespace tumbro
