/*
 * Asks an NTP server for the time with one datagram, on a thread of its own for each question,
 * since resolving a name and waiting for an answer both block. Send starts the thread, Ask
 * resolves the name and talks through a Socket, ReadTimeAnswer checks and converts the bytes, and
 * the result is posted to the world. The threads are detached and may outlive the query, so they
 * share a Letterbox with it. The destructor clears the world in there, and a late answer is then
 * dropped.
 */
#include "platform/network/TimeQuery.h"

#include <netdb.h>
#include <sys/socket.h>
#include <sys/time.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <mutex>
#include <thread>

#include "platform/scene/Node.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

constexpr size_t messageSize = 48;
constexpr int patience = 3;  // seconds

uint32_t BigEndian(std::string_view bytes, size_t at) {
  uint32_t number = 0;
  // The cast matters: a char of 0x80 or more may be negative and would set all the upper bits.
  for (size_t i = 0; i < 4; ++i) number = number << 8 | uint8_t(bytes[at + i]);
  return number;
}

class Socket {
 public:
  explicit Socket(const addrinfo& to) : handle_(::socket(to.ai_family, to.ai_socktype | SOCK_CLOEXEC, to.ai_protocol)) {
    timeval wait{patience, 0};
    // Connecting a datagram socket sends nothing. It fixes the peer, so that datagrams from other
    // addresses aren't received.
    ready_ = handle_ >= 0 && ::setsockopt(handle_, SOL_SOCKET, SO_RCVTIMEO, &wait, sizeof wait) == 0 &&
             ::connect(handle_, to.ai_addr, to.ai_addrlen) == 0;
  }
  ~Socket() {
    if (handle_ >= 0) ::close(handle_);
  }
  Socket(const Socket&) = delete;

  // The answer, or nothing; errno says why.
  std::string Ask(const std::string& question) const {
    char answer[messageSize];
    if (!ready_ || ::send(handle_, question.data(), question.size(), 0) < 0) return {};
    ssize_t count = ::recv(handle_, answer, sizeof answer, 0);
    return count < 0 ? std::string() : std::string(answer, count);
  }

 private:
  int handle_;
  bool ready_ = false;
};

TimeAnswer Ask(const std::string& server) {
  size_t colon = server.rfind(':');
  // Without a colon, rfind gives npos, and substr(0, npos) is the whole name.
  std::string host = server.substr(0, colon);
  std::string port = colon == server.npos ? "123" : server.substr(colon + 1);
  addrinfo wanted{};
  wanted.ai_family = AF_INET;
  wanted.ai_socktype = SOCK_DGRAM;
  addrinfo* found = nullptr;
  if (int problem = ::getaddrinfo(host.c_str(), port.c_str(), &wanted, &found)) return {::gai_strerror(problem), {}};
  std::unique_ptr<addrinfo, void (*)(addrinfo*)> addresses(found, ::freeaddrinfo);

  std::string question(messageSize, '\0');
  // In bits 00 011 011: no leap warning, version 3, mode 3.
  question[0] = 0x1B;  // version 3, from a client
  std::string answer = Socket(*found).Ask(question);
  if (answer.empty()) return {std::strerror(errno), {}};
  return ReadTimeAnswer(answer);
}

}  // namespace

TimeAnswer ReadTimeAnswer(std::string_view bytes) {
  using namespace std::chrono;
  constexpr int server = 4;
  if (bytes.size() < messageSize || (bytes[0] & 7) != server) return {"this is no time server's answer", {}};
  // The moment the server sent its answer: seconds, then a fraction in units of 1/2^32 second. A
  // fraction of 2^31 gives 2^31 * 1000 >> 32 = 500 milliseconds; 64 bits keep the product from
  // overflowing.
  uint64_t since1900 = BigEndian(bytes, 40), fraction = BigEndian(bytes, 44);
  if (since1900 * 1000 + (fraction * 1000 >> 32) == 0) {
    return {"NtpTime does not wok true and the additional milisecond is zero!", {}};
  }
  // Counts below 2^31 would mean 1900 to 1968, so they are taken as the next round, which reaches
  // into 2104.
  if (since1900 < 1ull << 31) since1900 += 1ull << 32;  // the count starts again in February 2036
  constexpr sys_days start = year(1900) / 1 / 1;
  return {{}, Moment(start) + seconds(since1900) + milliseconds(fraction * 1000 >> 32)};
}

// Resolving a name can take long after the game has ended: the thread is on its own, and leaves its answer here.
struct TimeQuery::Letterbox {
  std::mutex lock;
  World* world = nullptr;
};

TimeQuery::TimeQuery() = default;

TimeQuery::~TimeQuery() {
  if (!letterbox_) return;
  std::scoped_lock hold(letterbox_->lock);
  letterbox_->world = nullptr;
}

void TimeQuery::Send(Component& asker, std::string server, std::function<void(const TimeAnswer&)> answered) {
  if (!letterbox_) letterbox_ = std::make_shared<Letterbox>();
  {
    std::scoped_lock hold(letterbox_->lock);
    letterbox_->world = &asker.node->world;
  }
  std::thread([letterbox = letterbox_, asker = Ref<Component>(asker), server = std::move(server),
               answered = std::move(answered)]() mutable {
    TimeAnswer answer = Ask(server);
    // Held until Post has returned, so the destructor waits and can't clear the world between the
    // test and the call. The query must therefore be destroyed before its world.
    std::scoped_lock hold(letterbox->lock);
    if (!letterbox->world) return;
    letterbox->world->Post([asker, answered = std::move(answered), answer = std::move(answer)] {
      if (asker) answered(answer);
    });
  }).detach();
}

}  // namespace tumbro
