#include "practice/PracticeServer.h"

#include "engine/DeviceClock.h"
#include "engine/Timer.h"
#include "engine/crypto/keyExchange.h"
#include "engine/jsonFile.h"
#include "net/NetProtocol.h"
#include "tools/time.h"
#include "ui/Loading.h"
#include "value/lists.h"

PracticeServer::PracticeServer() {
    for (const files::Entry& file : files::list(Folder::practice))
        known.mergeDeep(tableOr(readJson(Folder::practice, file.name)));
}

void PracticeServer::request(int action, Value fields, Reply answer) {
    const bool isShown = !NetProtocol::isBackground(action, fields);
    if (isShown) loading().create(action);
    auto reply = [=, this] {
        answer(replyTo(action, fields));
        if (isShown) loading().cancel(action);
    };
    timer().performWithDelay(1, reply, 1, Timer::Owner::framework);
}

Value PracticeServer::replyTo(int action, const Value& fields) const {
    if (action == 10000) createRole(fields);
    Value reply = known[action == 10000 ? 10001 : action].copy();
    if (!reply) return {{"Stat", 0}};
    if (action == 9999) reply.set("info", KeyExchange().publicKey());
    if (reply["SysTime"]) reply.set("SysTime", secToDate(deviceSeconds()));
    return reply;
}

// The sample role takes the name and the looks that were chosen.
void PracticeServer::createRole(const Value& fields) const {
    known[10001]["RoleData"]["TbRole"].merge(picked(fields, {"NickName", "HeadId", "Sex"}));
    known.set(10002, {{"Stat", 0}, {"Rid", known[10001]["Rid"]}});
}
