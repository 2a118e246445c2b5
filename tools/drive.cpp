// Plays the game from commands on standard input: one a line, each answered with one line of JSON.
//   echo 'start
//   shot game.png' | tumbro-drive
#include <iostream>

#include "Game.h"
#include "platform/application/DriverHost.h"

int main(int count, char** arguments) {
  tumbro::Driver::Setup setup;
  setup.options = tumbro::GameOptions();
  try {
    setup.options.Read(count, arguments);
  } catch (const std::invalid_argument& error) {
    std::cerr << error.what() << '\n';
    return 2;
  }
  tumbro::DriverHost host(setup);
  for (std::string line; std::getline(std::cin, line);) {
    if (line.find_first_not_of(" \t\r") == line.npos || line.front() == '#') continue;
    std::cout << host.Answer(line) << std::endl;
  }
  return host.Failed();
}
