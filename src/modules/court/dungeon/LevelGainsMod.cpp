/*
 * Keeps the wins and buffs of the current level in the campaign record and remembers which of them
 * belong to a level already won. levelWon counts what is there, and forgetFinished later takes
 * away just that much, so gains of the next level made in between survive.
 */
#include "modules/court/dungeon/LevelGainsMod.h"

#include "modules/court/dungeon/DungeonMod.h"
#include "modules/court/dungeon/PointId.h"

namespace {
bool isLevelOver(const Value& pointId) {
    const auto [current, isCampaignOver] = dungeonMod().getCurDungeonPointId();
    return isCampaignOver || !PointId::of(current).isSameLevel(PointId::of(pointId));
}
}

Value campaignRecord() { return dataMod().getTbData()["RoleData"].make("TbRoleDungeon"); }

void LevelGainsMod::addWin(int area) { campaignRecord().make("AtkLevelPosStat").add(std::to_string(area), 1); }

void LevelGainsMod::addBuff(const Value& buffId, const Value& pointId) {
    if (!isLevelOver(pointId)) campaignRecord().make("UnlockBuffList").push(buffId);
}

void LevelGainsMod::addLastBuff(const Value& buffId) {
    // The buff goes behind the finished ones and before those of the next level: after 2 finished
    // buffs it becomes the third. levelWon must have run first, as it resets this count.
    campaignRecord().make("UnlockBuffList").insert(++finished.buffs, buffId);
}

void LevelGainsMod::levelWon() {
    finished = {};
    finished.buffs = campaignRecord()["UnlockBuffList"].size();
    for (const auto& [area, wins] : campaignRecord()["AtkLevelPosStat"].fields())
        finished.wins[area.text()] = wins.integer();
}

void LevelGainsMod::forgetFinished() {
    const Value wins = campaignRecord().make("AtkLevelPosStat"), buffs = campaignRecord().make("UnlockBuffList");
    for (const auto& [area, count] : finished.wins)
        if (wins.add(area, -count).integer() <= 0) wins.set(area, {});
    // Finished buffs stand first, so removing position 1 repeatedly takes exactly them.
    for (; finished.buffs > 0; --finished.buffs) buffs.remove(1);
    finished = {};
}

void LevelGainsMod::takeProgress(const Value& reply) {
    // Must be read before the merge, which moves the current point on.
    const Value fought = dungeonMod().getDungeonProgress();
    campaignRecord().merge(picked(reply, {"Progress"}));
    if (!isLevelOver(fought)) return;
    levelWon();
    forgetFinished();
}
