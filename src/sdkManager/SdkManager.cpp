/*
 * Fills the publisher's operations with the client's own answers, most of them closures over the
 * settings file. Where that file names servers, a start first needs a device id and an account key
 * kept on the device, and requests go to the network; otherwise the practice server answers and no
 * sign-in is needed. Server choice, payment, game hall and ads are set up by their own methods,
 * called from the constructor. Operations left empty here count as not offered.
 */
#include "sdkManager/SdkManager.h"

#include "configs/CfgManager.h"
#include "configs/table.h"
#include "engine/ApplicationEvents.h"
#include "engine/files.h"
#include "modules/session/archive/ArchiveMod.h"
#include "net/DataNetMod.h"
#include "net/SocketPush.h"
#include "practice/PracticeServer.h"
#include "runtime/Switches.h"
#include "ui/GameUi.h"
#include "value/lists.h"

#include <random>

namespace {
// What this device keeps for the publisher, between two starts as well.
Value onDevice(Key name) { return archiveMod().getLocalData()["sdk"][name]; }

// Saves at once, so a value set just before the program ends is still there at the next start.
void keepOnDevice(Key name, const Value& value) {
    archiveMod().getLocalData().make("sdk").set(name, value);
    archiveMod().save();
}

// 32 digits of four bits each make 128 random bits, enough that two devices do not meet in
// practice.
std::string randomId() {
    static constexpr char digits[] = "0123456789abcdef";
    std::random_device random;
    std::string id(32, '0');
    for (char& digit : id) digit = digits[random() % 16];
    return id;
}

// True only when the system says there is no such file. A status that fails for another reason,
// such as a denied folder, gives another type and so false, which keeps the caller from replacing
// an id that may still exist.
bool isAbsent(const char* file) {
    std::error_code failed;
    return std::filesystem::status(files::pathOf(Folder::documents, file), failed).type() ==
           std::filesystem::file_type::not_found;
}

// Another id is another account. So a new one is made only where there is none, and counts only once it is safe. Empty:
// the device cannot read or write it now.
std::string keptId(const char* file, const std::string& former = "") {
    const auto kept = files::read(Folder::documents, file);
    // An empty file holds no id, so it is passed over here and filled below like a missing one.
    if (kept && !kept->empty()) return *kept;
    // The file could not be read but may well be there. Making an id now would overwrite the
    // account.
    if (!kept && !isAbsent(file)) return "";
    // The former id goes into the file unchanged, so a device that had one in its settings stays
    // the same account.
    const std::string made = former.empty() ? randomId() : former;
    return files::write(Folder::documents, file, made) ? made : "";
}

// Nobody signs in here: the account is the device's own. It outlives damaged settings, in which older versions kept it.
struct Account {
    std::string device = keptId("device.id", onDevice("DeviceId").text());
    std::string token = keptId("account.key");    // proves the account, while the device's id travels openly
};

// Goes on only with both ids in hand. Otherwise it shows a box with a single way out, to try
// again, and calls itself until the files can be read and written.
void signIn(const Callback<>& signedIn) {
    Account& account = module<Account>();
    if (!account.device.empty() && !account.token.empty()) return signedIn();
    const Value texts = cfgManager().contents("LOGIN")["ACCOUNT_LOCKED"];
    const auto tryAgain = [signedIn] {
        // A fresh Account runs its initialisers again, and these read the files anew. Without this
        // the module would keep the empty ids and the retry could not succeed.
        module<Account>() = {};
        signIn(signedIn);
    };
    gameUi().showConfirmDialog({.title = texts["TITLE"].text(),
        .body = texts["TEXT"].text(),
        .confirm = tryAgain,
        .hasCancel = false,
        .confirmText = cfgManager().contents("NET_POPUP")["RETRY"].text(),
        .hasCloseButton = false,
        .useStackPopup = false});
}
Value deviceId() { return module<Account>().device; }
Value accountToken() { return module<Account>().token; }

// No service of the publisher answers here, so the client asks its own server.
void askGameServer(Value, SdkManager::Answer, Callback<> fallback) { fallback(); }
}

SdkManager::SdkManager() : settings(readTable("configs/sdk")) {
    // Looks the name up when the operation is called and hands back that entry of the settings.
    auto setting = [this](const char* name) { return [=, this] { return settings[name]; }; };
    init = [this](const Start& start) {
        // Holds its own copy of the start, because signing in may wait for the player long after
        // init has returned.
        const auto signedIn = [start] { start.loginCallback(Value::table()); };
        if (hasServers()) signIn(signedIn);
        else signedIn();    // the practice server knows one player only
    };
    showGameOutNotice = [](Callback<> closed) { closed(); };
    getLanguage = [] { return onDevice("Language"); };
    setLanguage = [](const std::string& language) { keepOnDevice("Language", language); };
    getSwitchLanguage = setting("Languages");
    setAppKeyEvent = [](Callback<> pressed) { applicationEvents().backKey = pressed; };

    createSession = [](Callback<Continuation> create, Continuation created) { create(created); };
    getToken = accountToken;
    // One id serves as user, device and unique id, since the account belongs to the device.
    getUserId = getDeviceId = getUUId = deviceId;
    getAppKey = setting("AppKey");
    getRetailId = setting("RetailId");
    getCurrentRegionId = setting("AppId");
    getLoginType = getBindIdSwitch = [] { return Value(); };

    offerServers();
    offerPayment();
    offerGameHall();
    offerHouseAds();

    isClentAuthOpen = [] { return Value(false); };
    getAuthSwitch = getSceneSwitch = [] { return Value(0); };
    getAuthAccountInfo = [] { return Value{{"Account", deviceId()}, {"IsAdult", 1}}; };
    authentication = [](Answer answer) { answer({{"statusCode", 2}}); };    // an adult
    getDuration = [](Answer answer) { answer(Value::table()); };
    distributeToAntiAddiction = askGameServer;

    retailShare = [](const Share& share) { share.onFailed(); };
    saveImageToPhoto = [](const std::string&, Callback<>, Callback<> failed) { failed(); };
    getNetworkType = [] { return Value("wifi"); };
    // Counts in whole kilobytes: 2,097,152 free bytes are 2048, enough for a request of 2048 but
    // not of 2049. If the system cannot tell the space, the answer is yes, so that a failed query
    // does not block a download.
    isStorageEnough = [](std::int64_t kilobytes) {
        std::error_code error;
        const auto space = std::filesystem::space(files::pathOf(Folder::documents, ""), error);
        return error || std::int64_t(space.available / 1024) >= kilobytes;
    };
}

bool SdkManager::hasServers() const { return settings["Root"]["servers"].size() > 0; }

// The practice server has neighbours in its rankings, which nobody can enter: they say so by `isNeighbour`.
Value SdkManager::servers() const {
    if (hasServers()) return settings["Root"]["servers"];
    const Court& court = practiceServer().court;
    // The practice server itself comes first, which makes it the default wherever the first entry
    // is taken.
    return joined({Value::list({court.server()}), court.state("OtherServers")});
}

void SdkManager::offerServers() {
    setServerId = [this](const Value& server) { selected = server.text(); };
    // Until a server has been selected, the first of the list counts; lists start at one.
    getServerId = [this] { return selected ? selected : servers()[1]["id"]; };
    // Ids are compared as text, so a number and its written form find the same server. An empty
    // argument stands for the current one, and getServerState relies on that.
    getServerInfo = [this](const Value& server) {
        return findRecord(servers(), {{"id", (server ? server : getServerId()).text()}});
    };
    getServerState = [this] { return getServerInfo({})["state"]; };
    getRoute = [this] { return Value{{"Root", {{"ossUrl", settings["Root"]["ossUrl"]}, {"servers", servers()}}}}; };
    getRcentUrl = [this] { return settings["RecentServers"]; };
    getRouteDelayTime = [](Answer answer) { answer(Value::table()); };
    distributeToGlobalStorage = askGameServer;
    distributeToGameServer = [this](int action, Value fields, Reply answer) {
        const bool isTrial = !switches().BUILDVER && fields["test"];    // of a reply that no server gives yet
        // A trial request goes to the practice server even where real servers exist, though only
        // while BUILDVER is off.
        Server& server = hasServers() && !isTrial ? static_cast<Server&>(dataNetMod()) : practiceServer();
        server.request(action, fields, answer);
    };
    initPush = [this](const Push& listeners) {
        // Without real servers pushes come straight from the practice court, so the listener is
        // placed there and no socket is needed for them.
        if (!hasServers()) practiceServer().court.pushListener = listeners.responseListener;
        const Value socket = getServerInfo({})["socket"];
        // A server without a socket entry gets no connection. One that names no port is reached at
        // 8889.
        if (socket["server"]) socketPush().init(socket["server"].text(), int(socket["port"].integer(8889)), listeners);
    };
    addPushLabel = [](const Value& label) { socketPush().join(label.text()); };
    removePushLabel = [](const Value& label) { socketPush().leave(label.text()); };
    cleanPush = [] { socketPush().clean(); };
}
