/*
 * Shows the temple of champions, the leaderboards and the small boxes of the tournament. For the
 * temple, fetchChampions sees to the list that showTemple then reads from the activity data, and
 * the buttons there call the entry module with the Done they are given. The leaderboards and the
 * temple both draw on the data held by crossFightMod; nothing is stored here.
 */
#include "scene/crossFight/CrossFightUi.h"

#include "engine/display/Image.h"
#include "modules/expeditions/crossFight/CrossFightEntryMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/crossFight/tournamentTabs.h"
#include "scene/page/boxes.h"
#include "ui/ActivityUi.h"

using namespace page;
using tournament::text;

namespace {
using Entry = CrossFightEntryMod;

// Whatever is not open reads as done already, which is why offerOutfit leaves on unavailable
// before it asks for a refusal.
std::string refusalOf(Entry::ButtonState state) { return state == Entry::open ? "" : common("DONE_ALREADY"); }

// Only its champion wins a tournament's outfit, and only as long as the awards of that run last.
void offerOutfit(Sheet& sheet) {
    const Value clothes = itemMod().getClothesCfgWithActivityType(CROSS_FIGHT_PVP::ACTIVITY_TYPE);
    const Entry::ButtonState state = crossFightEntryMod().getCrossFightTempleBtnStatus(Entry::outfit);
    if (!clothes || state == Entry::unavailable) return;
    // The clothes are captured by value twice over, since the claim runs at the press and the
    // dialog opens later still, after the reply.
    const auto claim = [clothes](Done done) {
        const auto show = [clothes] { activityUi().createGetDressDialog(clothes); };
        crossFightEntryMod().getCrossFightTempleClothes(clothes["ItemId"], done.after(show));
    };
    sheet.button({.label = text("OUTFIT"),
        .run = claim,
        .refusal = refusalOf(state),
        .hasDot = crossFightMod().getCrossFightRed("CLOTHES_RED")});
}

// Only an empty page tells that there is no further one.
void fetchEarlier(const Done& done) {
    // Passes 0, where the first loading in fetchChampions passes 1.
    crossFightEntryMod().getCrossFightTempleListData(0, done.after([] {
        if (!crossFightEntryMod().hasEarlierChampions()) Module::toast(text("NO_EARLIER"));
    }));
}

void worship(const Done& done) {
    const Done thanked =
        done.after([](const Value& awards) { awardBox({.title = text("WORSHIPPED"), .awards = awards}); });
    // The module answers with two values. The first is dropped here, and the second goes through
    // thanked into the award box.
    crossFightEntryMod().getCrossFightTempWishData([thanked](const Value&, const Value& awards) { thanked(awards); });
}

void showTemple(Sheet& sheet) {
    const Value activity = crossFightMod().getActivityData();
    if (!crossFightEntryMod().isRunning()) sheet.status(text("NO_RUN"));
    for (const Value& champions : activity["templeList"].items()) {
        // The time is taken from the first champion and stands for the whole group.
        sheet.heading(Entry::getCrossFightTempTime(champions[1]["EndTime"].text()) + text("CHAMPIONS"));
        sheet.numberedRows(champions.length(), [champions](int place) -> Row {
            // The place serves both as the index into the group and as the number shown, so the
            // list has to come in the order of rank.
            const Value champion = champions[place];
            return {.icon = Icon::player(champion),
                .title = champion["NickName"].text(),
                .note = amount(champion["Score"]),
                .place = place};
        });
    }
    sheet.whenEmpty(text("NO_CHAMPION"));
    if (crossFightEntryMod().hasEarlierChampions())
        sheet.button({.label = text("EARLIER"), .run = fetchEarlier, .style = Action::plain});
    offerOutfit(sheet);
    // Without a TempleRole there is nobody to worship, but the outfit above is still offered.
    if (!activity["TempleRole"]) return;
    sheet.button({.label = text("WORSHIP"),
        .run = worship,
        .refusal = refusalOf(crossFightEntryMod().getCrossFightTempleBtnStatus(Entry::worship)),
        .hasDot = crossFightMod().getCrossFightRed("TEMP_RED")});
}

void fetchChampions(Done done) {
    // A list that is already there is used again without a request, and done is then called at
    // once.
    if (crossFightMod().getActivityData()["templeList"]) done();
    else crossFightEntryMod().getCrossFightTempleListData(1, done);
}
}

Row tournament::rankRow(const Value& row) {
    // The row is read by position: 1 is the name, 2 the score and 5 the head.
    return {.icon = Icon::player({{"SmallHeadId", row[5]}}), .title = row[1].text(), .note = amount(row[2])};
}

void CrossFightUi::createCrossFightTemple() {
    open({.title = text("TEMPLE"), .tabs = {{.show = showTemple}}, .fetch = fetchChampions});
}

void CrossFightUi::createLeaderBoard(const Value& board) {
    const Value role = crossFightMod().getRoleData();
    // The board is recognised by its list, not by its key. Whatever differs from the reputation
    // list counts as a group board, and rank and score are chosen by the same flag so that they
    // match.
    const bool isReputation = board["rankList"] == role["ReputationRankList"];
    rankingBox({}, {.rows = board["rankList"],
                       .myRank = role[isReputation ? "ReputationPersonRank" : "GroupRank"],
                       .myScore = role[isReputation ? "ReputationScore" : "GroupScore"],
                       .rowOf = tournament::rankRow});
}

void CrossFightUi::getCrossFightBoxPopup(const Value& box) {
    notice({text("TITLE"), filled(textsOf("CROSS_FIGHT")["BOXES"][box["key"]])});
}

GroupPtr CrossFightUi::createCoinItem(std::int64_t kind) {
    auto coin = std::make_shared<Group>();
    // The hue repeats after six kinds: 1 and 7 both get 30 but differ in their picture, while 3
    // and 9 both get a seal with 90.
    coin->add<Image>(kind <= 2 ? "mark_token" : "mark_seal", 56.f, 56.f)->hue = float(kind % 6) * 30;
    return coin;
}
