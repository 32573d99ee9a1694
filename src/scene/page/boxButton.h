// A button for what has no tab of its own: it opens that in a box, and shows its dot.
#pragma once
#include "scene/page/Page.h"

namespace page {
inline Action boxButton(const std::string& title, const Tab& contents) {
    return {.label = title,
        .run = [title, contents] { openBox({.title = title, .tabs = {contents}}); },
        .style = Action::plain,
        .hasDot = contents.hasDot && contents.hasDot()};
}
}
