/*
 * Sends the throne room's requests and writes the replies into counters, resources and items. A
 * levy tells the new total of its resource, so `takeLevy` works out the gain from the old total,
 * splits it into rounds for the caller and then stores total and counter. `tellCounters` has to
 * come after that, because it works out the levy flag from the stored counters. The seal is
 * different: its values are added to or taken from what the role has.
 */
#include "modules/court/throneRoom/ThroneRoomRequestMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/BlessingMod.h"
#include "modules/session/music/MusicMod.h"
#include "ui/GameUi.h"

#include <algorithm>

namespace {
constexpr int storeLevelUpAction = 11208;
constexpr int buildToken = 1, speedUpToken = 6;    // special items
constexpr int taxBlessing = 1;

// The last round brings what the others have left.
Value roundsOf(std::int64_t gain, std::int64_t count) {
    const Value rounds = Value::table();
    // Rounded up, so a gain of 10 in 4 rounds is 3, 3, 3, 1, and 5 in 4 rounds is 2, 2, 1, 0. The
    // sum is always the gain. A count of 0 skips the division and gives no rounds.
    const std::int64_t each = count > 0 ? (gain + count - 1) / count : 0;
    for (; count > 0; --count) {
        const std::int64_t brought = std::min(each, gain);
        rounds.push(brought);
        gain -= brought;
    }
    return rounds;
}

// Every round gets the same share, rounded up, so the sum can pass the gain: 10 in 4 rounds is 3
// four times. The stored resource does not depend on it, as that is set from the server's total.
Value equalRounds(std::int64_t gain, std::int64_t count) {
    const Value rounds = Value::table();
    for (std::int64_t round = 1; round <= count; ++round) rounds.push((gain + count - 1) / count);
    return rounds;
}

void takeCounter(const std::string& resource, const Value& levy) {
    throneRoomMod().setSingleTaxation(resource, "ChargeAt", levy["ChargeAt"]);    // none of a full one
    // A missing `Remaining` keeps the old number, whereas a missing `ChargeAt` is itself news and
    // is written above.
    if (const Value left = levy["Remaining"]) throneRoomMod().setSingleTaxation(resource, "Remaining", left);
}

// Gives the rounds.
Value takeLevy(const std::string& resource, const Value& levy, Value (*split)(std::int64_t, std::int64_t) = roundsOf) {
    constexpr int mostShown = 1000;
    // Must be read before `updateResource`, or the gain would come out as 0. From 500 to an
    // `Amount` of 800 in 3 rounds, each brings 100; without an `Amount` the gain is 0.
    const std::int64_t old = roleMod().getResource(resource);
    // The limit bounds the length of the list. Beyond 1000 rounds the whole gain is spread over
    // 1000.
    const Value rounds = split(levy["Amount"].integer(old) - old, levy["TaxationTimes"].within(0, mostShown));
    roleMod().updateResource(resource, levy["Amount"]);
    takeCounter(resource, levy);
    return rounds;
}

// The flag is renewed first, so listeners to the event find it up to date.
void tellCounters() {
    throneRoomMod().updateLevyFlagWithData();
    eventManager().dispatchEvent("throneroom_udateRemainings");
}

// Kinds count from 1, so silvers play number 2, grains 3 and soldiers 4.
void playLevy(TaxKind kind) { musicMod().play("throne", int(kind) + 1); }

// Who has never trained has an empty record.
void noteTraining(const Value& reply, int isSeek) {
    const Value training = throneRoomMod().getAllianceTrain();
    if (const Value awards = reply["Award"]) itemMod().saveAwardList(awards);
    training.merge(picked(reply, {"LastTrainTime"}));
    training.set("IsSeek", isSeek);
    // Counted up here, not read from the reply, so this must run once for each training.
    training.add("TrainTimes", 1);
}

// Types 1 to 3 add a resource, 4 to 6 give an award and 8 to 10 take a resource; 7 and others do
// nothing. The place within a group picks the resource: 9 is the second from 8, so it takes
// grains. A seal without a value changes nothing.
void takeSeal(const Value& seal) {
    constexpr int grows = 1, award = 4, shrinks = 8;    // each the first of three
    const std::int64_t type = seal["Type"].integer();
    const Value value = seal["Value"];
    const auto isOneOf = [&](int first) { return value && type >= first && type < first + 3; };
    const auto resource = [&](int first) { return resourceOf(TaxKind(type - first + 1)); };
    if (isOneOf(grows)) roleMod().addResource(resource(grows), value.integer());
    if (isOneOf(shrinks)) roleMod().addResource(resource(shrinks), -value.integer());
    if (isOneOf(award) && value.isTable()) itemMod().saveAward(value);
}
}

void ThroneRoomRequestMod::setThroneRoomData(Reply done, Reply failed) {
    const auto take = [done](const Value& reply) {
        const Value throne = reply["DragonThrone"];
        throneRoomMod().setTaxation(throne["Taxation"]);
        throneRoomMod().replaceAllianceTrain(throne["AllianceTrain"]);
        throneRoomMod().setComment(throne["Memorial"]);
        done(reply);
    };
    send(11201, Value::table(), take, failed);
}

void ThroneRoomRequestMod::oneTimesCollect(TaxKind kind, Levied done) {
    const std::string resource = resourceOf(kind);
    send(11202, {{"Type", resource}}, [=](const Value& reply) {
        // Set here so that `takeLevy` makes a single round of the whole gain.
        reply.set("TaxationTimes", 1);
        const Value rounds = takeLevy(resource, reply);
        // A levy of soldiers needs grain, so the grain total is stored along with it.
        roleMod().updateResource("Grains", reply["Grains"]);
        reply.set("CollectType", resource);
        tellCounters();
        done(reply, rounds);
        playLevy(kind);
    });
}

void ThroneRoomRequestMod::allTimesCollect(TaxKind kind, Levied done) {
    const std::string resource = resourceOf(kind);
    send(11203, {{"Type", resource}}, [=, this](const Value& reply) {
        reply.set("CollectType", resource);
        const Value rounds = takeLevy(resource, reply);
        roleMod().updateResource("Grains", reply["Grains"]);
        oneKeyCollectShowGod(reply["GodShowTimes"].integer());
        playLevy(kind);
        tellCounters();
        done(reply, rounds);
    });
}

void ThroneRoomRequestMod::newAllTimesCollect(Callback<Value> levied, Reply trained) {
    send(11204, Value::table(), [=, this](const Value& reply) {
        // Takes one kind's levy and skips a kind the reply lacks, so `levied` runs only for kinds
        // that brought something to take. The small keys such as `grains` hold levies, the capital
        // `Grains` a plain total.
        const auto take = [&](const std::string& resource, const Value& levy, auto split) {
            if (!levy) return;
            const Value rounds = takeLevy(resource, levy, split);
            levied(rounds);
            if (resource == "Silvers") oneKeyCollectShowGod(levy["GodShowTimes"].integer());
            // A copy, so a listener that changes its list does not touch the one given to
            // `levied`.
            eventManager().dispatchEvent("collect_event_for_type_" + resource, rounds.copy());
        };
        take("Silvers", reply["silvers"], roundsOf);
        take("Grains", reply["grains"], equalRounds);
        take("Soldiers", reply["soldiers"], roundsOf);
        if (reply["LastTrainTime"]) {
            // Lets `trained` tell a reply that adds no soldiers from one that does.
            if (!reply["AddNum"]) reply.set("alreadyCollect", true);
            noteTraining(reply, 1);
            trained(reply);
        }
        // Has to follow the levy of soldiers, which measures its gain against the total held
        // before.
        roleMod().updateResource("Soldiers", reply["SoldierNum"]);
        // If grain was levied, `takeLevy` has already stored its total.
        if (!reply["grains"]) roleMod().updateResource("Grains", reply["Grains"]);
        tellCounters();
    });
}

void ThroneRoomRequestMod::speedUp(TaxKind kind, std::int64_t itemCount, Reply done) {
    const std::string resource = resourceOf(kind);
    send(11205, {{"Type", resource}, {"ItemNum", itemCount}}, [=](const Value& reply) {
        takeCounter(resource, reply);
        tellCounters();
        // The reply tells how many are left, not how many were used, so the number is set and not
        // subtracted.
        if (const Value left = reply["ItemLeftCount"])
            itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, speedUpToken, left);
        done(reply);
    });
}

void ThroneRoomRequestMod::allSpeedUp(Reply done) {
    send(hastenAll, Value::table(), [done](const Value& reply) {
        // Memorials are left out: they have no resource name, and their counter does not lie among
        // those of the taxes.
        for (const TaxKind kind : {TaxKind::silvers, TaxKind::grains, TaxKind::soldiers})
            for (const char* field : {"Remaining", "MaxRounds"})
                if (const Value value = reply[resourceOf(kind)][field])
                    throneRoomMod().setSingleTaxation(resourceOf(kind), field, value);
        roleMod().updateResource("Golds", reply["Golds"]);
        done(reply);
    });
}

void ThroneRoomRequestMod::taxtationQuery(TaxKind kind, Reply done) {
    // For silvers the whole query reads {Me{Taxation{Silvers{Remaining, ChargeAt}}}}. The reply
    // goes to the caller only; the kept counters do not change.
    const std::string counter = std::string(resourceOf(kind)) + "{Remaining, ChargeAt}";
    send(19991, {{"Query", "{Me{Taxation{" + counter + "}}}"}}, done);
}

void ThroneRoomRequestMod::storeLevelUp(const std::string& store, const Value& byItem, Reply done) {
    send(storeLevelUpAction, {{"Type", store}, {"ByItem", byItem}}, [=](const Value& reply) {
        // Stored before the event goes out, because capacities are looked up by this level and
        // listeners would otherwise read the old one.
        if (const Value level = reply["Level"]) throneRoomMod().updateExchequer(store, "Level", level);
        roleMod().updateResource("Golds", reply["Golds"]);
        if (const Value left = reply["BuildToken"]) itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, buildToken, left);
        eventManager().dispatchEvent("throneroom_store_raised");
        done(reply);
    });
}

void ThroneRoomRequestMod::commentSeal(Reply done) {
    send(11207, Value::table(), [done](const Value& reply) {
        const Value seal = reply["Memorial"], memorial = throneRoomMod().getComment();
        // `memorial` is the kept counter itself, so this and the merge below change it in place. A
        // seal that names no minister leaves the old one.
        if (const Value minister = seal["MinisterId"]) memorial.set("MinisterId", minister);
        takeSeal(seal);
        // A full counter had no `ChargeAt`; from now on it has one.
        memorial.merge(reply["Charging"]);
        done(reply);
    });
}

void ThroneRoomRequestMod::trainSoldiers(Reply done) {
    send(14901, Value::table(), [done](const Value& reply) {
        noteTraining(reply, 0);
        roleMod().updateResource("Soldiers", reply["SoldierNum"]);
        // No tax counter has changed, so the event is sent without working out the levy flag
        // again.
        eventManager().dispatchEvent("throneroom_udateRemainings");
        playLevy(TaxKind::soldiers);
        done(reply);
    });
}

void ThroneRoomRequestMod::getAllianceHelp(Reply done) {
    send(14902, Value::table(), [done](const Value& reply) {
        throneRoomMod().getAllianceTrain().set("IsSeek", 1);
        done(reply);
    });
}

void ThroneRoomRequestMod::oneKeyCollectShowGod(std::int64_t times) {
    if (times <= 0) return;
    playGodShow(times);
    // Added once, however many shows are played.
    blessingMod().addGodShowToList(taxBlessing);
}

// Plays one show and books the rest: 3 times give shows at delays of 0, 300 and 600, and the last
// books nothing.
void ThroneRoomRequestMod::playGodShow(std::int64_t times) {
    constexpr double interval = 300, showTime = 100;
    gameUi().createGodShowUI(taxBlessing, showTime);
    if (times > 1) performWithDelay(interval, [this, times] { playGodShow(times - 1); });
}
