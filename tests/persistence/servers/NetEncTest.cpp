/*
 * Checks the envelope around texts sent to servers: what is packed comes out the same, in the
 * expected size, and a known example can be opened.
 */
#include "persistence/servers/NetEnc.h"

#include <gtest/gtest.h>

using namespace std::string_literals;

namespace tumbro {
namespace {

TEST(NetEnc, TextsSurviveTheEnvelope) {
  struct Case {
    std::string text;
    size_t bytes;
  };
  // The size is 32 bytes for key and vector plus the text in full blocks of 16. So 16 letters give
  // 48 and 17 give 64.
  for (auto& [text, bytes] : {Case{"", 32}, Case{"x", 48}, Case{std::string(16, 'a'), 48},
                              Case{std::string(17, 'a'), 64}, Case{"{\"name\":\"Zoë 火山\"}", 64}}) {
    std::string envelope = NetEnc::encContent(text);
    EXPECT_EQ(envelope.size(), bytes) << text;
    EXPECT_EQ(NetEnc::decContent(envelope), text);
    EXPECT_NE(NetEnc::encContent(text), envelope) << "key and vector are new each time";
  }
}

TEST(NetEnc, OpensAForeignEnvelope) {  // the first block of NIST SP 800-38A, F.3.13
  // The ending s keeps the length, since the vector begins with a zero byte.
  std::string envelope =
      "\x2b\x7e\x15\x16\x28\xae\xd2\xa6\xab\xf7\x15\x88\x09\xcf\x4f\x3c"
      "\x00\x01\x02\x03\x04\x05\x06\x07\x08\x09\x0a\x0b\x0c\x0d\x0e\x0f"
      "\x3b\x3f\xd9\x2e\xb7\x2d\xad\x20\x33\x34\x49\xf8\xe8\x3c\xfb\x4a"s;
  EXPECT_EQ(NetEnc::decContent(envelope), "\x6b\xc1\xbe\xe2\x2e\x40\x9f\x96\xe9\x3d\x7e\x11\x73\x93\x17\x2a");
  // 31 bytes cut into the vector, and 47 leave a block of 15.
  EXPECT_THROW(NetEnc::decContent(envelope.substr(0, 31)), BadEnvelope);
  EXPECT_THROW(NetEnc::decContent(envelope.substr(0, 47)), BadEnvelope);
}

}  // namespace
}  // namespace tumbro
