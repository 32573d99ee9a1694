/*
 * Sets out what was won as a centred grid of icons, lets them pop up one after another and then
 * sends the whole group away. The constructor does the placing and play() the movement, at whose
 * end the group removes itself and calls the listener. play() needs the object to be held by a
 * shared pointer.
 */
#include "ui/AwardShow.h"

#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "modules/player/item/ItemMod.h"
#include "ui/ItemUi.h"
#include "ui/widgets/UiCommon.h"

namespace {
// What grew and is no item of the bag, such as stamina.
GroupPtr gain(const Value& entry) {
    constexpr float iconSize = 84;
    auto group = std::make_shared<Group>();
    group->add<Panel>("item_frame_1", iconSize, iconSize);
    const bool isScore = entry["AddType"].text().ends_with("score");
    group->add<Image>(isScore ? "mark_star" : "mark_potion", iconSize * 0.85f, iconSize * 0.85f);
    const Value amount = entry["Count"] ? entry["Count"] : entry["AddNum"];
    const TextStyle style{.size = 18, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline};
    // A text that reads as 0 is taken for words and shown as it is; other amounts get a plus sign
    // and separators.
    const bool isWord = amount.kind() == Value::Kind::text && amount.number() == 0;
    group->add<Text>(isWord ? amount.text() : "+" + uiCommon().numberWithSeparator(amount), style)->y =
        iconSize / 2 - 14;
    return group;
}

GroupPtr iconOf(const Value& entry) {
    // Must come before the lookup, because these entries are no items.
    if (entry["AddType"]) return gain(entry);
    const Value item = ItemMod::getItemInfoDict(entry);
    return std::make_shared<ItemIconGroup>(
        ItemIcon{.itemType = item["ItemType"], .itemId = item["ItemId"], .count = item["Count"], .notDescBox = true});
}
}

AwardShow::AwardShow(const AwardEffect& effect) : notInBag(effect.notInBag), finished(effect.listFinish) {
    constexpr float apart = 94;
    constexpr int longestRow = 8;
    setXY(effect.setX.value_or(screenMiddle.x), effect.setY.value_or(screenMiddle.y));
    for (const Value& entry : effect.itemList.items()) insert(iconOf(entry));
    // Rounds up: 10 icons make 2 rows, (10 + 7) / 8.
    const int count = int(children().size()), rows = (count + longestRow - 1) / longestRow;
    for (int i = 0; i < count; i++) {
        const int row = i / longestRow, inRow = std::min(longestRow, count - row * longestRow);
        // Each row is centred by its own length. Of 10 icons the first 8 reach from -329 to 329,
        // the last 2 stand at -47 and 47, and the rows lie at -47 and 47.
        children()[std::size_t(i)]->setXY(
            (float(i % longestRow) - float(inRow - 1) / 2) * apart, (float(row) - float(rows - 1) / 2) * apart);
    }
    // What began at the edge of the screen stays on it.
    const Bounds box = localBounds();
    // The limits put the left edge at 0 or the right edge at the screen's width. Including the
    // middle keeps them in order for clamp even if the grid is wider than the screen.
    if (!box.isEmpty())
        x = std::clamp(x, std::min(screenMiddle.x, -box.xMin), std::max(screenMiddle.x, ::contentWidth - box.xMax));
}

void AwardShow::play() {
    constexpr double between = 60, coming = 200, rest = 900, going = 300;
    constexpr Point bag{972, 572};
    constexpr float inBag = 0.3f, flight = 160;
    double delay = 0;
    for (const DisplayPtr& icon : children()) {
        icon->setScale(0.01f);
        transition().to(icon, {.xScale = 1, .yScale = 1, .time = coming, .delay = delay, .easing = Easing::outBack});
        delay += between;
    }
    auto leave = [this] {
        // Keeps the object alive after removeSelf(), which may drop the last other owner, until
        // the listener has returned.
        const auto self = shared_from_this();
        removeSelf();
        // Emptied before the call, so the listener cannot run twice.
        std::exchange(finished, {})();
    };
    // `delay` is now 60 for each icon, so 3 icons leave after 180 + 200 + 900 = 1280.
    Motion off{.alpha = 0, .time = going, .delay = delay + coming + rest, .easing = Easing::inQuad};
    if (notInBag) off.y = y - flight;
    else off.x = bag.x, off.y = bag.y, off.xScale = off.yScale = inBag;
    off.onComplete = leave;
    transition().to(shared_from_this(), std::move(off));
}
