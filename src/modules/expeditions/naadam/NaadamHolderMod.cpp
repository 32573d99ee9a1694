/*
 * Keeps the holder's record and the alliance ranking, and derives three durations from them: the
 * holder's, the top alliance's and the own alliance's. Server changes and the one-second tick both
 * enter through updateKillInfo(), which merges them and has the durations worked out again. Each
 * duration is a server total plus the seconds counted in `MinisterTimes`, where the alliance in
 * question is the one holding. A top duration that reaches the limit leads to a single request to
 * end the fight.
 */
#include "modules/expeditions/naadam/NaadamHolderMod.h"

#include "enum/NAADAM_ACTIVITY.h"
#include "modules/expeditions/naadam/NaadamSecretMod.h"
#include "modules/player/role/RoleMod.h"
#include "tools/firstOf.h"

#include <algorithm>

namespace {
enum AllianceStatus { holderJoined = 1, holderLeft };

bool isSameAlliance(const Value& a, const Value& b) { return !a.text().empty() && isSameId(a, b); }
bool isOwnAlliance(const Value& id) { return isSameAlliance(id, naadamSecretMod().getAllianceIdInNaadam()); }

// Keeps a duration between 0 and the configured most. A most of 0 or less means no upper limit.
std::int64_t capped(std::int64_t held) {
    const std::int64_t most = NaadamSecretMod::getSecretHoldingMaxTime();
    return std::clamp<std::int64_t>(held, 0, most > 0 ? most : largestInteger);
}
}

void NaadamHolderMod::startOver(const Value& holder, const Value& ranking) {
    // Dropping the durations makes the getters work them out again from the new records. It also
    // resets isEnding, so the end of the fight can be requested again.
    times.clear();
    if (holder.isTable()) login->holder = holder;
    if (ranking.isTable()) login->ranking = ranking;
}

void NaadamHolderMod::updateKillInfo(const Value& changes) {
    const auto isOther = [&](const char* field) {
        return changes[field] && !isSameId(changes[field], login->holder[field]);
    };
    // Compared before the merge, because afterwards the record would equal the changes and no new
    // holder could be noticed.
    const bool isNewHolder = isOther("RoleGuid") || isOther("MinisterId");
    mergeInto(login->holder, changes);
    // Joining or leaving an alliance starts the client's count again. This comes after the merge
    // and so overrides a `MinisterTimes` sent in the same changes.
    if (changes["AllianceStatus"]) login->holder.set("MinisterTimes", 0);
    if (changes["AllianceStatus"] == holderLeft)
        login->holder.merge({{"AllianceId", ""}, {"AllianceName", ""}, {"AllianceTimes", 0}});
    if ((changes["Times"] || changes["MinisterTimes"]) && login->ranking) updateSecretHolderTime();

    // A new holder is announced by this event alone; the finer events and the alliance seconds
    // below are for changes to the same holder.
    if (isNewHolder) return raise("naadam_holder_update");
    if (changes["MinisterBlood"]) raise("naadam_holder_hp_update");
    if (changes["KillNum"]) raise("naadam_holder_win_times_update");
    takeAllianceSeconds(changes);
}

// Picks out the changes that concern the player's own alliance. If the player is the holder,
// leaving sets its seconds to 0 and joining takes the `AllianceTimes` sent. For others the
// alliance id decides, which is read from `Alliance` when the holder left and from `AllianceId`
// otherwise.
void NaadamHolderMod::takeAllianceSeconds(const Value& changes) {
    const Value status = changes["AllianceStatus"];
    Value own;
    if (status == holderLeft && checkOwnHolder()) own = 0;
    else if (status == holderJoined ? checkOwnHolder()
                                    : isOwnAlliance(changes[status == holderLeft ? "Alliance" : "AllianceId"]))
        own = changes["AllianceTimes"];
    if (own) updateSecretRankInfo({{"Times", own}});
    if (status == holderJoined || status == holderLeft) raise("naadam_holder_alliance_update");
}

void NaadamHolderMod::updateSecretRankInfo(const Value& changes) {
    mergeInto(login->ranking, changes);
    if (changes["RankList"]) {
        updateTopHolderTime();
        raise("naadam_top_holder_update");
    }
    if (changes["Times"]) {
        // The server's new total replaces the base, so the own duration is reset rather than
        // continued.
        updateOwnAllianceHolderTime(true);
        raise("naadam_own_duration_update");
    }
}

bool NaadamHolderMod::checkOwnHolder() const { return isSameId(login->holder["RoleGuid"], roleMod().getRid()); }
bool NaadamHolderMod::checkOwnHolderAlliance() const { return isOwnAlliance(login->holder["AllianceId"]); }
bool NaadamHolderMod::checkOwnAllianceTop() const { return isOwnAlliance(topRow()[allianceId]); }

bool NaadamHolderMod::checkHolderAllianceIsKillBossAlliance() const {
    return isSameAlliance(login->holder["AllianceId"], naadamSecretMod().getSecretInfo()["KillAllianceId"][1]);
}

std::int64_t NaadamHolderMod::getSecretHolderTime() {
    if (!times->hold) updateSecretHolderTime();
    return times->hold.value_or(0);
}

std::int64_t NaadamHolderMod::getTopHolderTime() {
    if (!times->top) updateTopHolderTime();
    return times->top.value_or(0);
}

std::int64_t NaadamHolderMod::getOwnAllianceHolderTime() {
    if (!times->own) updateOwnAllianceHolderTime();
    return times->own.value_or(0);
}

void NaadamHolderMod::addSecretHolderSecTime() {
    // Takes the same path as a server update, so one tick refreshes the durations and raises their
    // events. Without a ranking only the count grows.
    if (holdsForAlliance()) updateKillInfo({{"MinisterTimes", counted() + 1}});
}

void NaadamHolderMod::updateSecretHolderTime() {
    const Value holder = login->holder;
    times->hold = holdsForAlliance() ? capped(counted() + holder["Times"].integer()) : 0;
    // `AllianceTimes` has the holder's `Times` in it already.
    if (holdsForAlliance() && !isSameAlliance(holder["AllianceId"], topRow()[allianceId]) &&
        getTopHolderTime() < holder["AllianceTimes"].integer() + counted()) {
        const Value row = Value::list({holder["AllianceName"].text(), holder["AllianceTimes"].integer(),
            firstOf({holder["ServerId"], 0}), holder["AllianceId"]});
        updateSecretRankInfo({{"RankList", Value::list({row})}});
    }
    updateTopHolderTime();
    updateOwnAllianceHolderTime();
    raise("naadam_holder_update_time");
}

void NaadamHolderMod::updateTopHolderTime() {
    const Value top = topRow();
    const bool isHolding = isSameAlliance(login->holder["AllianceId"], top[allianceId]);
    const std::int64_t held = capped(top[seconds].integer() + (isHolding ? counted() : 0));
    times->top = held;
    // The capped value can meet the limit exactly but never pass it. Without a positive limit this
    // stays false and no end is requested.
    const bool isFull = held > 0 && held == NaadamSecretMod::getSecretHoldingMaxTime();
    if (!isFull) times->isEnding = false;
    else if (!times->isEnding &&
             naadamSecretMod().getSecretCurrentStage() == NAADAM_ACTIVITY::NAADAM_SECRET_STAGE::HOLDER_FIGHTING) {
        // Set before sending, so that the ticks until the answer send no second request.
        times->isEnding = true;
        // Whatever the server answers, it would say so again each second. Only a lost request is sent once more.
        naadamSecretMod().endSecretFighting(
            top[allianceId], {}, [this](const Value& refusal) { times->isEnding = bool(refusal); });
    }
    raise("naadam_top_holder_duration_update");
}

void NaadamHolderMod::updateOwnAllianceHolderTime(bool reset) {
    Times& known = *times;
    // On first use or reset the server's total becomes the base.
    if (!known.own || reset) known.own = known.ownBase = login->ranking["Times"].integer();
    if (checkOwnHolderAlliance()) known.own = known.ownBase + counted();
    else known.ownBase = *known.own;
    known.own = capped(*known.own);
    raise("naadam_own_holder_duration_update");
}
