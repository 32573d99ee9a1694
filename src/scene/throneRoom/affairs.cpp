/*
 * Fills three boxes of the throne room: the stores that can be raised, the ministers' memorials
 * and the training of the alliance's soldiers. Each box has a single tab whose show function reads
 * throneRoomMod and lays out a sheet, while the buttons send their requests through
 * throneRoomRequestMod. The memorial box alone has a fetch and work for each second; the other two
 * show what throneRoomMod already holds.
 */
#include "scene/throneRoom/affairs.h"

#include "enum/ITEMTYPE.h"
#include "modules/court/throneRoom/ThroneRoomRequestMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "scene/page/boxes.h"
#include "scene/page/price.h"
#include "tools/time.h"

using namespace page;

namespace {
constexpr int buildToken = 1;

// The name is used three times over: as the key into the exchequer, as the key of the shown store
// name and as the argument of the request to raise it. The capacity is the key that getCapacity
// expects.
struct Store {
    const char *name, *capacity;
    int itemType;
};
// The order matters, because showSeal finds the store by its position: the first is silver, the
// second food, the third soldiers. Reordering the entries would make a seal report the wrong
// resource.
constexpr Store stores[]{{"Treasury", "TreasuryCapacity", ITEMTYPE::SILVER},
    {"Granary", "GranaryCapacity", ITEMTYPE::FOOD}, {"Barrack", "BarrackCapacity", ITEMTYPE::SOLDIER}};

std::string text(Key key, const Value& values = {}) { return words("THRONE_ROOM", key, values); }

// The price is the server's; it is shown if the table tells it.
Action raiseButton(const Store& store, bool byItem, std::int64_t nextLevel) {
    // The price stands in the row of the level to be reached, so a store at level 3 reads row 4.
    const Value price = dataMod().getTcData("TcExchequer")[nextLevel][byItem ? "TokenCost" : "GoldCost"];
    const Value cost = byItem ? Value::list({ITEMTYPE::SPECIAL_ITEM, buildToken, price}) : goldPrice(price);
    // The action keeps a reference to the store, which holds because `stores` lives as long as the
    // program; a temporary Store passed in here would dangle by the time the button is pressed.
    // Only gold asks a question before it is spent.
    return priced(
        {.label = text(byItem ? "RAISE_BY_TOKEN" : "RAISE_BY_GOLD"),
            .run = [&store, byItem](Done done) { throneRoomRequestMod().storeLevelUp(store.name, int(byItem), done); },
            .style = byItem ? Action::main : Action::danger,
            .question = byItem ? "" : text("RAISE_QUESTION")},
        Value::list({cost}));
}

Row storeRow(const Store& store) {
    const std::int64_t level = throneRoomMod().getExchequer()[store.name]["Level"].integer();
    // The result is empty when the next level has no capacity, and that marks the highest level:
    // the row then gets a note in place of its two buttons. The 0 put in for {next} merely fills a
    // value for the HOLDS text.
    const auto next = throneRoomMod().getCapacity(store.capacity, level + 1);
    Row row{.icon = Icon::item(store.itemType, 0),
        .title = filled(textsOf("THRONE_ROOM")["STORE_NAMES"][store.name], {{"{num}", level}}),
        .detail = text(next ? "HOLDS_AND_NEXT" : "HOLDS",
            {{"{num}", amount(throneRoomMod().getCapacity(store.capacity))}, {"{next}", amount(next.value_or(0))}})};
    if (next) row.actions = {raiseButton(store, false, level + 1), raiseButton(store, true, level + 1)};
    else row.note = text("HIGHEST");
    return row;
}

void showStores(Sheet& sheet) {
    sheet.holding(ITEMTYPE::GAME_GOLD, 0);
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, buildToken);
    for (const Store& store : stores) sheet.row(storeRow(store));
}

void showSeal(const Value& reply) {
    constexpr int grows = 1, award = 4, shrinks = 8;    // each the first of three
    const std::int64_t type = reply["Memorial"]["Type"].integer();
    const Value value = reply["Memorial"]["Value"];
    // Without a value no group matches, so the seal counts as idle. `resource` indexes `stores` by
    // type minus first, so it may be called only for a group that has passed this check. Type 9 is
    // in the group from 8 to 10, and 9 - 8 = 1 gives food.
    const auto isOneOf = [&](int first) { return value && type >= first && type < first + 3; };
    const auto resource = [&](int first) { return Value::list({stores[type - first].itemType, 0, value}); };
    if (isOneOf(grows)) awardBox({.awards = Value::list({resource(grows)})});
    else if (isOneOf(award) && value.isTable()) awardBox({.awards = Value::list({value})});
    else if (!isOneOf(shrinks)) notice({.text = text("SEAL_IDLE")});
    else notice({.text = text("SEAL_LOSS", {{"{num}", amount(value)}, {"{name}", itemName(resource(shrinks))}})});
}

void showMemorials(Sheet& sheet) {
    const Value counter = throneRoomMod().getComment(), minister = counter["MinisterId"];
    sheet.whenEmpty(text("NO_MEMORIAL"));
    if (minister.integer() == 0) return;    // nobody writes yet, whatever the counter says
    sheet.status(text("WAITING"), amount(counter["Remaining"]) + "/" + amount(counter["MaxRounds"]));
    sheet.countdown(text("NEXT_MEMORIAL"), counter["ChargeAt"]);
    // With no memorial left the status and the countdown still show, but there is nobody to
    // answer.
    if (counter["Remaining"].integer() <= 0) return;
    sheet.row({.icon = Icon::minister(minister),
        .title = ministerName(minister),
        .detail = text("MEMORIAL"),
        .actions = {
            {text("SEAL"), [](const Done& done) { throneRoomRequestMod().commentSeal(done.after(showSeal)); }}}});
}

void showTraining(Sheet& sheet) {
    const Value training = throneRoomMod().getAllianceTrain();
    const auto train = [](const Done& done) { throneRoomRequestMod().trainSoldiers(withAwardBox(done, "Award")); };
    // Being outside an alliance refuses both buttons below; an empty text means no refusal.
    const std::string whyNot = allianceMod().checkInAlliance() ? "" : text("TRAINING_ALONE");
    sheet.holding(ITEMTYPE::SOLDIER, 0);
    sheet.status(text("TRAINED"), amount(training["TrainTimes"]));
    sheet.paragraph(text("TRAINING_ABOUT"));
    sheet.button({.label = text("ASK_HELP"),
        .run = [](const Done& done) { throneRoomRequestMod().getAllianceHelp(done); },
        .style = Action::plain,
        .refusal = training["IsSeek"] == 1 ? text("HELP_ASKED") : whyNot});
    const std::string restsToday = isToday(training["LastTrainTime"]) ? text("TRAINED_TODAY") : "";
    // The lack of an alliance is named before today's training, since waiting until tomorrow would
    // not help then.
    sheet.button({.label = text("TRAIN"), .run = train, .refusal = whyNot.empty() ? restsToday : whyNot});
}
}

void throneRoom::openStores() { openBox({.title = text("STORES"), .tabs = {{.show = showStores}}}); }

void throneRoom::openMemorials() {
    openBox({.title = text("MEMORIALS"),
        .tabs = {{.show = showMemorials}},
        .fetch = [](const Done& done) { throneRoomRequestMod().setThroneRoomData(done); },
        .eachSecond = [] { throneRoomMod().changeTaxation(TaxKind::memorial); }});
}

void throneRoom::openTraining() { openBox({.title = text("TRAINING"), .tabs = {{.show = showTraining}}}); }
