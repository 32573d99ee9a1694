/*
 * Fetches what the season announces and words the herald's message for a ring. Replies are merged
 * into the role record, and the award status also into SeasonMod's login block, before the
 * caller's callback runs. The message is built from a record handed in or, without one, from
 * today's ring, whose total is summed over the season's stages.
 */
#include "modules/activities/season/SeasonBroadcastMod.h"

#include "configs/CfgManager.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/player/item/ItemMod.h"
#include "tools/text.h"

namespace {
Value ringOfToday() {
    const Value block = seasonMod().getLoginData(), season = seasonMod().getCurSeasonLoginData();
    if (season.size() == 0 || !block["IsRingFirstDay"] || !block["CurRing"]) return {};
    std::int64_t rings = 0;
    for (const Value& ofStage : season["SeasonSchedule"].items()) rings += ofStage.integer();
    return {{"SeasonId", block["CurSeason"]}, {"TotalRings", rings}, {"CurRing", block["CurRing"]}};
}
}

void SeasonBroadcastMod::getSeasonBroadcastAward(Reply done) {
    send(19722, {}, [done](const Value& reply) {
        role().merge(picked(reply, {"ReportAwardStatus"}));
        // Every sync hands on the status of the login block, which would offer the award again.
        seasonMod().getLoginData().merge(picked(reply, {"ReportAwardStatus"}));
        seasonMod().setSeasonBroadcastRed();
        itemMod().saveAwardList(reply["AwardList"]);
        track("SEASON_BROADCAST_SIGN_IN");
        done(reply);
    });
}

void SeasonBroadcastMod::getActivitySchedulingData(Reply done) {
    // An empty report counts as not yet fetched, so the next call asks the server again.
    if (role()["SeasonActivityReport"].size() > 0) return done(picked(role(), {"SeasonActivityReport"}));
    send(19721, {}, [done](const Value& reply) {
        role().merge(picked(reply, {"SeasonActivityReport"}));
        done(reply);
    });
}

std::string SeasonBroadcastMod::getSeasonSystemStageMsg(const Value& ring) const {
    enum Words { first = 2, between = 3, last = 4 };
    const Value told = ring ? ring : ringOfToday();
    if (!told) return {};
    const std::int64_t current = told["CurRing"].integer(), total = told["TotalRings"].integer();
    // The last ring is tested before the first, so a season of one ring gets the closing words.
    // With three rings, 1, 2 and 3 take entries 2, 3 and 4.
    const Words words = current == total ? last : current == 1 ? first : between;
    return extraStringGsub(cfgManager().contents("CHAT")["SEASON_CHAT"][words],
        {{"{num}", told["SeasonId"].text()}, {"{allNum}", total}, {"{nowNum}", current},
            {"{remainNum}", total - current}});
}
