/*
 * Checks the bytes of two messages written one after the other to the same stream, the first one
 * empty.
 */
#include "platform/files/PacketWriter.h"

#include <gtest/gtest.h>

#include <sstream>

namespace tumbro {
namespace {

TEST(PacketWriterTest, MessagesFollowEachOther) {
  std::ostringstream stream;
  PacketWriter writer;
  writer.BeginMessage(7);
  writer.EndMessage(stream);
  writer.BeginMessage(9);
  writer.Write(true);
  writer.Write(int32_t(-2));
  writer.Write("né");
  writer.EndMessage(stream);
  using namespace std::string_view_literals;
  // The second length, octal 14, is 12: 1 for the bool, 4 for the number, 4 for the text's length
  // and 3 for its UTF-8 bytes.
  EXPECT_EQ(stream.str(),
            "\7\0\0\0\0"
            "\11\14\0\0\0"
            "\1\xfe\xff\xff\xff\3\0\0\0n\xc3\xa9"sv);
}

}  // namespace
}  // namespace tumbro
