// Whether the player agrees to personal ads.
#include "modules/publisher/videoAds/AdPools.h"
#include "modules/session/archive/ArchiveMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "ui/Loading.h"

#include <algorithm>
#include <array>

namespace {
// A country that is missing from the answer matches nothing, so the player is not asked.
bool mustAsk(const Value& country) {
    static constexpr std::array countries{"US", "AT", "BE", "BG", "CY", "HR", "CZ", "DK", "EE", "FI", "FR", "DE", "GR",
        "HU", "IE", "IT", "LV", "LT", "LU", "MT", "NL", "PL", "PT", "RO", "SK", "SI", "ES", "SE", "GB"};
    return std::ranges::count(countries, country.text()) > 0;
}
}

void AdPools::checkShowAdsProtocol(Callback<> goOn) {
    // A refusal is on record as well, so the test is for none and not for false. Otherwise a
    // player who had refused would be asked at each entry.
    const bool isAnswered = !archiveMod().getOpenbiddingProtocolStatus().isNone();
    if (!switches().i18n["USE_OPENBIDDING"] || isAnswered) return goOn();
    auto decide = [=, this](const Value& area) {
        const bool isAsked = mustAsk(area["data"]["ip_info"]["country_code"]);
        // Outside the listed countries consent is recorded without a question, which also spares
        // the next entry the lookup.
        if (!isAsked) setOpenBiddingProtocolAgreeStatus(true);
        monitor("event_142", "是否弹出个性化协议", {{"is_pop", int(isAsked)}});
        if (!isAsked) return goOn();
        sdkManager().showOpenBiddingProtocol(life.whileAlive([=, this](const Value& answer) {
            const bool isAgreed = bool(answer["isAccept"]);
            monitor("event_143", "个性化广告选择", {{"is_agree", int(isAgreed)}});
            // The answer is saved and passed to the SDK before going on, so what follows already
            // runs under it. A refusal goes on too; it only changes the kind of ads.
            setOpenBiddingProtocolAgreeStatus(isAgreed);
            goOn();
        }));
    };
    sdkManager().getSelfIPArea({
        .url = runtime().httpUrl + "/distribute",
        .createLoading = [](int key) { loading().create(key); },
        .cancelLoading = [](int key) { loading().cancel(key); },
        .callBackFunc = life.whileAlive(decide),
    });
}

void AdPools::setOpenBiddingProtocolAgreeStatus(bool isAgreed) {
    archiveMod().setAndSaveOpenbiddingProtocolStatus(isAgreed);
    // The SDK's flag has the opposite sense: consent gives false, a refusal true.
    sdkManager().setRegulationsStatus(!isAgreed);
}
