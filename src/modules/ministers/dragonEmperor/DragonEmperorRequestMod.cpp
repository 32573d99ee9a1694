/*
 * Sends the player's requests about dragon emperors, their rankings and their skills, and spreads
 * the replies over the modules that hold the state. Handlers that store something do so before
 * they call the caller's callback. takeRaised and takeSkill do the spreading for raising and for
 * skills, and events go out after the data they concern is stored. Raising goes to netProtocol
 * itself instead of send, because its answer may be a question that leads to a second request.
 */
#include "modules/ministers/dragonEmperor/DragonEmperorRequestMod.h"

#include "configs/CfgManager.h"
#include "modules/activities/crossTalentPower/TalentConflict.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorLegendMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/SceneManager.h"
#include "value/lists.h"

namespace {
// What is written for a minister whom the player does not have goes nowhere.
Value recordOf(const Value& ministerId) { return tableOr(ministerMod().getMinisterInfo(ministerId)); }

void tell(const char* event, const Value& payload = {}) { eventManager().dispatchEvent(event, payload); }

void takeBadges(const Value& ministerId, const Value& reply) {
    if (const Value badges = reply["MinisterBadgeDict"]) recordOf(ministerId).set("BadgeDict", badges);
}

void takeCostume(const Value& ministerId, const Value& reply) {
    if (const Value costume = reply["Costume"])
        lingSmokePavilionMod().updateCostumeInfo(
            ministerId, int(costume["CostumeType"].integer()), costume["CostumeId"], costume["CostumeLv"]);
    recordOf(ministerId).merge(picked(reply, {"CurrentCostume"}));
}

void takeRaised(const Value& ministerId, const Value& reply) {
    ministerMod().updateMinisterPowerWithList(reply);
    // Each entry names its own minister in CfgId, so the attributes of others than the one who was
    // raised can change here.
    for (Value entry : reply["MinisterAttribute"].items())
        ministerAttributeMod().updateMinisterAttribute(
            ministerMod().getMinisterInfo(entry["CfgId"]), entry["Attribute"], true);
    takeBadges(ministerId, reply);
    if (const Value emperor = reply["DragonEmperor"]) {
        // He may be new, since recruiting brings an emperor who is not in the list yet. He is
        // stored before the two events, so their listeners find him.
        dragonEmperorMod().setDragonEmperor(ministerId, emperor, true);
        tell("event_minister_break_success");
        tell("minister_show_update", ministerId);
    }
    if (const Value background = reply["BackgroundId"]) {
        ministerCfgMod().setMinisterBgId(ministerId, background);
        tell("change_minister_background", {{"ministerId", ministerId}, {"bgId", background}});
    }
    itemMod().takeLeft(reply["RemainItemList"]);
    takeCostume(ministerId, reply);
    // Sent for every accepted reply, even one with neither emperor nor background, and only after
    // everything above is stored.
    tell("set_dragon_emperor_red", ministerId);
}

void takeSkill(const Value& ministerId, const Value& skillId, const Value& reply) {
    if (const Value emperor = reply["DragonEmperor"]) {
        // A skill belongs to an emperor who is already in the list, so an unknown one is not added
        // here.
        dragonEmperorMod().setDragonEmperor(ministerId, emperor, false);
        tell("event_minister_break_success");
    }
    roleMod().updateRoleInfo("FriendSeatLv", reply["FriendSeatLv"]);
    takeBadges(ministerId, reply);
    if (reply["MinisterBadgeDict"]) {
        tell("minister_show_update", ministerId);
        tell("in_update_legend_task_btn_event", ministerId);
    }
    // Taken once and used for both the power and the attributes. For a minister the player does
    // not have, this is a loose table that is dropped afterwards.
    const Value minister = recordOf(ministerId);
    minister.merge(picked(reply, {"FightPower"}));
    if (const Value attributes = reply["Attribute"]) {
        ministerAttributeMod().updateMinisterAttribute(minister, attributes, true);
        // Set only when attributes came. The callback gets this same reply and so sees the flag.
        reply.set("DontCal", true);    // they have the reply's buffs already
    }
    itemMod().takeLeft(reply["RemainItemList"]);
    if (const Value skill = reply["SkillData"]) dragonEmperorMod().setSkill(skillId, skill);
    itemMod().saveAwardList(reply["AwardList"]);
}
}

void DragonEmperorRequestMod::enterDragonEmperorMainScene(Callback<> done, bool enterScene) {
    send(21401, {}, [=](const Value& reply) {
        for (const char* name : {"WorshipAble", "RankDataDict", "SectionDataList"})
            dragonEmperorMod().updateDragonEmperorRoleData(reply[name], name);
        // The sections are stored twice: as one list in the role data above, and one by one with
        // the legends. The legend getters thus know a minister's section before
        // enterLegendTaskBoxPort is called for him.
        for (Value section : reply["SectionDataList"].items())
            dragonEmperorLegendMod().updateLegendSectionData(section["MinisterId"], "SectionData", section);
        // Merged, so marks that the reply does not name keep their value.
        if (const Value marks = reply["RedInfo"]) dragonEmperorMod().updateDragonEmperorRedData(marks);
        // The callback runs before the change of scene, when the new data is already in place.
        done();
        if (enterScene) sceneManager().goTo("scene.dragonEmperor.dragonEmperorMainScene");
    });
}

void DragonEmperorRequestMod::worshipDragonEmperor(Reply done) {
    send(21402, {}, [=](const Value& reply) {
        itemMod().saveAwardList(reply["AwardList"]);
        // Spent locally, so that the red mark stops counting it without asking the server again.
        dragonEmperorMod().updateDragonEmperorRoleData(false, "WorshipAble");
        done(reply);
    });
}

void DragonEmperorRequestMod::getDragonEmperorRankDataWithMinisterId(
    const Value& ministerId, const Value& rankType, Reply done) {
    // Nothing of this reply is stored; the caller has to use it in the callback.
    send(21403, {{"MinisterId", ministerId}, {"RankType", rankType}}, done);
}

void DragonEmperorRequestMod::updateMinisterHidenRankSettings(const Value& setting, Reply done) {
    send(21404, {{"DragonEmperorRank", setting}}, [=](const Value& reply) {
        // Written only once the server has accepted it, so a refusal leaves the old setting.
        roleMod().getRoleInfo().make("PrivacySetting").set("DragonEmperorRank", setting);
        done(reply);
    });
}

void DragonEmperorRequestMod::recruitOrStrengthenDragonEmperor(
    const Value& ministerId, bool isStrengthening, Reply done, int paragonCheck) {
    // The same request again with paragonCheck 2 instead of 1, for a player who goes on in spite
    // of the conflict. It keeps done, so the caller is called back by the second answer. Both
    // lambdas use this module, hence life.whileAlive around them.
    const auto insist = [=, this] { recruitOrStrengthenDragonEmperor(ministerId, isStrengthening, done, 2); };
    const auto answered = [=, this](const Value& reply) {
        // Looked at before Stat, so that a conflict leads to the question and not to a toast.
        // Nothing is stored and done is not called; only a repeated request can still do that.
        if (reply["ParagonErrorCode"]) {
            const Value words = cfgManager().contents("DRAGON_EMPEROR")["STRENGTHEN"][20];
            isTalentConflict(reply,
                {ministerId, life.whileAlive(insist), strengtheningItem(), words[isStrengthening ? 1 : 2].text()});
            return;
        }
        // A refusal ends here, before anything is stored. It is handled by hand because this
        // request does not go through send.
        if (reply["Stat"] != 0) return toast(reply["Info"].text());
        takeRaised(ministerId, reply);
        // The new attributes have the reply's buffs already; the others are for the screen.
        reply.merge({{"ShowBottom", true}, {"Status2", true}, {"DontCal", true}});
        done(reply);
    };
    netProtocol().action(
        21411, {{"MinisterId", ministerId}, {"ParagonCheck", paragonCheck}}, life.whileAlive(answered));
}

void DragonEmperorRequestMod::unlockOrUpgradeDragonEmperorSkill(
    const Value& ministerId, const Value& skillId, Reply done) {
    send(21412, {{"MinisterId", ministerId}, {"SkillId", skillId}}, [=](const Value& reply) {
        takeSkill(ministerId, skillId, reply);
        done(reply);
    });
}
