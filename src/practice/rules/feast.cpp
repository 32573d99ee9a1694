// The draw, the pass and the blessings of the feast, in both editions. Every fourth dish that is uncovered is a delicacy.
#include "enum/ITEMTYPE.h"
#include "modules/games/manHanFeast/Edition.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/practicePass.h"
#include "practice/records.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <array>

using namespace feast;

namespace {
constexpr int dishDrawn = 1, delicacyDrawn = 2;    // `HistoryType`

Value feastOf(const Court& court, const Edition& edition) {
    return court.block(edition.isCross ? "CrossFeast" : "Feast");
}

Value laidAnew(const Value& pond) {
    // The draws left, the draws used and PondType aren't touched, so they last from table to
    // table.
    pond.merge({{"CurPondAward", Value::table()}, {"CurLotteryStat", Value::record({})}, {"CoreAwardCount", 0}});
    return {{"LotteryCfg", pond}};
}

template <const Edition& edition> Value draw(Court& court, const Value& fields) {
    constexpr int dishes = 16, delicacyEvery = 4;
    const Value pond = feastOf(court, edition)["Pond"], menu = court.block("FeastMenu"), cell = fields["Index"];
    if (pond["LotteryItem"].integer() < 1) return Court::refusal("You have no draw left.");
    // Cells go from 0 to 15. `within` changes a number outside that range, so the comparison
    // catches 16, and a cell that has an entry was uncovered before.
    if (cell != cell.within(0, dishes - 1) || pond["CurLotteryStat"][cell])
        return Court::refusal("This dish is uncovered.");

    // The award follows from how many dishes are uncovered, not from the cell. Draws 1 to 3 take
    // Dishes[1] to Dishes[3], draw 4 takes CoreAwardList[4 / 4 = 1], draw 5 takes Dishes[1] again,
    // and draw 16 the fourth delicacy.
    const int number = pond["CurPondAward"].size() + 1;
    const bool isCore = number % delicacyEvery == 0;
    const Value award = isCore ? menu["Ponds"][pond["PondType"]]["CoreAwardList"][number / delicacyEvery]
                               : menu["Dishes"][number % delicacyEvery];
    // On the table a delicacy is kept with a 1 added at its end, while the reply, the record and
    // `court.give` get it without.
    pond["CurPondAward"].push(isCore ? joined({award, Value::list({1})}) : award);
    pond["CurLotteryStat"].set(cell.text(), number);
    pond.add("CoreAwardCount", int(isCore));
    pond.add("LotteryItem", -1);
    pond.add("UsedLotteryTimes", 1);
    const Value entry = {{"HistoryType", isCore ? delicacyDrawn : dishDrawn}, {"HistoryTime", secToDate(Court::now())},
        {"Award", award}};
    // The newest goes in front, so `drawRecords` can cut its pages without sorting.
    feastOf(court, edition).set("Drawn", joined({Value::list({entry}), feastOf(court, edition)["Drawn"]}));
    court.give(Value::list({award}));
    return {{"Award", award}, {"LotteryCfg", pond}};
}

template <const Edition& edition> Value drawRecords(Court& court, const Value& fields) {
    return {{"LotteryHistory",
        practiceRecords::page(feastOf(court, edition)["Drawn"], fields["Page"], fields["PageSize"])}};
}

// The latest first.
template <const Edition& edition> Value blessingsReceived(Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, edition.action(Action::interactions), fields),
                received = reply["InteractionHistory"];
    // Minus the time brings the latest to the front. Sorting has to come before the paging, or it
    // would only change the order within a page.
    sortBy(received, [](const Value& blessing) { return -dateToSec(blessing["HistoryTime"]); });
    reply.set("InteractionHistory", practiceRecords::page(received, fields["Page"], fields["PageSize"]));
    return reply;
}

template <const Edition& edition> Value reset(Court& court, const Value&) {
    return laidAnew(feastOf(court, edition)["Pond"]);
}

template <const Edition& edition> Value upgrade(Court& court, const Value&) {
    const Value pond = feastOf(court, edition)["Pond"];
    const Value next = court.tables()[edition.pondTable][pond["PondType"].integer() + 1];
    // A new table doesn't set UsedLotteryTimes back, so draws on earlier tables count too: for a
    // condition of 30, 16 on one and 14 on the next are enough.
    if (!next || pond["UsedLotteryTimes"].integer() < next["UnlockCondition"].integer())
        return Court::refusal("No finer table is open to you.");
    pond.add("PondType", 1);
    return laidAnew(pond);
}

template <const Edition& edition> Value claimStage(Court& court, const Value& fields) {
    const Value pass = feastOf(court, edition);
    // Both editions share these stages, but the value reached comes from the edition's own block.
    // A value equal to the stage's score is enough.
    const Value stage = findRecord(court.block("FeastMenu")["Stages"], {{"StageId", fields["StageId"]}});
    if (!stage || pass["ActiveValue"].integer() < stage["ActivityScore"].integer())
        return Court::refusal("This level has not been reached.");
    return practicePass::claimStage(court, stage, pass, pass["SpecialAwardLock"] == 1);
}

// The edition is a template argument, so the functions know it without a capture. A reference in
// that place needs an object with static storage.
template <const Edition& edition> std::array<PracticeRule, 6> rulesOf() {
    return {PracticeRule(edition.action(Action::draw), draw<edition>),
        PracticeRule(edition.action(Action::drawRecords), drawRecords<edition>),
        PracticeRule(edition.action(Action::interactions), blessingsReceived<edition>),
        PracticeRule(edition.action(Action::resetPond), reset<edition>),
        PracticeRule(edition.action(Action::upgradePond), upgrade<edition>),
        PracticeRule(edition.action(Action::passAward), claimStage<edition>)};
}

// Each player can be blessed once, whichever list he was chosen from.
const PracticeRule bless(11108, [](Court& court, const Value& fields) -> Value {
    const Value blessings = court.block("Blessings"), who = fields["ReceiveRid"];
    const Value asFriend = findById(blessings["FriendList"], "Rid", who);
    const Value ally = findById(blessings["AllianceMemberList"], "Rid", who);
    if (!asFriend && !ally) return Court::refusal("Only friends and allies can be blessed.");
    // A player can be on both lists, and a mark on either counts. It is looked at before the item
    // is taken, so a second try costs nothing and is answered with 1. Both entries are marked
    // below, or the lists would disagree.
    if (asFriend["friend_status"] == 1 || ally["member_status"] == 1) return {{"Status", 1}};
    if (!court.take(ITEMTYPE::ITEM_INTERACTION, 1, 1)) return Court::refusal("You have no blessing left.");
    if (asFriend) asFriend.set("friend_status", 1);
    if (ally) ally.set("member_status", 1);
    return {{"Status", 0}};
});

const auto own = rulesOf<ofOwnServer>(), cross = rulesOf<acrossServers>();
}
