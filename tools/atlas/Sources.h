#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

// A picture to be drawn: its name in the game, and where its SVG text comes from.
struct Source {
  std::string name;
  double scale = 1;
  std::function<std::string()> readSvg;
};

// One line of atlases.txt's result: the pictures that share pages.
struct Group {
  std::vector<Source> sources;
  std::vector<std::filesystem::path> files;  // everything the pictures are made from
  std::string fingerprint;                   // of their contents
};

std::string ReadFile(const std::filesystem::path& path);

// Finds every picture of the art folder and sorts it into the groups of atlases.txt. What scripts draw is kept in
// `drawn`.
std::map<std::string, Group> FindGroups(const std::filesystem::path& art, const std::filesystem::path& drawn);
