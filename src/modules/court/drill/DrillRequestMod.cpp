/*
 * Sends requests of the drill ground and puts what the replies bring into the stores. Most go
 * through `send`; loading the ground and asking for pushed notices use the protocol directly,
 * because they treat a refusal in their own way. Where a reply changes stored state, the stores
 * come first and the callback and the event after them, in an order that differs between the
 * requests.
 */
#include "modules/court/drill/DrillRequestMod.h"

#include "enum/DRILL_STATUS.h"
#include "modules/court/drill/DrillMod.h"
#include "modules/court/drill/replies.h"

using namespace drill;

namespace {
// The reply is loaded first, because beginFight asks drillMod who the attacker is. With a minister
// id of 0 the status still becomes ATTACKING, but nobody is locked.
void beginArrest(const Value& ministerId, const Value& reply) {
    drillMod().init(reply);
    drillMod().setDrillFightStat(DRILL_STATUS::ATTACKING);
    if (ministerId.integer() > 0) beginFight();
}
}

void DrillRequestMod::askDrillData(Reply done, Reply failed) {
    // A refusal goes to tellWhy together with `failed`, and none of the reply is stored. The last
    // callback of the request gives `failed` an empty reason instead.
    const auto answered = [=](const Value& reply) {
        if (reply["Stat"] != 0) return tellWhy(reply, failed);
        drillMod().init(reply);
        done(reply);
        eventManager().dispatchEvent("drill_info_update");
    };
    netProtocol().action(11701, Value::table(), life.whileAlive(answered), life.whileAlive([=] { failed({}); }));
}

void DrillRequestMod::useDrillToken(Callback<> done) {
    send(11712, {}, [=](const Value& reply) {
        takeItem(drillToken, reply);
        drillMod().init(reply);
        eventManager().dispatchEvent("drill_info_update");
        done();
    });
}

void DrillRequestMod::arrestPlayer(const Value& ministerId, const Value& roleId, Reply done, const Value& battleType) {
    const Value fields{{"MinisterId", ministerId}, {"DefRid", roleId}, {"BattleType", battleType}};
    send(11713, fields, [=](const Value& reply) {
        beginArrest(ministerId, reply);
        takeItem(challengeBook, reply);
        done(reply);
        eventManager().dispatchEvent("drill_info_update", reply);
    });
}

void DrillRequestMod::arrestNpc(const Value& ministerId, const Value& npcId, Reply done) {
    send(11715, {{"MinisterId", ministerId}, {"NPCId", npcId}}, [=](const Value& reply) {
        beginArrest(ministerId, reply);
        done(reply);
        eventManager().dispatchEvent("drill_info_update", reply);
    });
}

void DrillRequestMod::orderArrestPlayer(const Value& roleId, Reply done) {
    send(11714, {{"ArrestRid", roleId}}, [=](const Value& reply) {
        takeItem(warrant, reply);
        if (const Value wanted = reply["ArrestList"]) {
            // Changes the list in place and also drops entries whose rank is 0, so the event
            // carries the list already cleaned and ordered.
            DrillMod::sortByDrillRank(wanted);
            eventManager().dispatchEvent(
                "arrest_board_update", {{"arrestList", wanted}, {"arrestingPlayerId", roleId}});
        }
        if (const Value notice = reply["RecentAnnouncement"]) drillMod().setRecentNotice(notice);
        done(reply);
    });
}

void DrillRequestMod::getDefencesNews(Reply done) {
    send(11708, {}, [=](const Value& reply) {
        // Both stores are written before the event, so that a listener who asks for the history or
        // its number gets the new state.
        drillMod().setLocalDataDefences(reply);
        drillMod().setBattleHistoryNum();
        eventManager().dispatchEvent("visited_news_read");
        done(reply);
    });
}

void DrillRequestMod::getArrestList(Reply done) {
    send(11709, {}, [=](const Value& reply) {
        drillMod().setLocalDataDefences(reply);
        done(reply);
    });
}

// The same request as in getArrestList, but nothing is stored: the reply goes to the caller alone.
void DrillRequestMod::getRevengersInfos(Reply done) { send(11709, {}, done); }

void DrillRequestMod::getArrestPlayers(Reply done) {
    send(11710, {}, [=](const Value& reply) { done(reply["ArrestList"]); });
}

void DrillRequestMod::getDrillNotice(const Value& limit, const Value& noticeId, Reply done) {
    // Without a limit a single entry is asked for.
    send(11711, {{"Limit", limit ? limit : 1}, {"AnnouncementId", noticeId}}, [=](const Value& reply) {
        const Value newest = reply["AnnouncementList"][1];
        // The first entry counts as the latest notice only if no id was given. A request that
        // starts from a known notice leaves the stored one as it is.
        if (!noticeId && newest) drillMod().setRecentNotice(newest);
        done(reply);
    });
}

void DrillRequestMod::getDrillPushNotice(Reply done) {
    const auto answered = [=](const Value& reply) {
        if (reply["Stat"] == 0) done(reply["AnnouncementList"]);    // nobody asked, so a refusal is silent
    };
    netProtocol().action(11717, {{"Limit", 20}}, life.whileAlive(answered));
}
