// What stands behind the hub's controls: the theme's place, open or closed.
#pragma once
#include "engine/display/Group.h"

struct Edition;

namespace reusable {
struct HubTheme {
    const char *openBackground, *closedBackground;    // the second may be null
    int music;
    float enterOffset;
    const char *skinScene, *skinEmblem;    // where the art is absent
    DisplayPtr (*whileOpen)() = nullptr;
    DisplayPtr (*always)() = nullptr;
};
const HubTheme& hubThemeOf(const Edition& edition);

class Scenery : public Group {
public:
    explicit Scenery(const Edition& edition);

    void show(bool isOpen);

private:
    DisplayPtr open, closed, decoration;
};
}
