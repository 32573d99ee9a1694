/*
 * Carries a study at an academy through collecting, speeding up and leaving early. Each request
 * goes to the server, and its answer is passed to shared steps that update the records, tell the
 * screens and open the award popup. Answers to collecting and to two of the ways of speeding up
 * may instead report that the study is over, which ContendLeaveMod recognises. The gain from
 * speeding up is the difference between the role's wisdom before and after, so the old value must
 * be noted before the new one is merged.
 */
#include "modules/expeditions/crossContend/ContendStudyMod.h"

#include "configs/CfgManager.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossContend/ContendAcademyMod.h"
#include "modules/expeditions/crossContend/ContendLeaveMod.h"
#include "modules/expeditions/crossContend/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/quietEvents.h"
#include "scene/crossContend/CrossContendUi.h"
#include "tools/lists.h"

using namespace crossContend;

namespace {
const AwardFields ofStudies{{{18105, 18106, 18108, 18115}, {"AcademyAward"}}};

void tellOfLeaving() { Module::toast("CROSS_CONTEND", "LEAVE_TIPS"); }

// A record without a positive gain keeps whatever WisdomAdd it had.
void noteGainedWisdom(const Value& record) {
    if (record["Wisdom"].number() > 0) record.set("WisdomAdd", record["Wisdom"]);
}
}

// A collection made forwardly is always asked for and reports a refusal through failed. Otherwise
// it is asked quietly, and only while goesOn() holds. The caller gets either done, with role data
// at hand, or failed; the end of a study counts as failed too.
void ContendStudyMod::getCrossContendLearnAwardInfoData(bool forwardly, Reply done, Popup popup, Callback<> failed) {
    const Value fields = ownAcademy();
    if (forwardly) fields.set("Forwardly", 1);
    const auto answered = [=, this](const Value& reply) {
        const bool hasRole = reply["RoleData"].isTable();
        if (hasRole) reply["RoleData"].set("MinisterList", role()["MinisterList"]);    // the leaving needs the team
        // Checked before the role data, so an answer that has both is treated as an end.
        if (contendLeaveMod().takeEnd(reply)) {
            noteGainedWisdom(records().offlineAward);
            failed();
            tellOfLeaving();
            contendLeaveMod().crossContendLeaveAcademyFunc();
        } else if (hasRole) {
            takeCollection(reply, forwardly, popup);
            done(reply);
        } else {
            failed();
        }
        tell("update_role_study_level");
    };
    if (forwardly) return ask(18105, fields, answered, [failed](const Value&) { failed(); });
    if (!goesOn()) return failed();
    // A quiet request may come back without a reply, which counts as a failure.
    askQuietly(*this, life, 18105, fields, [=](const Value& reply) { reply ? answered(reply) : failed(); });
}

void ContendStudyMod::takeCollection(const Value& reply, bool forwardly, Popup popup) const {
    // Here the reply's Wisdom is itself the gain, unlike in takeSpeedUp(), where the gain is
    // worked out as a difference.
    records().offlineAward.set("WisdomAdd", reply["Wisdom"]);
    route(reply);
    tell("update_cross_contend_wisdom");
    reply.set("WisdomAdd", reply["Wisdom"]);
    takeRank(reply);
    tell("update_cross_contend_stage_award_redPoint");
    save(reply["AcademyAward"]);
    takeWisdomLeft(reply["Academy"]);
    // The popup and the chat update belong to a forward collection; a quiet one just tells the map
    // about the end time, if an own academy is on record.
    if (forwardly) {
        crossContendUi().crossContentLearnAwardPopup(popup, reply);
        tellOf(ownAcademy(), "update_cross_contend_map_chat");
        tell("update_cross_contend_time_earn_time_num");
    } else if (records().ownAcademy.size() > 0) {
        tellOf(ownAcademy(), "cross_contend_close_learn_map_my_endTime", {{"isSelf", 1}});
    }
}

// Copies the score from the role, so it must run after the reply's new wisdom has reached the
// role. Its callers run route() first.
void ContendStudyMod::takeRank(const Value& reply) {
    records().personalRank.set("PersonalScore", role()["Wisdom"]);
    records().personalRank.merge(picked(reply, {"PersonalRank"}));
    tell("cross_contend_close_learn_update_second_scene_role_data");
}

void ContendStudyMod::getCrossContendLearnThinkInfoData(bool isTen, Callback<> done) {
    const Value fields = ownAcademy();
    fields.set("Count", isTen ? 10 : 1);
    ask(18106, fields, [this, done](const Value& reply) {
        if (const Value own = reply["ContendRole"]) {
            // Must come before the merge: with 100 noted here and 130 merged below, takeSpeedUp()
            // finds a gain of 30.
            role().set("oldWisdom", role()["Wisdom"]);
            role().merge(
                picked(own, {"Wisdom", "Patience", "StudyTime", "StudyLv", "StudyLvAwardStat", "Acceleration"}));
            takeSpeedUp(reply);
            tell("update_cross_contend_think_num", role()["Acceleration"]);
            done();
            crossContendUi().crossContentLearnAwardPopup(spedUp, reply);
        } else if (contendLeaveMod().takeEnd(reply)) {
            // While popups are open the player is just told that the study is over; otherwise the
            // leaving goes ahead at once.
            if (crossContendMod().hasOpenPopups()) tellOfLeaving();
            else contendLeaveMod().crossContendLeaveAcademyFunc();
        }
        tell("update_role_study_level");
    });
}

// Works on the chosen academy, where the other requests take the own one. If the study turns out
// to be over, it shows a notice and tells the screens, without starting the leaving itself.
void ContendStudyMod::getCrossContendUseLearnBuffInfoData(Callback<> done, int count) {
    const Value fields = contendAcademyMod().chosenAcademy();
    fields.set("Count", count);
    ask(18108, fields, [this, count, done](const Value& reply) {
        if (reply["Academy"]) {
            role().set("oldWisdom", role()["Wisdom"]);
            if (const Value own = reply["ContendRole"])
                for (const char* field :
                    {"Wisdom", "Patience", "StudyTime", "StudyLv", "StudyLvAwardStat", "PillCount", "Used"})
                    role().set(field, own[field]);
            // The items are taken off once the answer has confirmed their use, so a refusal costs
            // nothing here.
            itemMod().reuduceItemNum(speedUpType, speedUpId, count);
            takeSpeedUp(reply);
            // Copied after takeSpeedUp(), so that the copy holds WisdomAdd as well.
            role().set("learnBuffData", reply.copy());
            done();
        } else if (contendLeaveMod().takeEnd(reply)) {
            tellOfLeaving();
            tell("cross_contend_update_leave_data");
        }
        tell("update_role_study_level", Value::table());
    });
}

// Both callers must have set oldWisdom and merged the new wisdom before this. WisdomAdd is written
// into the reply at the end, ahead of the popup or the copy that uses it.
void ContendStudyMod::takeSpeedUp(const Value& reply) const {
    takeWisdomLeft(reply["Academy"]);
    route(reply);
    tell("update_cross_contend_wisdom");
    seasonMod().takeSecondStage(
        CrossContendMod::activityType, picked(reply["ContendRole"], {"MeditationCount"}), "MeditationCount");
    takeRank(reply);
    tell("cross_contend_close_learn_update_endTime");
    tellOf(ownAcademy(), "cross_contend_close_learn_map_my_endTime", {{"isSelf", 1}});
    save(reply["AcademyAward"]);
    reply.set("WisdomAdd", role()["Wisdom"].integer() - role()["oldWisdom"].integer());
}

void ContendStudyMod::getCrossContendUseItemAddInfoData(int count, Callback<> done) {
    ask(18107, {{"UseNum", count}}, [count, done](const Value& reply) {
        route(reply);
        itemMod().reuduceItemNum(speedUpType, speedUpId, count);
        tell("update_cross_contend_think_num", reply["RoleData"]["Acceleration"]);
        done();
    });
}

// The price is that of the next leaving: after two, the row for the third is read. The second
// value is the number of rows in the price table.
ContendStudyMod::ExitPrice ContendStudyMod::getExitStudyCostume() {
    const Value gold = leavePrice(role()["LeaveTimes"].integer() + 1)["GoldNum"].integer();
    return {{{"ItemType", 203}, {"ItemId", 1}, {"Count", gold}}, configTable("TcCrossContendLeaveConsume").size()};
}

// If the study no longer goes on, neither callback runs. onLeft belongs to a leaving that went
// through; onEnd runs when the answer shows the study time noted, and also on a refusal, before
// its reason is shown.
void ContendStudyMod::exitStudyAward(const Value& type, const Value& id, Callback<> onLeft, Callback<> onEnd) {
    if (!goesOn()) return;
    const auto answered = [this, onLeft, onEnd](const Value& reply, const Value& sent) {
        if (ContendLeaveMod::noteStudyTime(reply)) {
            noteGainedWisdom(reply["OfflineAward"]);
            onEnd();
            route(reply);
        } else if (reply["RoleData"]) {
            takeLeaving(reply, sent, onLeft);
        }
    };
    const auto refused = [onEnd](const Value& refusal) {
        onEnd();
        showReason(refusal);
    };
    sendHeeding(18115, {{"AcademyType", type}, {"AcademyId", id}, {"LeaveTimes", role()["LeaveTimes"].integer()}},
        answered, refused);
}

// The academy is the request as it was sent, which names the type and id that was left. onLeft
// runs before the player's own academy data are asked to update.
void ContendStudyMod::takeLeaving(const Value& reply, const Value& academy, const Callback<>& onLeft) const {
    route(reply);
    takeGold(reply);
    save(reply["AcademyAward"]);
    tellStudyOver(academy, {{"isSelf", 1}});
    takeRank(reply);
    onLeft();
    crossContendMod().updateCrossContendAcademySelfDate();
    tell("cross_contend_activity_academy_end");
    tell("update_role_study_level");
    if (reply["Award"] || reply["AcademyAward"]) {
        noteGainedWisdom(reply);
    } else {
        // With neither award in the reply, both become empty tables and WisdomAdd is taken out, so
        // the popup gets the same shape as for a leaving with awards.
        reply.merge({{"Award", Value::table()}, {"AcademyAward", Value::table()}});
        reply.set("WisdomAdd", {});
    }
    crossContendUi().crossContentLearnAwardPopup(leftEarly, reply);
}

// Sorts copies, by weights kept under keys of type and id such as "203_1". An award without a
// weight counts as 1, so one with weight 5 stands before it. The season's list is made first, as
// the order has to be that of the final list.
Value ContendStudyMod::crossContendSortLearnAward(const Value& awards) {
    const Value weights = cfgManager()["crossContendEnvset"]["LEARN_AWARD_SORT"];
    const Value copies = filter(awards.copy(), [](const Value& award) { return award.isTable(); });
    for (const Value& award : copies.items()) {
        const Value item = ItemMod::getItemInfoDict(award);
        award.set("sortId", weights[item["ItemType"].text() + "_" + item["ItemId"].text()].integer(1));
    }
    const Value shown = seasonMod().returnScoreAwardList(copies, CrossContendMod::activityType, false);
    sortBy(shown, [](const Value& award) { return -award["sortId"].integer(); });
    return shown;
}
