// The publisher's services: platform account, servers, the road to them, play-time rules, tracking, ads and sharing.
// Each operation is a function that a publisher's build replaces, and so do tests. An empty one is not offered: calling
// it does nothing, and whoever needs its answer tests for it first.
#pragma once
#include "engine/registry.h"
#include "net/Server.h"

#include <string>

class SdkManager {
public:
    SdkManager();

    using Answer = Callback<Value>;
    template <class... Arguments> using Query = std::function<Value(Arguments...)>;

    // Start, language and device keys
    struct Start {
        Answer loginCallback;    // the platform account is logged in: {isUpdate}
        Callback<> logoutCallback;
        std::string version;
        std::function<std::string(std::string)> getStackTrace;
    };
    Callback<Start> init;
    Callback<Callback<>> showGameOutNotice;    // goes on when the notice is closed
    Query<> getLanguage, getSwitchLanguage;    // in use; those to choose from
    Callback<std::string> setLanguage;
    Callback<std::string, Answer> observeSdkEvent;    // one listener for each name: a later one replaces it
    Callback<Callback<>> setAppKeyEvent;              // the device's back key
    Callback<> clean, hideAndroidSystemBar, relaunchApplication;

    // Account and session
    using Continuation = Callback<>;
    Callback<Callback<Continuation>, Continuation> createSession;    // may leave it to the creator it is given
    Query<> getToken, getUserId, getDeviceId, getUUId, getAppKey, getRetailId, getCurrentRegionId, getLoginType;
    Query<> getBindIdSwitch, getThirdUserInfo;
    Callback<Value> startCaptcha;    // {captchaId, captchaHost}
    Callback<> cleanNetData;

    // Servers
    Callback<Value> setServerId;
    Query<> getServerId, getServerState, getRoute, getRcentUrl;
    Query<Value> getServerInfo;    // of this server, or of the selected one
    Callback<Answer> getRouteDelayTime;
    Callback<Value, Answer, Callback<>> distributeToGlobalStorage;    // answers itself or runs the fallback

    // Transport and push
    std::function<void(int action, Value fields, Reply answer)> distributeToGameServer;
    Callback<std::string> logCrash;    // kept for the next crash report
    Callback<Value> addPushLabel, removePushLabel;
    struct Push {
        Callback<Value, Value> responseListener;    // id, body
        Callback<> socCreSucListener;
        Callback<Value> recErrListener, sesErrListener, staCapListener;
        bool notCleanLabel = false;    // a channel that opens again keeps its groups
    };
    Callback<Push> initPush;
    Callback<> cleanPush;

    // Play-time rules
    Query<> isClentAuthOpen, getAuthSwitch, getAuthAccountInfo, getSceneSwitch;
    Callback<Answer> authentication, getDuration, limitNotify;
    Callback<Value, Answer, Callback<>> distributeToAntiAddiction;    // answers itself or runs the fallback
    Callback<> forceLogout;

    // Payment. The publisher answers through one of its two interfaces or both, and perhaps after the session is over.
    struct Payment {
        Value newParams;                    // {purchaseId, productId, productName, roleId, roleName, serverId ...}
        Answer successListener;             // paid: the order's id
        Callback<> consumeOrderListener;    // an earlier order is in the way
        Value oldParams;                    // {iapInfo, isexamount, roleBasicInfo}
        Answer payOnComplete, afterIAPCallback;    // {statusCode, msg, orderId}: below 0 failed, above 0 over a limit
    };
    Callback<Payment> pay;
    Query<> getTill;    // where orders end with the program, an id of this run; else none
    Callback<> showTouristCenterView, showBindingIdentityView;    // to register; to say who one is

    // Tracking
    Callback<Value> statistics;
    Callback<std::string, Value> sendEvent;
    Callback<Value> doMonitor, doExtensionMonitor;
    Callback<Value, Answer> getUnreadMsgCount;    // of the customer service, for {roleId, roleName, serverId ...}

    // The game hall of an outside platform, which may have started the client, and the membership that it sells
    Query<> isZVGame, getZVGameAppArgs, getZVGameAttach;
    Query<Value> buyZVGameVip;
    Callback<Value> submitInfoToSp;    // how far the player has come: {type, extra}
    void offerGameHall();              // the client's own answers to these and to `getThirdUserInfo`

    // Rewarded ads
    struct AdSource {
        Callback<std::string, Callback<Value, Value>> create;    // placement; answers with ad and debug information
        Query<Value> getStatus;
        Callback<Value, Answer> show;    // true: watched to the end
        Callback<Value> destroy;
    };
    AdSource facebookAd, googleAd, houseAd;
    void offerHouseAds();    // the client's own pictures, on the practice server
    Callback<Callback<>> getAdStatus;
    Callback<Callback<>, Callback<>> showAd;    // watched, failed
    Callback<bool> setUseOpenBidding, setRegulationsStatus;
    struct AreaQuery {
        std::string url;
        Callback<int> createLoading, cancelLoading;    // the indicator, for a key
        Answer callBackFunc;
    };
    Callback<AreaQuery> getSelfIPArea;
    Callback<Answer> showOpenBiddingProtocol;

    // Sharing, downloads and store pages
    struct Share {
        std::string shareService = {}, shareScene = {}, shareType, shareData, title = {}, desc = {};
        Callback<> onSuccess, onFailed;
    };
    Callback<Share> retailShare;
    Callback<std::string, Callback<>, Callback<>> saveImageToPhoto;    // path, done, failed
    Query<> getNetworkType;
    std::function<bool(std::int64_t kilobytes)> isStorageEnough;
    Callback<> appReview;

private:
    void offerServers();
    void offerPayment();
    bool hasServers() const;    // without any, the practice server plays the game
    Value servers() const;

    const Value settings;    // the file that names the servers
    Value selected;          // the server's id
};

inline SdkManager& sdkManager() { return process<SdkManager>(); }
