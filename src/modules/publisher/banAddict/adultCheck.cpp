// Who counts as an adult, and who may write in the chat. The publisher's real-name check tells, the account, or the
// server's play-time service.
#include "modules/publisher/banAddict/BanAddictMod.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

#include <algorithm>

namespace {
// The order counts: flagOfStatus uses the lowest and the highest as the ends of its range, and
// mayChatWith takes the number below `unknown` for a missing code.
constexpr int adult = 1, minorOfLongerLimit = 0, minorOfShorterLimit = -1, unknown = -2;
}

// Picks one of three sources. The publisher answers when its check is closed, with the new SDK and
// in retail; the account answers at once when the service does not rule; otherwise the service is
// asked, and a background call does not force the query.
void BanAddictMod::getIsAdult(Callback<Value> answer, bool isBackground) {
    if (!sdkManager().isClentAuthOpen() || switches().NEW_SDK || checkRetail()) return askPublisher(answer);
    if (getBanAntiSceneSwitch() != 1) {
        setAdultFlag(flagOfAccount());
        return answer(adultFlag);
    }
    auto asked = [=, this] {
        // False is the starting value, so finding it here means that no identity has come in.
        if (adultFlag == Value(false)) takeIdentity(unknown);    // the service does not rule this app
        answer(adultFlag);
    };
    syncAntiAddictionServer(life.whileAlive(asked), !isBackground);
}

void BanAddictMod::askPublisher(Callback<Value> answer) {
    sdkManager().authentication(life.whileAlive([=, this](const Value& result) {
        // The chat right is settled even if the check failed, but then the adult flag keeps its
        // former value and the caller gets false.
        mayChat = mayChatWith(result["statusCode"]);
        if (result["isError"]) return answer(false);
        setAdultFlag(flagOfStatus(result["statusCode"]));
        answer(adultFlag);
    }));
}

Value BanAddictMod::flagOfStatus(const Value& status) const {
    if (!status) return unknown;
    // The publisher counts one higher than the flag: status 1 becomes 0, a minor, and 2 becomes 1,
    // an adult. Numbers outside the range, such as 7, count as adult too. With getauthswitch at 0
    // a minor turns into unknown.
    const std::int64_t flag = status.integer() - 1;
    if (flag < unknown || flag >= adult) return adult;
    return loginMod().getData("getauthswitch") == 0 ? unknown : flag;
}

Value BanAddictMod::flagOfAccount() const {
    const Value account = loginMod().getData("getAccountInfo");
    // Without account data the player is taken for a minor of the shorter limit.
    const Value isAdult = account ? account["IsAdult"] : Value(0);
    if (isAdult == 0) return minorOfShorterLimit;
    if (isAdult == 1) return adult;
    if (isAdult == 2) return minorOfLongerLimit;
    return {};
}

void BanAddictMod::takeIdentity(const Value& flag) {
    setAdultFlag(flag);
    mayChat = mayChatWith(flag);
}

// The code is the publisher's own status where it has one, otherwise the adult flag.
bool BanAddictMod::mayChatWith(const Value& code) const {
    const bool isOfficial = checkCNOfficial();
    if (!checkRetail() && !isOfficial) return true;
    static constexpr std::array exempt{5, 8, 12, 24, 27, 38};
    if (std::ranges::count(exempt, loginMod().getData("retailId").integer())) return true;
    // A missing code becomes -3, which none of the lists below accepts.
    const std::int64_t status = code.integer(unknown - 1);
    if (isOfficial) return status == 0 || status == 1;
    // The two SDKs differ in their codes: 0 may chat with the new one only, 2 with the old one
    // only.
    return switches().NEW_SDK ? status == -2 || status == 0 || status == 1 : status == -1 || status == 1 || status == 2;
}
