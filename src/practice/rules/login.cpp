#include "engine/crypto/keyExchange.h"
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/consorts.h"
#include "practice/tasks.h"
#include "tools/text.h"
#include "value/lists.h"

namespace {
const PracticeRule exchangeKeys(9999, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(9999);
    reply.set("info", KeyExchange().publicKey());
    return reply;
});

// An account whose role has no name has yet to make one.
const PracticeRule findRole(10002, [](Court& court, const Value&) {
    return court.block("TbRole")["NickName"] ? court.fixedReply(10002) : Value{{"Stat", -1}};
});

Value blockOf(const Value& path) { return split(path.text(), ".").front(); }

// Of the sample account stays what every player has, and the rest is that of a beginner. Marks and rankings in the other
// blocks are forgotten with their events. His battles and edicts are those for a small court.
void beginAnew(const Court& court) {
    const Value beginner = court.state("Beginner").copy(), account = court.account();
    account.removeIf([&](const Value& block, const Value&) { return !containsId(beginner["Keeps"], block); });
    account.merge(beginner["Account"]);
    court.block("TbRole").merge(beginner["Role"]);
    court.block("TbRole").remove("NewbieGuide");
    for (const auto& [name, state] : beginner["State"].fields()) {
        court.state(name).clear();
        court.state(name).merge(state);
    }
    for (const auto& [name, changes] : beginner["Tables"].fields())
        for (const Value& change : changes.items()) {
            const Value rows = court.tables().make(name),
                        row = tableOr(findRecord(rows, {{"Id", change["Id"]}})).copy();
            row.merge(change);
            putRecord(rows, "Id", row);
        }
    for (const Value& board : court.state("Rankings").items()) board.remove("Score");
    court.state("Marks").removeIf([&](const Value& path, const Value&) { return !account[blockOf(path)]; });
    court.state("Standings").removeIf([&](const Value&, const Value& standing) {
        return !account[blockOf(standing["Score"])];
    });
}

// The ruler has the name and the looks that were chosen.
const PracticeRule createRole(10000, [](Court& court, const Value& fields) {
    beginAnew(court);
    constexpr int woman = 0, gown = 4, robe = 1;
    const Value role = court.block("TbRole"), worn = fields["Sex"] == woman ? gown : robe;
    role.merge(picked(fields, {"NickName", "Sex"}));
    role.merge({{"HeadId", worn}, {"SmallHeadId", fields["HeadId"]}});
    court.take(ITEMTYPE::CLOTHES, robe, 1);
    court.give(Value::list({Value::list({ITEMTYPE::CLOTHES, worn, 1})}));
    for (const Value& consort : court.block("TbConcubine").items()) practiceConsorts::takeForm(court, consort);
    practiceTasks::beginDay(court);    // so that its first reward shows him where the edicts are
    return court.fixedReply(10001);
});

// All of them with every login: the files may have been edited.
const PracticeRule sendTables(10003, [](Court& court, const Value&) -> Value {
    const Value versions = Value::table();
    for (const auto& [name, rows] : court.tables().fields()) versions.set(name, 1);
    return {{"TableVersion", versions}, {"ProfileDict", court.tables()}};
});
}
