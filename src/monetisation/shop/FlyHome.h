#pragma once
#include "persistence/Reward.h"

namespace tumbro {

class Node;

// Shows something that has been paid already: it flies from the node to its counter.
void FlyHome(const Reward&, Node& from);

}  // namespace tumbro
