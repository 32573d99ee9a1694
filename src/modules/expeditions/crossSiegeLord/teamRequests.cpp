/*
 * Sends the requests about the player's teams and takes the replies into the role, minister and
 * activity data, then tells the views to redraw. Every request except breaking up a team first
 * checks for the truce, and those that concern the city also check its protection. Sending out a
 * garrison and turning a page of the enemy list change local data before the server answers, so
 * both carry a way back that undoes the change if the request is refused.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordCityMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMinisterMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"
#include "modules/timed/turnPage.h"
#include "scene/crossSiegeLord/SiegeLordUi.h"
#include "tools/lists.h"

using namespace siegeLord;

namespace {
// Only ministers reported as idle go back to the base camp; those with downIdle are updated but
// not sent.
void takeLeavers(const Value& reply) {
    siegeLordMinisterMod().updateMinisterData(reply);
    for (const Value& minister : filtered(reply["MinisterData"], {{"MinisterStatus", idle}}).items())
        siegeLordMinisterMod().sendToBaseCamp(minister["MinisterId"]);
}
}

void SiegeLordTeamMod::getSiegeLordAllTeamData(Reply done) {
    // Before the day's hours begin the teams can still be fetched; only the truce after them stops
    // this.
    if (crossSiegeLordMod().crossSiegeLordTrucePeriodTips(CrossSiegeLordMod::Truce::afterHours)) return;
    sendAndTake(20203, {}, [this, done](const Value& reply) {
        // The ministers are replaced as a whole, and this has to happen before their positions are
        // set up again in the next step.
        role().set("MinisterData", reply["MinisterData"]);
        siegeLordMinisterMod().initSiegeLordMinisterXY();
        takeLeft(reply["RemainItems"]);
        done(reply);
    });
}

// True means that the player has already been shown the reason, so callers just return.
bool SiegeLordTeamMod::refusesCity() {
    constexpr int protectionIsOver = 20;
    if (siegeLordCityMod().isProtected()) return false;
    tip(protectionIsOver);
    return true;
}

void SiegeLordTeamMod::tellCityIsLost(const Value& reply) {
    siegeLordUi().getSiegeLordBoxPopup("not_city_popup", {{"time", reply["RoyalOccupyTime"].integer()}},
        [] { tell("close_cross_siege_lord_update_city"); });
}

void SiegeLordTeamMod::takeGarrisonAwards(const Value& reply) const {
    save(reply["AwardList"]);
    siegeLordUi().createSiegeLordCitySendAwardPopup(reply);
}

void SiegeLordTeamMod::getSiegeLordBuildTeamData(int teamType, const Value& teamData, MapPoint at, Reply done) {
    // Without a point the protection of the city does not matter, and the server is sent the text
    // "null" as the point.
    if (isTruce() || (at && refusesCity())) return;
    const Value fields = {
        {"TeamType", teamType}, {"Point", at ? at.pair().json() : "null"}, {"TeamData", teamData.json()}};
    send(20204, fields, [=, this](const Value& reply) {
        siegeLordMinisterMod().updateMinisterData(reply);
        if (teamType == attacking) {
            takeAttackTeam(reply["Team"]);
            tell("update_cross_siege_lord_main_ui_team_scene");
            updateCrossSiegeLordAtkHead();
        } else if (reply["Team"]) role().make("DefTeams").push(reply["Team"]);
        role().merge(picked(reply, {"VitData"}));
        done(reply);
        // Awards come after the caller has been answered, and a reply without them ends here.
        if (!reply["AwardList"]) return;
        takeGarrisonAwards(reply);
        if (const Value count = reply["DefTeamCount"]) tell("update_cross_siege_lord_defend_count", count);
    });
}

void SiegeLordTeamMod::getSiegeLordUpdateTeamData(
    const Value& teamId, const Value& lineUp, const Value& updateType, const Value& selection, Reply done) {
    if (isTruce()) return;
    const Value ids = Value::table();
    // The server only needs the ids; the full line-up stays here for the reply.
    for (const Value& one : lineUp.items()) ids.push(one[member::id]);
    const Value fields = {{"TeamId", teamId}, {"NewMinisterIds", ids.json()}, {"UpdateType", updateType}};
    // The line-up is copied because the caller may go on changing it while the request is under
    // way, and the reply must be matched with what was asked for.
    send(20205, fields, [=, this, asked = lineUp.copy()](const Value& reply) {
        updateCrossSiegeLordReplaceMinister(teamId, asked, selection);
        updateSiegeLordTeamInfo(teamId, reply["Team"]);
        siegeLordMinisterMod().setSiegeLordMinisterXY(reply["Team"]);
        takeLeavers(reply);
        if (isAttackTeam(teamId)) tell("update_cross_siege_lord_main_ui_team_scene");
        takeLeftOfField(reply["RemainItems"]);
        done(reply);
    });
}

void SiegeLordTeamMod::getSiegeLordBreakTeamData(const Value& teamId, Reply done) {
    send(20206, {{"TeamId", teamId}}, [done](const Value& reply) {
        takeLeavers(reply);
        done(reply);
    });
}

void SiegeLordTeamMod::getSiegeLordRefreshTeamData(Reply done) {
    constexpr int refreshed = 10;
    if (isTruce()) return;
    sendAndTake(20207, {}, [done](const Value& reply) {
        siegeLordMinisterMod().updateMinisterData(reply);
        tip(refreshed);
        done(reply);
    });
}

void SiegeLordTeamMod::getSiegeLordDispatchGarrison(const Value& teamId, MapPoint at, Reply done) {
    if (isTruce()) return;
    // Any tile of a large terrain leads to the same anchor, so the city check, the local move and
    // the request all speak of one place.
    const MapPoint anchor = siegeLordMapMod().getSiegeLordSomeTerrainMinPos(at);
    const bool isCity = siegeLordMapMod().getJudgePointIsCity(anchor);
    // An unknown remainder counts as 1, so the offer to buy vitality appears only when none is
    // known to be left.
    if (isCity && role()["VitData"]["Remaining"].integer(1) <= 0)
        return siegeLordUi().createCrossSiegeLordBuyVitPopup();
    if (isCity && refusesCity()) return;

    // A newer reply brings a record of its own, which this one's way back does not touch.
    const Value team = findById(role()["DefTeams"], "TeamId", teamId);
    // The old position is captured by value here, before updateSiegeLordDefTeamsData below moves
    // the team.
    const auto putBack = [team, anchor, x = team["X"], y = team["Y"]](const Value&) {
        // The team goes back only if it still stands where this request put it. Sent from (3,4) to
        // (10,10), it returns to (3,4) on refusal, but if it has since moved on to (12,8) it stays
        // there.
        if (MapPoint::of(team) == anchor) team.merge({{"X", x}, {"Y", y}});
    };
    const auto answered = [=, this](const Value& reply) {
        // These two refusals arrive as ordinary replies, so the way back has to be called by hand,
        // and nothing else of the reply is taken.
        if (const Refusal why = refusalIn(reply); why == Refusal::terrainLost || why == Refusal::defendersChanged) {
            putBack(reply);
            toast(reply["Info"].text());
            // With changed defenders the caller still gets the reply; with lost terrain it hears
            // nothing, and only the city has a popup for it.
            if (why == Refusal::defendersChanged) done(reply);
            else if (isCity) tellCityIsLost(reply);
            return;
        }
        crossSiegeLordMod().takeReply(reply);
        siegeLordMinisterMod().setSiegeLordMinisterXY(reply["DefTeam"]);
        if (reply["AwardList"]) {
            takeGarrisonAwards(reply);
            tell("update_cross_siege_lord_defend_count", reply["DefTeamCount"]);
        }
        takeSpecialProgress(reply);
        tell("update_cross_siege_lord_role_data");
        done(reply);
    };
    // The team is moved at once, without waiting for the server; this must stay after putBack has
    // noted the old position.
    updateSiegeLordDefTeamsData(teamId, anchor);
    send(20208, {{"TeamId", teamId}, {"Point", anchor.pair().json()}}, answered, putBack);
}

void SiegeLordTeamMod::getSiegeLordEnemyList(MapPoint at, std::optional<int> page, int teamType, Callback<> done) {
    constexpr int pageSize = 10;
    if (isTruce()) return;
    const std::pair subject(siegeLordMapMod().getSiegeLordSomeTerrainMinPos(at), teamType);
    // A new object is made only when the place or the kind of team changes. Turning pages keeps
    // the old one, so replies for earlier pages still count.
    if (!listed || *listed != subject) listed = std::make_shared<std::pair<MapPoint, int>>(subject);
    const TurnedPage turned = turnPage(role, "terrainPlayerPage", page ? Value(*page) : Value());

    // The weak pointer expires as soon as listed is replaced or reset, which marks every reply
    // still under way for the old list as late.
    const auto isLate = [listing = std::weak_ptr(listed)] { return listing.expired(); };
    const auto stepBack = [=](const Value&) {
        // After a change of list the page counter belongs to the new one, and a late refusal must
        // not turn it back.
        if (!isLate()) turned.takeBack();
    };
    const auto answered = [=](const Value& reply) {
        if (refusalIn(reply) == Refusal::terrainLost) {
            stepBack(reply);
            toast(reply["Info"].text());
            return tellCityIsLost(reply);
        }
        crossSiegeLordMod().takeReply(reply);
        // The state of the attacking team is taken even from a late reply; only the listed teams
        // are dropped.
        takeAttackTeam(reply["AtkTeam"]);
        if (isLate()) return;
        const Value teams = activity().make(teamType == attacking ? "AtkTeamsInfo" : "DefendTeamsInfo");
        // Pages are added to one another: after three pages of 10 the list holds up to 30 teams.
        for (const Value& team : reply["TeamsInfo"].items()) teams.push(team);
        done();
    };
    send(20209,
        {{"Point", subject.first.pair().json()}, {"TeamType", teamType}, {"PageSize", pageSize}, {"Page", turned.page}},
        answered, stepBack);
}

// Dropping listed makes pending replies late, so they cannot refill the lists emptied here.
void SiegeLordTeamMod::cleanSiegeLordList() {
    listed.reset();
    role().set("terrainPlayerPage", {});
    for (const char* list : {"AtkTeamsInfo", "DefendTeamsInfo"}) activity().set(list, Value::table());
}
