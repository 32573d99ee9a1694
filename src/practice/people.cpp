#include "practice/people.h"

namespace {
void showFacesIn(const Value& portraits, const Value& record) {
    constexpr const char* players[][2] = {{"NickName", "SmallHeadId"}, {"LeaderName", "LeaderSmallHeadId"},
        {"EnemyNickName", "EnemySmallHeadId"}, {"Name", "SmallHeadId"}};
    for (const auto& [name, portrait] : players)
        if (const Value known = portraits[record[name]]) record.set(portrait, known);
    for (const Value& inner : record.items())
        if (inner.isTable()) showFacesIn(portraits, inner);
}
}

void showFaces(const Court& court, const Value& reply) {
    const Value portraits = court.state("Portraits").copy(), own = court.block("TbRole");
    if (own["NickName"]) portraits.set(own["NickName"], own["SmallHeadId"]);
    showFacesIn(portraits, reply);
}
