/*
 * Checks that a pool hands released objects out again, cleaned, and survives a double release.
 */
#include "platform/base/ObjectPool.h"

#include <gtest/gtest.h>

namespace tumbro {
namespace {

TEST(ObjectPool, GivesBackWhatWasReleased) {
  std::string told;
  LogListener listener([&](LogLevel, std::string_view text) { told += text; });
  ObjectPool<std::string> pool({}, [](std::string& text) { text.clear(); });
  std::string &first = pool.Get(), &second = pool.Get();
  first = "used";
  pool.Release(second);
  pool.Release(first);
  // Released twice: this is logged and doesn't put the string in the pool again.
  pool.Release(first);
  EXPECT_NE(told.find("already released"), told.npos);
  EXPECT_EQ(pool.CountAll(), 2);
  EXPECT_EQ(pool.CountActive(), 0);
  // The last one released comes out first.
  EXPECT_EQ(&pool.Get(), &first);
  EXPECT_EQ(first, "");
  EXPECT_EQ(&pool.Get(), &second);

  Pooled<ListPool<int>> outer;
  outer->push_back(1);
  // Taken while outer is still held, so it must be another list.
  Pooled<ListPool<int>> inner;
  EXPECT_TRUE(inner->empty());
}

}  // namespace
}  // namespace tumbro
