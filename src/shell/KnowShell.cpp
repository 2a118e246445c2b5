/*
 * Registers the component types of the surrounding screens with the given templates and provides
 * the skin and tutorial services.
 */
#include "shell/KnowShell.h"

#include "platform/scene/Services.h"
#include "platform/scene/Templates.h"
#include "shell/account/KnowAccount.h"
#include "shell/home/Intro.h"
#include "shell/skins/ChosenSkin.h"
#include "shell/skins/SkinSelect.h"
#include "shell/skins/SkinSelectButton.h"
#include "shell/start/LevelLoaderScreen.h"
#include "shell/start/SceneCover.h"
#include "shell/tutorial/FirstTutorial.h"

namespace tumbro {

void KnowShell(Templates& templates) {
  // Besides adding types, this provides the account's two services to Services::Current(), which
  // must already be the wanted set.
  KnowAccount(templates);
  templates.Know<Intro, LevelLoaderScreen, SceneCover, SkinSelect, SkinSelectButton>();
  Services& services = Services::Current();
  services.Provide<SkinManager>(std::make_unique<ChosenSkin>());
  services.Provide<TutorialManager>(std::make_unique<FirstTutorial>());
}

}  // namespace tumbro
