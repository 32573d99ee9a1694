/*
 * Turns the bare amounts of a reply into award entries, so that boxes can show them in one list
 * with the items. The order shown is vitality, score, alliance score, which differs from that of
 * the parameters.
 */
#include "modules/expeditions/crossCeladon/gains.h"

#include "enum/CROSS_CELADON_ACTIVITY.h"
#include "modules/timed/shownAwards.h"

namespace crossCeladon {
Value getCeladonExtraAwardList(
    const Value& awards, const Value& score, const Value& alliesScore, const Value& vitality) {
    using namespace CROSS_CELADON_ACTIVITY;
    return withGains(
        {{NUM_TYPE_ITEM::VIT, vitality}, {NUM_TYPE_ITEM::SCORE, score}, {NUM_TYPE_ITEM::ALLIANCE_SCORE, alliesScore}},
        awards);
}

void showScoreIn(const Value& reply, const char* list) {
    // Changes the reply itself, so a second call for the same list would put the score in front
    // twice.
    reply.set(list, getCeladonExtraAwardList(reply[list], reply["AddScore"]));
}

void showBothScoresIn(const Value& reply, const char* list) {
    reply.set(list, getCeladonExtraAwardList(reply[list], reply["AddScore"], reply["AddAlliesScore"]));
}

Value scoreEffect(const Value& score) {
    return {{"AddType", "cross_celadon_score"}, {"Count", score.integer()}, {"AddNum", true}, {"AddNumX", 30}};
}
}
