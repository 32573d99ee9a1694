/*
 * Sends the player's actions on heirs to the server and takes in the answers. A reply's new heir
 * record is compared with the one princeMod holds, the gain in attributes goes to roleMod as
 * power, and then the new record is stored. That order matters, because the gain can only be told
 * while the old record is at hand. Callers are called back after the data is stored, so they can
 * read the new state.
 */
#include "modules/family/prince/PrinceActionMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/family/prince/PrinceMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/music/MusicMod.h"
#include "ui/GameUi.h"

#include <algorithm>
#include <map>

namespace {
constexpr int cultivation = 11;    // a special item

// Makes a fresh list per call, since the sums are added in place. Its four places match attribute
// types 1 to 4.
Value noGains() { return Value::list({0, 0, 0, 0}); }

// Adds to what is already in the sums, so several heirs can share one list. With a sum of 3, a
// rise from 10 to 14 makes it 7; a fall is subtracted.
void addDifferences(const Value& sums, const Value& prince, const Value& old) {
    for (int type = 1; type <= 4; ++type)
        sums.add(type, prince["Attribute"][type].integer() - old["Attribute"][type].integer());
}

bool hasRisen(const Value& prince, const Value& old) {
    return PrinceMod::getPrinceTotalAtt(prince["Attribute"]) > PrinceMod::getPrinceTotalAtt(old["Attribute"]);
}

void addPower(const Value& gains) {
    constexpr int ofHeirs = 90;
    roleMod().addIndicators(gains, {.show = false, .reason = ofHeirs});
}

void takePrince(const Value& princeId, const Value& prince) {
    const Value old = princeMod().getPrinceInfo(princeId);
    // An heir that princeMod does not know is neither counted nor stored.
    if (!old) return;
    if (prince["Attribute"]) {
        const Value gains = noGains();
        // The test is on the total, not on single attributes. From 10, 10, 10, 10 to 12, 9, 10, 10
        // the total rises by 1, and the gains are 2, -1, 0, 0. If the total does not rise, the
        // gains stay zero.
        if (hasRisen(prince, old)) addDifferences(gains, prince, old);
        addPower(gains);
    }
    princeMod().setPrinceInfo(princeId, prince);
}

void tellDeveloped(const std::string& developType, const Value& princeId) {
    eventManager().dispatchEvent("school_prince_develop", {{"developType", developType}, {"princeId", princeId}});
}

void takeItemsLeft(const Value& reply) {
    // Read before the update below, or it would be the new count.
    reply.set("oldItemNum", itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, cultivation));
    if (const Value left = reply["LeftCount"]) itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, cultivation, left);
}

void takeTaught(const Value& reply) {
    const Value gains = noGains();
    reply.set("allStudyTimes", 0);
    for (Value prince : reply["Princes"].items()) {
        reply.add("allStudyTimes", prince["LatestStudyTimes"].integer());
        const Value old = princeMod().getPrinceInfo(prince["Id"]);
        if (!old) continue;
        // Gains of the known heirs gather in one list here, without the test for a higher total
        // that takePrince makes, and go to the power in one step after the loop.
        if (prince["Attribute"]) addDifferences(gains, prince, old);
        princeMod().setPrinceInfo(prince["Id"], prince);    // which completes the attributes
        prince.set("addAttribute",
            PrinceMod::getPrinceTotalAtt(prince["Attribute"]) - PrinceMod::getPrinceTotalAtt(old["Attribute"]));
    }
    addPower(gains);
}
}

void PrinceActionMod::setPinceName(const Value& princeId, const std::string& name, Reply done) {
    constexpr int ofHeir = 3;
    // A name of unfit length ends here: no request is sent and done is not called.
    if (!loginMod().judgeNameLength(name, ofHeir)) return;
    send(13202, {{"PrinceId", princeId}, {"Name", name}}, [=](const Value& reply) {
        princeMod().setPrinceInfo(princeId, reply["Prince"]);
        done(reply);
        eventManager().dispatchEvent("school_prince_develop", {{"princeId", princeId}});
    });
}

void PrinceActionMod::developPrince(const Development& development, Reply done) {
    static const std::map<std::string, int> actions{
        {"speedup", 13203}, {"grab", 13204}, {"teach", 13205}, {"recoverEnergy", 13206}, {"investitive", 13207}};
    const auto action = actions.find(development.developType);
    // An unknown kind sends nothing and calls nobody back.
    if (action == actions.end()) return;
    send(action->second, {{"PrinceId", development.princeId}}, [=](const Value& reply) {
        takePrince(development.princeId, reply["Prince"]);
        // A single lesson is noted in the reply before the caller gets it.
        if (development.developType == "teach") reply.set("TeachTimes", 1);
        done(reply);
        tellDeveloped(development.developType, development.princeId);
    });
}

void PrinceActionMod::grabbingTest(const Value& princeId, Reply done) {
    send(13204, {{"PrinceId", princeId}}, [=](const Value& reply) {
        takePrince(princeId, reply["Prince"]);
        // The caller gets the heir's record alone, not the whole reply as in developPrince, and no
        // event is sent.
        done(reply["Prince"]);
    });
}

void PrinceActionMod::unlockSeat(Callback<> done) {
    send(13208, {}, [=](const Value& reply) {
        // The limit is raised by one here, while the gold is set to the amount that the reply
        // names.
        dataMod().getRoleData("TbPalaceLimit").add("PrinceSchoolLimit", 1);
        roleMod().updateResource("Golds", reply["GameGold"]);
        toast("TIPS", "EXPAND_SUCCESS");
        musicMod().play("button", 3);
        done();
    });
}

void PrinceActionMod::oneKeyCultivate(const Value& princeId, Reply done) {
    send(13209, {{"PrinceId", princeId}}, [=](const Value& reply) {
        takeItemsLeft(reply);
        // The old record has to be fetched before takePrince replaces it, as the old level, the
        // old special and the differences are read from it.
        const Value old = princeMod().getPrinceInfo(princeId), prince = reply["Prince"];
        reply.merge({{"oldLevel", old["StudyLevel"].integer(1)}, {"oldSpecial", old["Special"]}});
        if (prince) {
            if (prince["Attribute"]) addDifferences(reply.make("addAttribute"), prince, old);
            takePrince(princeId, prince);
            tellDeveloped("teach", princeId);
        }
        done(reply);
    });
}

void PrinceActionMod::oneKeyFinishTeach(Reply done) {
    const auto answered = [=](const Value& reply) {
        // This request goes to netProtocol directly and checks Stat itself, so a refusal shows its
        // own toast. In that case done is not called.
        if (reply["Stat"] != 0) return toast("PRINCE", "NO_PRINCE_TIP");
        if (reply["Princes"]) takeTaught(reply);
        done(reply);
    };
    netProtocol().action(13210, Value::table(), life.whileAlive(answered));
}

void PrinceActionMod::allCultivate(Reply done) {
    send(13213, {}, [=](const Value& reply) {
        if (reply["LeftCount"]) takeItemsLeft(reply);
        const Value gains = noGains();
        reply.merge({{"allCultivate", true}, {"addAttribute", gains}});
        for (Value prince : reply["Princes"].items()) {
            const Value id = prince["Id"], old = princeMod().getPrinceInfo(id);
            // An heir whose total has not risen adds nothing to the sums, but its record is still
            // stored and its event sent.
            if (old && prince["Attribute"] && hasRisen(prince, old)) addDifferences(gains, prince, old);
            princeMod().setPrinceInfo(id, prince);
            tellDeveloped("teach", id);
        }
        // The power is added once, for the sum over the heirs, before the caller is told.
        if (reply["Princes"]) addPower(gains);
        done(reply);
    });
}

void PrinceActionMod::oneKeyShowGod(std::int64_t count, Callback<> done) {
    constexpr double apart = 300;
    constexpr int blessing = 2;    // a buff type
    const auto show = [] { gameUi().createGodShowUI(blessing, 100); };
    // A count of zero or less still shows the blessing once.
    count = std::max<std::int64_t>(count, 1);
    show();
    for (std::int64_t at = 1; at < count; ++at) performWithDelay(double(at) * apart, show);
    // One interval after the last showing: for a count of 3 they start at 0, 300 and 600, and done
    // is called at 900.
    performWithDelay(double(count) * apart, [=] { done(); });
}
