/*
 * Plays bundles from the disk, without downloads. The first test puts a fetched bundle over a
 * built-in one, then damages the file and later the list, starting the game anew each time to see
 * which text it loads. The second mixes loading with callbacks and loading at once, while one of
 * those who asked disappears.
 */
#include <fstream>

#include "bundles/AssetBundleResolver.h"
#include "bundles/BundleHome.h"
#include "platform/network/TestServer.h"
#include "platform/scene/Node.h"

namespace tumbro {
namespace {

namespace fs = std::filesystem;

TEST(Bundles, NewerOnesGoFirstAndDamagedOnesStepBack) {
  BundleHome home;
  WriteCatalogue<BuildInfo>(
      home.builtin / "BuildInfo.json", 1,
      {WriteBundle(home.builtin, "one", "old", BundleEncrypt::RC4), WriteBundle(home.builtin, "two", "second")});
  home.Start();
  EXPECT_EQ(home.Load("one"), "old");
  EXPECT_EQ(home.Load("two"), "second");
  EXPECT_EQ(home.Load("three"), "nothing");
  auto plays = [](const std::string& hash) { return The<AssetBundleManager>().IsBundleAvailable("one", hash); };
  std::string old = The<AssetBundleManager>().BuiltinBundles().front().hash;
  EXPECT_TRUE(plays(old));

  BundleFileInfo newer = WriteBundle(home.hotfix, "one", "new", BundleEncrypt::RC4);
  WriteCatalogue<ResourceInfo>(home.hotfix / "AssetMapping.json", 2, {newer});
  home.Start();
  EXPECT_EQ(home.Load("one"), "new");
  EXPECT_TRUE(plays(newer.hash));
  // Only the hash of the bundle that is in use counts as available, though the old file still lies
  // in the built-in folder.
  EXPECT_FALSE(plays(old));

  std::ofstream(home.hotfix / "one") << "damaged";
  home.Start();
  EXPECT_EQ(home.Load("one"), "old");

  // Now the bundle is whole again but its list breaks off in the middle, so nothing vouches for
  // the file and the built-in one plays.
  WriteBundle(home.hotfix, "one", "new");
  std::ofstream(home.hotfix / "AssetMapping.json") << "{\"bundleList\": [{\"na";
  home.Start();
  EXPECT_EQ(home.Load("one"), "old");
}

TEST(Bundles, LoadWhileTheGameGoesOn) {
  BundleHome home;
  WriteCatalogue<BuildInfo>(home.builtin / "BuildInfo.json", 1,
                            {WriteBundle(home.builtin, "one", "first"), WriteBundle(home.builtin, "two", "second")});
  // The list still names this bundle. That's why asking for it below is accepted, and only the
  // callback learns that there is nothing.
  fs::remove(home.builtin / "two");
  home.Start();
  auto& asker = The<World>().Scene().Add("asker").Add<Component>();
  auto& leaver = The<World>().Scene().Add("leaver").Add<Component>();
  std::string heard;
  auto ask = [&](Component& who, const char* name) {
    return The<AssetBundleManager>().LoadAssetAsync(who, name, [&](Asset asset) { heard += asset ? *asset : "none"; });
  };
  EXPECT_TRUE(ask(asker, "Assets/one"));
  EXPECT_TRUE(ask(leaver, "Assets/one"));
  EXPECT_FALSE(ask(asker, "Assets/three"));
  EXPECT_EQ(home.Load("one"), "first");  // waits for the one that is on its way
  EXPECT_EQ(heard, "");
  // The callback of a destroyed component must not run. If it did, heard would become
  // "firstfirst".
  The<World>().DestroyNow(*leaver.node);
  EXPECT_TRUE(WaitUntil([&] { return !heard.empty(); }));
  EXPECT_TRUE(ask(asker, "Assets/two"));
  // "first" has five letters, so anything longer means that the second answer is there.
  EXPECT_TRUE(WaitUntil([&] { return heard.size() > 5; }));
  EXPECT_EQ(heard, "firstnone");
}

}  // namespace
}  // namespace tumbro
