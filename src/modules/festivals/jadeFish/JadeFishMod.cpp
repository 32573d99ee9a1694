/*
 * Keeps one record of the promotion, merged from login data and replies, and works out from it the
 * phase and the red point. Entering the scene first asks for the server's tables for the template
 * and then for the record. A cast sends the chosen count, stores the role data and items from the
 * reply, starts the show, and then tells the screens to refresh.
 */
#include "modules/festivals/jadeFish/JadeFishMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"
#include "modules/timed/phases.h"
#include "tools/time.h"

namespace {
void playCatch(const Value& shown, const Value& casts, const Callback<>& listener) {
    // With nothing to show no event goes out, so the listener is not passed on either.
    if (shown.size() == 0) return;
    // Any count but 1 plays "ten"; a single cast plays "highstage" if its catch has a rare award,
    // else "common".
    const char* tag = casts != 1 ? "ten" : findRecord(shown, {{"IsRare", 1}}) ? "highstage" : "common";
    eventManager().dispatchEvent(
        "jade_fish_play_tag", {{"tag", tag}, {"AwardList", shown}, {"listener", Value::handle(listener)}});
    if (findRecord(shown, {{"IsGuarantee", 1}}))
        eventManager().dispatchEvent("jade_fish_play_tag", {{"tag", "guaranteed"}});
}
}

void JadeFishMod::init() {
    // casts is not part of Login, so the chosen count outlives this reset and the one in
    // forgetEvent.
    login = {};
    updateJadeFishLoginData(dataMod().getRoleData("Promotion"));
}

void JadeFishMod::updateJadeFishLoginData(const Value& changes) {
    noteEvent(changes["ActivityData"]["ActivityId"]);
    login.record.merge(changes);
}

Value JadeFishMod::getTbCfgByKey(std::string_view table) const {
    return tableOr(serverTbDataMod().getServerTbDataWithTbName(table));
}

Value JadeFishMod::getGuaranteeInfo() const {
    return findRecord(getGuaranteeCfg(), {{"TemplateId", getActivityDataByKey("TemplateId")}});
}

JadeFishMod::Pool JadeFishMod::getAwardData() const {
    Pool pool{Value::table(), Value::table(), 0};
    for (const Value& row : getAwardCfg().items()) {
        (row["IsRare"] == 1 ? pool.rare : pool.others).push(row);
        // Rare and other rows add to one sum, so weights 1, 4 and 5 give 10, and the row of 1 has
        // a share of a tenth.
        pool.weight += row["Weight"].number();
    }
    return pool;
}

// The casting and the awards each include their last second.
JADE_FISH::Type JadeFishMod::getActivityTimeStatue() const {
    const Value times = login.record["ActivityData"];
    if (!times["EndTime"] || !times["AwardEndTime"]) return JADE_FISH::NONE;
    // The phases after the casting start one second past the end before them: with an EndTime at
    // second 1000, 1000 is still ONGOING and 1001 is AWARD.
    const auto phase = currentPhase({{JADE_FISH::ONGOING, times["StartTime"]},
        {JADE_FISH::AWARD, dateToSec(times["EndTime"]) + 1}, {JADE_FISH::NONE, dateToSec(times["AwardEndTime"]) + 1}});
    return phase ? JADE_FISH::Type(phase->stage) : JADE_FISH::NONE;
}

bool JadeFishMod::getJadeFishLastDay() const { return isToday(getActivityDataByKey("EndTime")); }

bool JadeFishMod::judgeInActivity() const {
    if (getActivityIsOpen()) return false;
    toast("ACTIVITY", "ACTIVITY_END");
    return true;
}

std::int64_t JadeFishMod::getRaffleCount() const {
    return itemMod().getItemNum(ITEMTYPE::ITEM_ACTIVITY, creel, itemsId());
}

std::int64_t JadeFishMod::getCoinCount() const {
    return itemMod().getItemNum(ITEMTYPE::ITEM_ACTIVITY, jadefish, itemsId());
}

void JadeFishMod::updateMianSceneRed() {
    // The creel count can go stale in the stored flag, so getShowRed asks for it again.
    login.record.set("ShowRed", getRaffleCount() > 0 || getRedDictByKey("TaskRed") || getRedDictByKey("GiftRed"));
    eventManager().dispatchEvent("ui_update_jade_fish_btn_point");
}

void JadeFishMod::enterjadeFishScene(Callback<> done) {
    withServerTables(
        22500, getActivityDataByKey("TemplateId"), [=, this] { enterJadeFish([done](const Value&) { done(); }); });
}

void JadeFishMod::enterJadeFish(Reply done) {
    send(22501, {}, [=, this](const Value& reply) {
        updateJadeFishLoginData(reply);
        done(reply);
    });
}

void JadeFishMod::usePropsToRaffle(Callback<> listener) {
    send(22502, {{"Count", casts}}, [=, this](const Value& reply, const Value& sent) {
        login.record.merge(picked(reply, {"PromotionRole"}));
        takeLeft(reply["RemainItem"]);
        itemMod().saveAwardList(reply["AwardList"], itemsId());
        // Uses the count that was sent, as setChooseTimes may change casts before the reply
        // arrives.
        playCatch(reply["ShowAwardList"], sent["Count"], listener);
        for (const char* event :
            {"jade_fish_update_animation", "update_jade_fish_tokens_num_37_31", "update_jade_fish_btn_red_point"})
            eventManager().dispatchEvent(event);
    });
}
