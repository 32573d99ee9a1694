/*
 * Shows who has joined, how to play, and one button that changes with the state of the room. The
 * constructor builds the fixed parts and then calls show(), which can be repeated whenever the
 * game has news. It rebuilds the seats and the button only if their content differs. A press goes
 * through goOn(), which sends a request and syncs the game on its answer. The game is held by
 * reference and has to outlive the room.
 */
#include "scene/barbecue/WaitingRoom.h"

#include "scene/barbecue/FoodPicture.h"
#include "ui/widgets/PopupBox.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"

namespace barbecue {
namespace {
constexpr Point middle{screenMiddle.x, 322};
constexpr Size paper{860, 500};

bool isReady(const Value& player) { return player["IsReady"].integer() != 0; }
}

WaitingRoom::WaitingRoom(PlayedGame& played) : game(played) {
    add<Panel>("box_paper", paper.width, paper.height)->setXY(middle.x, middle.y);
    addRibbon(*this, {middle.x, middle.y - paper.height / 2}, text("TITLE"));
    addLessons();
    // Must exist before show(), which fills it.
    seats = add<Group>();
    show();
}

void WaitingRoom::addLessons() {
    constexpr float apart = 200, y = 170;
    constexpr Size textRoom{176, 76};
    const auto lesson = [&](int number, const GroupPtr& picture) {
        // Lessons count from 1 to 4 and lie at -300, -100, 100 and 300 from the middle.
        const float x = middle.x + apart * (float(number) - 2.5f);
        add<Panel>("row", 188.f, 168.f)->setXY(x, y + 24);
        picture->setXY(x, y - 10);
        insert(picture);
        fontAdaptation(*addText(*this, {x, y + 66}, page::filled(page::textsOf("BARBECUE")["LESSONS"][number]),
                           {.size = 18, .width = textRoom.width}),
            textRoom);
    };
    const auto food = [](Ms onFire) {
        auto group = std::make_shared<Group>();
        group->add<FoodPicture>(1, onFire);
        return group;
    };
    lesson(1, food(0));
    lesson(2, food(goldenFrom));
    const auto spices = std::make_shared<Group>();
    // Spice 2 is in the middle, with 1 at -46 and 3 at 46, so the row is centred for a spiceCount
    // of 3.
    for (int spice = 1; spice <= spiceCount; spice++)
        spices->add<Image>("barbecue_spice_" + std::to_string(spice))->x = 46.f * float(spice - 2);
    lesson(3, spices);
    const auto ticket = std::make_shared<Group>();
    ticket->add<Image>("barbecue_ticket", 78.f, 75.f);
    ticket->add<Image>("barbecue_food_1_done", 60.f, 32.f);
    lesson(4, ticket);
}

void WaitingRoom::addSeats(const Value& players) {
    constexpr float apart = 190, y = 356, side = 84;
    seats->clear();
    // One player sits in the middle; three start 190 to the left of it.
    float x = middle.x - apart * float(players.size() - 1) / 2;
    for (const Value& player : players.items()) {
        const GroupPtr head = portraitOf(player["RoleGuid"], side);
        head->setXY(x, y);
        seats->insert(head);
        if (isReady(player)) seats->add<Image>("stamp_done", 50.f, 50.f)->setXY(x + 40, y + 20);
        const std::string name = personOf(player["RoleGuid"])["NickName"].text();
        shorten(*addText(*seats, {x, y + 60}, name, {.size = 18, .isBold = true}), apart - 8);
        x += apart;
    }
}

void WaitingRoom::show() {
    const Value players = game.players();
    // The whole list is compared as JSON, so a changed IsReady redraws the seats just as a
    // newcomer does.
    if (const std::string now = players.json(); now != shown) {
        shown = now;
        addSeats(players);
    }
    // A player who isn't in the list counts as not ready and is offered READY.
    bool areAllReady = true, amReady = false;
    for (const Value& player : players.items()) {
        areAllReady = areAllReady && isReady(player);
        if (isSameId(player["RoleGuid"], game.selfId())) amReady = isReady(player);
    }
    const std::string wanted = text(!amReady ? "READY" : areAllReady ? "START" : "WAIT");
    // The grey look follows from the same two flags as the label, so a button that stays is still
    // right.
    if (wanted == label) return;
    label = wanted;
    if (button) button->removeSelf();
    button = add<Button>(ButtonLook{.label = {.text = label, .width = 240}, .onRelease = [this] { goOn(); }});
    button->setXY(middle.x, middle.y + paper.height / 2 - 56);
    button->setSlightGray(amReady && !areAllReady);
}

void WaitingRoom::goOn() {
    // Grey means waiting for others; a press then just repeats the label as a prompt.
    if (button->isGray()) return uiCommon().prompt(label);
    // One request at a time: presses are ignored until the last one is done.
    if (asking.isOpen()) return;
    const auto look = asking.answer([this](const Value&) { game.sync(); });
    // The label tells what was offered: READY reports the player ready, START starts the game.
    if (label == text("READY")) loveBarbecueMod().readyGameRoom(game.room(), look);
    else loveBarbecueMod().startGame(game.room(), look);
}
}
