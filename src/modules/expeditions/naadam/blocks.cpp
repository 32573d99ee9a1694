/*
 * Splits a server reply into its named blocks and passes each one that is a table to the updater
 * of the module that keeps that kind of data. The festival's own record, the role record, the
 * configuration and the two rank lists stay with NaadamMod, while affairs, ministers, bosses,
 * kills, secrets, chests and the lottery go to their own modules. The calls run in the written
 * order, so an updater finds the blocks above it already applied.
 */
#include "modules/expeditions/naadam/NaadamAffairMod.h"
#include "modules/expeditions/naadam/NaadamAssistMod.h"
#include "modules/expeditions/naadam/NaadamBossMod.h"
#include "modules/expeditions/naadam/NaadamChestMod.h"
#include "modules/expeditions/naadam/NaadamHolderMod.h"
#include "modules/expeditions/naadam/NaadamLotteryMod.h"
#include "modules/expeditions/naadam/NaadamSecretMod.h"
#include "tools/firstOf.h"

namespace {
// The subject type is deduced from both the object and the member pointer, so a block cannot be
// paired with another module's updater. A block that is absent, or is a plain value, changes
// nothing.
template <class Subject> void hand(const Value& block, Subject& subject, void (Subject::*update)(const Value&)) {
    if (block.isTable()) (subject.*update)(block);
}
}

void NaadamMod::updateNaadamData(const Value& reply) {
    hand(reply["CrossNaadamActivity"], *this, &NaadamMod::updateCrossNaadamActivity);
    hand(reply["RoleRecord"], *this, &NaadamMod::updateRoleRecord);
    // Comes after the activity block because updateActivityCfg merges into the same activity
    // record, so on a shared key the configuration's value stands.
    hand(reply["ActivityCfg"], *this, &NaadamMod::updateActivityCfg);
    hand(reply["AllianceRankData"], *this, &NaadamMod::updateAllianceRankData);
    hand(reply["PersonRankData"], *this, &NaadamMod::updatePersonRankData);
    // The affair may come under either of two names, and firstOf reduces them to one value, so the
    // updater runs at most once for a reply.
    hand(firstOf({reply["CurAffairData"], reply["AffairData"]}), naadamAffairMod(),
        &NaadamAffairMod::updateCurAffairData);
    hand(reply["MinisterList"], naadamAssistMod(), &NaadamAssistMod::updateMinisterList);
    hand(reply["PrestigeInfo"], naadamBossMod(), &NaadamBossMod::updatePrestigeInfo);
    hand(reply["BigBossInfo"], naadamBossMod(), &NaadamBossMod::updateBigBossInfo);
    hand(reply["BossInfo"], naadamBossMod(), &NaadamBossMod::updateBossInfo);
    hand(reply["BossRankInfo"], naadamBossMod(), &NaadamBossMod::updateBossRankInfo);
    hand(reply["KillInfo"], naadamHolderMod(), &NaadamHolderMod::updateKillInfo);
    hand(reply["SecretRankInfo"], naadamHolderMod(), &NaadamHolderMod::updateSecretRankInfo);
    hand(reply["SecretInfo"], naadamSecretMod(), &NaadamSecretMod::updateSecretInfo);
    hand(reply["SecretFightedMinisterList"], naadamSecretMod(), &NaadamSecretMod::updateSecretFightedMinisterList);
    hand(reply["KillRankList"], naadamSecretMod(), &NaadamSecretMod::updateKillRankList);
    hand(reply["SecretRed"], naadamChestMod(), &NaadamChestMod::updateSecretRed);
    hand(reply["BossCleanTime"], naadamBossMod(), &NaadamBossMod::updateBossCleanTime);
    hand(reply["LotteryResultList"], naadamLotteryMod(), &NaadamLotteryMod::updateLotteryResultList);
}
