/*
 * Sends the draws and keeps their outcome. `enterLottery` fills "LotteryData" from the reply;
 * `lottery` renews its `MiniRare`, hands the items left and the three award lists to `ItemMod`,
 * and then sets the red flag by whether an item for another draw is left.
 */
#include "modules/activities/season/SeasonLotteryMod.h"

#include "modules/activities/season/SeasonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/lateReplies.h"

#include <cmath>

namespace {
const AwardFields ofDraws{{{19711}, {"CommonAwardList", "CritAwardList", "RareAwardList"}}};
}

void SeasonLotteryMod::enterLottery(Reply done) {
    sendUnlessOver(19710, {}, [done](const Value& reply) {
        activity().set("LotteryData",
            picked(reply, {"MiniRareCfg", "MiniRare", "CommonAward", "CritAward", "RareAward", "CritHistory"}));
        done(reply);
    });
}

void SeasonLotteryMod::lottery(std::int64_t costOfOne, Reply done) {
    const int count = login.lotteryChooseTimes;
    sendUnlessOver(19711, {{"Count", count}, {"Consume", costOfOne * count}}, [done](const Value& reply) {
        activity().make("LotteryData").merge(picked(reply, {"MiniRare"}));
        const Value left = reply["RemainingItem"];
        itemMod().takeLeft(left);
        itemMod().saveAwardList(joined({reply["CommonAwardList"], reply["CritAwardList"], reply["RareAwardList"]}));
        eventManager().dispatchEvent("update_season_lottery_item_num");
        if (left) seasonMod().setSeasonRedData("LotteryRed", ItemMod::getItemInfoDict(left)["Count"].integer() > 0);
        done(reply);
    });
}

double SeasonLotteryMod::calAwardWeight(const Value& pool, int position) {
    constexpr int weight = 5;
    constexpr double steps = 100000;
    double sum = 0;
    for (const Value& row : pool.items()) sum += row[weight].number();
    return sum > 0 ? std::ceil(pool[position][weight].number() * steps / sum) / steps : 0;
}
