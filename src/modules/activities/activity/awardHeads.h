// The famous characters that can be recruited with an activity's awards, whose head its screens show.
#pragma once
#include "value/value.h"

#include <optional>
#include <vector>

struct AwardHead {
    Value id, itemId;
    bool isMinister = false, isDragon = false;    // neither: a consort
};

// The first star minister or star consort, or the first dragon emperor, that a list of awards yields. Packs and boxes
// are looked into, but not those within them.
std::optional<AwardHead> getStarMinisterIdList(const Value& awards);
std::optional<AwardHead> getDragonMinisterIdList(const Value& awards);
std::vector<AwardHead> dragonEmperorsIn(const Value& awards);    // all of them, one for each award

// The one head that stands for a ranking, out of the awards of its personal and of its alliance part.
struct RankingHead {
    AwardHead head;
    int tier;
    bool isOfAlliance;
};
std::optional<RankingHead> headOfRanking(const Value& personal, const Value& alliance);
