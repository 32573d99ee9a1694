/*
 * Runs the player's side of a season celebration: admission by role level, its data, two awards, a
 * red dot and the waiting chat. Entering fetches the celebration and spreads the reply over two
 * records, the award statuses in role() and the king, lists and limits in activity(), from which
 * the getters answer. Both awards go through claim(), which updates one status before calling
 * back. The chat queues live in the login state, apart from those records.
 */
#include "modules/activities/season/SeasonCelebrationMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/activities/season/seasonTables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/text.h"
#include "tools/time.h"

std::int64_t SeasonCelebrationMod::getCrossSeasonCelebrationLimit() const {
    return dataMod().getEnvCfg("CrossSeasonCelebrationLimit").integer(15);
}

// A value here means refusal: at level 14 with a limit of 15 it holds 15, at level 15 it is empty.
std::optional<std::int64_t> SeasonCelebrationMod::getCrossSeasonCelebrateEnterQualification() const {
    const std::int64_t level = getCrossSeasonCelebrationLimit();
    return roleMod().getRoleInfo("RoleLv").integer() < level ? std::optional(level) : std::nullopt;
}

bool SeasonCelebrationMod::getNotCrossSeasonCelebrateEnterQualificationTips() const {
    const auto lacked = getCrossSeasonCelebrateEnterQualification();
    if (!lacked) return false;
    const std::string name = roleMod().getRoleUpgrade(*lacked).row["Name"].text();
    toast(extraStringGsub(seasonText("NOT_FIREWORKS_CELEBRATION_TIPS"), {{"#{name}#", name}}));
    return true;
}

void SeasonCelebrationMod::getSeasonFireworksCelebrationData(Reply done) {
    // A player below the level gets the toast and nothing else; done is not called.
    if (getNotCrossSeasonCelebrateEnterQualificationTips()) return;
    const Value fields = picked(activity()["CurrentCelebration"], {"SeasonId", "CelebrateId"});
    sendUnlessOver(19740, fields, [done](const Value& reply) {
        for (const char* name : {"CartoonAwardStatus", "CelebrateAwardStatus"}) role().set(name, reply[name]);
        for (const char* name : {"NationKingData", "RedList", "CartoonLimit", "CelebrationRedCount"})
            activity().set(name, reply[name]);
        done(reply);
        track("SEASON_GO_TO_FIREWORKS");
    });
}

bool SeasonCelebrationMod::getSeasonCelebrateEndFlag(bool ofEnteredSeason) const {
    const Value record = ofEnteredSeason ? activity() : seasonMod().getLoginData();
    // The end itself counts as over: with an EndTime of 1000 the flag is true from 1000 on, not
    // yet at 999.
    return momentOf(record["CurrentCelebration"]["EndTime"]) <= dataMod().getNowTime();
}

bool SeasonCelebrationMod::getSeasonCelebrateHolerIsSelf() const {
    return isSameId(getSeasonCelebrateKingGuid(), roleMod().getRid());
}

Value SeasonCelebrationMod::getSeasonParadeList(Key name) const { return tableOr(activity()["NationKingData"][name]); }

bool SeasonCelebrationMod::getSeasonShowParadeFlag() const { return role()["CartoonAwardStatus"] == claimable; }

std::int64_t SeasonCelebrationMod::getSeasonParadeLastTime() const { return activity()["CartoonLimit"].integer(20); }

Value SeasonCelebrationMod::getCrossSeasonCelebrateAward() const {
    const Value awards = dataMod().getEnvCfg("CrossSeasonCelebrateAward");
    return awards ? awards : Value::list({Value::list({ITEMTYPE::GAME_GOLD, 0, 100})});
}

void SeasonCelebrationMod::getSeasonFireworksCelebrateAward(Reply done) {
    claim(19741, getSeasonCelebrateId(), "CelebrateAwardStatus", std::move(done));
}

void SeasonCelebrationMod::getSeasonParadeAward(Reply done) {
    const Value id = getSeasonCelebrateId();
    // The parade is claimed under id 1 while no current celebration is known; the other award
    // sends the id as it is.
    claim(19742, id ? id : 1, "CartoonAwardStatus", std::move(done));
}

void SeasonCelebrationMod::claim(int action, const Value& celebrateId, const char* status, Reply done) {
    sendUnlessOver(action, {{"CelebrateId", celebrateId}}, [status, done](const Value& reply) {
        role().merge(picked(reply, {status}));
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply);
    });
}

void SeasonCelebrationMod::setSeasonCelebrateRed() const {
    seasonMod().setSeasonRedData(
        "CelebrateRed", getSeasonShowParadeFlag() || role()["CelebrateAwardStatus"] == claimable);
}

bool SeasonCelebrationMod::getSeasonCelebrateItemEnoughFlag(const Value& costs) const {
    return itemMod().holds(costs[1] ? costs[1] : Value::list({1, 1, 1}));
}

void SeasonCelebrationMod::enqueue(const Value& queue, const Value& message) {
    constexpr int mostWaiting = 100;
    queue.push(message);
    // Dropping the head after the push keeps the newest: the 101st message pushes out the first.
    if (queue.size() > mostWaiting) queue.remove(1);
}

void SeasonCelebrationMod::setSeasonCelebrateChatPushSwitch(bool isOn) {
    eventManager().dispatchEvent(isOn ? "open_celebration_chat_bullet_data" : "close_celebration_chat_bullet_data");
    // The queue is emptied on switching off and on alike, so guests' messages kept from before are
    // not shown later. The king's messages stay.
    login.ofGuests.clear();
}
