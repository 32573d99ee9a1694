// A field that a reply lacks, or sends as false, changes nothing.
#include "enum/ITEMTYPE.h"
#include "modules/games/lottery/LotteryMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/timed/lateReplies.h"
#include "ui/GameUi.h"

using syncReply::tell;

namespace {
const AwardFields ofDraws{{{18803}, {"CommonAwardList", "CoreAwardList"}}};

// Swaps the whole store for the table sent, so keys that the new table lacks are gone. `take`
// instead merges the named fields and leaves the rest.
void replace(Value& store, const Value& sent) {
    if (sent.isTable()) store = sent;
}

void take(Value& store, const Value& reply, std::initializer_list<const char*> names) {
    for (const char* name : names)
        if (reply[name]) mergeInto(store, {{name, reply[name]}});
}

void takeGold(const Value& reply) {
    if (const Value gold = reply["GameGold"]) roleMod().updateResource("Golds", gold);
}
}

void LotteryMod::enterLottery(Reply done) {
    send(18801, {}, [=, this](const Value& reply) {
        const Value activity = reply["ActivityData"], known = login.activity["ActivityId"];
        // A different event id empties all of `login`, so this has to come before the replacements
        // below, whose fresh data would otherwise be wiped with the old. While no id is known,
        // nothing is forgotten.
        if (known && activity["ActivityId"] && !isSameId(activity["ActivityId"], known)) forgetEvent();
        replace(login.activity, activity);
        replace(login.role, reply["RoleData"]);
        replace(login.pool, reply["PoolCfg"]);
        // The red marks are only raised here. A reply without them leaves an earlier mark standing
        // until its setter or a reset of `login` clears it.
        if (reply["AchievementRed"]) setAchievementRed(true);
        if (reply["TaskRed"]) setTaskRed(true);
        replace(login.ranking, reply["RankData"]);
        done(reply);
    });
}

void LotteryMod::enterLotterySecond(Reply done) {
    send(18802, {}, [=, this](const Value& reply) {
        replace(login.countAwards, reply["AchievementCfg"]);
        replace(login.pool, reply["PoolCfg"]);
        replace(login.shareTask, reply["TaskData"]);
        done(reply);
    });
}

void LotteryMod::drawLottery(int count, Reply done) {
    const auto agreed = [=, this](const Value& reply) {
        if (const Value left = reply["RemainItem"]) takeLeft(left);
        replace(login.role, reply["RoleData"]);
        // Merges the rank alone, so that the list and score fetched by `getRankInfo` stay.
        take(login.ranking, reply, {"Rank"});
        for (const char* awards : {"CommonAwardList", "CoreAwardList"})
            itemMod().saveAwardList(reply[awards], itemsId());
        tell({"update_lottery_process_award", "update_lottery_item_num"});
        done(reply);
    };
    // A refusal does not run `done`. It closes the day's play if the server says so with `Exit` 1,
    // or if the hours known here have run out; any other refusal tells no event from here.
    send(18803, {{"LotteryCount", count}}, agreed, [this](const Value& reply) {
        if (reply["Exit"] == 1 || !isOpenNow()) tell({"lottery_daily_close"});
    });
}

void LotteryMod::getLotteryProcessWard(const Value& stageId, Reply done) {
    send(18804, {{"StageId", stageId}}, [=, this](const Value& reply) {
        // An empty list shows no effect, yet the claim status below is still taken and the event
        // told.
        if (const Value awards = reply["AwardList"]; awards.size() > 0) {
            itemMod().saveAwardList(awards, itemsId());
            gameUi().showNewGettAwardEffect({.itemList = awards, .setX = 50});
        }
        take(login.role, reply, {"AchievementAwardStatus"});
        tell({"update_lottery_item_num"});
        done(reply);
    });
}

void LotteryMod::enterActivityTask(Reply done) {
    send(18805, {}, [=, this](const Value& reply) {
        replace(login.tasks, reply["RoleTaskData"]);
        replace(login.taskRows, reply["TaskCfgData"]);
        done(reply);
    });
}

void LotteryMod::getActiveAward(const Value& taskId, const Value& taskType, Reply done) {
    const auto agreed = [=, this](const Value& reply) {
        // The record goes to the entry with the same `TaskType`, not the same `TaskId`: a claim
        // for type 5 overwrites the entry of type 5, even if the new record is for another task of
        // that type. Without such an entry nothing is added.
        if (const Value record = reply["RoleTaskRecord"])
            for (const auto& [position, task] : login.tasks.fields())
                if (isSameId(task["TaskType"], taskType)) login.tasks.set(position, record);
        if (const Value awards = reply["AwardList"]) {
            receive(awards);
            tell({"update_lottery_item_num"});
        }
        done(reply);
    };
    send(18806, {{"TaskId", taskId}, {"TaskType", taskType}}, agreed, done);
}

void LotteryMod::enterShop(Reply done) {
    send(18807, {}, [=, this](const Value& reply) {
        replace(login.purchases, reply["RoleShopData"]);
        replace(login.goods, reply["ShopCfgData"]);
        done(reply);
    });
}

void LotteryMod::buyItem(const Value& productId, std::int64_t count, Reply done) {
    send(18808, {{"ProductId", productId}, {"Count", count}}, [=, this](const Value& reply) {
        // `enterShop` replaces all the purchase records; this puts a single one among them by its
        // `ProductId`.
        setRoleShopData(reply["RoleShopRecord"]);
        if (const Value left = reply["RemainItem"]) itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, coinId, left);
        receive(reply["AwardList"]);
        done(reply);
    });
}

void LotteryMod::shareResult(Reply done) {
    send(18809, {}, [=, this](const Value& reply) {
        const Value task = reply["TaskData"];
        if (task["AwardStatus"].size() == 0 && task["ProgressValue"].number() >= 1) {
            setTaskRed(true);
            tell({"lottery_active_award_red"});
        }
        // The progress becomes 1 whatever the reply says, which turns `showShareAwardBoxOrNot`
        // false. The check for the red mark above reads the reply's own progress instead.
        login.shareTask = {{"TaskType", sharing}, {"ProgressValue", 1}};
        // Kept outside `login`, so `forgetEvent` does not drop the label.
        shares = pushMod().addPushLabel("CROSS_LOTTERY_SHARE");
        done(reply);
    });
}

void LotteryMod::getRankInfo(const Value& start, const Value& end, Reply done) {
    send(18810, {{"Start", start}, {"End", end}}, [=, this](const Value& reply) {
        take(login.ranking, reply, {"RankList", "Rank", "Score"});
        tell({"lottery_update_rank"});
        done(reply);
    });
}

void LotteryMod::getLotteryRankAward(Reply done) {
    send(18811, {}, [=, this](const Value& reply) {
        receive(reply["AwardList"]);
        // The claim is marked here rather than read from the reply, and before `done` and the
        // event, so that both find it in the role data.
        mergeInto(login.role, {{"IsGetRankAward", 1}});
        done(reply);
        tell({"update_lottery_rank_redPoint"});
    });
}

void LotteryMod::goldBuyIcon(Reply done) {
    send(buyTicket, {}, [=, this](const Value& reply) {
        takeGold(reply);
        take(login.role, reply, {"BuyTicketTimes"});
        receive(reply["AwardList"]);
        tell({"update_lottery_gamegold", "update_lottery_item_num"});
        done(reply);
    });
}

void LotteryMod::choosePool(const Value& pool, Reply done) {
    send(changePool, {{"PoolId", pool["PoolId"]}}, [=, this](const Value& reply) {
        takeGold(reply);
        take(login.role, reply, {"ChoosePond"});
        // The id comes from the chosen entry, not from the reply. The whole entry then becomes the
        // current pool, from which `getCoreAward` and `getMiniAward` read, before the screens are
        // told.
        take(login.role, pool, {"PoolId"});
        login.pool = pool;
        tell({"update_lottery_choose_pool", "update_main_show_award_pre"});
        done(reply);
    });
}

void LotteryMod::getPoolCfgFunc(Reply done) {
    send(18814, {}, [=, this](const Value& reply) {
        // Fills the list of pools on offer; the current one in `login.pool` stays as it is.
        replace(login.pools, reply["PoolCfgList"]);
        done(reply);
    });
}
