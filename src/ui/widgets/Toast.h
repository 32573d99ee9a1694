// One short message that comes, stays to be read, and goes.
#pragma once
#include "engine/display/Group.h"

#include <string>

class Toast : public Group {
public:
    explicit Toast(const std::string& text);

    const std::string& text() const { return message; }
    void restart();    // it has come already, and stays as long as a new one

private:
    void show();

    const std::string message;
    double passed = 0, stays;    // ms
};
