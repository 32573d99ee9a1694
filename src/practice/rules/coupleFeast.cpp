// Feasts of couples. The partner agrees to the player's own after a moment, in which it can still be called off. If that
// happens a second time, the partner asks for a divorce. Once it is open, guests come one after another.
#include "engine/Timer.h"
#include "enum/ITEMTYPE.h"
#include "enum/loveCfg.h"
#include "practice/PracticeRule.h"
#include "practice/day.h"
#include "practice/fixedReply.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace loveCfg::FEAT_STATUS;

namespace {
// A feast moves through the couple's block: propose takes its price and puts it in Reserved, a
// timer has agree move it to Feast and open it, and tellOfCouple ends it once its time is up. The
// timers are not cancelled, so agree and arrive look the feast up again by its id and do nothing
// if it is gone. Gifts and heat are counted in a room kept by that id, from which the gift records
// and the couple's awards are made.
constexpr int couplePush = 2204, feastPush = 2205, giftPush = 2206, congratulationPush = 2207;
// Patience is how long a proposal can still be called off. The interval adds up from guest to
// guest, so the third comes 45 s after the opening.
constexpr double patience = 4000, betweenGuests = 15'000;    // ms

Value couplesBlock(const Court& court) { return court.block("Love"); }

// Each feast has a room of its own: its heat, how often the player has given what, what all have given, and its guests.
Value roomOf(const Court& court, const Value& feastId) {
    return couplesBlock(court).make("Rooms").make(feastId.text());
}

Value giftRecord(const Value& giver, const Value& giftId, const Value& count, const Value& heat) {
    return Value::list({giver["RoleGuid"], 1, giver["NickName"], 0, 0, 0, giftId.integer(), count, 0, heat});
}

// Reads the totals in the room, so a gift has to be counted and the heat raised before this is
// called. A second gift of the same kind gives a record with count 2, not another with 1.
Value ownGifts(const Court& court, const Value& room, const Value& giftId) {
    return giftRecord(court.block("TbRole"), giftId, room["Given"][giftId.text()], room["Heat"]);
}

// A guest congratulates the couple and brings a gift.
void arrive(const Court& court, const Value& feastId, const Value& guest) {
    const Value feast = couplesBlock(court)["Feast"];
    if (!isSameId(feast["FeastId"], feastId) || feast["FeastStatus"] != OPEN)
        return;    // they have parted, or collected all
    // The new total comes back from add, so the record and the push both carry the heat with this
    // guest's 12 in it: 12 for the first guest in an unused room, 24 for the second.
    const Value room = roomOf(court, feastId), heat = room.add("Heat", 12),
                gift = giftRecord(guest, guest["GiftId"], 1, heat);
    // A guest's gift counts in All but not in Given, which holds the player's own.
    room.make("All").add(guest["GiftId"].text(), 1);
    room.make("Guests").insert(1, gift);    // the newest first
    court.push(congratulationPush, {{"FeastId", feastId}, {"NickName", guest["NickName"]}, {"HeatValue", heat}});
    court.push(giftPush, {{"FeastId", feastId}, {"GiftRecord", gift}});
}

// The id keeps an old timer from opening a newer proposal: if f1 is called off and f2 is proposed
// 2 s after it, the timer of f1 finds nothing at 4 s and f2 opens at 6 s.
void agree(const Court& court, const Value& feastId) {
    const Value feast = findById(couplesBlock(court)["Reserved"], "FeastId", feastId);
    if (!feast) return;    // it was called off
    feast.merge({{"FeastStatus", OPEN}, {"StartTime", secToDate(Court::now())}});
    couplesBlock(court).merge({{"Feast", feast}, {"Reserved", Value::table()}});
    court.block("CrossCouple")["CoupleRecord"].set("FeastId", feastId);
    court.push(feastPush, {{"FeastRecord", feast}});
    double delay = 0;
    for (const Value& guest : court.state("Love")["Guests"].items())
        timer().performWithDelay(delay += betweenGuests, [court, feastId, guest] { arrive(court, feastId, guest); });
}

void askToPart(const Court& court) {
    constexpr double hesitation = 1500;    // ms
    const Value couple = court.block("CrossCouple")["CoupleRecord"];
    // The asker is named by the partner's id, which is how tellOfCouple knows that the request is
    // the partner's and waits for an answer.
    couple.merge({{"CoupleStatus", loveCfg::COUPLE_STATUS::DIVORCING}, {"ApplyDivorceRid", couple["ReceiveRoleGuid"]},
        {"ApplyDivorceTime", secToDate(Court::now())}});
    court.push(couplePush, {{"CoupleRecord", couple}}, hesitation);
}

// So the next login and the syncs tell what the partner has asked, that a feast can be held, and whose gifts wait.
const PracticeHourglass tellOfCouple([](const Court& court) {
    const Value love = court.account()["CrossCouple"], couple = love["CoupleRecord"], tables = court.tables();
    if (!couple) return;
    const Value feast = couplesBlock(court)["Feast"], status = couple["CoupleStatus"], flags = love.make("RedDotData");
    const auto hasPassed = [](const Value& start, const Value& seconds) {
        return dateToSec(start) + seconds.integer() <= Court::now();
    };
    // The feast is ended before the flags are set, so the run that ends it can also raise the flag
    // for gifts not yet collected. A feast of 600 s opened at 1000 ends at the first run from 1600
    // on.
    if (feast["FeastStatus"] == OPEN &&
        hasPassed(feast["StartTime"], tables["TcCrossCoupleFeast"][feast["FeastCfgId"]]["Duration"]))
        feast.set("FeastStatus", END);
    const Value period = findRecord(tables["ConfigEnvSet"], {{"EnvKey", "CrossCoupleFeastCanHoldTime"}})["EnvValue"];
    const bool isAsked = status == loveCfg::COUPLE_STATUS::DIVORCING,
               isCouple = isAsked || status == loveCfg::COUPLE_STATUS::NORMAL;
    flags.merge({{"HasNoHandleDivorceRed", isAsked && couple["ApplyDivorceRid"] == couple["ReceiveRoleGuid"]},
        {"NoFeastRed", isCouple && !feast && !hasPassed(couple["MarryTime"], period)},
        {"HasNoCleanFeastRed", isCouple && feast["FeastStatus"] == END && feast["CleanRoleList"].size() == 0}});
});

const PracticeRule listFeasts(22022, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 22022, fields);
    // Whatever its name says, this field is compared with the role ids of both partners; without
    // it the whole list is told.
    if (const Value host = fields["OnlyServiceId"])
        reply.set("IssueFeastList", filter(reply["IssueFeastList"], [&](const Value& feast) {
            return isSameId(feast["FirstRoleGuid"], host) || isSameId(feast["SecondRoleGuid"], host);
        }));
    return reply;
});

const PracticeRule enterRoom(22023, [](Court& court, const Value& fields) {
    const Value reply = court.fixedReply(22023), room = roomOf(court, fields["FeastId"]),
                records = joined({room["Guests"]});
    // The player's gifts are not among the stored guests, so they are rebuilt from the counts, a
    // row for each kind with its total and the room's present heat.
    for (const auto& [giftId, count] : room["Given"].fields()) records.push(ownGifts(court, room, giftId));
    reply.merge({{"HeatValue", room["Heat"].integer()}, {"FeastGiftRecordList", records},
        {"GiveGiftStat", room["Given"].copy()}, {"FeastGiveGiftStat", room["All"].copy()}});
    return reply;
});

const PracticeRule congratulate(22024, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 22024, fields), feast = fields["FeastId"];
    if (reply["Stat"].integer() != 0) return reply;
    court.push(congratulationPush, {{"FeastId", feast}, {"NickName", court.block("TbRole")["NickName"]},
                                       {"HeatValue", roomOf(court, feast).add("Heat", 2)}});
    return reply;
});

const PracticeRule give(22025, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 22025, fields), feast = fields["FeastId"], gift = fields["GiftId"];
    if (reply["Stat"].integer() != 0) return reply;
    const Value room = roomOf(court, feast);
    for (const char* givenBy : {"Given", "All"}) room.make(givenBy).add(gift.text(), 1);
    reply.set("HeatValue", room.add("Heat", 10));
    court.push(giftPush, {{"FeastId", feast}, {"GiftRecord", ownGifts(court, room, gift)}});
    return reply;
});

// The couple keeps what its guests have given.
const PracticeRule collectGifts(22026, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 22026, fields);
    if (reply["Stat"].integer() != 0) return reply;
    // All holds the gifts of guests and player together. A kind is given with its whole count in
    // one go, and [1] takes the first entry of what that returns.
    for (const auto& [giftId, count] : roomOf(court, fields["FeastId"])["All"].fields())
        reply["GiftAwardList"].push(
            court.give(Value::list({Value::list({ITEMTYPE::LOVE_FEAST_GIFT_TYPE, giftId.integer(), count})}))[1]);
    return reply;
});

const PracticeRule propose(22019, [](Court& court, const Value& fields) -> Value {
    const Value couple = couplesBlock(court), level = fields["FeastCfgId"],
                price = court.tables()["TcCrossCoupleFeast"][level]["Cost"];
    // A level that is not in the table has no price. An ended feast stays in Feast, so it bars
    // another just as an open one does.
    if (!price || couple["Feast"]["FeastId"] || couple["Reserved"].size() > 0)
        return Court::refusal("Your couple has had its feast.");
    // The price is taken after the other refusals, so those cost nothing.
    const auto left = court.take(price[1], price[2], price[3].integer());
    if (!left) return Court::refusal("You don't have enough for this.");
    const Value id = "f" + couple.add("Proposals", 1).text();
    // The price is kept with the reservation, so callOff can give back what was paid.
    couple.set("Reserved", Value::list({{{"FeastId", id}, {"FeastCfgId", level}, {"FeastStatus", RESERVE},
                               {"CleanRoleList", Value::table()}, {"FirstRoleGuid", court.block("TbRole")["RoleGuid"]},
                               {"HeatValue", 0}, {"Price", price}}}));
    timer().performWithDelay(patience, [court, id] { agree(court, id); });
    return {{"ReserveFeastRecordList", couple["Reserved"].copy()},
        {"RemainItemList", Value::list({Value::list({price[1], price[2], *left})})}};
});

const PracticeRule callOff(22020, [](Court& court, const Value& fields) -> Value {
    const Value couple = couplesBlock(court), feast = findById(couple["Reserved"], "FeastId", fields["FeastId"]);
    if (!feast) return Court::refusal("Your partner has agreed to this feast.");
    const Value price = feast["Price"];
    court.give(Value::list({price}));
    couple.set("Reserved", Value::table());
    // Compares with exactly 2, so calling off a third time does not ask again.
    if (couple.add("CalledOff", 1) == 2) askToPart(court);
    return {{"RemainItemList", Value::list({Value::list({price[1], price[2], court.count(price[1], price[2])})})}};
});
}
