/*
 * Writes small atlas files into a temporary folder and reads them back. An atlas is a text index
 * that names pages and places pictures on them, while the pixels lie in compressed page files and
 * are unpacked by Load. Whole files must come back number for number, and damaged ones must throw
 * a runtime_error.
 */
#include "platform/paint/AtlasFile.h"

#include <gtest/gtest.h>
#include <zstd.h>

#include <fstream>
#include <stdexcept>
#include <vector>

namespace tumbro {
namespace {

namespace fs = std::filesystem;

class AtlasFileTest : public testing::Test {
 protected:
  AtlasFileTest() {
    // Can't be const, because mkdtemp writes the name it chose over the X's. A folder for each
    // test keeps their files apart.
    std::string folderName = (fs::temp_directory_path() / "tumbro-atlas-XXXXXX").string();
    folder_ = mkdtemp(folderName.data());
  }
  ~AtlasFileTest() override { fs::remove_all(folder_); }

  fs::path Write(const std::string& name, const std::string& content) {
    // Binary, so that packed bytes aren't changed on the way; the stream is closed at the end of
    // the statement, and the file can be read at once.
    std::ofstream(folder_ / name, std::ios::binary) << content;
    return folder_ / name;
  }

  static std::string Packed(const std::vector<uint32_t>& pixels) {
    // Room for the worst case first, then cut to what was really written, or the page would end in
    // stray zeros.
    std::string packed(ZSTD_compressBound(pixels.size() * 4), '\0');
    packed.resize(ZSTD_compress(packed.data(), packed.size(), pixels.data(), pixels.size() * 4, 1));
    return packed;
  }

  fs::path folder_;
};

TEST_F(AtlasFileTest, ReadsPicturesAndPixels) {
  // Six pixels for the 3 by 2 page named in the index; the fourth differs in all its bytes, so a
  // wrong byte order would show.
  Write("toys-0.page", Packed({1, 2, 3, 0xFF102030, 5, 6}));
  AtlasFile atlas = AtlasFile::Open(Write("toys.atlas",
                                          "atlas 0123\n"
                                          "page toys-0.page 3 2\n"
                                          "picture ui/plate 0  0 0 2 1  -12 -4.5 4 2  -11 -4 2 1  1 0 1 0  0 0 1 1 1\n"
                                          "picture ui/gem 0  2 1 1 1  0 0 1 1  0 0 1 1  0 0 0 0  0 0 0 0 0\n"));
  ASSERT_EQ(atlas.pictures.size(), 2u);
  // After the page number come texels, frame, trim, the borders that make it stretch, the opaque
  // part and the hollow flag. The gem's borders are all 0, so it doesn't stretch.
  const Picture& plate = atlas.pictures[0];
  EXPECT_EQ(plate.name, "ui/plate");
  EXPECT_EQ(plate.texels.width, 2);
  EXPECT_EQ(plate.frame.top, -4.5f);
  EXPECT_EQ(plate.trim.left, -11);
  EXPECT_TRUE(plate.Stretches());
  EXPECT_EQ(plate.opaque.width, 1);
  EXPECT_TRUE(plate.hollow);
  EXPECT_FALSE(atlas.pictures[1].Stretches());
  ASSERT_EQ(atlas.pages.size(), 1u);
  EXPECT_EQ(atlas.pages[0].Load()[3], 0xFF102030u);
}

TEST_F(AtlasFileTest, RefusesDamagedFiles) {
  // Among them a page without width, a picture on page 1 where only page 0 exists, one that
  // reaches 6 + 4 = 10 on a page 8 wide, and a line that breaks off.
  const char* damaged[] = {
      "",
      "something else\n",
      "atlas 1\npage a.page 0 8\n",
      "atlas 1\npage a.page 8 8\npicture a 1  0 0 1 1  0 0 1 1  0 0 1 1  0 0 0 0  0 0 0 0 0\n",
      "atlas 1\npage a.page 8 8\npicture a 0  6 0 4 1  0 0 4 1  0 0 4 1  0 0 0 0  0 0 0 0 0\n",
      "atlas 1\npage a.page 8 8\npicture a 0  6 0 1 1  0 0",
  };
  for (const char* index : damaged) {
    EXPECT_THROW(AtlasFile::Open(Write("toys.atlas", index)), std::runtime_error) << index;
  }
  EXPECT_THROW(AtlasFile::Open(folder_ / "missing.atlas"), std::runtime_error);

  std::string packed = Packed(std::vector<uint32_t>(64, 7));
  AtlasPage page = {Write("cut.page", packed.substr(0, packed.size() / 2)), 8, 8};
  EXPECT_THROW(page.Load(), std::runtime_error);
  page.file = Write("small.page", packed);
  // The data is whole now but holds 64 pixels, and 8 by 9 asks for 72.
  page.height = 9;
  EXPECT_THROW(page.Load(), std::runtime_error);
}

}  // namespace
}  // namespace tumbro
