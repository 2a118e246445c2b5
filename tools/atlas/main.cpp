// Draws every picture of art/ and packs them into atlases:  tumbro-atlas PROJECT RESULT
// Only atlases whose sources changed are made again.

#include <fcntl.h>
#include <sys/file.h>
#include <sys/wait.h>
#include <unistd.h>
#include <zstd.h>

#include <algorithm>
#include <fstream>
#include <iostream>
#include <set>
#include <sstream>
#include <stdexcept>
#include <thread>

#include "Drawing.h"
#include "Fingerprint.h"
#include "Pages.h"
#include "Raster.h"
#include "Sources.h"

namespace fs = std::filesystem;

namespace {

// The names are also the folders under RESULT. MakeAtlas halves the pictures between one entry and
// the next, so the order counts.
const std::vector<std::string> kSizes = {"full", "half"};  // each half as large as the one before

// The level for zstd. A new value makes all atlases again, since FingerprintOf reads the tool's
// own sources.
constexpr int kCompression = 6;

// Calls work(0) … work(count - 1) on all cores, each in a process of its own: threads would wait for each other's
// memory.
void InParallel(size_t count, const std::function<void(size_t)>& work) {
  size_t running = 0;
  bool failed = false;
  // Waits for whichever child ends first. The outcome isn't 0 after a failed exit, nor after a
  // signal.
  auto awaitOne = [&] {
    int outcome = 0;
    wait(&outcome);
    failed |= outcome != 0;
    --running;
  };
  for (size_t index = 0; index < count; ++index) {
    // hardware_concurrency may answer 0 when it doesn't know, and at least one child must be
    // allowed.
    if (running == std::max(1u, std::thread::hardware_concurrency())) awaitOne();
    pid_t child = fork();
    if (child < 0) throw std::runtime_error("cannot start another process");
    // The child must not get past this block, or it would go on with the parent's loop. _exit also
    // leaves the parent's exit handlers and copied buffers alone, so `work` has to close its own
    // files.
    if (child == 0) {
      try {
        work(index);
        _exit(0);
      } catch (const std::exception& error) {
        std::cerr << "atlas: " << error.what() << std::endl;
        _exit(1);
      }
    }
    ++running;
  }
  while (running > 0) awaitOne();
  // Thrown only after the last child has ended, so the atlases that went well are complete and
  // needn't be made again next time.
  if (failed) throw std::runtime_error("some pictures are missing, for the reasons above");
}

// The tool's own sources count too, so a change in how things are drawn or packed makes every
// atlas anew. The set sorts the files, as a directory has no fixed order. A picture ui/star at
// half scale adds "ui/star 0.500000".
std::string FingerprintOf(const Group& group, const fs::path& project) {
  Fingerprint fingerprint;
  for (const auto& entry : std::set<fs::path>(fs::directory_iterator(project / "tools/atlas"), {})) {
    fingerprint.Add(ReadFile(entry));
  }
  for (const Source& source : group.sources) fingerprint.Add(source.name + " " + std::to_string(source.scale));
  for (const fs::path& file : group.files) fingerprint.Add(ReadFile(file));
  return fingerprint.Text();
}

// Compares the second word of the first line that WriteIndex wrote. A missing or empty file fails
// to read and so counts as out of date.
bool IsUpToDate(const fs::path& index, const std::string& fingerprint) {
  std::ifstream file(index);
  std::string format, found;
  return file >> format >> found && found == fingerprint;
}

// A game that plays meanwhile finds the old file or the new one.
void WriteWhole(const fs::path& path, const std::string& bytes) {
  // Lies in the same folder, so that rename swaps the names in one step and needn't copy between
  // file systems.
  fs::path unfinished = path.string() + ".new";
  std::ofstream file(unfinished, std::ios::binary);
  file << bytes;
  // Closing writes out what is still buffered, so a full disk is noticed by the check below,
  // before the old file is replaced.
  file.close();
  if (!file) throw std::runtime_error("cannot write " + unfinished.string());
  fs::rename(unfinished, path);
}

void WritePage(const fs::path& path, const Page& page) {
  size_t size = page.pixels.size() * sizeof(uint32_t);
  // compressBound is the most that zstd can need for this size; the string is cut to the real
  // length afterwards. The pixels go in as they lie in memory, four bytes each, and their width
  // and height stand only in the index.
  std::string packed(ZSTD_compressBound(size), '\0');
  size_t packedSize = ZSTD_compress(packed.data(), packed.size(), page.pixels.data(), size, kCompression);
  if (ZSTD_isError(packedSize)) throw std::runtime_error(ZSTD_getErrorName(packedSize));
  packed.resize(packedSize);
  WriteWhole(path, packed);
}

// Pages are never written over: whoever has read the old index still finds the old pages.
std::string PageName(const std::string& atlas, const std::string& fingerprint, size_t number) {
  return atlas + '-' + fingerprint.substr(0, 8) + '-' + std::to_string(number) + ".page";
}

std::ostream& operator<<(std::ostream& out, const Box& box) {
  return out << "  " << box.left << ' ' << box.top << ' ' << box.width << ' ' << box.height;
}

// Places and pictures go by the same index. The page lines come in order, and the number after a
// picture's name counts them from 0. The words are parted by spaces, so a change in their order or
// number changes the format for whoever reads it.
void WriteIndex(const fs::path& path, const std::string& fingerprint, const std::vector<Raster>& pictures,
                const Layout& layout) {
  std::ostringstream file;
  file << "atlas " << fingerprint << '\n';
  for (size_t i = 0; i < layout.pages.size(); ++i) {
    // The path's stem is the atlas's name, which gives the same page names as in MakeAtlas.
    file << "page " << PageName(path.stem(), fingerprint, i) << ' ' << layout.pages[i].width << ' '
         << layout.pages[i].height << '\n';
  }
  for (size_t i = 0; i < pictures.size(); ++i) {
    const Raster& picture = pictures[i];
    const Place& place = layout.places[i];
    Box texels = {double(place.x), double(place.y), double(picture.width), double(picture.height)};
    file << "picture " << picture.name << ' ' << place.page << texels << picture.frame << picture.trim << ' ';
    for (double side : picture.border) file << ' ' << side;
    file << picture.opaque << ' ' << picture.hollow << '\n';
  }
  WriteWhole(path, file.str());
}

void MakeAtlas(const std::string& name, const Group& group, const fs::path& result) {
  std::vector<Raster> pictures;
  for (const Source& source : group.sources) pictures.push_back(DrawSvg(source.name, source.readSvg(), source.scale));
  for (const std::string& size : kSizes) {
    // Halves what the last round left, so "full" must have been written before its pictures are
    // replaced.
    if (size != kSizes.front()) std::transform(pictures.begin(), pictures.end(), pictures.begin(), Halved);
    Layout layout = LayOut(pictures);
    for (size_t i = 0; i < layout.pages.size(); ++i) {
      WritePage(result / size / PageName(name, group.fingerprint, i), layout.pages[i]);
    }
    // The index comes after its pages: whoever finds it finds them too, and IsUpToDate can rely on
    // it alone if a run was broken off.
    WriteIndex(result / size / (name + ".atlas"), group.fingerprint, pictures, layout);
  }
}

std::set<std::string> PagesInUse(const fs::path& folder) {
  std::set<std::string> pages;
  for (const auto& entry : fs::directory_iterator(folder)) {
    if (entry.path().extension() != ".atlas") continue;
    std::ifstream index(entry.path());
    for (std::string line, name; std::getline(index, line);) {
      std::istringstream words(line);
      // `name` first holds the line's keyword and then the page's file name.
      if (words >> name && name == "page" && words >> name) pages.insert(name);
    }
  }
  return pages;
}

bool RemoveIndexes(const fs::path& folder, const std::map<std::string, Group>& wanted) {
  bool removed = false;
  // The set takes the whole listing before anything is removed, as a directory that changes during
  // the walk may or may not show it.
  for (const fs::path& file : std::set<fs::path>(fs::directory_iterator(folder), {})) {
    if (file.extension() == ".atlas" && !wanted.contains(file.stem())) removed |= fs::remove(file);
  }
  return removed;
}

void RemovePages(const fs::path& folder, const std::set<std::string>& wanted) {
  for (const fs::path& file : std::set<fs::path>(fs::directory_iterator(folder), {})) {
    // Whatever is neither an index nor a wanted page goes, so .new files left by a broken run go
    // too.
    if (file.extension() != ".atlas" && !wanted.contains(file.filename())) fs::remove(file);
  }
}

// Makes what changed, removes what nobody wants any more.
void MakeAll(const fs::path& project, const fs::path& result) {
  fs::create_directories(result);
  // A second run waits here until the first has ended. Nothing closes the descriptor, so the lock
  // lasts as long as the process.
  int lock = open((result / ".lock").c_str(), O_CREAT | O_RDWR, 0644);
  if (lock < 0 || flock(lock, LOCK_EX) != 0) throw std::runtime_error("cannot lock " + result.string());
  std::map<std::string, Group> groups = FindGroups(project / "art", result / "drawn");
  std::map<std::string, std::set<std::string>> pages;  // a game that plays now still opens these
  bool changed = false;
  for (const std::string& size : kSizes) {
    fs::create_directories(result / size);
    // Must be read before indexes are removed here or replaced by MakeAtlas, because afterwards
    // nothing tells which pages they named.
    pages[size] = PagesInUse(result / size);
    changed |= RemoveIndexes(result / size, groups);
  }
  std::vector<std::string> stale;
  for (auto& [name, group] : groups) {
    group.fingerprint = FingerprintOf(group, project);
    // Both sizes must be current; if one is missing, both are made again.
    bool current = std::all_of(kSizes.begin(), kSizes.end(), [&](const std::string& size) {
      return IsUpToDate(result / size / (name + ".atlas"), group.fingerprint);
    });
    if (!current) stale.push_back(name);
  }
  InParallel(stale.size(), [&](size_t i) { MakeAtlas(stale[i], groups.at(stale[i]), result); });
  if (!changed && stale.empty()) return;
  for (const std::string& size : kSizes) {
    // Old and new pages both stay. If three runs in turn make pages A, B and C, the second keeps A
    // and B, and the third keeps B and C and removes A.
    pages[size].merge(PagesInUse(result / size));
    RemovePages(result / size, pages[size]);
  }
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) {
    std::cerr << "usage: tumbro-atlas PROJECT RESULT\n";
    return 2;
  }
  // Comes before InParallel forks, so every child begins with what this has set up in memory.
  PrepareToDraw();
  try {
    MakeAll(arguments[1], arguments[2]);
  } catch (const std::exception& error) {
    std::cerr << "atlas: " << error.what() << '\n';
    return 1;
  }
}
