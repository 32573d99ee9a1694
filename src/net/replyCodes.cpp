// What the codes of the game server's answers ask for.
#include "engine/Timer.h"
#include "modules/publisher/netStatusLog/NetStatusLogMod.h"
#include "modules/session/login/LoginMod.h"
#include "net/DataNetMod.h"
#include "net/NetProtocol.h"
#include "net/netModule.h"
#include "runtime/Runtime.h"
#include "ui/widgets/UiCommon.h"
#include "value/isOneOf.h"

#include <algorithm>
#include <climits>

namespace {
// The first repetition follows at once, the others in growing distances: the network may be gone for long.
double pauseBefore(int repetition) {    // ms
    // Repetitions 0 to 5 wait 0, 1000, 2000, 4000, 8000 and 16000 ms. From 6 on, 1000 * (1 << 5) =
    // 32000 is cut to 30000. The bound on the shift keeps a long series from overflowing the int.
    return repetition == 0 ? 0 : std::min(1000. * (1 << std::min(repetition - 1, 5)), 30000.);
}
}

DataNetMod::Verdict DataNetMod::connecttionCodeJudge(const Value& body, const Sent& request) {
    const int code = body["code"].within(INT_MIN, INT_MAX);
    const std::string message = body["errorinfo"].text();
    // This test has to precede the others: with code 11008 or 11009 a renewal would reach
    // `waitForToken` and be parked to wait for itself.
    if (code && request->action == SESSION::renewToken) {
        clean();
        return reLoginBox(code);
    }
    // Without that switch the two codes match no later test and pass like an ordinary answer.
    if (isOneOf(code, {287, 288}) && loginMod().getData("getsceneswitch") == 1) {
        netProtocol().banAdditctLogout(code);
        return Verdict::ends;
    }
    if (code == 270 || isOneOf(code, {11001, 11002, 11006, 11007})) {
        uiCommon().prompt(code == 270 ? "包体异常，圣上请重新下载或者联系客服解决" : "出..出错了!! 皇上饶命!!  ( >_<)");
        return Verdict::ends;
    }
    if (isOneOf(code, {11010, 11011, 11012, 11013, 11014})) return reLoginBox(code, message);
    if (isOneOf(code, {netModule::unreadable, 11004, 11005, 104})) return countFailure(request, code, message);
    if (isOneOf(code, {11008, 11009})) return waitForToken(request);
    // Any code not caught above, even one that is not zero, ends the action's series of failures.
    failures.erase(request->action);
    return Verdict::passes;
}

DataNetMod::Verdict DataNetMod::countFailure(const Sent& request, int code, const std::string& message) {
    constexpr int tooMany = 5;
    // Failures are counted for the action, not the single request. The first four go on to
    // `reRequest`, the fifth in a row to the login box.
    if (++failures[request->action] >= tooMany) return reLoginBox(code, message);
    return reRequest(request, code == netModule::unreadable, code);
}

DataNetMod::Verdict DataNetMod::reRequest(const Sent& request, bool isSilent, const Value& code) {
    auto again = life.whileAlive([=, this] { callFunc(request); });
    if (!isSilent && !request->isBackground()) {
        const bool isFromServer = code.kind() == Value::Kind::integer;
        if (!isFromServer) netStatusLogMod().sendHttpStatusLog(false, timer().uptime() - request->began);
        Callback<> giveUp;
        // Without that field `giveUp` stays empty, and the popup is handed no way to end the
        // request.
        if (request->fields["showCancleBtnlag"]) giveUp = [request] { request->endWithoutReply(); };
        netProtocol().reRequestPopup(again, code, std::move(giveUp));
        return Verdict::asksPlayer;
    }
    if (request->fields["notRequest"]) return Verdict::ends;
    timer().performWithDelay(pauseBefore(request->repetitions++), again, 1, Timer::Owner::framework);
    return Verdict::repeats;
}

DataNetMod::Verdict DataNetMod::reLoginBox(const Value& code, const std::string& message) {
    netProtocol().reLoginPopup(code, message);
    return Verdict::ends;
}

DataNetMod::Verdict DataNetMod::waitForToken(const Sent& request) {
    // `reRequest` would end a silent request that carries this mark. Here it was turned away for
    // its token, so it may go again.
    request->fields.set("notRequest", {});
    // The token has changed since this request took its own, so it needs the present one and no
    // further renewal.
    if (request->jwt != runtime().jwt) {
        request->jwt = runtime().jwt;
        return reRequest(request, true, {});
    }
    parked.push_back(request);
    // The first request to get here starts the renewal; for later ones the exchange returns true,
    // and they only wait in `parked`.
    if (std::exchange(isRenewing, true)) return Verdict::repeats;
    auto sendAgain = [this] {
        // Emptying `parked` before the loop matters: the `clean` below would otherwise end these
        // same requests without a reply.
        for (const Sent& waiting : std::exchange(parked, {})) {
            waiting->jwt = runtime().jwt;
            reRequest(waiting, true, {});
        }
        clean();
    };
    auto giveUp = [this] {
        clean();
        reLoginBox({});
    };
    loginMod().getNewJwt(renewal.whileAlive(sendAgain), renewal.whileAlive(giveUp));
    return Verdict::repeats;
}

void DataNetMod::clean() {
    isRenewing = false;
    renewal.renew();
    // The list is taken out first, so a request parked while these are being ended does not
    // disturb the loop.
    for (const Sent& request : std::exchange(parked, {})) request->endWithoutReply();
}
