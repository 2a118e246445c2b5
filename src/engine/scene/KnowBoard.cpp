/*
 * Makes the board's component types known to the templates in one call; a further component that
 * templates are to use on the board has to join the list here.
 */
#include "engine/scene/KnowBoard.h"

#include "engine/scene/BoardLife.h"
#include "engine/scene/BoardMonsterCustomize.h"
#include "engine/scene/BoosterIcon.h"
#include "engine/scene/BrickBody.h"
#include "engine/scene/BrickFace.h"
#include "engine/scene/BrickGrip.h"
#include "engine/scene/GameView.h"
#include "engine/scene/MonsterPart.h"
#include "engine/scene/RisingPointText.h"
#include "platform/scene/Templates.h"

namespace tumbro {

void KnowBoard(Templates& templates) {
  templates.Know<BoardLife, BoardMonsterCustomize, BoosterIcon, BrickBody, BrickFace, BrickGrip, GameView, MonsterPart,
                 RisingPointText>();
}

}  // namespace tumbro
