// The celebration for a season's king: its two awards and its red packets.
#include "modules/activities/season/SeasonCelebrationMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/activities/season/SeasonRedPacketMod.h"
#include "scene/page/boxButton.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/season/seasonTabs.h"
#include "scene/store/buyButton.h"
#include "value/lists.h"

using namespace page;
using namespace seasonTabs;

namespace {
using Kind = SeasonRedPacketMod::Kind;
// A packet without a RedId is taken for this one too, since packetRow falls back to it.
constexpr int timedRedId = 1;

// A packet may carry its id in either field; RedGuid wins when both are there. Opening a packet
// and looking up its status both use this id.
Value guidOf(const Value& packet) { return packet["RedGuid"] ? packet["RedGuid"] : packet["BoxGuid"]; }

std::string packetName(const Value& redId) {
    return seasonRedPacketMod().getSeasonCelebrationSubRedCfg(redId)["Name"].text(text("RED_PACKET"));
}

// Those that the server listed and the last that came since, the open ones first.
Value packets() {
    // A newer packet is put in front unless the list already has its id, in whichever of the two
    // fields, or it carries a sortId. Without the check of both fields one packet could get two
    // rows.
    const Value all = seasonRedPacketMod().getSeasonRedList();
    for (const Value& packet : seasonRedPacketMod().getSeasonNewCelebrateRedList().items())
        if (!findRecord(all, {{"RedGuid", guidOf(packet)}}) && !findRecord(all, {{"BoxGuid", guidOf(packet)}}) &&
            !packet["sortId"])
            all.insert(1, packet);
    // A packet without a sortId counts as 2. The key is negated, so such a packet gets -2 and one
    // with sortId 1 gets -1, which puts the first ahead in ascending order.
    constexpr int waiting = 2;
    sortBy(all, [](const Value& packet) { return -packet["sortId"].integer(waiting); });
    return all;
}

// The kind decides how a packet runs out: a timed one by its EndTime, a box by the shares left in
// it. When the number of shares is unknown it counts as 1, so the row stays open until the
// server's reply tells otherwise.
Row packetRow(const Value& packet) {
    const SeasonRedPacketMod& reds = seasonRedPacketMod();
    const Value guid = guidOf(packet), redId = packet["RedId"].integer(timedRedId);
    const Kind kind = redId == timedRedId ? Kind::timed : Kind::box;
    const auto shares = kind == Kind::box ? reds.getSeasonRedLimitNumRedLeftNum(packet) : std::nullopt;
    const bool isSpent =
        kind == Kind::timed ? reds.getSeasonRedTimeOutStatus(packet["EndTime"]) : shares.value_or(1) <= 0;
    // A timed packet is marked as soon as the reply comes, before its awards are looked at, so an
    // empty reply marks it too. If both award lists are empty, a toast takes the place of the
    // award box and the tab is fetched again.
    const auto open = [guid, redId, kind](const Done& done) {
        seasonRedPacketMod().getSeasonSendFireworksCelebra(guid, redId, [=](const Value& reply) {
            if (kind == Kind::timed) seasonRedPacketMod().setSeasonRedAwardStatus(guid, kind);
            if (reply["AwardList"].size() + reply["RedBoxItemList"].size() > 0) return withAwardBox(done)(reply);
            Module::toast(text("PACKET_SPENT"));
            done.thenFetch()();    // others have taken all of it since
        });
    };
    return {.icon = Icon::picture("mark_chest"),
        .title = packetName(redId),
        .detail = isSpent               ? text("PACKET_SPENT")
                  : kind == Kind::timed ? timeLeft(packet["EndTime"])
                                        : store::leftText(shares),
        .actions = {{.label = text("OPEN"), .run = open, .refusal = isSpent ? text("PACKET_SPENT") : ""}},
        .isDone = reds.getSeasonRedAwardStatus(guid, kind)};
}

// Times left are looked up only for packets without the limited-time flag. For the others the
// value stays empty and counts as 1, so they are never refused for lack of times.
Row sendingRow(const Value& row) {
    const Value redId = row["RedId"], costs = row["CostList"];
    std::optional<std::int64_t> left;
    if (!seasonRedPacketMod().getSeasonLimitTimeRedFlag(redId))
        left = seasonRedPacketMod().getSeasonCelebrationSendRedLeftNum(row);
    // A packet without a first cost can be sent for nothing. Lists count from 1, so costs[1] is
    // the first.
    const bool canPay = !costs[1] || seasonCelebrationMod().getSeasonCelebrateItemEnoughFlag(costs);
    const auto send = [redId](const Done& done) {
        seasonRedPacketMod().sendSeasonSendFireworksCelebra(redId, done.thenClose());
    };
    // Used-up times are named before a lack of the item, since gathering more of the item would
    // not help then. Only the first cost is shown, though the check above is given the whole list.
    return {.icon = Icon::picture("mark_chest"),
        .title = packetName(redId),
        .detail = store::leftText(left),
        .actions = {{.label = common("SEND"),
            .run = send,
            .style = Action::danger,
            .refusal = left.value_or(1) <= 0 ? common("NO_TIMES_LEFT")
                       : canPay              ? ""
                                             : common("LACK", {{"{name}", itemName(costs[1])}}),
            .cost = costs[1]}}};
}

// Both claims of the tab pass through here, so that the red mark is worked out again after either
// of them.
Done thenRenewRed(const Done& done) {
    return withAwardBox(done).after([] { seasonCelebrationMod().setSeasonCelebrateRed(); });
}

// The two award rows take their state from the role data and the packets follow them. The sending
// box builds its rows when it is shown, from the configuration and not from the packets listed
// here.
void showCelebration(Sheet& sheet) {
    const Value role = seasonMod().getSeasonRoleData(), king = seasonMod().getSeasonActivityData()["NationKingData"];
    sheet.countdown(common("ENDS_IN"), seasonCelebrationMod().getSeasonCelebrateEndTime());
    sheet.status(text("KING"), king["NickName"].text(common("NAMELESS")));
    sheet.row(taskRow(text("FIREWORKS"), {}, seasonCelebrationMod().getCrossSeasonCelebrateAward(),
        claimState(role["CelebrateAwardStatus"]),
        [](const Done& done) { seasonCelebrationMod().getSeasonFireworksCelebrateAward(thenRenewRed(done)); }));
    sheet.row(taskRow(text("PARADE"), {}, {}, claimState(role["CartoonAwardStatus"]),
        [](const Done& done) { seasonCelebrationMod().getSeasonParadeAward(thenRenewRed(done)); }));
    sheet.rows(packets(), packetRow);
    sheet.button(fireworksButton());
    sheet.button(boxButton(text("SEND_PACKET"),
        {.show = [](Sheet& box) { box.rows(seasonRedPacketMod().getSeasonCelebrationRedCfg(), sendingRow); }}));
}

// The text names the level still needed. It is empty when the module names no level, and then
// nothing is locked.
std::string lock() {
    const auto level = seasonCelebrationMod().getCrossSeasonCelebrateEnterQualification();
    return level ? text("FROM_LEVEL", {{"{num}", *level}}) : "";
}
}

// Lock and visibility are separate: a player below the level still finds the tab with its reason,
// while the end of the celebration takes it away for everyone.
Tab seasonTabs::celebration() {
    return {.label = text("CELEBRATION"),
        .show = showCelebration,
        .fetch = [](const Done& done) { seasonCelebrationMod().getSeasonFireworksCelebrationData(done); },
        .hasDot = [] { return isRed("CelebrateRed"); },
        .locked = lock,
        .isShown = [] { return !seasonCelebrationMod().getSeasonCelebrateEndFlag(true); }};
}
