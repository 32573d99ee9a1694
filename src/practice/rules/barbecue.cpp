// The barbecue of the couples' palaces. Every move is judged by the rules that the screen plays by.
#include "practice/BarbecueRoom.h"
#include "practice/PracticeRule.h"
#include "practice/couplePalace.h"
#include "practice/fixedReply.h"
#include "value/lists.h"

using namespace barbecue;

namespace {
constexpr int inside = 0, closed = 1, noGamesLeft = 2;    // `EnterStatus` and `ReenterStatus`

Value book(const Court& court) { return court.state("Barbecue"); }
Value prizes(const Court& court) {
    const Value own = book(court);
    return {{"GoalScore", own["Goal"]}, {"StageList", own["Stages"]}};
}

// One counter for each `SportId`. `settle` raises it and `hasGamesLeft` adds all of them up, so
// the limit holds for the sports together.
Value countsOf(const Court& court) { return court.block("Love").make("PalaceRole").make("SportCountStat"); }

// Up to the present moment; null if there is none, or another one is meant.
BarbecueRoom* roomOf(const Court& court, const Value& wanted = {}) {
    // The book keeps the room as a shared handle and callers get a bare pointer out of it. That
    // pointer must not be used once "Room" has been cleared or replaced, unless the caller holds a
    // handle of its own.
    const auto room = book(court)["Room"].as<std::shared_ptr<BarbecueRoom>>();
    // A null `wanted` skips the comparison, so the callers that know no id get whichever room is
    // there.
    if (!room || (wanted && wanted != (*room)->id)) return nullptr;
    (*room)->advance();
    return room->get();
}

// Games are counted when they are settled and not when they are entered, so a game that is quit
// costs nothing. Without a row or value in the table the limit falls back to 3.
bool hasGamesLeft(const Court& court) {
    constexpr int usualLimit = 3;
    const Value row = findRecord(court.tables()["ConfigEnvSet"], {{"EnvKey", "CrossCoupleSportCountLimit"}});
    std::int64_t played = 0;
    for (const Value& count : countsOf(court).items()) played += count.integer();
    return played < row["EnvValue"].integer(usualLimit);
}

// One or two of the guests, in turn.
Value guestsOf(const Court& court, std::int64_t game) {
    const Value all = book(court)["Guests"], coming = Value::table();
    // Lists count from 1, hence the + 1 after the remainder. With four guests, game 1 brings
    // numbers 2 and 3, game 2 number 3 alone, and game 3 numbers 4 and 1.
    for (std::int64_t i = 0; i <= game % 2; i++) coming.push(all[(game + i) % all.size() + 1]);
    return coming;
}

// The room's own state, joined by what the client needs to show the people: the player from his
// role, the guests from the book. Both ways in, `enterRoom` and `enterAgain`, answer with it and
// add their own status.
Value welcome(const Court& court, const BarbecueRoom& room) {
    const Value reply = room.state(prizes(court)), roles = Value::record({});
    roles.set(room.self, picked(court.block("TbRole"), {"NickName", "SmallHeadId"}));
    // The book lists all who might come, so those who do not cook in this room are left out.
    for (const Value& guest : book(court)["Guests"].items())
        if (room.game.kitchen().cooks.contains(guest["RoleGuid"].text())) roles.set(guest["RoleGuid"].text(), guest);
    reply.set("ClientShowRoleDict", roles);
    return reply;
}

// Pays for a game that is over, once.
Value settle(const Court& court, const BarbecueRoom& room) {
    // The points pick the stage, and the stage holds both the awards and the Prosperity that are
    // paid below.
    const Value stages = book(court)["Stages"], stage = stages[lastReached(stages, "Score", room.points())];
    const Value palace = court.block("Love")["Palace"], reply{{"SportId", room.sportId}};
    reply.set("AwardList", court.give(stage["AwardList"]));
    // `palaceId` was noted on entering. If the couple has another palace by now, the awards are
    // still given, but no Prosperity is added and the reply does not mention it.
    if (isSameId(palace["PalaceId"], room.palaceId))
        reply.set("Prosperity", palace.add("Prosperity", stage["Prosperity"].integer()));
    countsOf(court).add(room.sportId.text(), 1);
    // This must stay behind the other steps: clearing the handle may destroy the object that
    // `room` refers to, and `sportId` is still read just above. It is also what keeps a game from
    // being paid for twice.
    book(court).set("Room", {});
    return reply;
}

// The common path of all moves. Callers fill in kind, subject and time, and the stove is added
// here from the request. The kitchen decides, a false answer becomes the caller's `refusal`, and
// success returns the player's new state.
Value judged(const Court& court, const Value& fields, Move move, const char* refusal) {
    BarbecueRoom* room = roomOf(court, fields["SportUuid"]);
    if (!room || room->status() != BarbecueRoom::running) return Court::refusal("This game is over.");
    move.stove = int(fields["StoveId"].integer());
    if (!room->game.judge(room->self, move)) return Court::refusal(refusal);
    return {{"SportRole", room->roleState()}};
}

// For moves whose request brings no time. `roomOf` advances the room first, so this is the game's
// present. The 0 without a room has no effect, as `judged` refuses such a move before it looks at
// the time.
Ms nowIn(const Court& court) {
    const BarbecueRoom* room = roomOf(court);
    return room ? room->game.now() : 0;
}

// One that has begun can be entered again until it is paid for.
const BarbecueRoom* begun(const Court& court, const Value& wanted = {}) {
    // A game that is over counts as begun, too. A room that still waits does not, so `enterHall`
    // does not offer it and `enterRoom` puts a new one in its place.
    const BarbecueRoom* room = roomOf(court, wanted);
    return room && room->status() != BarbecueRoom::waiting ? room : nullptr;
}

const PracticeRule enterHall(22065, [](Court& court, const Value&) -> Value {
    const BarbecueRoom* room = begun(court);
    return {{"SportUuid", room ? Value(room->id) : Value()}, {"StageList", book(court)["Stages"]},
        {"SportCountStat", countsOf(court)}};
});

const PracticeRule enterRoom(22066, [](Court& court, const Value& fields) -> Value {
    if (begun(court)) return {{"EnterStatus", closed}};
    if (!hasGamesLeft(court)) return {{"EnterStatus", noGamesLeft}, {"SportCountStat", countsOf(court)}};
    // Counts the rooms opened, including those that are quit later, so it differs from the counts
    // that limit the player. It gives the room its id, such as "b7", and decides which guests
    // come.
    const std::int64_t game = book(court).add("Games", 1).integer();
    std::vector<std::string> guests;
    for (const Value& guest : guestsOf(court, game).items()) guests.push_back(guest["RoleGuid"].text());
    const auto room =
        std::make_shared<BarbecueRoom>("b" + std::to_string(game), court.block("TbRole")["RoleGuid"].text(), guests);
    // Both ids are noted for `settle`, whose requests do not bring them.
    room->palaceId = fields["PalaceId"];
    room->sportId = fields["SportId"];
    book(court).set("Room", Value::handle(room));
    const Value reply = welcome(court, *room);
    reply.set("EnterStatus", inside);
    return reply;
});

const PracticeRule enterAgain(22071, [](Court& court, const Value& fields) -> Value {
    const BarbecueRoom* room = begun(court, fields["SportUuid"]);
    if (!room) return {{"ReenterStatus", closed}};
    const Value reply = welcome(court, *room);
    reply.set("ReenterStatus", inside);
    return reply;
});

const PracticeRule quit(22067, [](Court& court, const Value& fields) {
    // The room goes whatever its status, without pay and without being counted.
    if (roomOf(court, fields["SportUuid"])) book(court).set("Room", {});
    return Value::table();
});

const PracticeRule beReady(22068, [](Court& court, const Value& fields) -> Value {
    BarbecueRoom* room = roomOf(court, fields["SportUuid"]);
    if (!room) return Court::refusal("This room is closed.");
    room->isReady = true;
    return Value::table();
});

const PracticeRule start(22069, [](Court& court, const Value& fields) {
    BarbecueRoom* room = roomOf(court, fields["SportUuid"]);
    return room && room->start() ? Value::table() : Court::refusal("Not everybody is ready.");
});

const PracticeRule sync(22091, [](Court& court, const Value& fields) {
    const BarbecueRoom* room = roomOf(court, fields["SportUuid"]);
    return room ? room->state(prizes(court)) : Court::refusal("This game is over.");
});

const PracticeRule cookFood(22072, [](Court& court, const Value& fields) {
    // Cooking and turning happen at the moment that the client names in `AddTime`. Seasoning,
    // discarding and reserving take the room's own clock from `nowIn` instead.
    const Move move{.kind = Move::cook, .what = int(fields["FoodId"].integer()), .at = fields["AddTime"].integer()};
    return judged(court, fields, move, "This stove is taken.");
});

const PracticeRule turnFood(22073, [](Court& court, const Value& fields) {
    const Move move{.kind = Move::turn, .what = int(fields["SideType"].integer()), .at = fields["AddTime"].integer()};
    return judged(court, fields, move, "This cannot be turned.");
});

const PracticeRule season(22074, [](Court& court, const Value& fields) {
    const Move move{.kind = Move::season, .what = int(fields["SpiceId"].integer()), .at = nowIn(court)};
    // A successful move would return "SportRole" as well. Picking these two fields drops it and
    // still lets a refusal through.
    return picked(judged(court, fields, move, "It has this spice already."), {"Stat", "Info"});
});

const PracticeRule serve(22075, [](Court& court, const Value& fields) {
    const BarbecueRoom* room = roomOf(court, fields["SportUuid"]);
    // The request tells two times, one for each side, and `momentOf` turns them into the single
    // moment that a move needs. If there is no room or no such moment, the move carries -1.
    const auto moment = room ? room->game.momentOf(room->self, int(fields["StoveId"].integer()),
                                   fields["FrontTime"].integer(), fields["VersoTime"].integer())
                             : std::nullopt;
    const Move move{.kind = Move::serve, .what = int(fields["OrderId"].integer()), .at = moment.value_or(-1)};
    return judged(court, fields, move, "This dish cannot be served any more.");
});

const PracticeRule discard(22076, [](Court& court, const Value& fields) {
    return judged(court, fields, {.kind = Move::discard, .at = nowIn(court)}, "This stove is empty.");
});

const PracticeRule reserve(22077, [](Court& court, const Value& fields) {
    const Move move{.kind = Move::reserve, .what = int(fields["OrderId"].integer()), .at = nowIn(court)};
    return picked(judged(court, fields, move, "Somebody else was faster."), {"Stat", "Info"});
});

const PracticeRule settleGame(22070, [](Court& court, const Value& fields) {
    // After `settle` the room is gone, so a repeated request finds nothing here and is refused.
    const BarbecueRoom* room = roomOf(court, fields["SportUuid"]);
    return room && room->status() == BarbecueRoom::over ? settle(court, *room)
                                                        : Court::refusal("There is nothing to settle.");
});

// A game that ended while the player was away is paid for when he comes home.
const PracticeRule comeHome(22042, [](Court& court, const Value& fields) {
    const BarbecueRoom* room = roomOf(court);
    // A game that is still running is left alone, and the award stays null.
    const Value award = room && room->status() == BarbecueRoom::over ? settle(court, *room) : Value();
    const Value reply = fixedReplies::booked(court, 22042, fields);
    reply.merge({{"ClientShowRoleDict", couplePalace::peopleAtHome(court)}, {"SportAwardDict", award}});
    if (const Value ofRank = court.block("Love")["RankAwards"]; ofRank.size() > 0) {
        // The stored list is emptied on the next line, so a copy is given. Clearing it is what
        // keeps these awards from being paid at the next homecoming.
        reply.set("RankAwardList", court.give(ofRank.copy()));
        ofRank.clear();
    }
    return reply;
});
}
