/*
 * Puts the pictures that a Face names into groups whose origin is their middle. Figure brings the
 * whole person to one height, portrait() lays a frame over the head, and personCard() builds on
 * portrait() without that frame, adding a panel, a name and perhaps a badge.
 */
#include "ui/Figure.h"

#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "ui/widgets/fontUtils.h"

Figure::Figure(const Face& face) {
    constexpr float height = 400;    // that of the skin's figures
    const auto picture = add<Image>(face.figure());
    // A picture 800 high is halved. One without height is left alone, as there is nothing to
    // divide by.
    if (picture->height() > 0) picture->setScale(height / picture->height());
}

GroupPtr portrait(const Face& face, float side, bool hasFrame) {
    auto group = std::make_shared<Group>();
    group->add<Image>(face.head(), side, side);
    if (hasFrame) group->add<Image>("head_frame", side, side);
    return group;
}

GroupPtr personCard(const Face& face, const std::string& name, const Value& rarity, const std::string& badge) {
    constexpr float width = 120, height = 150, nameHeight = 34;
    auto card = std::make_shared<Group>();
    // There are frames 1 to 6: no rarity gives 1, and 9 gives 6.
    card->add<Panel>("item_frame_" + std::to_string(std::clamp<std::int64_t>(rarity.integer(1), 1, 6)), width, height);
    auto head = portrait(face, 96, false);
    card->insert(head);
    head->y = -nameHeight / 2 + 2;
    // The middle of the strip lies at (150 - 34) / 2 = 58, so it ends at 75, the card's lower
    // edge.
    card->add<Panel>("panel_tip", width, nameHeight)->y = (height - nameHeight) / 2;
    auto text = card->add<Text>(name, TextStyle{.size = 18, .colour = Colour::heading});
    fontAdaptation(*text, {width - 16, nameHeight - 4});
    text->y = (height - nameHeight) / 2;
    if (!badge.empty()) {
        auto mark = card->add<Text>(
            badge, TextStyle{.size = 16, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
        // Held by its upper right corner, a longer badge grows to the left and stays on the card.
        mark->setAnchor(1, 0);
        shorten(*mark, width - 12);
        mark->setXY(width / 2 - 8, -height / 2 + 6);
    }
    return card;
}
