/*
 * Asks for the timed recruitments of ministers and consorts, keeps both activity lists and hands
 * each one that is filled to the module that recruits from it. Entering the hub fills the lists;
 * the card getters and the check for an open activity read them without a request. Recruit counts
 * are kept per activity, the ranking as one single record that the next answer replaces.
 */
#include "modules/family/recruit/RecruitMod.h"

#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "tools/time.h"

namespace {
enum CardKind { minister = 1, consort };

Value cardsOf(const Value& activities, CardKind kind) {
    if (!activities) return {};
    const Value cards = Value::table();
    for (const Value& activity : activities.items())
        cards.push(Value::list({true, kind, joined({activity["ConfigData"]}), activity["EndTime"]}));
    return cards;
}

void tellCards(bool areShown) { eventManager().dispatchEvent("update_qing_cards_status", areShown); }
}

void RecruitMod::enterRecruit(Reply opened) {
    send(13904, {}, [=, this](const Value& reply) {
        // Without a callback the whole reply is dropped: nothing is stored and no card hears of
        // it.
        if (!opened) return;
        opened(reply);
        takeActivities(reply);
        eventManager().dispatchEvent("update_owl_card_status", reply["EternityActivityData"]);
        eventManager().dispatchEvent("update_heroine_card_status", reply["FemaleGeneralActivityData"]);
        eventManager().dispatchEvent("update_star_minister_card_status", reply["StarEmperorActivityData"]);
    });
}

void RecruitMod::takeActivities(const Value& reply) {
    // Returns before the kept lists are touched, so those of an earlier reply stay.
    if (!reply["EmperorActivityData"] && !reply["ConcubineActivityData"]) return tellCards(false);
    kept->ofMinisters = reply["EmperorActivityData"]["TbFamousMinisterActivity"];
    kept->ofConsorts = reply["ConcubineActivityData"]["Activities"];
    // An empty list is kept too, but the other module is not told of it. With both lists filled
    // the cards are told twice, with both empty not at all.
    if (kept->ofMinisters.size() > 0) {
        ministerMod().setTbFamousMinisterActivity(kept->ofMinisters);
        tellCards(true);
    }
    if (kept->ofConsorts.size() > 0) {
        haremMod().setTbConcubineActivity(kept->ofConsorts);
        tellCards(true);
    }
}

Value RecruitMod::getEmperorActivityData() const {
    // Both ends belong to the range: 30 and 33 are removed, 29 and 34 stay. Lists count from 1, so
    // `card[3]` below is the ConfigData of the card.
    const auto hasNoCard = [](const Value& entry) { return entry[1].integer() >= 30 && entry[1].integer() <= 33; };
    const Value cards = cardsOf(kept->ofMinisters, minister);
    for (const Value& card : cards.items()) card[3].removeIf(hasNoCard);
    return cards;
}

Value RecruitMod::getConcubineActivityData() const { return cardsOf(kept->ofConsorts, consort); }

bool RecruitMod::judgeActivityOpen() const {
    // One activity of either kind is enough, and it must end later than now: one that ends this
    // very second no longer counts.
    for (const Value& activity : joined({kept->ofConsorts, kept->ofMinisters}).items())
        if (dateToSec(activity["EndTime"]) > dataMod().getNowTime()) return true;
    return false;
}

// Does not wait for the answer. The first call for an activity gives none and sends the request; a
// later call gives the count once a reply has stored it.
Value RecruitMod::getCumulativeRecruiting(const Value& cfgId) {
    const Value count = kept->counts[cfgId];
    if (!count) enterOwlRecruit(cfgId);
    return count;
}

void RecruitMod::enterOwlRecruit(const Value& cfgId, Reply done) {
    send(13905, {{"CfgId", cfgId}}, [=, this](const Value& reply) {
        // A reply without TotalRecruit leaves a known count as it was.
        if (const Value count = reply["TotalRecruit"]) kept->counts.set(cfgId, count);
        done(reply);
    });
}

void RecruitMod::updateHistoryRecruit(const Value& cfgId, Reply done) {
    send(13906, {{"CfgId", cfgId}}, [=, this](const Value& reply) {
        kept->ranking = picked(reply, {"Rank", "RankData", "Score"});
        done(reply);
    });
}

void RecruitMod::updateRecruitOtherInfoData(
    const Value& cfgId, const Value& otherRid, const Value& otherServerId, const Value& ministerRankType, Reply done) {
    send(13907,
        {{"CfgId", cfgId}, {"OtherRid", otherRid}, {"OtherServerId", otherServerId},
            {"MinisterRankType", ministerRankType}},
        done);
}
