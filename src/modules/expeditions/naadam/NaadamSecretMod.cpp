/*
 * Follows the secret place from its opening to its result. The stage windows are derived afresh
 * from its create and end times, so a change to login->place shifts the stages at once. Requests
 * to load the place, attack its holder and end the fight name the present boss by its BossGuid.
 * Loading writes most of the reply straight into this subject and its neighbours, while an attack
 * passes its blocks through naadamMod().updateNaadamData.
 */
#include "modules/expeditions/naadam/NaadamSecretMod.h"

#include "enum/NAADAM_ACTIVITY.h"
#include "modules/expeditions/naadam/NaadamBossMod.h"
#include "modules/expeditions/naadam/NaadamChestMod.h"
#include "modules/expeditions/naadam/NaadamHolderMod.h"
#include "modules/expeditions/naadam/NaadamVisitMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "scene/naadam/NaadamUi.h"
#include "tools/firstOf.h"

namespace {
Value boss() { return naadamBossMod().getBossInfo(); }
}

Value NaadamSecretMod::getAllianceIdInNaadam() const {
    return firstOf({login->alliance["AllianceId"], allianceMod().getAlliance()["Id"]});
}

Value NaadamSecretMod::getAllianceNameInNaadam() const {
    return firstOf({login->alliance["AllianceName"], allianceMod().getAlliance()["Name"]});
}

void NaadamSecretMod::takeAllianceId(const Value& id) {
    // A reply without an id must not wipe the one already known, since getAllianceIdInNaadam would
    // then fall back to the player's present alliance.
    if (id) login->alliance.set("AllianceId", id);
}

// The three windows adjoin: the end of one is the start of the next. If the place ends at 12:00,
// the tally starts at 12:00, and the result starts when secretTally has passed after that. Without
// both times there are no windows, and so no current stage.
std::vector<StageWindow> NaadamSecretMod::windows() const {
    using namespace NAADAM_ACTIVITY::NAADAM_SECRET_STAGE;
    const Value start = login->place["SecretCreateTime"], end = login->place["SecretEndTime"];
    if (!start || !end) return {};
    const std::string tallyEnd = naadamBossMod().after(end, NaadamBossMod::secretTally);
    return {{HOLDER_FIGHTING, start.text(), end.text()}, {TB_CLEAR, end.text(), tallyEnd},
        {SECRET_RESULT, tallyEnd, naadamBossMod().after(tallyEnd, NaadamBossMod::secretResult)}};
}

std::optional<StageWindow> NaadamSecretMod::getAssignSecretStageData(int number) const {
    const std::vector<StageWindow> all = windows();
    // Numbers count from 1 while the vector counts from 0: number 3 gives all[2]. Numbers 0 and 4
    // give nothing, as does 1 while there is no place.
    return number >= 1 && number <= std::ssize(all) ? std::optional(all[std::size_t(number - 1)]) : std::nullopt;
}

std::int64_t NaadamSecretMod::getSecretHoldingMaxTime() {
    // Before a boss is known, the configuration of boss 1 stands in.
    return NaadamBossMod::getBossCfg(firstOf({boss()["BossId"], 1}))["SecretOwnerTime"].integer();
}

Value NaadamSecretMod::getSecretAwardlist() { return NaadamBossMod::getBossCfg(boss()["BossId"])["AllianceList"]; }

void NaadamSecretMod::enterSecretScene(Callback<> done) {
    // Too little prestige ends the attempt here with a popup, and no request is sent.
    if (!naadamBossMod().checkBossPrestigeLimit()) {
        naadamUi().lackPopularityPopups([] { naadamUi().createTreasure(); }, true);
        return done();
    }
    getSecretSceneData([done](const Value&) {
        // The dialog may have to wait until the player has arrived in the scene, or may not be
        // shown at all; `done` does not wait for it.
        naadamVisitMod().whenInside([] { naadamUi().naadamSecretDialog(); });
        done();
    });
}

void NaadamSecretMod::getSecretSceneData(Reply done) {
    send(17332, picked(boss(), {"BossGuid"}), [this, done](const Value& reply) {
        // KillInfo and RankInfo are handed over even if the reply lacks them. The blocks tested
        // below replace what is kept only if they are present.
        naadamHolderMod().startOver(reply["KillInfo"], reply["RankInfo"]);
        if (const Value place = reply["SecretInfo"]) login->place = place;
        if (const Value ministers = reply["MinisterList"]) login->fought = ministers;
        if (const Value wins = reply["KillRankList"]) login->wins = wins;
        if (const Value chest = reply["RedInfo"]) naadamChestMod().replaceChest(chest);
        naadamMod().updateNaadamData(picked(reply, {"BossCleanTime"}));
        // The alliance must stay a table, because takeAllianceId sets a key in it.
        if (const Value alliance = reply["AllianceInfo"]) login->alliance = tableOr(alliance);
        if (reply["IsAward"] == 1) naadamBossMod().receiveEndingAward();
        dataMod().syncServerTime(reply["SystemTime"]);
        done(reply);
    });
}

void NaadamSecretMod::attackSecretHolder(const Value& ministerId, Reply done) {
    constexpr int fought = 0, holderChanged = 1;
    const auto answered = [ministerId, done](const Value& reply) {
        naadamMod().updateNaadamData({{"SecretRankInfo", reply["RankInfo"]}});    // the holder is compared with it
        naadamMod().updateNaadamData({{"KillInfo", reply["KillInfo"]}, {"SecretInfo", reply["SecretInfo"]},
            {"SecretFightedMinisterList", reply["MinisterList"]}, {"KillRankList", reply["KillRankList"]},
            {"SecretRed", reply["RedInfo"]}});
        dataMod().syncServerTime(reply["SystemTime"]);
        // The data above are taken over whatever the outcome, so the screens learn of the new
        // holder even when no fight took place. Only status 0 gets as far as the event and `done`.
        if (reply["BattleStatus"] == holderChanged) toast("NAADAM", "SECRET_ATTACK_FAIL_TIP");
        if (reply["BattleStatus"] != fought) return;
        raise("naadam_fighting_secret_holder", ministerId);
        done(reply);
    };
    // Names the holder as this client knows him at the moment of sending; the answer holderChanged
    // covers the case that another has taken his place.
    send(17333,
        {{"BossGuid", boss()["BossGuid"]}, {"KillRoleGuid", naadamHolderMod().getKillInfo()["RoleGuid"]},
            {"MinisterId", ministerId}},
        answered);
}

void NaadamSecretMod::endSecretFighting(const Value& allianceId, Reply done, Reply failed) {
    const auto answered = [this, done](const Value& reply) {
        // Status 1 brings a new end time, which moves all three windows. Otherwise the holder's
        // data are refreshed and the reason, if the server gave one, is shown. `done` runs in both
        // cases, so it must look at ActStatus itself if the difference matters.
        if (reply["ActStatus"] == 1) {
            updateSecretInfo(picked(reply, {"SecretEndTime"}));
        } else {
            naadamMod().updateNaadamData(picked(reply, {"KillInfo"}));
            if (const std::string why = reply["Info"].text(); !why.empty()) toast(why);
        }
        done(reply);
    };
    send(17340, {{"AllianceId", allianceId}, {"BossGuid", boss()["BossGuid"]}}, answered, std::move(failed));
}
