/*
 * Checks the parts that need no running game: the packed file format, the cipher and digest, the
 * filtering and merging of bundle records, and an envelope's refusal to work with unfit keys.
 * Values written out in the tests go in, and what comes back or is thrown is compared. No service,
 * server or folder takes part, so the tests can run in any order.
 */
#include "bundles/BundleFile.h"

#include <gtest/gtest.h>

#include "bundles/AssetBundleResolver.h"
#include "bundles/AssetEnvelope.h"

namespace tumbro {
namespace {

TEST(BundleFile, RefusesWhateverIsDamaged) {
  auto bytes = [](const char* text) { return std::make_shared<const std::string>(text); };
  const std::string file = PackBundle({{"one", bytes("first")}, {"two", bytes("")}});
  Assets assets = UnpackBundle(file);
  EXPECT_EQ(*assets.at("one"), "first");
  EXPECT_EQ(*assets.at("two"), "");

  EXPECT_THROW(UnpackBundle(file + "x"), BadBundle);
  // Tries each shorter file, from the empty one up, and each file with the lowest bit of one byte
  // flipped. No byte of the format may go unchecked, or the loop names its place.
  for (size_t place = 0; place < file.size(); ++place) {
    EXPECT_THROW(UnpackBundle(file.substr(0, place)), BadBundle) << place;
    std::string changed = file;
    changed[place] ^= 1;
    EXPECT_THROW(UnpackBundle(changed), BadBundle) << place;
  }
}

TEST(BundleFile, EnciphersAsPublished) {
  EXPECT_EQ(EncryptRC4("Plaintext", "Key"), "\xBB\xF3\x16\xE8\xD9\x40\xAF\x0A\xD3");
  EXPECT_EQ(EncryptRC4("pedia", "Wiki"), "\x10\x21\xBF\x04\x20");
  EXPECT_EQ(MakeMD5("abc"), "900150983cd24fb0d6963f7d28e17f72");
}

TEST(BundleRecords, KeepOnlyNamesThatStayInTheirFolder) {
  std::vector<BundleFileInfo> bundles;
  // Only the first name may pass. The later copy of it goes as a duplicate, and the two plain file
  // names go because the game keeps its own lists under them.
  for (const char* name : {"puzzlestage_4", "../cookie", "/etc/passwd", "..", ".hidden", "", "a/b", "a\\b",
                           "puzzlestage_4", "AssetMapping.json", "trl_resourceinfo_f", "new\nline"}) {
    bundles.push_back({.name = name, .hash = "0123"});
  }
  // The name is harmless here, so it's the path in the hash that must cost this record its place.
  bundles.push_back({.name = "puzzlestage_5", .hash = "../0123"});
  DropUnsafeBundles(bundles);
  ASSERT_EQ(bundles.size(), 1);
  EXPECT_EQ(bundles[0].name, "puzzlestage_4");
}

TEST(BundleRecords, NewerOnesTakeTheOldOnesPlaces) {
  auto named = [](std::initializer_list<const char*> names, const char* hash) {
    std::vector<BundleFileInfo> bundles;
    for (const char* name : names) bundles.push_back({.name = name, .hash = hash});
    return bundles;
  };
  auto bundles = named({"a", "b", "c"}, "1");
  // The order counts too: c2 comes to the front, a1 moves to third place, and the unknown d2 and
  // e2 follow in the order they came in.
  MergeBundles(bundles, named({"d", "c", "e"}, "2"));
  std::string merged;
  for (const BundleFileInfo& bundle : bundles) merged += bundle.name + bundle.hash + ' ';
  EXPECT_EQ(merged, "c2 b1 a1 d2 e2 ");
}

TEST(AssetEnvelope, NeedsItsKeys) {
  // Making the envelope must not throw, whatever the keys are. Only using it does, in both
  // directions.
  AssetEnvelope keyless("", "not Base64!");
  EXPECT_THROW(keyless.encContent("text"), BadAssetEnvelope);
  EXPECT_THROW(keyless.decContent(std::string(100, 'x')), BadAssetEnvelope);
}

}  // namespace
}  // namespace tumbro
