/*
 * Turns the bonuses of ministers, which come as fractions, into the words that pages show. An
 * empty string stands for no bonus, and teamWithTalents tests for it to leave out the space or
 * line break that would come before.
 */
#include "scene/page/talents.h"

#include "scene/page/listed.h"
#include "tools/numbers.h"

namespace page {
namespace {
// 0.25 is scaled to 25 before it is formatted.
std::string percentOf(double bonus) { return percentConversion(getNumFormPrecision(bonus * 100, 1)); }
}

std::string bonusText(double fraction) { return fraction > 0 ? "+" + percentOf(fraction) : ""; }
std::string ownTalent(const StarBonus& bonus) { return bonusText(bonus.own); }

std::string sharedTalent(const StarBonus& bonus) {
    if (bonus.shared <= 0) return {};
    return common("SHARED_TALENT", {{"{name}", ministerName(bonus.sharedBy)}, {"{num}", percentOf(bonus.shared)}});
}

std::string teamWithTalents(const Value& ministerIds, const std::function<StarBonus(const Value& id)>& bonusOf) {
    std::string shared;
    const std::string names = listed(ministerIds, [&](const Value& id) {
        const StarBonus bonus = bonusOf(id);
        const std::string own = ownTalent(bonus);
        shared = sharedTalent(bonus);
        return ministerName(id) + (own.empty() ? "" : " " + own);
    });
    return names + (shared.empty() ? "" : "\n" + shared);
}
}
