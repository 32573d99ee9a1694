/*
 * Restarts the client by going back to the login scene.
 */
#include "game.h"

#include "scene/SceneManager.h"

void game::reStart() { sceneManager().goTo("scene.login.sdkScene"); }
