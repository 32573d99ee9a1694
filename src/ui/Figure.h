// A person in full or half size: a still picture that comes alive where its animation is there.
#pragma once
#include "engine/display/Group.h"

class Figure : public Group {
public:
    void showSpine();
};
using FigurePtr = std::shared_ptr<Figure>;
