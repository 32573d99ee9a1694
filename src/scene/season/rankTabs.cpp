// The season's two rankings, and the clothes that its best may choose.
#include "enum/ACTIVITY_CLASS.h"
#include "enum/ACTIVITY_TYPE.h"
#include "enum/ITEMTYPE.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/activities/season/SeasonClothesMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "scene/page/listed.h"
#include "scene/page/tabs.h"
#include "scene/season/seasonTabs.h"
#include "tools/displayNames.h"

using namespace page;
using namespace seasonTabs;

namespace {
// A range is {first, last}, both included, and without a last it is a single place: {4, 10} covers
// 4 to 10, {4} covers only 4.
bool covers(const Value& range, const Value& rank) {
    return range[1].integer() <= rank.integer() && rank.integer() <= range[2].integer(range[1].integer());
}

// {5} and {5, 5} both read as one place, {5, 8} as several. In the first form the text gets no
// real second number, so it has to be the one for a single place.
std::string placesText(const Value& range) {
    const bool isOne = range[2].integer(range[1].integer()) == range[1].integer();
    return text(isOne ? "PLACE" : "PLACES", {{"{from}", amount(range[1])}, {"{to}", amount(range[2])}});
}

// Besides the awards. A title and clothes are for the best of all, not for those of a group.
std::string honoursOf(const Value& range, const Value& rise, SeasonRanking kind) {
    const Value honours = Value::table();
    if (rise.integer() > 0) honours.push(words("SEASON", "DAN_RISE", {{"{num}", rise}}));
    if (kind == SeasonRanking::season) {
        const Value title = seasonRankMod().getSeasonTitleCfgWithActivityInfo(
            ACTIVITY_CLASS::RANK, ACTIVITY_TYPE::SEASON_ACTIVITY, range);
        if (title) honours.push(text("TITLE", {{"{name}", title["Name"]}}));
        // Clothes are named only when the whole range may choose them, so both ends are tested.
        // With clothes for ranks 1 to 10, the range 4 to 10 shows them and 8 to 20 does not.
        for (const Value& id : seasonClothesMod().getSeasonClothes().items())
            if (const Value ranks = seasonClothesMod().getSeasonGetRankClothes(id);
                covers(ranks, range[1]) && covers(ranks, range[2].integer(range[1].integer())))
                honours.push(text("OUTFIT", {{"{name}", seasonClothesMod().getClothesName(id)}}));
    }
    return listed(honours, [](const Value& honour) { return honour.text(); });
}

// RangeList, AwardList and UpgradeList run side by side, so one position gives a row its places,
// its awards and its rise. The player's own range is marked. The box holds on to the view it was
// opened with.
void showRankAwards(const Value& view, SeasonRanking kind) {
    const auto rangeRow = [view, kind](int at) {
        const Value range = view["RangeList"][at];
        return Row{.title = placesText(range),
            .detail = honoursOf(range, view["UpgradeList"][at], kind),
            .awards = view["AwardList"][at],
            .isMarked = covers(range, view["Rank"])};
    };
    openBox({.title = common("RANK_AWARDS"),
        .tabs = {{.show = [=](Sheet& sheet) { sheet.numberedRows(view["RangeList"].length(), rangeRow); }}}});
}

Row playerRow(const Value& player) {
    return {.icon = Icon::player(player),
        .title = player["NickName"].text(common("NAMELESS")),
        .detail = getServerName(player["ServerId"]),
        .note = amount(player["Score"]),
        .tap = [player] { commonMod().lookRoleDetailsBox(player); }};
}

// An award may also wait in the other ranking. Until that was fetched, what the server said holds.
void renewRedAfterClaim(SeasonRanking claimed) {
    // This asks whether the answer for the other ranking is known, not whether it is yes. A known
    // no must renew the mark as well, or it would stay red after the last award was taken.
    const SeasonRanking other = claimed == SeasonRanking::group ? SeasonRanking::season : SeasonRanking::group;
    if (seasonRankMod().canClaimAward(other)) seasonRankMod().setSeasonRankAwardRed();
}

// Both rankings share this screen and differ in the countdown: the season's shows the banner, the
// group's counts to the forming of groups while they are being built and otherwise to the end of
// the stage.
void showRanks(Sheet& sheet, SeasonRanking kind) {
    const Value view = sheet.fetched, season = seasonMod().getSeasonActivityData();
    const bool isGroup = kind == SeasonRanking::group;
    if (!isGroup) showBanner(sheet);
    else if (seasonRankMod().getPartitionListBuildingFlag()) sheet.countdown(text("GROUPS_IN"), season["GroupEndTime"]);
    else sheet.countdown(text("STAGE_ENDS_IN"), season["StageEndTime"]);
    showRanking(sheet, {.rows = view["RankList"],
                           .myRank = view["Rank"],
                           .myScore = view["Score"],
                           .scoreLabel = text("POINTS"),
                           .rowOf = playerRow,
                           .showAwards = [view, kind] { showRankAwards(view, kind); }});
    // An unknown answer counts as no, so the button waits until the module can tell.
    if (!seasonRankMod().canClaimAward(kind).value_or(false)) return;
    // Season and stage are taken from the fetched view, so the claim is for the ranking on the
    // screen even if the current stage has moved on.
    const auto claim = [view, kind](const Done& done) {
        seasonRankMod().getSeasonRankAward(
            view["SeasonId"], view["StageId"], kind, done.after([kind] { renewRedAfterClaim(kind); }));
    };
    sheet.button(claimButton(claim));
}

// The refusal is settled in order: first whether choosing is still open at all, then whether the
// player's rank lies within those of the clothes. An empty refusal leaves the button usable. The
// progress sets the times chosen against those needed to keep the clothes for good.
Row clothesRow(const Value& id) {
    const SeasonClothesMod& clothes = seasonClothesMod();
    const Value ranks = clothes.getSeasonGetRankClothes(id);
    const std::string name = clothes.getClothesName(id).text();
    const std::string refusal = !clothes.getSeasonClothesEnterShowFlag()           ? text("CHOICE_MADE")
                                : covers(ranks, clothes.getSeasonClothesGetRank()) ? ""
                                                                                   : text("OTHER_RANKS");
    return {.icon = Icon::item(ITEMTYPE::CLOTHES, id),
        .title = name,
        .progress = {clothes.getSeasonClothesChooseTimes(id), clothes.getSeasonForeverUnlockTimes(id)},
        .detail = placesText(ranks),
        .actions = {{.label = common("CHOOSE"),
            .run = [id](const Done& done) { seasonClothesMod().getSeasonChooseClothes(id, done); },
            .refusal = refusal,
            .question = text("CHOOSE_CLOTHES", {{"{name}", name}})}}};
}

void showWardrobe(Sheet& sheet) {
    showBanner(sheet);
    sheet.paragraph(text("WARDROBE_TIP"));
    // The tip appears only when a choice counts more than once; at 1 there is nothing to explain.
    if (const std::int64_t times = seasonClothesMod().getFirstRankAddUnlockTime(); times > 1)
        sheet.paragraph(text("COUNTS_MORE", {{"{num}", times}}));
    sheet.rows(seasonClothesMod().sortClothesList(seasonMod().getSeasonActivityData()["ClothesIdList"]), clothesRow);
}
}

// One function makes both tabs. The kind goes into every callback, so that fetching, drawing and
// the dot speak of the same ranking.
Tab seasonTabs::ranking(SeasonRanking kind) {
    const auto fetch = [kind](const Done& done) { seasonRankMod().getSeasonRankList({.rankType = kind}, done); };
    // Until its ranking was fetched, only the flag of both is known, and whether the season has an award.
    const auto hasDot = [kind] {
        // Once the ranking is known its own answer decides, even a no against a red flag. Before
        // that the shared flag is used, and for the season's ranking it counts only if
        // SeasonHasAward is 1; otherwise an award of the group would put a dot on both tabs.
        if (const auto canClaim = seasonRankMod().canClaimAward(kind)) return *canClaim;
        const bool mayHaveAward =
            kind == SeasonRanking::group || seasonMod().getSeasonRoleData()["SeasonHasAward"].integer() == 1;
        return mayHaveAward && isRed("RankAwardRed");
    };
    return {kind == SeasonRanking::group ? text("MY_GROUP") : common("RANKING"),
        [kind](Sheet& sheet) { showRanks(sheet, kind); }, fetch, hasDot};
}

Tab seasonTabs::wardrobe() {
    // Three things must hold: the player has a rank for clothes, the time of entry is known and
    // above 0, and SeasonHasAward is not 0. A missing time counts as 0 and hides the tab.
    const auto isShown = [] {
        return seasonClothesMod().getSeasonClothesGetRank() &&
               seasonClothesMod().getSeasonClothesEnterTime().value_or(0) > 0 &&
               seasonMod().getSeasonRoleData()["SeasonHasAward"].integer() != 0;
    };
    // The dot stays as long as a choice can be made, and goes by the same flag that makes
    // clothesRow refuse.
    return {.label = text("WARDROBE"),
        .show = showWardrobe,
        .fetch = [](const Done& done) { seasonClothesMod().getSeasonClothesPalace(done); },
        .hasDot = [] { return seasonClothesMod().getSeasonClothesEnterShowFlag(); },
        .isShown = isShown};
}
