#pragma once

namespace tumbro {

class Node;

// A pale copy of a brick's look, which breathes where the brick stood. It lies beside the brick and is nobody's brick.
Node& MakeGhost(const Node& brick);

}  // namespace tumbro
