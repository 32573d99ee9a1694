/*
 * Fills in what the edition for the player's own server does differently from the shared request
 * flow in ReusableMod. Here the replies themselves bring the bosses, and the exchange list is put
 * together from parallel lists in the activity. Until a request such as
 * enterReusableActivityOutside has been answered, init provides only the login block, which is not
 * merged into the kept activity.
 */
#include "modules/activities/reusable/ReusableActivityMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"

namespace {
constexpr int treeTheme = 6;    // is played on after its last boss
}

// Action ids count from this block, so `outside` is 14301.
ReusableActivityMod::ReusableActivityMod()
    : ReusableMod({.actionBlock = 14300,
          .itemType = ITEMTYPE::REUSABLE_ACTIVITY_ITEM,
          .eventPrefix = "",
          .syncBlock = "ReusableActivity",
          .itemTable = "TcItemReusableActivity",
          .themeTable = "TcReusableActivityType"}) {}

void ReusableActivityMod::init() { loginBlock = tableOr(dataMod().getRoleData(names.syncBlock)); }

void ReusableActivityMod::enterReusableActivityOutside(Reply done) {
    sendWithoutId(actionId(outside), {}, [=, this](const Value& reply) {
        takeOutside(reply);
        // Bosses already known stay if the reply brings none.
        if (const Value bosses = reply["BossCfgList"]) kept->bosses = bosses;
        kept->role.set("HasAllianceAward", reply["RankAllianceMemberRecord"]["HasAward"].integer());
        done(reply);
    });
}

// The reply is not asked for the number left, so the count that was sent is subtracted instead.
void ReusableActivityMod::takeUsedItem(const Value&, const Value& sent) {
    itemMod().reuduceItemNum(names.itemType, sent["ItemId"], sent["ItemCount"].integer());
}

void ReusableActivityMod::takeRanksOfBossState(const Value& reply) {
    // Merged into `rankData` rather than put in its place, as takeOwnRanks may have stored a whole
    // reply there.
    kept->activity.make("rankData").merge(picked(reply, {"PersonalRank", "AllianceRank"}));
}

// Item, limit and price belong together by their place: the third item takes the third entry of
// `MaxNumList` and of `PriceList`.
Value ReusableActivityMod::getReusableExchangeCfg() const {
    const Value activity = kept->activity, rows = Value::table();
    for (const Value& item : activity["ExchangeItemList"].items()) {
        const int place = rows.size() + 1;
        rows.push({{"ItemType", item[1]}, {"ItemId", item[2]}, {"Id", place},
            {"ScoreLimitTimes", activity["MaxNumList"][place]}, {"price", activity["PriceList"][place]}});
    }
    return rows;
}

Value ReusableActivityMod::productFields(const Value& exchangeRow) const {
    const Value fields = picked(exchangeRow, {"ItemType", "ItemId"});
    // The row's place goes along as `ItemIndex`, so rows must keep the `Id` that
    // getReusableExchangeCfg gave them: the third row sends 3.
    fields.set("ItemIndex", exchangeRow["Id"]);
    return fields;
}

// Looks at the day only, so it remains true after the end until midnight.
bool ReusableActivityMod::getIfReusableActivityLastDay() const { return isToday(kept->activity["EndTime"]); }

// A living boss is enough in each theme. In theme 6 a single kill is enough as well, even when
// `BossId` is 0.
bool ReusableActivityMod::christmasTreeShowNotice(int ofTheme) const {
    return kept->activity["BossId"].integer() > 0 ||
           (ofTheme == treeTheme && kept->activity["KilledBossList"].size() > 0);
}
