#pragma once

namespace tumbro {

class Node;

// What a node's picture shows, once more and below another node.
Node& CopyPicture(const Node& from, Node& parent);

// A pale copy of a brick's look, which breathes where the brick stood. It lies beside the brick and is nobody's brick.
Node& MakeGhost(const Node& brick);

}  // namespace tumbro
