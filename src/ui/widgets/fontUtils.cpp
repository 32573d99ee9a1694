#include "ui/widgets/fontUtils.h"

#include "tools/text.h"

#include <numeric>

namespace {
// A single word becomes a little smaller than others rather than break.
bool isWordThatFits(Text& text, float room) {
    constexpr float smallest = 13;
    const TextStyle before = text.style();
    if (text.text().find(' ') != std::string::npos) return false;
    for (TextStyle style = before; text.width() > room && style.size > smallest; text.setStyle(style)) style.size--;
    if (text.width() <= room) return true;
    text.setStyle(before);
    return false;
}
}

void fontAdaptation(Text& text, Size room) {
    const auto isTooLarge = [&] {
        const Size size = text.size();
        return (room.width > 0 && size.width > room.width) || (room.height > 0 && size.height > room.height);
    };
    TextStyle style = text.style();
    while (isTooLarge() && style.size > smallestFont) {
        style.size--;
        text.setStyle(style);
    }
    if (room.width > 0 && text.width() > room.width) {
        if (isWordThatFits(text, room.width)) return;
        style.width = room.width;
        text.setStyle(style);
    }
}

void shorten(Text& text, float room) {
    if (text.width() <= room) return;
    TextStyle style = text.style();
    style.size = smallestFont;
    text.setStyle(style);
    if (text.width() <= room) return;
    const std::vector<std::string> letters = ustring(text.text());
    const auto keep = [&](std::size_t count) {
        std::string beginning;
        for (std::size_t i = 0; i < count; i++) beginning += letters[i];
        text.setText(beginning + "…");
    };
    std::size_t fits = 1, tooMany = letters.size();    // one letter stays in any case
    if (tooMany <= fits) return;
    while (fits + 1 < tooMany) {
        const std::size_t tried = std::midpoint(fits, tooMany);
        keep(tried);
        (text.width() <= room ? fits : tooMany) = tried;
    }
    keep(fits);
}
