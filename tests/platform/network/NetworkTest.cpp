/*
 * Sends real requests to a local server process and steps the world until the answers are
 * delivered. It covers plain requests and their limits, records read from answers, what happens
 * when the asker or the game goes away first, which addresses are allowed, and the time query. The
 * server's control page is told how to behave next, so the order of the requests in a test
 * matters.
 */
#include <gtest/gtest.h>

#include "platform/network/GetRecord.h"
#include "platform/network/TestServer.h"
#include "platform/network/TimeQuery.h"

namespace tumbro {
namespace {

struct NetworkTest : testing::Test {
  Services services;
  Component& asker = The<World>().Kept().Add("asker").Add<Component>();

  // Makes a request look like a plain call: the answer is delivered during frames, so WaitUntil
  // has to run them. If none comes, an empty answer is returned and the caller's checks fail on
  // that, rather than on reading an optional with nothing in it.
  HttpAnswer Ask(HttpRequest request) {
    std::optional<HttpAnswer> received;
    The<Http>().Send(asker, std::move(request), [&](const HttpAnswer& answer) { received = answer; });
    EXPECT_TRUE(WaitUntil([&] { return received.has_value(); }));
    return received.value_or(HttpAnswer{});
  }
};

TEST_F(NetworkTest, AServerAnswersWithinBounds) {
  TestServer server;
  std::string site = server.Setting("TimeSite"), control = site + "control";

  HttpAnswer page = Ask({.url = site});
  EXPECT_EQ(page.error, "");
  EXPECT_EQ(page.status, 200);
  EXPECT_EQ(page.body, "Tumbro\n");
  EXPECT_EQ(page.headers["content-type"], "text/plain");

  // Starts as this thread, so the later check also fails if the reader was never called. What the
  // reader throws comes back as the answer's error.
  auto reader = std::this_thread::get_id();
  HttpAnswer read = Ask({.url = site, .read = [&](HttpAnswer& answer) {
                           reader = std::this_thread::get_id();
                           if (answer.body == "Tumbro\n") throw std::runtime_error("unheard of");
                         }});
  EXPECT_EQ(read.error, "unheard of");
  EXPECT_NE(reader, std::this_thread::get_id()) << "a long answer holds up the game";

  // The page has 7 bytes with its line end.
  HttpAnswer tooLong = Ask({.url = site, .mostBytes = 3});
  EXPECT_EQ(tooLong.error, "the answer is too long");
  EXPECT_EQ(Ask({.url = site + "nowhere", .body = ""}).error, "HTTP status 400") << "not even an envelope";

  EXPECT_EQ(Ask({.url = control, .body = R"({"delay": 5})"}).error, "");
  // The delay asked for above is far longer than .2 seconds, so the request gives up; status 0
  // means no answer came at all.
  HttpAnswer late = Ask({.url = site + "v2/users/", .body = "x", .seconds = .2});
  EXPECT_EQ(late.status, 0);
  EXPECT_NE(late.error, "");
}

struct ServerState {
  int status = 0;
  static Type Describe() { return Described<ServerState>("ServerState", {Field("status", &ServerState::status)}); }
};

TEST_F(NetworkTest, ARecordIsFetchedOrItsErrorTold) {
  TestServer server;
  std::string told;
  // A record, a page of plain text and a page that isn't there. Waiting for told to change before
  // the next request keeps the three words in order.
  for (const char* page : {"control", "", "bundles/none"}) {
    std::string before = told;
    GetRecord<ServerState>(
        asker, server.Setting("TimeSite") + page,
        [&](const ServerState& state) { told += std::to_string(state.status) + ' '; },
        [&](const std::string& error) { told += error.starts_with("HTTP") ? "missing " : "unreadable "; });
    EXPECT_TRUE(WaitUntil([&] { return told != before; }));
  }
  EXPECT_EQ(told, "200 unreadable missing ");
}

TEST_F(NetworkTest, TheTestServerListsWhatItRefuses) {
  TestServer server;
  std::string site = server.Setting("TimeSite"), control = site + "control";
  // Broken JSON, a list instead of an object, a name that isn't known and a status that is no
  // number.
  for (const char* wish : {"{", "[]", R"({"state": 500})", R"({"status": "bad"})"}) {
    EXPECT_EQ(Ask({.url = control, .body = wish}).status, 400) << wish;
  }
  EXPECT_EQ(Ask({.url = site + "first", .body = "x"}).status, 400);
  // Changes what other pages answer, not the control page, which must stay reachable for its list.
  EXPECT_EQ(Ask({.url = control, .body = R"({"status": 503})"}).status, 200);
  EXPECT_EQ(Ask({.url = site + "second", .body = "x"}).status, 503);
  std::string listed = Ask({.url = control}).body;
  for (const char* path : {"/first", "/second"}) EXPECT_NE(listed.find(path), listed.npos) << listed;
}

TEST_F(NetworkTest, WhoIsGoneHearsNothingAndTheEndOfTheGameDoesNotWait) {
  TestServer server;
  std::string site = server.Setting("TimeSite");
  Component& leaving = The<World>().Kept().Add("leaving").Add<Component>();
  bool heard = false;
  The<Http>().Send(leaving, {.url = site}, [&](const HttpAnswer&) { heard = true; });
  The<World>().DestroyNow(*leaving.node);
  // Without this wait the check below would pass simply because it came too early.
  Ask({.url = site});  // by then the first one has been answered, too
  EXPECT_FALSE(heard);

  Ask({.url = site + "control", .body = R"({"delay": 30})"});
  // Still unanswered when the test ends. The callback refers to a local variable, so it must not
  // be called while the fixture is taken down.
  The<Http>().Send(asker, {.url = site + "v2/users/", .body = "x"}, [&](const HttpAnswer&) { heard = true; });
}

TEST_F(NetworkTest, OnlyWebAddressesAreFetched) {
  EXPECT_NE(Ask({.url = "file:///etc/passwd"}).error, "");
  EXPECT_NE(Ask({.url = "http://127.0.0.1:1/"}).error, "") << "nobody listens";
}

TEST(Addresses, AreToldApart) {
  struct Case {
    const char* url;
    bool safe, page;
  };
  // A name that only begins like this machine's doesn't count, and what stands before an @ is a
  // user, so that address leads to example.org.
  for (auto& [url, safe, page] : {
           Case{"https://example.org/api", true, true},
           Case{"http://example.org", false, true},
           Case{"http://127.0.0.1:8080/v2", true, true},
           Case{"http://localhost", true, true},
           Case{"http://localhost.example.org", false, true},
           Case{"http://127.0.0.1@example.org/", false, true},
           Case{"market://details?id=tumbro", false, true},
           Case{"file:///etc/passwd", false, false},
           Case{"javascript:alert(1)", false, false},
           Case{"", false, false},
       }) {
    EXPECT_EQ(IsSafeAddress(url), safe) << url;
    EXPECT_EQ(IsPublicPage(url), page) << url;
    // From an https page even this machine may not be reached by plain http, though its address is
    // safe; from a page on this machine it may.
    bool here = std::string_view(url).starts_with("http://");  // of the safe ones
    EXPECT_EQ(MayLead("https://example.org", url), safe && !here) << url;
    EXPECT_EQ(MayLead("http://127.0.0.1", url), safe) << url;
  }
}

TEST_F(NetworkTest, ATimeServerTellsTheTime) {
  TestServer server;
  std::optional<TimeAnswer> received;
  // Taken before sending, so the answer has to lie between this moment and the one after it
  // arrives.
  Moment before = WallClock().Now();
  The<TimeQuery>().Send(asker, server.Setting("TimeServer"), [&](const TimeAnswer& answer) { received = answer; });
  ASSERT_TRUE(WaitUntil([&] { return received.has_value(); }));
  EXPECT_EQ(received->error, "");
  EXPECT_GE(received->time, before - std::chrono::milliseconds(1)) << "it tells no smaller parts of a second";
  EXPECT_LE(received->time, WallClock().Now());
}

TEST(TimeQuery, ReadsTheTransmitTimestamp) {
  // Builds the 48 bytes of an answer: 40 with only the first one set, then the seconds and their
  // fraction, highest byte first.
  auto answer = [](uint32_t seconds, uint32_t fraction, char first = 0x1C) {
    std::string bytes(40, '\0');
    bytes[0] = first;
    for (uint32_t number : {seconds, fraction}) {
      for (int shift = 24; shift >= 0; shift -= 8) bytes += char(number >> shift);
    }
    return bytes;
  };
  auto unix = [](const TimeAnswer& read) {
    return std::chrono::duration_cast<std::chrono::milliseconds>(read.time.time_since_epoch()).count();
  };
  // The protocol counts from 1900, which is 2,208,988,800 seconds before 1970. The fraction is in
  // parts of 2^32, so 0x80000000 is half a second.
  EXPECT_EQ(unix(ReadTimeAnswer(answer(2208988800u + 1'700'000'000, 0x80000000))), 1'700'000'000'500);
  // The 32 bits have wrapped: 2^32 + 10 - 2,208,988,800 = 2,085,978,506 seconds.
  EXPECT_EQ(unix(ReadTimeAnswer(answer(10, 0))), 2'085'978'506'000) << "after February 2036";
  EXPECT_NE(ReadTimeAnswer(answer(0, 0)).error, "") << "no time at all";
  EXPECT_NE(ReadTimeAnswer(answer(4'000'000'000, 0, 0x1B)).error, "") << "not from a server";
  EXPECT_NE(ReadTimeAnswer(answer(4'000'000'000, 0).substr(0, 47)).error, "") << "cut short";
}

}  // namespace
}  // namespace tumbro
