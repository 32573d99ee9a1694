// A page for what has no screen of its own: its name, the record it was opened with, and a way back.
#pragma once
#include "scene/Scene.h"

class PlainScene : public Scene {
public:
    PlainScene(const std::string& name, const Value& params);
};
