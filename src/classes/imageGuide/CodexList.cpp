/*
 * Builds a scrolling list of cards, one block for each tier that has figures, and starts at the
 * block of the worn figure. While building, it files each card under its figure id, and the later
 * calls that select a card or hide its lock find it there. One selection frame serves the whole
 * list and moves from card to card. The test for unlocked figures decides both the order and the
 * locks, at the time of building.
 */
#include "classes/imageGuide/CodexList.h"

#include "configs/CfgManager.h"
#include "modules/player/imageGuide/ImageGuideMod.h"
#include "ui/ImageGuideUi.h"
#include "ui/widgets/PackImg.h"
#include "ui/widgets/Sprite.h"
#include "ui/widgets/animations.h"
#include "value/lists.h"

namespace {
constexpr int tiers = 3, columns = 3;
// The x is the middle of the list, which is 360 wide. The first row of cells is centred on 150 and
// so begins at 75, below the title.
constexpr float tierX = 180, titleY = 30, gridY = 150;
constexpr Size cell{110, 150};

GroupPtr selectionAround(Size card) {
    auto selection = std::make_shared<Group>();
    selection->add<Panel>(PictureName("image_guide", "card_select"), card.width, card.height);
    const auto addButterfly = [&](const char* name, float x, float y) {
        const SpritePtr butterfly = sprite().create({.sprName = name, .autoRemove = false});
        butterfly->setXY(x, y);
        butterfly->play();
        selection->insert(butterfly);
        return butterfly;
    };
    // Places are measured from the middle of the card, so -edge is its top and -side is near its
    // left edge.
    const float side = card.width / 2 - 5, edge = card.height / 2;
    addButterfly("buttterfly1", side, 40 - edge);
    const SpritePtr mirrored = addButterfly("buttterfly1", -side, edge - 40);
    // A negative scale turns the butterfly to face the other way.
    mirrored->xScale = -0.9f;
    mirrored->yScale = 0.9f;
    addButterfly("buttterfly2", -side, edge - 60);
    return selection;
}
}

// A little wider than the cards need, for the frame of the selected one.
CodexList::CodexList(const CodexOpening& opening, IsUnlocked hasFigure, Callback<const Value&> tapped)
    : ScrollView({.left = 230,
          .top = opening.pos.scrollTop,
          .width = 360,
          .height = 500,
          .bottomPadding = 20,
          .fade = "fade_lacquer"}),
      isUnlocked(std::move(hasFigure)), onTap(std::move(tapped)) {
    // Both stay 0 if the worn tier has no figures, and the list then opens at its top.
    float top = 0, wornTop = 0;
    for (int tier = 1; tier <= tiers; tier++) {
        const Value figures = imageGuideMod().getImageGuideByCharacterLv(tier, opening.activityType);
        // An empty tier gets neither a title nor a gap.
        if (figures.size() == 0) continue;
        const GroupPtr list = createImageGuideList(tier, figures);
        list->setXY(tierX, top);
        content()->insert(list);
        if (tier == opening.wearingCharacterLv) wornTop = top;
        // The next block begins below the lowest point of this one, so tiers may have any number
        // of rows.
        top += list->localBounds().yMax + opening.pos.spacingY;
    }
    // Negative, because the content has to move up for a lower block to come into view.
    scrollTo(-wornTop);
}

GroupPtr CodexList::createImageGuideList(int tier, const Value& figuresById) {
    auto list = std::make_shared<Group>();
    list->add<Panel>("row", 320.f, 38.f)->y = titleY;
    const std::string title = cfgManager().contents("CROSS_MONOPOLY")["IMAGE_GUIDE"][5][tier].text();
    list->add<Text>(title, TextStyle{.colour = {133, 70, 35}, .isBold = true})->y = titleY;

    // The figures come keyed by id; sorting and the grid need a plain list.
    const Value figures = Value::table();
    for (const auto& [id, figure] : figuresById.fields()) figures.push(figure);
    // False sorts before true, so unlocked figures lead and the item id decides among equals: an
    // unlocked 9 stands before a locked 3.
    sortBy(
        figures, [this](const Value& one) { return std::pair(!isUnlocked(one["figureId"]), one["itemId"].integer()); });

    auto grid = list->add<Group>();
    grid->y = gridY;
    // Only the first row counts, so more than three figures are placed like three: -100, 10 and
    // 120. Two stand at -50 and 60, a single one at 0.
    const float firstX = -50 * float(std::min(figures.size(), columns) - 1);
    for (int i = 0; i < figures.size(); i++) {
        // The fifth figure has i = 4, which gives column 1 of row 1. The list itself counts from
        // 1, hence i + 1 below.
        const Point at{firstX + cell.width * float(i % columns), cell.height * float(i / columns)};
        addCard(*grid, tier, figures[i + 1]["figureId"], at);
    }
    return list;
}

void CodexList::addCard(Group& grid, int tier, const Value& figureId, Point at) {
    // The lock stays null for a figure that was unlocked when the list was built; markSelected and
    // hideLock check for that.
    Card card{imageGuideUi().createSingleImageGuide(tier, figureId), nullptr};
    card.image->setXY(at.x, at.y);
    grid.insert(card.image);
    btnClick(*card.image, [this, figureId] { onTap(figureId); });
    if (!isUnlocked(figureId)) {
        card.lockImage = packImg().create({}, "image_guide", "img_lock");
        card.lockImage->setScale(0.7f);
        card.lockImage->setXY(at.x + 35, at.y + 14);    // above the name
        grid.insert(card.lockImage);
    }
    imageGuideList[figureId.text()] = std::move(card);
}

GroupPtr CodexList::cardOf(const Value& figureId) const {
    const auto found = imageGuideList.find(figureId.text());
    return found == imageGuideList.end() ? nullptr : found->second.image;
}

void CodexList::markSelected(const Value& figureId) {
    // Throws for an id without a card, so callers ask cardOf first or pass the id of a tapped
    // card.
    const auto& [image, lockImage] = imageGuideList.at(figureId.text());
    // Made at the first selection, in the size of that card, and used again for the others.
    if (!selectImageGroup) selectImageGroup = selectionAround({image->contentWidth(), image->contentHeight()});
    // Into the grid of this card, since the selected card may be in another tier and its x and y
    // count only within its own grid.
    image->parent()->insert(selectImageGroup);
    selectImageGroup->setXY(image->x, image->y);
    // The frame has just been put on top of the grid and would cover the lock.
    if (lockImage) lockImage->toFront();
}

void CodexList::hideLock(const Value& figureId) {
    if (const DisplayPtr& lockImage = imageGuideList.at(figureId.text()).lockImage) lockImage->isVisible = false;
}
