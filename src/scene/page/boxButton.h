// A button for what has no tab of its own: it opens that in a box, and shows its dot. The box closes once its contents are
// no longer shown.
#pragma once
#include "scene/page/Page.h"

namespace page {
inline Action boxButton(const std::string& title, const Tab& contents) {
    return {.label = title,
        .run =
            [title, contents] {
                const auto isOver = [isShown = contents.isShown] { return isShown && !isShown(); };
                openBox({.title = title, .tabs = {contents}, .isOver = isOver});
            },
        .style = Action::plain,
        .hasDot = contents.hasDot && contents.hasDot()};
}
}
