/*
 * Sends the requests of the sakura garden and works their replies into login before the caller's
 * callback runs. There are two ways to store a field: setSakuraGardenData merges, so fields that
 * are not in the changes stay, while setAsSent also clears what the reply leaves out. Which one a
 * field goes through decides whether old land state lingers. Two requests take a failure callback
 * as well, so that a screen can undo what it has begun.
 */
#include "modules/festivals/sakuraGarden/SakuraGardenMod.h"
#include "modules/player/item/ItemMod.h"
#include "value/lists.h"

// Of these the server leaves out what the land has no more.
void SakuraGardenMod::setAsSent(const Value& reply, std::initializer_list<const char*> names) {
    // The value is set even if the reply has none. After a harvest whose reply lacks SeedId the
    // old seed is gone, where a merge would have kept it.
    for (const char* name : names) login.garden.set(name, reply[name]);
}

void SakuraGardenMod::enterSakuraGardenScene(Callback<> done) {
    // The scene needs the server tables of its template, so the garden is entered only after they
    // are there. The inner callback drops the reply, as the caller expects none.
    withServerTables(
        22200, getActivityData()["TemplateId"], [=, this] { enterSakuraGarden([done](const Value&) { done(); }); });
}

void SakuraGardenMod::enterSakuraGarden(Reply done) {
    send(22201, {}, [=, this](const Value& reply) {
        if (const Value activity = reply["GardenActivity"]) {
            // Before anything is stored, since a change of event empties login.
            noteEvent(activity["ActivityId"]);
            login.block.set("ActivityData", activity);
            // The activity's fields go into the garden data too, where getSatgeAwardList reads
            // StageCfgId. GardenRole is merged afterwards, so the player's own values win over
            // fields of the same name.
            setSakuraGardenData(activity);
        }
        setSakuraGardenData(reply["GardenRole"]);
        setRedData(reply["RedDict"]);
        done(reply);
    });
}

void SakuraGardenMod::getGardenRole(Reply done) {
    send(22212, {}, [=, this](const Value& reply) {
        setSakuraGardenData(reply["GardenRole"]);
        done(reply);
    });
}

void SakuraGardenMod::plantSakuraGarden(const Value& seedId, Reply done) {
    send(22202, {{"SeedId", seedId}}, [=, this](const Value& reply) {
        setSakuraGardenData(reply);
        // The device's copy is replaced only when a time was sent.
        if (const Value time = reply["RealGrowNeedTime"]) setRealGrowNeedTime(time);
        done(reply);
    });
}

void SakuraGardenMod::useCheatItem(const Value& itemId, std::int64_t count, Reply done, Callback<> failed) {
    // A count below 1 is checked as 1: with none owned, even a count of 0 ends here with a toast,
    // and nothing is sent. The request itself carries the count unchanged.
    if (countOf(itemId) < std::max<std::int64_t>(count, 1)) {
        toast("TIPS", "GOODS_LACK");
        return failed();
    }
    auto used = [=, this](const Value& reply) {
        // If the reply has no growth time, the old one must go, or the land would seem to be still
        // growing.
        setAsSent(reply, {"RealGrowNeedTime"});
        setSakuraGardenData(picked(reply, {"StageId", "StageAwardList", "UseRipeningItemInfo", "BuffDict"}));
        takeLeft(reply["RemainItemList"]);
        // Comes after takeLeft, so that using up the last item puts its flag out.
        getItemRed();
        done(reply);
    };
    sendFailingFirst(22206, {{"ItemId", itemId}, {"Count", count}}, used, [failed](const Value&) { failed(); });
}

void SakuraGardenMod::getSakuraGardenAward(Reply done) {
    send(22203, {}, [=, this](const Value& reply) {
        // A reply without StageAwardList clears the kept one, so claimed stage awards do not
        // remain on offer.
        setAsSent(reply, {"StageAwardList"});
        itemMod().saveAwardList(reply["AwardList"], itemsId());
        done(reply);
    });
}

void SakuraGardenMod::gainSakuraGarden(Reply done, Callback<> failed) {
    auto gained = [=, this](const Value& reply) {
        // These describe the plant just gained. The fields merged in the next step are the lasting
        // progress.
        setAsSent(reply, {"SeedId", "StageId", "BuffDict", "UseRipeningItemInfo", "RealGrowNeedTime"});
        setSakuraGardenData(picked(reply, {"UnlockSeed", "UnlockPiece", "TargetAwardStatus"}));
        itemMod().saveAwardList(reply["AwardList"], itemsId());
        // Status 1 lights the flag and another one sent puts it out; without a status the flag
        // stays.
        if (const Value status = reply["TargetAwardStatus"]) login.reds.set("TargetAwardRed", status == 1);
        done(reply);
    };
    sendFailingFirst(22204, {}, gained, [failed](const Value&) { failed(); });
}

void SakuraGardenMod::upgradeSakuraLand(const Value& landId, Reply done) {
    send(22205, {{"LandId", landId}}, [=, this](const Value& reply) {
        // If the reply names no land, the requested one is taken as reached.
        login.garden.set("LandId", reply["LandId"] ? reply["LandId"] : landId);
        setSakuraGardenData(picked(reply, {"StageId", "StageAwardList"}));
        setAsSent(reply, {"RealGrowNeedTime"});
        takeLeft(reply["RemainItemList"]);
        done(reply);
    });
}

void SakuraGardenMod::getTargetAwardList(Reply done) {
    send(22211, {}, [=, this](const Value& reply) {
        setSakuraGardenData(picked(reply, {"TargetAwardStatus"}));
        receive(reply["AwardList"]);
        done(reply);
    });
}
