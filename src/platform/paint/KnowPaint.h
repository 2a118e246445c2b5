#pragma once

namespace tumbro {

class Templates;

void KnowPaint(Templates&);

}  // namespace tumbro
