/*
 * Adapts the modules of several features to the one interface the emperor list panel works with.
 * `record` brings a feature's data into common fields, `look` names picture, layout, title and
 * headings, and the other methods pass claim, leaderboard and refetch on to the module. `of` picks
 * the class for a list and sets its id. The sources keep no copy of the data: a record is read
 * from its module at each call, so a claim has to be noted in the module to show up in the status.
 */
#include "scene/activity/award/emperorList/EmperorListSource.h"

#include "enum/ACTIVITY_CLASS.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/expeditions/ancientSeal/AncientSealMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeRankMod.h"
#include "modules/games/gambling/GamblingMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/allianceFight/AllianceFightMod.h"
#include "modules/timed/rankAward.h"
#include "scene/activity/award/keys/steps.h"
#include "scene/activity/award/rankTypes.h"
#include "scene/crossSiege/CrossSiegeUi.h"
#include "scene/leaderBoard/LeaderBoardPopup.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
using achieveStatus::claimed;

// The second of `EndTime` itself already counts as ended.
bool hasEnded(const Value& record) { return dataMod().getNowTime() >= dateToSec(record["EndTime"]); }

// Before the end a rank may still change, so a player within the ranges earns nothing yet.
bool earnsAward(const Value& record) { return hasEnded(record) && isRanked(record["Rank"], record["Range"]); }

// A ranking from the activity module's own list, found by its id. It also serves lists that name
// no kind.
class RankActivity : public EmperorListSource {
    // The list's entry has no awards until its detail has been asked for.
    Value record() const override {
        const Value activity = activityMod().getActivityInfo(id).first;
        // An empty record has no `EndTime`, and by that the panel knows to stay hidden.
        return activity["AwardList"] ? activity : Value();
    }

    EmperorListLook look() const override {
        const Value type = record()["ActivityType"];
        const bool hasActors = record()["ActorNum"].integer() != 0;
        // Type 12 with actors gives the layout "1-12-actor" and, further down, the picture
        // "activity_title_emperorlist_actor_1_12"; without actors they are "1-12" and
        // "activity_title_emperorlist_1_12".
        EmperorListLook look{.picture = "activity_title_emperorlist_1_" + type.text(),
            .layout = "1-" + type.text() + (hasActors ? "-actor" : ""),
            .title = roleMod().getTitleCfgWithActivityInfo(ACTIVITY_CLASS::RANK, type)};
        // The dice ranking is tested first, so its picture depends on the gambling type even if
        // the record has actors.
        if (type == diceRank) look.picture += "_" + gamblingMod().getActivityData("ActivityType").text();
        else if (hasActors) look.picture = "activity_title_emperorlist_actor_1_" + type.text();
        if (!hasOwnEntrance(type)) look.decoration = "decoration";
        if (type == alliancePowerRank || type == allianceExperienceRank) look.headings = leaderAndMembers;
        return look;
    }

    void claim(Reply done) const override { activityMod().getRankActivityAward(id, done); }
    void afterClaim() const override {
        if (record()["Rank"] == 1) showWinnersClothes(record()["ActivityType"]);
    }
    void showBoard(const Value&) const override { leaderBoardPopup().show("Activity", id); }
    // The result says whether `done` will be called. With true the panel waits for it, with false
    // it rebuilds at once.
    bool refetch(Reply done) const override {
        activityMod().getActivityDetail(id, ACTIVITY_CLASS::RANK, done);
        return true;
    }
    void closed() const override {
        const Value listed = activityMod().getRankActivityInfoWithId(id);
        // The activity may have left the list by now, so the entry is tested before its type is
        // read.
        if (listed && !hasOwnEntrance(listed["ActivityType"])) activityMod().updateRankBtnStatus();
    }
};

// One cross activity holds both the players' and the servers' ranking. This class shows one of
// them by moving its ranges, awards and status to the names the panel reads.
class CrossActivity : public EmperorListSource {
public:
    explicit CrossActivity(int crossKind) : ranking(CrossRankMod::Ranking(crossKind)) {}

private:
    bool isPersonal() const { return ranking == CrossRankMod::Ranking::personal; }
    const char* statusName() const { return isPersonal() ? "Personal" : "Server"; }

    Value record() const override {
        const Value activity = crossRankMod().getTbCrossActivity();
        const Value record = picked(activity, {"ActivityType", "StartTime", "EndTime", "AwardEndTime", "Rank"});
        record.set("Range", activity[isPersonal() ? "RankRange" : "ServerRange"]);
        record.set("AwardList", activity[isPersonal() ? "AwardList" : "ServerAwardList"]);
        record.set("AchieveStatus", activity["AchieveStatus"][statusName()]);
        // The server's rank replaces the player's if the activity has a `Rank` at all. Without one
        // the record stays unranked, whatever `ServerRank` says.
        if (!isPersonal() && activity["Rank"]) record.set("Rank", activity["ServerRank"].integer());
        return record;
    }

    EmperorListLook look() const override {
        const Value type = record()["ActivityType"];
        // Type 12 in the servers' ranking, which is number 2, gives the picture
        // "cross_activity_title_12_2" and the layout "4-12".
        return {.picture = "cross_activity_title_" + type.text() + "_" + std::to_string(int(ranking)),
            .layout = "4-" + type.text(),
            .title = isPersonal() ? roleMod().getTitleCfgWithActivityInfo(crossRankClass, type) : Value()};
    }

    void claim(Reply done) const override { crossRankMod().getCrossActivityAwards(ranking, done); }
    void afterClaim() const override {
        // The claim goes into the module's activity and not into `record()`, whose table is put
        // together anew at each call and would lose it.
        tableOr(crossRankMod().getTbCrossActivity()["AchieveStatus"]).set(statusName(), claimed);
    }
    void askBoard(Reply done) const override { crossRankMod().getCrossActivityPopupData(ranking, {}, done); }
    void showBoard(const Value& reply) const override { showCrossContestants(int(ranking), reply); }

    const CrossRankMod::Ranking ranking;
};

// Its id is the name of the ranking.
class AllianceFight : public EmperorListSource {
    Value record() const override { return allianceFightMod().getRankAwardCfg(id); }

    EmperorListLook look() const override {
        return {.picture = "activity_title_alliance_fight_" + id.text(),
            .layout = "alliance_fight-" + id.text(),
            .decoration = "alliance_fight_" + id.text(),
            .headings = id == "integral" ? std::optional(leaderAndMembers) : std::nullopt};
    }

    AwardStatus checkStatus() const override {
        // The end and the rank are tested before `IsAward`, so the panel offers nothing while the
        // fight goes on. After that an `IsAward` of 1 means claimed, and otherwise the common rule
        // of the base decides.
        if (!earnsAward(record())) return AwardStatus::none;
        return record()["IsAward"] == 1 ? AwardStatus::claimed : EmperorListSource::checkStatus();
    }

    void claim(Reply done) const override { allianceFightMod().getRankAward(id, done); }
    void afterClaim() const override {
        allianceFightMod().setRankAwardCfg(id, "AchieveStatus", claimed);
        clearAllianceFightRedPoint(id);
    }
    void showBoard(const Value&) const override { leaderBoardPopup().show("alliance_fight", id); }
};

// Three rankings of the cross siege in one class. The donations come from an activity record and
// open the common leaderboard, while servers and roles share their award info and a board of their
// own.
class CrossSiege : public EmperorListSource {
public:
    using Ranking = CrossSiegeRankMod::Ranking;
    explicit CrossSiege(Ranking of) : ranking(of) {}

private:
    Value record() const override {
        if (ranking == Ranking::donate) return crossSiegeRankMod().crossSiegeRankActivityDate();
        // The module numbers these two 1 for the roles and 2 for the servers.
        return crossSiegeRankMod().crossSiegeServiceRoleAwardInfo(ranking == Ranking::role ? 1 : 2);
    }

    EmperorListLook look() const override {
        constexpr int serverTitle = 10, roleTitle = 11;
        // The layout's name is borrowed: it is in the panel's list of known layouts, and with one
        // that is not, the panel would put the default picture in place of those chosen here.
        EmperorListLook look{.picture = "activity_title_cross_siege_4", .layout = "ancientSeal"};
        if (ranking == Ranking::server) {
            look.picture = "activity_title_cross_siege_server_rank";
            look.title = roleMod().getTitleCfgWithTitleId(serverTitle);
            look.headings = serversInAndOut;
        } else if (ranking == Ranking::role) {
            look.picture = "activity_title_cross_siege_role_rank";
            look.title = roleMod().getTitleCfgWithTitleId(roleTitle);
        } else {
            look.title = roleMod().getTitleCfgWithActivityInfo(ACTIVITY_CLASS::RANK, record()["ActivityType"]);
        }
        return look;
    }

    void claim(Reply done) const override { crossSiegeRankMod().getCrossSiegeListAward(ranking, done); }
    // Here `record()` passes on the module's value as it is, so the status is set on that value
    // and not on a table made for the panel.
    void afterClaim() const override { tableOr(record()).set("AchieveStatus", claimed); }
    void askBoard(Reply done) const override {
        // The donations' board needs no data beforehand, so the request is answered on the spot
        // with an empty reply and `showBoard` follows at once.
        if (ranking == Ranking::donate) done({});
        else crossSiegeRankMod().getCrossSiegeRank(ranking, done);
    }
    void showBoard(const Value& reply) const override {
        if (ranking == Ranking::donate) leaderBoardPopup().show("cross_siege_donate", id);
        else crossSiegeUi().createCrossSiegeFightRank(int(ranking), reply);
    }
    bool refetch(Reply done) const override {
        // Servers and roles are refetched by the same call that serves their leaderboard; the
        // donations have their own.
        if (ranking == Ranking::donate) crossSiegeRankMod().getCrossSiegeList(ranking, done);
        else crossSiegeRankMod().getCrossSiegeRank(ranking, done);
        return true;
    }

    const Ranking ranking;
};

// The ruins of the ancient seal, with kind 1 for the players and 2 for the alliances. Its dates
// and its ranking come from two places in the module and are joined in `record`.
class Ruins : public EmperorListSource {
public:
    explicit Ruins(int kind) : sealKind(kind) {}

private:
    static constexpr int ruinsType = 99, personal = 1, alliance = 2;

    Value record() const override {
        const Value dates = ancientSealMod().getActivityDateInfo()["RuinsDate"];
        const Value ranking = ancientSealMod().getRankRewardInfo(sealKind);
        // The dates are merged into this picked table, so the module's ranking does not receive
        // them.
        const Value record = picked(ranking, {"Range", "AwardList", "AlliancePAwardList", "AchieveStatus"});
        record.merge({{"Rank", ranking["Rank"].integer()}, {"StartTime", dates["RuinsDateStart"]},
            {"EndTime", dates["RuinsDateEnd"]}, {"AwardEndTime", dates["RuinsDateAwardEnd"]}});
        return record;
    }

    EmperorListLook look() const override {
        // Headings for leader and members make sense only where members get awards of their own,
        // so the alliances' ranking needs a second list for them.
        const bool hasMembers = sealKind == alliance && record()["AlliancePAwardList"];
        return {.picture = "ancient_seal_title_" + std::to_string(ruinsType) + "_" + std::to_string(sealKind),
            .layout = "ancientSeal",
            .title = roleMod().getTitleCfgWithActivityInfo(ACTIVITY_CLASS::RANK, ruinsType),
            .headings = hasMembers ? std::optional(leaderAndMembers) : std::nullopt};
    }

    // The red flags tell what is still to be claimed.
    AwardStatus checkStatus() const override {
        // The flags count once the ranking is over and the player is in range; until then the base
        // decides.
        if (!earnsAward(record())) return EmperorListSource::checkStatus();
        const Value flags = ancientSealMod().getRuinsRed();
        // Asking for the status can also send an event: once neither kind has anything left to
        // claim, the red point is told to go out.
        if (!flags[personal] && !flags[alliance]) eventManager().dispatchEvent("updateRankRedPoint", false);
        // With the personal flag down and the alliance flag up, kind 1 reads as claimed and kind 2
        // as claimable, and no event is sent.
        return flags[sealKind] ? AwardStatus::claimable : AwardStatus::claimed;
    }

    void claim(Reply done) const override { ancientSealMod().getAncientActiveReward(sealKind, done); }
    void showBoard(const Value&) const override {
        leaderBoardPopup().show("ancient_seal", ancientSealMod().getSetRuinsActivityData()["ActivityId"], sealKind);
    }
    bool refetch(Reply done) const override {
        ancientSealMod().getRuinRewardCfg(true, done);
        return true;
    }
    // Lowers the flags of both kinds, not just of the one shown. The next status check then finds
    // nothing left to claim and puts out the red point if the player had earned an award.
    void endAwards() const override {
        // The change is made on a copy and handed back through `setRuinsRed`, so the module gets
        // both flags in one step.
        const Value flags = tableOr(ancientSealMod().getRuinsRed()).copy();
        for (const int kind : {personal, alliance}) flags.set(kind, false);
        ancientSealMod().setRuinsRed(flags);
    }

    const int sealKind;
};

// The numbered kinds are tested before the named ones. A name that matches none of the four ends
// up as a rank activity, just like an empty one.
std::unique_ptr<EmperorListSource> sourceOf(const EmperorList& list) {
    if (list.crossKind) return std::make_unique<CrossActivity>(list.crossKind);
    if (list.sealKind) return std::make_unique<Ruins>(list.sealKind);
    if (list.kind == "alliance_fight") return std::make_unique<AllianceFight>();
    if (list.kind == "cross_siege_donate") return std::make_unique<CrossSiege>(CrossSiege::Ranking::donate);
    if (list.kind == "cross_siege_server") return std::make_unique<CrossSiege>(CrossSiege::Ranking::server);
    if (list.kind == "cross_siege_role") return std::make_unique<CrossSiege>(CrossSiege::Ranking::role);
    return std::make_unique<RankActivity>();
}
}

std::unique_ptr<EmperorListSource> EmperorListSource::of(const EmperorList& list) {
    auto source = sourceOf(list);
    // The id is set before the source is handed out, because the panel's constructor already asks
    // for `look()`, which in several sources reads the id.
    source->id = list.id;
    return source;
}
