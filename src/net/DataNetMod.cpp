/*
 * Takes a request from its asking to its reply: request numbers it and notes the session, callFunc
 * sends it, receive judges the answer, and deliver hands the reply on. One shared Request goes
 * through all of this, so its id, session and start stay the same when it is sent again. If the
 * session has changed in between, the request ends with an empty reply, so that nothing of an
 * earlier login reaches the present one.
 */
#include "net/DataNetMod.h"

#include "engine/Timer.h"
#include "log/log.h"
#include "modules/Module.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/banAddict/BanAddictMod.h"
#include "modules/publisher/netStatusLog/NetStatusLogMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/login/LoginMod.h"
#include "net/NetProtocol.h"
#include "net/netModule.h"
#include "runtime/Runtime.h"
#include "sdkManager/SdkManager.h"
#include "ui/Loading.h"

#include <cmath>

namespace {
// What may be kept of an answer that could not be read. Those that begin a session hold its keys.
Value eventOf(int action, const HttpAnswer& answer) {
    const bool isSecret = action == SESSION::create || action == SESSION::renewToken;
    const Value headers = Value::table();
    constexpr std::size_t excerpt = 300;
    constexpr int mostHeaders = 20;
    for (const auto& [name, value] : answer.responseHeaders)
        if (headers.size() < mostHeaders) headers.set(name.substr(0, excerpt), value.substr(0, excerpt));
    return {{"isError", answer.isError}, {"response", isSecret ? "***" : answer.response.substr(0, excerpt)},
        {"responseHeaders", headers}};
}

Value headerOf(const HttpAnswer& answer, const char* name) {
    const auto found = answer.responseHeaders.find(name);
    return found == answer.responseHeaders.end() ? Value() : found->second;
}

void noteFault(int action, const std::string& fault) { note("request " + std::to_string(action) + ": " + fault); }

// For whoever writes the server: what the player reads is only a number.
void noteAnswer(int action, const HttpAnswer& answer, const Value& code) {
    // A failed transfer leaves no body and so no code to judge, which is why it is tested first.
    if (answer.isError) noteFault(action, answer.response);
    else if (code == netModule::unreadable) noteFault(action, "the answer is no JSON record with a code");
    else if (code.integer() != 0) noteFault(action, "the answer has code " + code.text());
}

// A header that is missing leaves the known time as it is.
void takePlayTime(const HttpAnswer& answer) {
    if (loginMod().getData("getsceneswitch") != 1) return;
    if (const Value total = headerOf(answer, "Ani-Amount")) banAddictMod().setTotalPlayTime(total);
    if (const Value left = headerOf(answer, "Ani-Time")) banAddictMod().setLeftPlayTime(left);
}
}

bool DataNetMod::Request::isBackground() const { return NetProtocol::isBackground(action, fields); }
// `session` was copied from loginCount at the request; once the two differ, the request belongs to
// an earlier login.
bool DataNetMod::Request::isOfThisSession() const { return session == runtime().loginCount; }

// callFunc gives background requests no indicator, so there is none to cancel for them.
void DataNetMod::Request::endWaiting() const {
    if (!isBackground()) loading().cancel(action, indicator);
}

// The caller is answered even here, with an empty value, so it must test the reply before reading
// it.
void DataNetMod::Request::endWithoutReply() const {
    endWaiting();
    answer({});
}

void DataNetMod::request(int action, Value fields, Reply answer) {
    using namespace std::chrono;
    const std::int64_t now = duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
    // Taking the larger keeps ids rising even within one millisecond or when the clock is set
    // back: two requests at 1000 get 1000 and 1001.
    lastId = std::max(lastId + 1, now);    // no other start of the client has used it
    callFunc(std::make_shared<Request>(Request{.action = action,
        .fields = fields,
        .answer = answer,
        .session = runtime().loginCount,
        .jwt = runtime().jwt,
        .id = lastId,
        .began = timer().uptime()}));
}

void DataNetMod::callFunc(const Sent& request) {
    if (!request->isOfThisSession()) return request->endWithoutReply();
    // `sent` is taken anew at each sending, `began` just once in request. So saveError measures a
    // single transfer, and deliver the whole wait.
    request->sent = timer().uptime();
    if (!request->isBackground()) request->indicator = loading().create(request->action);
    HttpRequest what = netModule::request(request->action, request->fields, request->jwt);
    what.headers["X-Request-Id"] = std::to_string(request->id);
    // The function holds the shared request, which keeps it alive until its answer; `life` guards
    // the captured `this`.
    http().request(what, life.whileAlive([=, this](const HttpAnswer& answer) { receive(request, answer); }));
}

void DataNetMod::receive(const Sent& request, const HttpAnswer& answer) {
    if (!request->isOfThisSession()) return request->endWithoutReply();
    if (answer.isError) {
        transferError = answer.errorNumber;
        saveError(*request, answer.response);
    }
    const Value body = answer.isError ? Value() : netModule::bodyOf(request->action, answer);
    // What a proxy answered says nothing about the game server, so it goes through here again as a
    // failed transfer, and is saved and repeated like one.
    if (netModule::isOfProxy(answer, body))
        return receive(
            request, {true, "a proxy answered with status " + std::to_string(answer.status), {}, answer.status});
    if (body["code"].integer() == netModule::unreadable)
        saveError(*request, {{"code", netModule::unreadable}, {"event", eventOf(request->action, answer).json()}});
    noteAnswer(request->action, answer, body["code"]);
    takePlayTime(answer);
    if (!request->isOfThisSession()) return request->endWithoutReply();    // play time was used up
    // A request that is repeated keeps its indicator. One that ends gets an empty reply, and one
    // that asks the player frees the screen but leaves the caller unanswered for now. Only a
    // request that passes is delivered.
    const Verdict verdict =
        answer.isError ? reRequest(request, false, answer.response) : connecttionCodeJudge(body, request);
    if (verdict == Verdict::ends) return request->endWithoutReply();
    if (verdict != Verdict::repeats) request->endWaiting();
    if (verdict == Verdict::passes) deliver(*request, body, answer);
}

void DataNetMod::saveError(const Request& request, const Value& what) {
    // Milliseconds become seconds with two decimals, rounded up: 1234 / 10 gives 123.4, then 124,
    // then 1.24.
    const double seconds = std::ceil((timer().uptime() - request.sent) / 10) / 100;
    archiveMod().saveReqErrorInfo(
        {{"ReqestTime", seconds}, {"ActionId", request.action}, {"ErrorInfo", what}, {"Url", runtime().httpUrl}});
}

void DataNetMod::deliver(const Request& request, const Value& body, const HttpAnswer& answer) {
    constexpr int maintenance = 103;
    const Value reply = netModule::replyOf(request.action, body);
    // During maintenance the reply is logged as a failure, and the caller gets an empty value
    // instead of a record that lacks its fields.
    const bool isClosed = reply["Stat"] == maintenance;
    if (reply) netStatusLogMod().sendHttpStatusLog(!isClosed, timer().uptime() - request.began);
    if (isClosed) netProtocol().maintenancePopup();
    if (!reply) tellOfNoReply(request, body["code"]);
    request.answer(isClosed ? Value() : reply);
    if (request.action == 10001 && headerOf(answer, "Tips") == "illegalheader")
        sdkManager().doMonitor(
            {{"trackId", "event_75"}, {"trackName", "app_key值缺失"}, {"roleId", roleMod().getRid()}});
}

// A server that agreed has carried the request out, so it is not sent again. What it answered cannot be read, as under a
// wrong session key: only a new login brings a new key, and the court as it is now.
void DataNetMod::tellOfNoReply(const Request& request, const Value& code) {
    if (code == 0) {
        noteFault(request.action, "the answer's info is no JSON record, or was packed in another way");
        // The verdict is not needed, as deliver answers the request with an empty value right
        // afterwards.
        reLoginBox(netModule::unreadable);
    } else if (!request.isBackground()) Module::toast("NET_POPUP", "REQUEST");
}
