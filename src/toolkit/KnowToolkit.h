#pragma once
namespace tumbro {

class Templates;

// Dialogs, animations and the rest of the toolkit that templates may use.
void KnowToolkit(Templates&);

}  // namespace tumbro
