/*
 * Builds icons, texts and buttons and adds them to the group of the caller. `addIcon` lets `drawn`
 * pick a builder by the icon's kind and then places the result; `addButton` puts a button above
 * its cost, which is made of `addFitted` and `addIcon` again. The `lookOf` functions draw nothing:
 * they join what decides the look into a text that can be compared.
 */
#include "scene/page/view/pieces.h"

#include "engine/display/Image.h"
#include "engine/display/Pictures.h"
#include "engine/display/standIns.h"
#include "modules/player/item/ItemMod.h"
#include "scene/page/view/Contents.h"
#include "scene/page/view/inEnglish.h"
#include "scene/page/words.h"
#include "tools/numbers.h"
#include "ui/ItemUi.h"
#include "ui/RoleUi.h"
#include "ui/itemMark.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/fontUtils.h"

#include <cmath>

namespace page {
namespace {
constexpr float buttonHeight = 56, costHeight = 26;

GroupPtr itemIcon(const Value& award, float side, ItemTap tap) {
    // A smaller icon, such as that of a cost with its 28, is made with `notBg`.
    constexpr float framedFrom = 40;
    constexpr std::int64_t longCount = 100000;
    const Value item = ItemMod::getItemInfoDict(award);
    const std::int64_t count = item["Count"].integer();
    auto icon = std::make_shared<ItemIconGroup>(ItemIcon{.itemType = item["ItemType"],
        .itemId = item["ItemId"],
        .width = side,
        .height = side,
        .notBg = side < framedFrom,
        .notDescBox = tap == ItemTap::passes});
    if (count > 0) {
        const TextStyle style{.size = 16, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline};
        // 99,999 is still written out, while 100,000 goes through `numericConversion`.
        const std::string shown = count < longCount ? amount(count) : numericConversion(count);
        // Counted from the icon's middle: with a side of 80 the number ends at 34, which is 6
        // before the right edge.
        addFitted(*icon, {side / 2 - 6, side / 2 - 14}, side, shown, style, 1);
    }
    return icon;
}

// A glyph is light, so it gets a ground of its colour.
GroupPtr pictureIcon(const std::string& name, float side) {
    constexpr float glyphShare = 0.56f;
    auto icon = std::make_shared<Group>();
    if (name.starts_with("glyph_")) {
        icon->add<Image>("enamel", side, side)->tint = Colour::of(pictures().skin()["pictures"][name]["colour"]);
        // Only the glyph shrinks, as its ground was added with the full side: on a ground of 50 it
        // is 28.
        side *= glyphShare;
    }
    const auto picture = icon->add<Image>(name);
    // The longer edge is brought to `side`, so the proportions stay. The 1 prevents a division by
    // zero for a picture without a size.
    picture->setScale(side / std::max({picture->width(), picture->height(), 1.f}));
    if (name.starts_with("head")) icon->add<Image>("head_frame", side, side);
    return icon;
}

// A thing, else what a tab with these words would have.
std::string pictureOf(const std::string& name) {
    // A thing is sought by one English text, a tab's picture by all that share this translation,
    // so that any of their words can match.
    if (const std::string thing = pictureOfWords(inEnglish(name)); !thing.empty()) return thing;
    const Value rule = skinRule("tab_marks", wordsInEnglish(name));
    // A result without `words` does not count as a match and gives way to the general sign.
    return rule["words"] ? rule["picture"].text() : "glyph_sign";
}

// Gives null for `none`, upon which `addIcon` adds nothing.
GroupPtr drawn(const Icon& icon, float side, ItemTap tap) {
    switch (icon.kind) {
    case Icon::Kind::item: return itemIcon(icon.what, side, tap);
    case Icon::Kind::picture: return pictureIcon(icon.what.text(), side);
    case Icon::Kind::minister: return portrait(faceOfMinister(icon.what), side);
    case Icon::Kind::consort: return portrait(faceOfConsort(icon.what), side);
    case Icon::Kind::player:
        return roleUi().roleHead({.smallHeadId = icon.what["SmallHeadId"].integer(1),
            .headFrameId = icon.what["HeadFrameId"],
            .side = side});
    case Icon::Kind::foe: return portrait(faceOfFoe(icon.what), side);
    case Icon::Kind::named: return pictureIcon(pictureOf(icon.what.text()), side);
    case Icon::Kind::none: break;
    }
    return nullptr;
}

void addCost(Group& parent, Point at, float room, const Value& cost) {
    const Value item = ItemMod::getItemInfoDict(cost);
    // Number and icon are centred as a pair. Around 0, a number 40 wide reaches from -7 to 33, and
    // the icon with its 28 from -36 to -8.
    const auto count = addFitted(parent, {at.x + costHeight / 2, at.y}, room - costHeight, amount(item["Count"]),
        {.size = 18, .colour = Colour::body, .isBold = true}, 0.5f);
    addIcon(parent, {at.x - count->width() / 2 - 2, at.y}, costHeight + 2, Icon::item(item["ItemType"], item["ItemId"]),
        ItemTap::passes);
}
}

std::string clipped(const std::string& text, std::size_t mostLetters, int mostLines) {
    std::size_t letters = 0;
    for (std::size_t at = 0; at < text.size(); at++) {
        // In UTF-8 a byte of the form 10xxxxxx continues a letter, so only the others are counted.
        const bool beginsLetter = (text[at] & 0xc0) != 0x80;
        // A letter has at most 4 bytes, so in well-formed text the count of letters ends it first.
        // The bound on bytes stops a run of continuing bytes, which would never raise that count.
        const bool isTooLong = (beginsLetter && ++letters > mostLetters) || at > 4 * mostLetters;
        // With one line allowed, "ab\ncd" becomes "ab…". A break at the very end also counts, so
        // "ab\n" gets the "…" too.
        if (isTooLong || (text[at] == '\n' && --mostLines <= 0)) return text.substr(0, at) + "…";
    }
    return text;
}

std::shared_ptr<Text> addFitted(
    Group& parent, Point at, Size room, const std::string& text, TextStyle style, float anchorX) {
    auto made = parent.add<Text>(text, style);
    made->anchorX = anchorX;
    made->setXY(at.x, at.y);
    // A height of 0 stands for a single line that is shortened to the width; the overload below
    // relies on this.
    if (room.height > 0) fontAdaptation(*made, room);
    else shorten(*made, room.width);
    return made;
}

std::shared_ptr<Text> addFitted(
    Group& parent, Point at, float room, const std::string& text, TextStyle style, float anchorX) {
    return addFitted(parent, at, Size{room, 0}, text, style, anchorX);
}

std::shared_ptr<Text> addWrapped(Group& parent, Point at, float room, const std::string& text, TextStyle style) {
    // The style is a copy, and its width and alignment are replaced whatever the caller set.
    style.width = room;
    style.align = TextStyle::left;
    auto lines = parent.add<Text>(text, style);
    lines->setAnchor(0, 0);
    lines->setXY(at.x, at.y);
    return lines;
}

void addIcon(Group& parent, Point at, float side, const Icon& icon, ItemTap tap) {
    const GroupPtr made = drawn(icon, side, tap);
    if (!made) return;
    made->setXY(at.x, at.y);
    parent.insert(made);
}

float heightOf(const Action& action) { return buttonHeight + (action.cost ? costHeight : 0); }

void addButton(Group& parent, Point at, float width, const Action& action, Callback<> pressed) {
    // `action.style` is the index, so the order here must follow the values of that enum.
    constexpr int styles[] = {ButtonLook::gold, ButtonLook::plain, ButtonLook::red};
    auto button = parent.add<Button>(ButtonLook{.normalType = styles[action.style],
        .label = {.text = action.label, .width = width},
        .onRelease = std::move(pressed)});
    // The point is the middle of button and cost together. With a cost and y = 100 the top is at
    // 59, the button's middle at 87 and that of the cost at 130.
    const float top = at.y - heightOf(action) / 2;
    button->setXY(at.x, top + buttonHeight / 2);
    // A refused action looks grey but keeps its `onRelease`, so `pressed` has to deal with the
    // refusal.
    button->setSlightGray(!action.refusal.empty());
    if (hasDot(action)) button->add<Image>("red_dot")->setXY(width / 2 - 8, 8 - buttonHeight / 2);
    if (action.cost) addCost(parent, {at.x, top + buttonHeight + costHeight / 2 + 2}, width, action.cost);
}

std::string lookOf(const Icon& icon) { return lookOfAll(icon.kind, icon.what); }

std::string lookOf(const Action& action) {
    // Only whether there is a refusal goes in, not its words, and `run` is left out: actions that
    // differ in nothing else count as alike.
    return lookOfAll(action.label, action.style, action.refusal.empty(), action.cost, action.hasDot);
}
}
