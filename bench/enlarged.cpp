/*
 * Makes a practice court large in place: the store is filled with made-up items, other lists grow
 * by copies of their own records, and rankings are searched for at any depth in the replies
 * written for a range of actions.
 */
#include "enlarged.h"

#include <string>

namespace {
constexpr int items = 5000, itemTypes = 50, ministers = 200, consorts = 200, mails = 300, ranks = 1000;

// With copies of its own records, each under an id of its own.
void lengthen(const Value& list, int count, const char* id) {
    // Taken before the loop, so that only the first records are copied, in turn. The list must not
    // be empty, as the size divides.
    const int known = list.size();
    for (int i = known; i < count; i++) {
        const Value record = list[i % known + 1].copy();
        record.set(id, i + 1000);
        list.push(record);
    }
}

void lengthenRankings(const Value& table) {
    for (const auto& [key, value] : table.fields()) {
        if (!value.isTable()) continue;
        // Inner rankings come first, so the copies made below already hold them at full length.
        lengthenRankings(value);
        const int known = value.length();
        if (!key.text().ends_with("RankList") || known == 0 || known != value.size()) continue;
        for (int i = known; i < ranks; i++) value.push(value[i % known + 1].copy());
    }
}
}

void enlarge(const Court& court) {
    const Value store = court.block("TbItem");
    // Type and id together differ for each i: 123 gives type 24, id 502.
    for (int i = store.size(); i < items; i++)
        store.push({{"ItemType", i % itemTypes + 1}, {"ItemId", i / itemTypes + 500}, {"Count", i % 9 + 1},
            {"IsTimeLimit", 0}, {"ExpireTime", "2010-01-01 00:00:00"}});
    lengthen(court.block("TbMinister"), ministers, "Id");
    lengthen(court.block("TbConcubine"), consorts, "CfgId");
    lengthen(court.block("Mails"), mails, "MailId");
    constexpr int firstAction = 9000, lastAction = 30000;
    for (int action = firstAction; action < lastAction; action++) lengthenRankings(court.written(action));
}
