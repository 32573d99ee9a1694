/*
 * Keeps the player's records of the board event and folds server data into them. The login record
 * or a sync brings a block through syncCrossMonopolyData, while replies to requests bring changed
 * fields through updatePartialRoleDate. Both leave flags in shared tables for later readers, and
 * setCrossMonopolyMainBtnRed draws on flags set before it. Tokens are kept by role id, the
 * player's own among them.
 */
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"

#include "enum/CROSS_MONOPOLY_ACTIVITY.h"
#include "modules/expeditions/crossMonopoly/MonopolyVisitMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"
#include "tools/time.h"

CrossMonopolyMod::CrossMonopolyMod()
    : DailyEvent(CROSS_MONOPOLY_ACTIVITY::MONOPOLY_ACTIVITY_TYPE, WithoutHours::openAllDay) {}

void CrossMonopolyMod::init() {
    // The old records go first, then the block of the login record fills them again.
    forgetEvent();
    syncCrossMonopolyData(getMonopolyData());
}

Value CrossMonopolyMod::getMonopolyData() { return tableOr(dataMod().getRoleData("CrossMonopoly")); }

void CrossMonopolyMod::syncCrossMonopolyData(const Value& block) {
    // A block that takeActivity turns down changes neither rank nor flags.
    if (!takeActivity(block["ActivityData"])) return;
    if (const Value rank = block["PersonRank"]) role().set("Rank", rank);
    reds().set("crossSetRed", block["ShowRed"]);
    // Also kept in the login record, so that a later init reads this flag and not an older one.
    getMonopolyData().set("ShowRed", block["ShowRed"]);
    // Without a RedDict the flags of takeReds keep their values and no event goes out.
    if (!block["RedDict"]) return;
    takeReds(block["RedDict"]);
    eventManager().dispatchEvent("update_cross_monopoly_rank_redPoint");
    eventManager().dispatchEvent("update_cross_monopoly_achieve_redPoint");
}

void CrossMonopolyMod::updatePartialRoleDate(const Value& reply) {
    role().merge(picked(reply,
        {"Score", "Coin", "GridId", "Laps", "PersonRankList", "AllianceRank", "AllianceRankList", "AllianceScore",
            "AffairId", "AffairContent", "PoolAwardList", "DiscardTimes", "Rank", "AffairClass", "AffairType", "Vit",
            "BuffStat", "TrapAppeal", "UseBuffDict", "VitBuyCountStat", "ActivityCashGiftRecords", "SecretInvitation",
            "AllianceBuff", "PersonAchieveStatus", "AllianceAchieveStatus", "AllianceBuffProgress",
            "MaterialProductAwardStat", "GoldInvestTimes", "VitUseCount"}));
    if (reply["Rank"]) local().set("updateRank", true);
    noteGains(reply["AddScore"], reply["AddCoin"]);
    // Gains of these affairs count too. They raise a flag and are not summed, so gains of 5 and 10
    // leave the same note as one of 5.
    for (const Value& passed : reply["TransientAffairInfo"].items())
        noteGains(passed["TransientScore"], passed["TransientCoin"]);
    // Runs after the merge, which may replace AllianceBuff and would otherwise wipe out this
    // progress.
    takeBuffProgress(reply["AllianceBuffProgress"]);
    reportVitalitySpent(reply);
}

void CrossMonopolyMod::noteGains(const Value& score, const Value& coupons) {
    if (score.number() > 0) local().set("addScore", true);
    if (coupons.number() > 0) local().set("addCoin", true);
}

void CrossMonopolyMod::takeBuffProgress(const Value& byBuff) {
    for (const auto& [key, progress] : byBuff.fields()) {
        const Value buffs = role().make("AllianceBuff"), buffId = key.integer();
        // A key 3 with progress 40 updates the entry of BuffId 3, or adds one if there is none.
        if (const Value known = findById(buffs, "BuffId", buffId)) known.set("Progress", progress);
        else buffs.push({{"BuffId", buffId}, {"Progress", progress}});
        eventManager().dispatchEvent("update_monopply_alliance_buff", {{"buffId", buffId}, {"progress", progress}});
    }
}

Value CrossMonopolyMod::getCrossMonopolyPlayerData(const Value& roleId) const {
    return roleId ? role()["playerData"][roleId.text()] : Value();
}

void CrossMonopolyMod::updateCrossMonopolyPlayerData(const Value& roleId, const Value& changes) {
    // Makes what is missing on the way, so a player not seen before gets a record here.
    if (roleId) role().make("playerData").make(roleId.text()).merge(changes);
}

Value CrossMonopolyMod::ownToken() const { return getCrossMonopolyPlayerData(runtime().rid); }
void CrossMonopolyMod::updateOwnToken(const Value& changes) { updateCrossMonopolyPlayerData(runtime().rid, changes); }

bool CrossMonopolyMod::getMonopolyFirstDay() const { return isToday(activity()["StartTime"]); }
bool CrossMonopolyMod::getMonopolyLastDay() const { return isToday(activity()["EndTime"]); }

bool CrossMonopolyMod::getMonopolyQualifications() const {
    // Takes the level from the limit and asks for no ministers.
    return isMet({.level = joinLimit(activityType, {.level = 15, .ministers = 0}).level, .ministers = 0});
}

void CrossMonopolyMod::enterCrossMonopolyScene(Callback<> entered) { monopolyVisitMod().enter(std::move(entered)); }

void CrossMonopolyMod::closeSecondView(const Value& refusal) const {
    if (refusal["Exit"] == 1) eventManager().dispatchEvent("cross_monopoly_close");
}

void CrossMonopolyMod::takeReds(const Value& redDict) {
    if (!redDict) return;
    // A flag missing from the dict is overwritten too, so a dict has to bring all four.
    for (const char* flag : {"AllianceRankRed", "PersonRankRed", "TaskRed", "AssistRed"})
        reds().set(flag, redDict[flag]);
}

void CrossMonopolyMod::initPartialRed(const Value& reply) {
    takeReds(reply["RedDict"]);
    if (reply["RedDict"]) reds().set("InviteRed", reply["RedDict"]["InviteRed"]);
    setCrossMonopolyVitRed();
    setSeasonAwardRed(reply);
}

void CrossMonopolyMod::setCrossMonopolyMainBtnRed() {
    // On the first day the button stays dark before the hours begin, whatever the flags say. Vit,
    // InviteRed and AssistRed have to be up to date by now.
    const bool hasNeverOpened = getMonopolyFirstDay() && isIn(beforeHours);
    reds().set("MainBtn", !hasNeverOpened && (reds()["Vit"] || reds()["InviteRed"] || reds()["AssistRed"]));
}
