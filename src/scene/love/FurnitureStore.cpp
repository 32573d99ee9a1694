#include "scene/love/FurnitureStore.h"

#include "engine/display/shapes.h"
#include "modules/social/love/LoveFurnitureMod.h"
#include "scene/love/Grip.h"
#include "scene/love/loveUi.h"
#include "tools/lists.h"
#include "ui/widgets/PopupBox.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"

using namespace love;

namespace loveUi {
namespace {
constexpr Size card{110, 132};
constexpr float gap = 8;

struct Shelf {
    const char* picture;
    Layer layer;
};
constexpr Shelf shelves[]{{"furniture_4", Layer::floor}, {"furniture_12", Layer::carpets},
    {"furniture_14", Layer::wall}, {"furniture_17", Layer::covering}};

void fitInto(DisplayObject& picture, Size room) {
    const Bounds own = picture.localBounds();
    const float scale = std::min({1.f, room.width / own.width(), room.height / own.height()});
    const Point middle = own.middle();
    picture.setScale(scale);
    picture.setXY(-middle.x * scale, -middle.y * scale);
}
}

FurnitureStore::FurnitureStore(Furnishing& furnishing, RoomEditor& hand, Callback<> save, Callback<> leave)
    : editing(furnishing), editor(hand) {
    constexpr float top = 128, buttonY = 596, bottom = 64;
    const Point middle = box.middle();
    add<Panel>("box_paper", box.width(), box.height())->setXY(middle.x, middle.y);
    add<TouchArea>(box.width(), box.height())->setXY(middle.x, middle.y);
    children().back()->onTouch([](const TouchEvent&) { return true; });
    children().back()->onTap([](const TapEvent&) { return true; });
    addText(*this, {middle.x, box.yMin + 30}, text("STORE"), {.size = 24, .colour = 3, .face = TextStyle::title});
    tabs = add<Group>();
    list = add<ScrollView>(ScrollArea{.left = box.xMin + 12,
        .top = top,
        .width = box.width() - 20,
        .height = box.yMax - bottom - top,
        .bottomPadding = gap,
        .fade = "fade_paper"});
    const auto button = [&](const std::string& label, ButtonLook::Style style, float x, Callback<> run) {
        add<Button>(
            ButtonLook{.normalType = style, .label = {.text = label, .width = 112, .height = 52}, .onRelease = run})
            ->setXY(x, buttonY);
    };
    button(page::common("CANCEL"), ButtonLook::plain, middle.x - 60, std::move(leave));
    button(text("SAVE"), ButtonLook::gold, middle.x + 60, std::move(save));
    addTabs();
    show();
}

void FurnitureStore::addTabs() {
    constexpr float side = 52, apart = 57, y = 90;
    tabs->clear();
    for (int shelf = 0; shelf < int(std::size(shelves)); shelf++) {
        const auto button = tabs->add<Group>();
        button->setXY(box.middle().x + apart * (float(shelf) - 1.5f), y);
        button->add<Panel>(shelf == tab ? "row_own" : "row", side, side);
        const auto picture = button->add<Image>(shelves[shelf].picture);
        picture->setScale(std::min((side - 10) / picture->width(), (side - 10) / picture->height()));
        btnClick(*button, [this, shelf] {
            tab = shelf;
            addTabs();
            list->scrollTo(0);
            show();
        });
    }
}

std::vector<std::int64_t> FurnitureStore::goods() const {
    std::vector<std::int64_t> ids;
    for (const Value& record : loveFurnitureMod().ofPalace().items()) {
        const Value id = record["FurnitureId"];
        const Value type = loveFurnitureMod().typeOf(id);
        const bool isListed = std::ranges::count(ids, id.integer()) > 0;
        if (type && layerOf(type) == shelves[tab].layer && !isListed) ids.push_back(id.integer());
    }
    const auto isThere = [this](std::int64_t id) { return editing.room.left(id) > 0; };
    if (shelves[tab].layer != Layer::covering) std::stable_partition(ids.begin(), ids.end(), isThere);
    return ids;
}

void FurnitureStore::show() {
    list->content()->clear();
    int place = 0;
    for (const std::int64_t id : goods()) addCard(id, place++);
}

void FurnitureStore::addCard(std::int64_t id, int place) {
    constexpr float nameY = 42, nameHeight = 44;
    const std::int64_t left = editing.room.left(id);
    const auto standing = std::ranges::find(editing.room.pieces(), id, &Piece::furnitureId);
    const bool isLaid = shelves[tab].layer == Layer::covering && standing != editing.room.pieces().end();
    const auto view = list->content()->add<Group>();
    view->setXY(
        (card.width + gap) * (float(place % 2) + 0.5f), (card.height + gap) * float(place / 2) + card.height / 2);
    view->add<Panel>(isLaid ? "row_own" : "row", card.width, card.height);
    Piece sample = standing != editing.room.pieces().end() ? *standing : editing.room.fromStore(id).value_or(Piece());
    sample.isTurned = false;
    const auto frame = view->add<Group>();
    frame->y = -20;
    const GroupPtr picture = RoomPicture::pictureOf(sample);
    fitInto(*picture, {card.width - 16, card.height - 56});
    frame->insert(picture);
    const auto name = addText(*view, {0, nameY},
        loveFurnitureMod().getFurnitureCfg(id)["Name"].text(page::common("UNKNOWN_ITEM")), {.size = 16});
    fontAdaptation(*name, {card.width - 10, nameHeight});
    if (isLaid) view->add<Image>("glyph_check", 26.f, 26.f)->setXY(38, -48);
    else if (left > 1) addText(*view, {38, -50}, "×" + std::to_string(left), {.size = 18, .colour = 3, .isBold = true});
    if (left < 1 && !isLaid) frame->alpha = name->alpha = 0.4f;

    const auto tapped = [this, id, left, isLaid,
                            number = standing != editing.room.pieces().end() ? standing->number : 0] {
        if (left > 0) editor.take(id);
        else if (!isLaid) editor.select(number);    // there it is
    };
    if (left < 1 || shelves[tab].layer == Layer::covering)
        return offerGrip(*view, {.tap = tapped, .lift = [](Point) {}, .list = list.get()});
    offerGrip(*view, {.tap = tapped,
                         .lift =
                             [this, sample](Point finger) {
                                 Piece piece = sample;
                                 piece.number = 0;
                                 piece.known = {};
                                 editor.lift(piece, finger);
                             },
                         .drag = [this](Point finger) { editor.drag(finger); },
                         .drop = [this](Point finger) { editor.drop(finger); },
                         .list = list.get()});
}
}
