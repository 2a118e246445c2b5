// Places nodes by their parent's edges, or by the size they shall show, whatever their anchors are.
#pragma once
#include "platform/paint/Painter.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Holds the node at that edge of its parent, this far inside, with this width (at the left or right) or height.
void SetInset(Node&, Side, float inset, float length);
// The size it has after stretching; its anchors stay.
void SetWidth(Node&, float);
void SetHeight(Node&, float);

}  // namespace tumbro
