/*
 * Builds the HTTP request for an action and reads the answer in two steps. Session actions have
 * bodies of their own, while any other action sends the whole record of its fields as text in
 * `data`. `bodyOf` settles the verdict of an answer, and `replyOf` then takes the content out of
 * it. Replies are unpacked after deciphering, but requests leave unpacked.
 */
#include "net/netModule.h"

#include "engine/crypto/base64.h"
#include "engine/crypto/cipher.h"
#include "engine/crypto/gzip.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"

#include <chrono>

namespace {
bool isSessionAction(int action) {
    return action == SESSION::findRole || action == SESSION::create || action == SESSION::renewToken;
}

std::string pathOf(int action) {
    // Must be asked first: `findRole` is a session action too and would otherwise get the path of
    // the others.
    if (action == SESSION::findRole) return "/distribute/find";
    return isSessionAction(action) ? "/jwt_action" : "/forward";
}

Value findRoleBody(const Value& fields) {
    const Value search = {{"logic_region_id", fields["appId"]}, {"model_name", "user_server_info_data"},
        {"condition", {{"user_id", fields["Uid"]}}}};
    return {{"version", "1.8"}, {"data", search}, {"app_id", fields["AppId"]}, {"act_id", "global_storage"}};
}

Value sessionBody(int action, const Value& fields, const std::string& jwt) {
    // `create` sends the `token` from its fields where the other action carries the `jwt` handed
    // in.
    return {{"c_pub", fields["CPub"]}, {"server_id", fields["ServerId"]}, {"act_id", action},
        {"jwt", action == SESSION::create ? fields["token"] : jwt}, {"user_id", fields["Uid"]},
        {"app_id", fields["AppId"]}};
}

// Players' requests and replies travel enciphered. Developers read them on the way.
std::string sealed(const std::string& text) { return switches().BUILDVER ? toBase64(rc4(runtime().SK, text)) : text; }

std::string opened(const std::string& text) {
    if (!switches().BUILDVER) return text;
    const auto enciphered = fromBase64(text);
    constexpr std::size_t longest = 16 << 20;
    // RC4 is its own inverse, so the same call with the same key deciphers. Text that is no Base64
    // or does not unpack comes out empty. The limit, 16 << 20, is 16,777,216 bytes.
    return enciphered ? inflateGzip(rc4(runtime().SK, *enciphered), longest).value_or("") : "";
}

Value forwardBody(const Value& fields, const std::string& jwt) {
    return {
        {"jwt", jwt}, {"server_id", fields["ServerId"]}, {"data", sealed(fields.json())}, {"app_id", fields["AppId"]}};
}

std::string wallClock() {
    using namespace std::chrono;
    return std::to_string(duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count());
}
}

HttpRequest netModule::request(int action, const Value& fields, const std::string& jwt) {
    const Runtime& session = runtime();
    const Value body = action == SESSION::findRole ? findRoleBody(fields)
                       : isSessionAction(action)   ? sessionBody(action, fields, jwt)
                                                   : forwardBody(fields, jwt);
    return {.url = session.httpUrl + pathOf(action),
        .headers = {{"Content-Type", "application/json"}, {"Accept-Language", "zh-CN"}, {"X-Client-ID", session.uuid},
            {"App-Key", session.Appkey}, {"Logical-Region-Id", session.appid.text()},
            {"Retail-Id", session.RetailId.text()}, {"X-Request-Ts", wallClock()},
            {"Game-Action-Id", std::to_string(action)}, {"Game-Rid", fields["Rid"].text()}},
        .body = body.json(),
        .timeout = switches().BUILDVER ? 20 : 30};
}

Value netModule::bodyOf(int action, const HttpAnswer& answer) {
    auto decoded = [](const std::string& text) -> Value {
        const Value body = Value::parse(text);
        return body.isTable() ? body : Value{{"code", unreadable}};
    };
    const Value body = decoded(answer.response);
    // Such as the JSON of a proxy's own error page.
    if (!body["code"] && !body[action == SESSION::findRole ? "data" : "info"]) return {{"code", unreadable}};
    // The answer to `findRole` holds its verdict as JSON text inside `data`, so it is decoded a
    // second time. An inner text that is no record ends as `unreadable` too.
    const Value found = action == SESSION::findRole && body["data"] ? decoded(body["data"].text()) : body;
    // The text "287" becomes the number 287, so that comparisons with integers hold; what gives no
    // integer counts as `unreadable`.
    if (found["code"]) found.set("code", found["code"].integer(unreadable));    // some servers write it as a text
    return found;
}

bool netModule::isOfProxy(const HttpAnswer& answer, const Value& body) {
    constexpr int badGateway = 502, gatewayTimeout = 504;
    // Both conditions are needed: a 503 with an error page counts, but a 503 whose body is a
    // record with a code of its own is still the server's word.
    return body["code"] == unreadable && answer.status >= badGateway && answer.status <= gatewayTimeout;
}

Value netModule::replyOf(int action, const Value& body) {
    // Session actions carry the reply openly as the body itself; the others have it as text in
    // `info`.
    const Value reply = isSessionAction(action) ? body : Value::parse(opened(body["info"].text()));
    return reply.isTable() ? reply : Value();
}
