/*
 * Lowers the font size by one and measures again until the text fits or the size is down to 16.
 */
#include "tools/fontUtils.h"

void fontAdaptation(Text& text, Size room) {
    constexpr float smallest = 16;
    const auto isTooLarge = [&] {
        const Size size = text.size();
        return (room.width > 0 && size.width > room.width) || (room.height > 0 && size.height > room.height);
    };
    TextStyle style = text.style();
    while (isTooLarge() && style.size > smallest) {
        style.size--;
        text.setStyle(style);
    }
    // Only too great a width leads to wrapping; the height plays no part here.
    if (room.width > 0 && text.width() > room.width) {
        style.width = room.width;
        text.setStyle(style);
    }
}
