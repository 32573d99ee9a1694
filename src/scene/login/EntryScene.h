// A screen from which the player enters the game. Once the server knows the role, the rest of the way needs nobody.
#pragma once
#include "scene/Scene.h"

class EntryScene : public Scene {
protected:
    EntryScene();
};
