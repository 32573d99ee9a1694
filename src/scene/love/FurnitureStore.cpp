/*
 * Shows the furniture of the palace on four shelves, from which pieces go into the room being
 * edited. wares reads the open shelf out of the palace's records and the room, show turns it into
 * cards, and a tap or a drag on a card is passed to the editor. The counts on the cards are those
 * of the moment they were built, so show has to run again after the room has changed.
 */
#include "scene/love/FurnitureStore.h"

#include "engine/display/shapes.h"
#include "modules/social/love/LoveFurnitureMod.h"
#include "scene/love/loveUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/Grip.h"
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
    // Never enlarged: a 200 by 100 picture in a room of 94 by 76 is scaled by 0.47. The shift then
    // puts its middle on the parent's origin, wherever its own origin lies.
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
    // The handlers below are hung on the last child, so nothing may be added between this line and
    // them.
    add<TouchArea>(box.width(), box.height())->setXY(middle.x, middle.y);
    children().back()->onTouch([](const TouchEvent&) { return true; });
    children().back()->onTap([](const TapEvent&) { return true; });
    addText(*this, {middle.x, box.yMin + 30}, text("STORE"),
        {.size = 24, .colour = Colour::heading, .face = TextStyle::title});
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
    openTab(0);
}

void FurnitureStore::openTab(int shelf) {
    tab = shelf;
    // Emptied before wares is asked, which sorts by it. The ids with pieces left are then fixed
    // until a tab is opened again, so a card does not jump back when its last piece goes into the
    // room.
    leading.clear();
    for (const Ware& ware : wares())
        if (ware.left > 0) leading.insert(ware.piece.furnitureId);
    addTabs();
    list->scrollTo(0);
    show();
}

void FurnitureStore::addTabs() {
    constexpr float side = 52, apart = 57, y = 90;
    tabs->clear();
    for (int shelf = 0; shelf < int(std::size(shelves)); shelf++) {
        const auto button = tabs->add<Group>();
        // 1.5 is the middle of the indices 0 to 3, which puts the tabs 28.5 and 85.5 to either
        // side; another shelf would shift it.
        button->setXY(box.middle().x + apart * (float(shelf) - 1.5f), y);
        button->add<Panel>(shelf == tab ? "row_own" : "row", side, side);
        const auto picture = button->add<Image>(shelves[shelf].picture);
        picture->setScale(std::min((side - 10) / picture->width(), (side - 10) / picture->height()));
        btnClick(*button, [this, shelf] { openTab(shelf); });
    }
}

std::vector<FurnitureStore::Ware> FurnitureStore::wares() const {
    const Layer layer = shelves[tab].layer;
    std::vector<Ware> all;
    std::set<std::int64_t> listed;
    for (const Value& record : loveFurnitureMod().ofPalace().items()) {
        const std::int64_t id = record["FurnitureId"].integer();
        const auto piece = editing.room.sample(id);
        // Records the room has no sample for are passed over, as are other layers and an id listed
        // already, so several records of one id make one card.
        if (!piece || piece->layer() != layer || !listed.insert(id).second) continue;
        const auto standing = std::ranges::find(editing.room.pieces(), id, &Piece::furnitureId);
        // 0 stands for none in the room, so no piece may bear that number; of several alike, the
        // first found is meant.
        const int number = standing == editing.room.pieces().end() ? 0 : standing->number;
        all.push_back({*piece, editing.room.left(id), number, number && layer == Layer::covering});
    }
    const auto isLeading = [this](const Ware& ware) { return leading.contains(ware.piece.furnitureId); };
    // Records A, B, C with just B and C in `leading` come out as B, C, A; coverings keep the order
    // of the records.
    if (layer != Layer::covering) std::stable_partition(all.begin(), all.end(), isLeading);
    return all;
}

void FurnitureStore::show() {
    list->content()->clear();
    int place = 0;
    for (const Ware& ware : wares()) addCard(ware, place++);
}

void FurnitureStore::addCard(const Ware& ware, int place) {
    constexpr float nameY = 42, nameHeight = 44, pictureY = -20, faint = 0.4f;
    const auto view = list->content()->add<Group>();
    // Two to a row: place 0 is centred at 59, 66 and place 3 at 177, 206.
    view->setXY(
        (card.width + gap) * (float(place % 2) + 0.5f), (card.height + gap) * float(place / 2) + card.height / 2);
    view->add<Panel>(ware.isLaid ? "row_own" : "row", card.width, card.height);
    const auto frame = view->add<Group>();
    frame->y = pictureY;
    const GroupPtr picture = RoomPicture::pictureOf(ware.piece);
    fitInto(*picture, {card.width - 16, card.height - 56});
    frame->insert(picture);
    const Value title = loveFurnitureMod().getFurnitureCfg(ware.piece.furnitureId)["Name"];
    const auto name = addText(*view, {0, nameY}, title.text(page::common("UNKNOWN_ITEM")), {.size = 16});
    fontAdaptation(*name, {card.width - 10, nameHeight});
    const Point corner{38, -49};
    // A laid covering is ticked whatever is left; otherwise more than one piece shows the count,
    // exactly one shows nothing, and none makes the card faint.
    if (ware.isLaid) view->add<Image>("glyph_check", 26.f, 26.f)->setXY(corner.x, corner.y);
    else if (ware.left > 1)
        addText(
            *view, corner, "×" + std::to_string(ware.left), {.size = 18, .colour = Colour::heading, .isBold = true});
    else if (ware.left < 1) frame->alpha = name->alpha = faint;
    offer(*view, ware);
}

void FurnitureStore::offer(DisplayObject& view, const Ware& ware) {
    const auto tapped = [this, ware] {
        if (ware.left > 0) editor.take(ware.piece.furnitureId);
        else if (!ware.isLaid) editor.select(ware.standing);    // there it is
    };
    Grip grip{.tap = tapped, .lift = [](Point) {}, .list = list.get()};
    // Coverings are taken by a tap alone, and cards with nothing left keep the empty `lift`.
    if (ware.left > 0 && ware.piece.layer() != Layer::covering) {
        grip.lift = [this, piece = ware.piece](Point finger) { editor.lift(piece, finger); };
        grip.drag = [this](Point finger) { editor.drag(finger); };
        grip.drop = [this](Point finger) { editor.drop(finger); };
    }
    offerGrip(view, grip);
}
}
