/*
 * Sends the requests of the boss activity and brings their replies into the kept records, the item
 * and role modules and the screens. Each request takes its action id from the edition's block and
 * leaves to virtual methods what the editions do differently. Replies are stored before `done`
 * runs and before events go out, so that both find the new state. Event names get the edition's
 * prefix through tell, which keeps listeners of the two editions apart.
 */
#include "modules/activities/reusable/ReusableMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/quietEvents.h"

namespace {
constexpr int tickerLines = 10;

// Gives the server's name for a ranking; anything but `alliance` counts as personal.
const char* rankType(ReusableMod::Ranking ranking) {
    return ranking == ReusableMod::Ranking::alliance ? "AllianceRank" : "PersonalRank";
}
}

void ReusableMod::takeRecords(const Value& reply) {
    setReusableActivity(reply["ActivityCfg"]);
    setRoleReusableActivity(reply["RoleActivityRecord"]);
}

// Stores all that the hub needs. The opening hours are kept here only, so schedule() has none
// before this reply. Editions call it first and add their own fields afterwards.
void ReusableMod::takeOutside(const Value& reply) {
    takeRecords(reply);
    kept->hours = {reply["OpenTime"], reply["CloseTime"]};
    setReusableRankData(reply);
}

void ReusableMod::setReusableRankData(const Value& reply) {
    for (const char* rank : {"PersonalRank", "AllianceRank"}) kept->activity.make("rankData").set(rank, reply[rank]);
}

void ReusableMod::enterReusableActivity(Reply done) {
    send(actionId(enter), {}, [=, this](const Value& reply) {
        takeRecords(reply);
        // Here `done` runs before the event, while an attack sends its events first.
        done(reply);
        tell("reusable_activity_get_hp", reply);
    });
}

// The number of items is read from the screens' choice when the request is sent. takeAttack gets
// the fields that were sent along with the reply, as an edition may need the item and its count
// from there.
void ReusableMod::useReusableActivityItem(const Value& itemId, Reply done, Callback<> failed) {
    const auto attacked = [=, this](const Value& reply, const Value& sent) {
        takeAttack(reply, sent);
        done(reply);
    };
    // The screen has to end its attack before the reason of a refusal is shown.
    sendFailingFirst(actionId(use), {{"ItemId", itemId}, {"ItemCount", getReusableActivityChooseTimes()}}, attacked,
        [failed](const Value&) { failed(); });
}

// Listeners may read records and item counts, so the events come after all the updates. The last
// one goes out only if `SelfFlow` has entries.
void ReusableMod::takeAttack(const Value& reply, const Value& sent) {
    takeRecords(reply);
    itemMod().saveAwardList(reply["AwardList"], itemsId());
    takeUsedItem(reply, sent);
    tell("reusable_main_score_updata", Value::table());
    tell("reusable_activity_get_hp", reply);
    if (reply["SelfFlow"].size() > 0) tell("reusable_defeat_boss_get_award", reply["SelfFlow"]);
}

void ReusableMod::getBossAwardBox(int boxIndex, Reply done) {
    // Places count from 1 in the client and from 0 in the request: the first box is sent as 0.
    send(actionId(box), {{"BoxIndex", boxIndex - 1}}, [=, this](const Value& reply) {
        receive(reply["AwardList"]);
        setRoleReusableActivity(reply["RoleActivityRecord"]);
        tell("reusable_activity_get_box_award");
        done(reply);
    });
}

// Only roll type 1 brings the boss's state, which is stored and announced. Other types just hand
// the reply to `done`.
void ReusableMod::getReusableActivityBossHp(int rollType, Reply done) {
    const Value fields{{"RollType", rollType}, {"Limit", tickerLines}, {"notLoading", true}};
    // The screens ask for it by themselves, every few seconds.
    askQuietly(*this, life, actionId(bossState), fields, [=, this](const Value& reply) {
        // An empty reply ends here, so `done` does not run and a caller must not wait for it.
        if (!reply) return;
        if (rollType == rollWithState) {
            takeRecords(reply);
            takeRanksOfBossState(reply);
            tell("reusable_activity_get_hp", reply);
        }
        done(reply);
    });
}

// Gold is looked at first, and at most one of the two currencies is updated for a purchase.
void ReusableMod::buyReusableItem(const Value& itemId, std::int64_t count, Reply done) {
    const Value fields{{"BuyCount", count}, {"ItemId", itemId}, {"ItemType", names.itemType}};
    send(actionId(buy), fields, [=, this](const Value& reply) {
        receive(reply["Award"]);
        // Both are what is left, whatever the second is called.
        if (reply["GameGold"]) roleMod().updateResource("Golds", reply["GameGold"]);
        else if (reply["SilverCost"]) roleMod().updateResource("Silvers", reply["SilverCost"]);
        setRoleReusableActivity(reply["RoleActivityRecord"]);
        done(reply);
    });
}

void ReusableMod::itemsExchange(const Value& exchangeRow, std::int64_t count, Reply done) {
    // The edition decides how a product is named; the count is the same for both and is added
    // here.
    const Value fields = productFields(exchangeRow);
    fields.set("ExchangeCount", count);
    send(actionId(exchange), fields, [=, this](const Value& reply) {
        setRoleReusableActivity(reply["RoleActivityRecord"]);
        itemMod().saveAwardList(reply["Award"], itemsId());
        tell("reusable_main_score_updata", Value::table());
        done(reply);
    });
}

void ReusableMod::getReusableRank(const Value& activityId, Reply done) {
    send(actionId(ownRanks), {{"ActivityId", activityId}}, [=, this](const Value& reply) {
        takeOwnRanks(reply);
        done(reply);
    });
}

// The list is not kept: the reply goes straight to `done`, so each call asks the server again.
void ReusableMod::getReusableRankData(Ranking ranking, Reply done) {
    const Value fields = rankListFields();
    fields.set("RankType", rankType(ranking));
    send(actionId(rankList), fields, done);
}

void ReusableMod::getReusableActivityAward(const Value& activityId, Ranking ranking, Reply done) {
    const Value fields{{"ActivityId", activityId}, {"RankType", rankType(ranking)}};
    send(actionId(rankAward), fields, [=, this](const Value& reply) {
        receive(reply["Award"]);
        if (const Value title = reply["NewTitleId"]) roleMod().addTitle(title);
        // A full role record is merged in if there is one. Otherwise only the flag for the
        // alliance award is taken from the member's record.
        if (const Value role = reply["RoleActivityRecord"]) setRoleReusableActivity(role);
        else if (const Value member = reply["RankAllianceMemberRecord"])
            kept->role.set("HasAllianceAward", member["HasAward"].integer());
        done(reply);
    });
}
