/*
 * Runs a palace room in two states: the hall, where it is looked at, and the workshop, where it is
 * furnished. `editing` decides between them, and null means the hall. A timer either polls the
 * palace data through look() or passes the tick to the furnishing session. Furnishing starts from
 * the answer to a request, which fills `tools` with the editor and the store. It ends in
 * endEditing(), which leads back to showHall().
 */
#include "scene/love/PalaceRoomView.h"

#include "engine/Loop.h"
#include "enum/CHAT.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/chat/ChatShieldMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/LovePalaceRequestMod.h"
#include "scene/chat/lines.h"
#include "scene/love/loveUi.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/playground.h"

namespace loveUi {
namespace {
// The workshop ends at x = 876 - 8 = 868, so the fitted room stays clear of the store.
constexpr Bounds hall{24, 16, 1112, 632}, workshop{8, 16, FurnitureStore::box.xMin - 8, 632};

void speak() {
    page::pickText({.title = text("SPEAK"), .placeholder = text("SPEAK_HINT"), .mostLetters = 80},
        [](const std::string& words) { chatMod().sendMsg({.content = words, .channel = CHAT::PALACE}); });
}
}

void enterRoom() { openView<PalaceRoomView>(); }

PalaceRoomView::PalaceRoomView()
    : picture(std::make_shared<RoomPicture>()), people(*picture), palaceId(lovePalaceMod().getShowPalaceId()) {
    // `hand` is empty before the first furnishing and, being weak, does not keep an old editor
    // alive. In the hall there is then nothing to deselect.
    const GroupPtr ground = addPlayground(*group(), [this] {
        if (const auto editor = hand.lock()) editor->select(0);
    });
    ground->add<Image>("scene_room")->setXY(screenMiddle.x, screenMiddle.y);
    ground->insert(picture);
    menu = group()->add<Group>();
    tools = group()->add<Group>();
    stackPopup().takeBackKey(group(), [this] { goBack(); });
    hear("chat_get_newMsg", [this](const Value& news) { hearChat(news["MsgList"]); });
    // While the room is furnished the menu stays empty; building it here would put the hall's
    // buttons among the tools.
    hear("update_palace_construction_value", [this](const Value&) {
        if (!editing) addMenu();
    });
    // Needs `menu`, which addMenu() clears and fills.
    showHall();
    group()->onFrame([](double) { loop().keepPace(); });
    constexpr double glance = 1000;
    group()->performWithDelay(
        glance, [this] { editing ? editing->eachSecond() : look(); }, 0);
}

// The hall

void PalaceRoomView::showHall() {
    look();
    addMenu();
}

void PalaceRoomView::look() {
    if (!isSameId(palaceId, lovePalaceMod().getShowPalaceId())) return close();    // the player was sent home
    const love::Room room = love::roomOfPalace();
    // The sign keeps sizes apart: 1 by 12 gives "1+12" and 11 by 2 gives "11+2", which would
    // otherwise both read "112".
    const std::string now = room.layout().json() + std::to_string(room.width()) + "+" + std::to_string(room.length());
    if (now != shownRoom) {
        picture->show(room);
        picture->settle(hall);    // it may have grown
    }
    shownRoom = now;
    // Called on each look, even when the picture is kept, since people come and go without a
    // change of layout. RoomPeople makes its own comparison.
    people.show(room);
}

void PalaceRoomView::addMenu() {
    constexpr float right = 1076, apart = 104, lowest = 560;
    menu->clear();
    const Value record = lovePalaceMod().getTbCrossCouplePalace();
    const auto plate = menu->add<Panel>("panel_tip", 280.f, 76.f);
    plate->setXY(164, 56);
    addText(*menu, {164, 42}, record["PalaceName"].text(text("PALACE")),
        {.size = 24, .colour = Colour::heading, .face = TextStyle::title});
    addText(*menu, {164, 72},
        page::common("LEVEL", {{"{num}", page::amount(lovePalaceMod().getCurPalaceCfgByProsperity()["PalaceLv"])}}) +
            " · " + text("PROSPERITY") + " " + page::amount(record["Prosperity"]),
        {.size = 18, .colour = Colour::body});
    const auto button = [&](Point at, const char* glyph, const std::string& label, Callback<> run) {
        menu->add<Button>(
                ButtonLook{.label = {.text = label, .width = 120}, .glyph = glyph, .onRelease = std::move(run)})
            ->setXY(at.x, at.y);
    };
    button({right, 56}, "glyph_back", "", [this] { goBack(); });
    button({right, lowest}, "glyph_house", text("HOUSEHOLD"), [this] { close(); });
    button({right, lowest - apart}, "glyph_chat", text("SPEAK"), speak);
    if (isAtHome()) button({60, lowest}, "glyph_hammer", text("FURNISH"), [this] { askToEdit(); });
}

// Takes words of the palace channel that belong to this palace and are not shielded.
// RoomPeople::say() drops those of a speaker who does not stand in the room.
void PalaceRoomView::hearChat(const Value& messages) {
    constexpr std::size_t longestWords = 120;
    for (const Value& message : messages.items())
        if (message["Channel"] == CHAT::PALACE && message["MessageId"] == lovePalaceMod().getCurrentChatPalaceId() &&
            !chatShieldMod().hides(message))
            people.say(message["RoleGuid"].text(), ChatMod::excerpt(chatDialog::wordsOf(message), longestWords));
}

// Furnishing

void PalaceRoomView::askToEdit() {
    // A second tap does nothing while the first request is open.
    if (!asking.isOpen()) lovePalaceRequestMod().requestEditPalace(asking.answer([this](const Value&) { edit(); }));
}

void PalaceRoomView::edit() {
    // Made before the editor and the store, as both keep a reference to it.
    editing = std::make_unique<love::Furnishing>();
    people.hide();
    menu->clear();
    const auto editor = tools->add<RoomEditor>(*editing, *picture);
    hand = editor;
    // The same box is where the store is drawn and where a dropped piece counts as put away.
    editor->store = FurnitureStore::box;
    const auto store = tools->add<FurnitureStore>(
        *editing, *editor, [this] { save(); }, [this] { goBack(); });
    // Set after the editor's constructor has shown the room once, so merely opening the workshop
    // does not call keep().
    editor->changed = [this, store = store.get()] {
        editing->keep();
        store->show();
    };
    constexpr float hintWidth = 300;
    addText(*tools, {hintWidth / 2 + 16, 590}, text("FURNISH_HINT"),
        {.size = 18, .colour = Colour::onPicture, .width = hintWidth, .outline = Colour::outline});
    picture->settle(workshop);
    if (editing->isChanged()) uiCommon().prompt(text("UNSAVED_ROOM"));
}

void PalaceRoomView::save() {
    const auto mask = page::waitingMask();    // until the request has ended: what is changed meanwhile would be lost
    // The callback holds a share of the mask, which outlives this method's own.
    editing->save(whileOpen([this, mask] { endEditing(); }));
}

// The tools go before `editing`, because they refer to it. `shownRoom` is emptied so that look()
// draws again even if the palace's layout is what it was: the picture may still show changes that
// were not saved.
void PalaceRoomView::endEditing() {
    tools->clear();
    editing->end();
    editing = nullptr;
    shownRoom.clear();
    showHall();
}

void PalaceRoomView::goBack() {
    if (!editing) return close();
    if (editing->isSaving()) return;
    if (!editing->isChanged()) return endEditing();
    // The answer comes later, when a save may have begun or the furnishing may have ended, so both
    // are asked again.
    page::question({.title = text("FURNISH"), .text = text("NOT_SAVED"), .confirm = whileOpen([this] {
                        if (editing && !editing->isSaving()) endEditing();
                    })});
}
}
