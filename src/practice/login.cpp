#include "engine/crypto/keyExchange.h"
#include "practice/PracticeRule.h"
#include "value/lists.h"

namespace {
const PracticeRule exchangeKeys(9999, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(9999);
    reply.set("info", KeyExchange().publicKey());
    return reply;
});

// The sample role takes the name and the looks that were chosen.
const PracticeRule createRole(10000, [](Court& court, const Value& fields) {
    court.block("TbRole").merge(picked(fields, {"NickName", "HeadId", "Sex"}));
    return court.fixedReply(10001);
});

// All of them with every login: the files may have been edited.
const PracticeRule sendTables(10003, [](Court& court, const Value&) -> Value {
    const Value versions = Value::table();
    for (const auto& [name, rows] : court.tables().fields()) versions.set(name, 1);
    return {{"TableVersion", versions}, {"ProfileDict", court.tables()}};
});
}
