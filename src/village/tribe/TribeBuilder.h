// Makes a tribe's scene objects from the table "TribesData" and the templates "village/Tribe" and "village/Building".
#pragma once
namespace tumbro {

class Node;
class Tribe;
struct TribeData;

// Its node's origin is the land's upper left corner.
Tribe& BuildTribe(const TribeData&, Node& parent);

}  // namespace tumbro
