/*
 * A server's rank reply is turned into a box of rows with the player's own standing beneath.
 * showRankList() cuts the chosen ranking out of the reply and hands it to the builder for one
 * server or for many. The two builders differ in their texts, in how they recognise the player's
 * own row and in what a row offers: across servers a player's row can be pressed for details.
 * Scores pass through written() in both, so they are separated alike.
 */
#include "scene/activity/reusable/rank/rankLists.h"

#include "configs/CfgManager.h"
#include "enum/ACTIVITY_TYPE.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "net/OneRequest.h"
#include "scene/leaderBoard/RankListBox.h"
#include "scene/season/SeasonUi.h"
#include "tools/displayNames.h"
#include "ui/CrossActivityUi.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"
#include "value/lists.h"

namespace {
struct Ranking {
    bool isPersonal;
    Value rows;
    std::int64_t ownRank, ownScore;
};

std::string written(const Value& score) { return uiCommon().numberWithSeparator(score.integer()); }

DisplayPtr middleText(const Value& words) {
    constexpr float width = 200;
    auto text = std::make_shared<Text>(words.text(), TextStyle{.colour = Colour::row});
    fontAdaptation(*text, {width, 0});
    return text;
}

void showServerList(const Ranking& ranking) {
    constexpr int title = 65, medals = 3;
    // The last heading is the score's, however many there are. The personal list uses the third
    // for its middle column, which shows the alliance; the alliance list leaves that column blank.
    const Value texts = cfgManager().contents("REUSABLE_ACTIVITY")["RANK_LIST"],
                names = texts[ranking.isPersonal ? 1 : 2];
    RankListBox box(cfgManager().contents("NAME_TXT_CFG")["TITLE_TXT"][title].text(),
        {names[1].text(), names[2].text(), names[names.size()].text(), ranking.isPersonal ? names[3].text() : ""});
    // The first three places are not marked as own: a player ranked 2 gets no mark, one ranked 5
    // does. The place is compared with the own rank, so rows must come in rank order.
    box.addRows(ranking.rows, [ranking](int place, const Value& row) -> RankListBox::Row {
        return {{.place = place,
                    .name = row[ranking.isPersonal ? "NickName" : "AllianceName"].text(),
                    .score = written(row["Score"]),
                    .isOwn = place == ranking.ownRank && place > medals},
            ranking.isPersonal ? middleText(row["AllianceName"]) : nullptr};
    });
    RankListBox::Standing rank{texts[ranking.isPersonal ? 3 : 5].text(), std::to_string(ranking.ownRank)};
    // Rank 0 without an alliance replaces both label and number by a single text. An alliance that
    // merely has no rank still shows 0.
    if (!ranking.isPersonal && ranking.ownRank == 0 && !allianceMod().getAlliance()) rank = {texts[6].text(), ""};
    box.showOwn(rank, {texts[ranking.isPersonal ? 4 : 7].text(), written(ranking.ownScore)});
}

// A dan of 0 means there is no badge to draw, so a text fills the column.
DisplayPtr lastSeason(const Value& dan) {
    if (dan.integer() == 0) return middleText(cfgManager().contents("ACTIVITY")["CROSS_ACTIVITY"]["NONE_TEXT"]);
    return seasonUi().createSeasonCommonDanImg({.danInd = dan, .danType = true});
}

RankListBox::Row crossPlayer(const Value& place, const Value& row, const std::function<void(Value)>& visit) {
    // The 1 given to integer() stands in for a value that the row lacks.
    const Portrait head{.smallHeadId = row["SmallHeadId"].integer(1),
        .headFrameId = row["HeadFrameId"].integer(1),
        .lv = row["RoleLV"].integer(1)};
    // The own row is known by its player id here, so the mark does not depend on the place.
    return {{.place = place,
                .name = getServerName(row["ServerId"], row["NickName"]),
                .score = written(row["Score"]),
                .head = head,
                .isOwn = isSameId(row["Rid"], roleMod().getRid())},
        lastSeason(row["LastSeasonDan"]), [visit, row] { visit(row); }};
}

// The rows share one request, which goes with the last of them.
std::function<void(Value)> playerVisits(const Value& activityId) {
    // While one visit waits for its answer, a press on any row sharing the request does nothing.
    // The server id is kept from the pressed row, since the popup needs it beside the details.
    return [activityId, asking = std::make_shared<OneRequest>()](const Value& row) {
        const auto show = [server = row["ServerId"]](const Value& details) {
            crossActivityUi().createCrossActivityRoleInfoPopup({.rankInfoData = details, .serverId = server});
        };
        if (!asking->isOpen())
            crossRankMod().getCrossActivityOtherInfoData(
                activityId, ACTIVITY_TYPE::CROSS_REUSABLE_ACTIVITY, row["Rid"], row["ServerId"], asking->answer(show));
    };
}

void showCrossList(const Edition& edition, const Ranking& ranking) {
    constexpr int highestWritten = 999;
    const Value texts = cfgManager().contents("CROSS_MONOPOLY"), more = texts["RANK_LIST_BOX_TEXT"];
    const Value names = texts["MAIN_RANKLIST"][ranking.isPersonal ? 1 : 2];
    // Columns are given in the order place, name, score, middle. For alliances the name column
    // holds the server and the middle one the alliance, which is why the fourth heading is
    // names[2].
    RankListBox box(
        cfgManager().contents("CROSS_MATCH_THREE")[ranking.isPersonal ? "ROLE_RANK" : "ALLIANCE_RANK"].text(),
        ranking.isPersonal ? RankColumns{.place = names[1].text(),
                                 .name = names[2].text(),
                                 .score = more[2].text(),
                                 .middle = more[6].text(),
                                 .portrait = more[1].text()}
                           : RankColumns{names[1].text(), more[5].text(), names[3].text(), names[2].text()});
    // Made once, outside the row function, so that all rows get the same request.
    const auto visit = playerVisits(edition.mod().getReusableActivityId());
    const Value ownAlliance = edition.mod().getRoleReusableActivity()["AllianceId"];
    // Everything is captured by value, so the function does not lean on the locals of this call.
    box.addRows(ranking.rows, [=, isPersonal = ranking.isPersonal](int number, const Value& row) -> RankListBox::Row {
        // Place 999 is written as it is, and 1000 becomes 999+. The own rank below the list is
        // written in full.
        const Value place = number > highestWritten ? Value("999+") : Value(number);
        if (isPersonal) return crossPlayer(place, row, visit);
        return {{.place = place,
                    .name = getServerName(row["ServerId"]),
                    .score = written(row["Score"]),
                    .isOwn = isSameId(row["AllianceId"], ownAlliance)},
            middleText(row["AllianceName"])};
    });
    box.showOwn({names[4].text(), std::to_string(ranking.ownRank)}, {names[5].text(), written(ranking.ownScore)});
}
}

// The tab must be the one the reply was asked for, because it decides which fields are read.
void showRankList(const Edition& edition, ReusableMod::Ranking tab, const Value& reply) {
    const bool isPersonal = tab == ReusableMod::Ranking::personal;
    const Ranking ranking{isPersonal, reply[isPersonal ? "PersonalRankList" : "AllianceRankList"],
        reply[isPersonal ? "PersonalRank" : "AllianceRank"].integer(),
        reply[isPersonal ? "PersonalScore" : "AllianceScore"].integer()};
    if (edition.isCross) showCrossList(edition, ranking);
    else showServerList(ranking);
}
