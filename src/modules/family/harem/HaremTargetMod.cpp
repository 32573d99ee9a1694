/*
 * Works out how far the player is towards each target consort and claims her award. Targets are
 * the consort rows with a non-empty TargetAwards. A Goal pairs progress with what is needed, from
 * a source that depends on the consort's UnlockType, and the state follows from comparing the two
 * unless the award is claimed. Favour from travels comes with the entrance reply and is kept for
 * the role, so travel goals are only as fresh as the last one.
 */
#include "modules/family/harem/HaremTargetMod.h"

#include "configs/CfgManager.h"
#include "engine/HeldBack.h"
#include "enum/ITEMTYPE.h"
#include "modules/court/dungeon/DungeonMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "runtime/Switches.h"
#include "tools/lists.h"
#include "ui/GameUi.h"

#include <algorithm>

namespace {
constexpr int firstConsort = 1;    // who joins in the course of the campaign

Value targets() {
    return filter(haremMod().getConcubineCfgList(), [](const Value& row) { return row["TargetAwards"].size() > 0; });
}

Value targetOf(const Value& concubineId) { return findRecord(targets(), {{"Id", concubineId}}); }

bool isClaimed(const Value& concubineId) { return haremMod().getConcubineInfo(concubineId)["IsGetTargetAwards"] == 1; }

std::int64_t levelsPassed() {
    // The level under way does not count: number 13 means 12 passed. The floor of 0 covers a
    // number of 0.
    return std::max(0, dungeonMod().getPointIdNum(dungeonMod().getDungeonProgress()).second - 1);
}
}

void HaremTargetMod::reqHaremTargetEntrance(Reply done) {
    send(21501, {}, [=, this](const Value& reply) {
        if (const Value favours = reply["BeautyData"]) updateHaremTargetFavor(favours);
        done(reply);
    });
}

void HaremTargetMod::reqHaremTargetGetAward(const Value& concubineId, Reply done) {
    send(21502, {{"ConcubineId", concubineId}}, [=, this](const Value& reply) {
        // Extra awards are saved once the show of the goods has finished, or at once if there are
        // no goods to show. The show's callback shares ownership of the waiting step, which thus
        // outlives this handler, and whileAlive ties it to the session that init renews.
        const auto saveExtra = [extra = reply["ExtraAwards"]] { itemMod().saveAwardList(extra); };
        const auto waiting = std::make_shared<HeldBack>(session.whileAlive(saveExtra));
        if (const Value goods = reply["Goods"]) {
            itemMod().saveAwardList(goods);
            gameUi().showNewGettAwardEffect({.itemList = goods, .listFinish = [waiting] { waiting->apply(); }});
        } else waiting->apply();
        // The roster goes in before done runs, because isClaimed reads the consort's record from
        // the harem module.
        if (const Value roster = reply["TbConcubine"]) haremMod().updateConcubineListInfo(roster);
        done(reply);
    });
}

HaremTargetMod::Targets HaremTargetMod::getHaremTargetConfigData() const {
    Targets found;
    for (Value row : targets().items()) {
        // Ids and awards are pushed in step, so the same position in both lists means the same
        // consort.
        found.ids.push(row["Id"] ? row["Id"] : firstConsort);
        found.awards.push(row["TargetAwards"]);
    }
    return found;
}

bool HaremTargetMod::getCurrentHaremIDIsConfig(const Value& concubineId) const {
    return containsId(getHaremTargetConfigData().ids, concubineId);
}

std::int64_t HaremTargetMod::getHaremTargetConcubineIDType(const Value& concubineId) const {
    return haremMod().getConcubineCfg(concubineId)["UnlockType"].integer();
}

HaremTargetMod::Goal HaremTargetMod::goalOnTravels(const Value& target) const {
    const Value id = target["Id"], met = findRecord(getHaremTargetFavor(), {{"CfgId", id}});
    Goal goal{.needed = target["FavorabilityMax"].integer()};
    // A favour record decides first. Without one, a consort whom the player has counts as fully
    // won: with 100 needed, a record of 40 gives 40, no record but owned gives 100, and neither
    // gives 0.
    if (met) goal.progress = met["Favorability"].integer();
    else if (haremMod().getConcubineInfo(id)) goal.progress = goal.needed;
    return goal;
}

HaremTargetMod::Goal HaremTargetMod::getConcubineIdInfo(const Value& concubineId) const {
    constexpr int firstLevels = 12;
    const Value texts = cfgManager().contents("HAREM_MAP");
    // The first consort's goal comes from the campaign, so she is answered before the table is
    // searched and needs no row among the targets.
    if (concubineId == firstConsort) return {texts["HAREM_TARGET_CONCUBINEID_ONE"].text(), levelsPassed(), firstLevels};
    const Value target = targetOf(concubineId);
    if (!target) return {};
    Goal goal;
    switch (target["UnlockType"].integer()) {
    case HaremMod::travels: goal = goalOnTravels(target); break;
    case HaremMod::signIn:
        goal.progress = dataMod().getRoleData("TbSevenDaySign")["SignDay"].integer();
        goal.needed = getSignInConcubineDay();
        break;
    case HaremMod::nationalPower:
        goal.progress = roleMod().getIndicators("Comprehensive");
        goal.needed = dataMod().getEnvCfg("TargetConcubineIdIsNinetyNineNeedComprehensive").integer();
        break;
    }
    // Set after the switch, because the travels case replaces the whole goal and would drop a text
    // set earlier.
    goal.text = texts["HAREM_TARGET_MARRY"][target["UnlockType"].integer()].text();
    return goal;
}

HaremTargetMod::State HaremTargetMod::getHaremTargetHaremState(const Value& concubineId) const {
    // A claimed award outranks progress. Otherwise meeting the need exactly is enough: 12 of 12 is
    // reached, 11 of 12 is ahead.
    if (isClaimed(concubineId)) return claimed;
    const Goal goal = getConcubineIdInfo(concubineId);
    return goal.needed <= goal.progress ? reached : ahead;
}

std::int64_t HaremTargetMod::getSignInConcubineDay() const {
    constexpr int lastDay = 7;
    for (Value day : dataMod().getTcData("TcSevenDaySign").items())
        for (Value award : day["Award"].items())
            if (award[1] == ITEMTYPE::CONCUBINE) return day["Id"].integer(lastDay);
    return lastDay;
}

bool HaremTargetMod::getHaremTargetIsAllGet() const {
    const Value ids = getHaremTargetConfigData().ids;
    // An empty list of targets does not count as all claimed.
    return ids.size() > 0 && filter(ids, isClaimed).size() == ids.size();
}

bool HaremTargetMod::getHaremTargetIsSatisfyLv() const {
    return dataMod().getEnvCfg("TargetConcubineRoleLimit").integer(1) <= roleMod().getRoleInfo("RoleLv").integer();
}

bool HaremTargetMod::getHaremTargetIsOpen() const {
    return !getHaremTargetIsAllGet() && getHaremTargetIsSatisfyLv() && bool(switches().i18n["IS_OPEN_HAREM_TARGET"]);
}
