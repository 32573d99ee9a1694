#include "engine/crypto/keyExchange.h"
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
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

// The sample role takes the name and the looks that were chosen, and has seen no tutorial.
const PracticeRule createRole(10000, [](Court& court, const Value& fields) {
    constexpr int woman = 0, gown = 4, robe = 1;
    const Value role = court.block("TbRole"), worn = fields["Sex"] == woman ? gown : robe;
    role.merge(picked(fields, {"NickName", "Sex"}));
    role.merge({{"HeadId", worn}, {"SmallHeadId", fields["HeadId"]}});
    court.take(ITEMTYPE::CLOTHES, robe, 1);
    court.give(Value::list({Value::list({ITEMTYPE::CLOTHES, worn, 1})}));
    court.block("TbRole").remove("NewbieGuide");
    if (fields["Sex"] == woman)    // an Empress is surrounded by men
        for (const Value& consort : court.block("TbConcubine").items()) consort.set("Sex", 1);
    return court.fixedReply(10001);
});

// All of them with every login: the files may have been edited.
const PracticeRule sendTables(10003, [](Court& court, const Value&) -> Value {
    const Value versions = Value::table();
    for (const auto& [name, rows] : court.tables().fields()) versions.set(name, 1);
    return {{"TableVersion", versions}, {"ProfileDict", court.tables()}};
});
}
