#include "ui/widgets/fontUtils.h"

#include "tools/text.h"

#include <numeric>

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
        style.width = room.width;
        text.setStyle(style);
    }
}

void shorten(Text& text, float room) {
    if (text.width() <= room) return;
    TextStyle style = text.style();
    style.size = smallestFont;
    text.setStyle(style);
    for (std::vector<std::string> letters = ustring(text.text()); text.width() > room && letters.size() > 1;) {
        letters.pop_back();
        text.setText(std::accumulate(letters.begin(), letters.end(), std::string()) + "…");
    }
}
