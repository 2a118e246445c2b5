#pragma once

namespace tumbro {

class Templates;

// Makes this folder's components known to templates.
void KnowMotion(Templates&);

}  // namespace tumbro
