/*
 * Brings chat messages to the screen, from what is held locally or from the server. A page request
 * looks in the local stores first and asks the server only when nothing is held there or a channel
 * is still marked to be pulled. A refresh walks through the channels in a chain of requests, where
 * the end of one step starts the next, and hands over what it has gathered in batches. Both paths
 * end in addMsg, while login keeps the pull marks and the cursor between calls.
 */
#include "enum/CHAT.h"
#include "enum/OTHER.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/activities/season/SeasonCelebrationMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/social/chat/ChatCrossMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/chat/ChatShieldMod.h"
#include "modules/social/chat/queries.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "modules/social/love/LoveMod.h"
#include "tools/firstOf.h"
#include "tools/steps.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
using chat::Memberships;
using chat::Query;

// Bounds both what is read from the store for one channel and the page that is served.
constexpr int pageLength = 11;

// Joins the channels in the order given: A and B give "A_B", while B and A give "B_A" and count as
// another pull.
std::string pullKeyOf(const Value& channels) {
    std::string key;
    for (const Value& channel : channels.items()) key += (key.empty() ? "" : "_") + channel.text();
    return key;
}

bool hasFriends() {
    const Value level = cfgManager()["envset"]["OTHER_UNLOCK_CONDITION"][OTHER::FRIENDLY_COUNTRY][2];
    return roleMod().getRoleInfo("RoleLv").integer() >= level.integer() &&
           versionUnlockMod().getVersionUnlockState(
               VERSION_UNLOCK_FREATURE::FRIENDLY_COUNTRY::FRIENDLY_COUNTRY_SYSTEM) &&
           friendlyCountryMod().getFriendCountryData()["FriendIdList"].size() > 0;
}

// A true answer also notes today under the role's id and saves it, so a second call on the same
// day gives false.
bool isFirstReignOfDay() {
    const Value days = archiveMod().getLocalData().make("barrageGetTime"), today = dateRecord(dataMod().getNowTime());
    const std::string role = roleMod().getRid().text();
    if (isTheSameDay(days[role], today)) return false;
    days.set(role, today);
    archiveMod().save();
    return true;
}
}

// Channels that keep their conversations apart are read from there, the others from the common
// store. Sorting comes before the cut, because the store is read channel by channel.
Value ChatMod::heldPage(const Page& page) {
    const Value first = page.channeList[1], held = Value::table();
    if (const chat::Conversations* apart = conversationsOf(first)) {
        // The palace gets no key, so its whole list is read. The other channels kept apart go by
        // the friend's id, except the sub-area, which has its own.
        const Value key = first == CHAT::SUB_AREA ? page.subareaId : first == CHAT::PALACE ? Value() : page.friendRid;
        for (const Value& message : (key ? apart->of(key) : apart->all()).items())
            if (!page.timeNum || message["Time"].text() < page.timeNum.text()) held.push(message);
    } else {
        const Value king = seasonCelebrationMod().getSeasonCelebrateKingGuid();
        // Leaves out the king's own messages in the celebration channel. Other channels pass,
        // whoever wrote there.
        const auto isListed = [&](const Value& message) {
            return message["Channel"] != CHAT::CELEBRATION_WHOLE_AREA || !isSameId(message["RoleGuid"], king);
        };
        const Value cursor = firstOf({page.timeNum, dataMod().getSysTime()});
        const chat::MessageStore& store = currentStore();
        for (const Value& channel : page.channeList.items())
            for (const Value& message : store.newest(channel, cursor, pageLength, isListed).items()) held.push(message);
    }
    chat::sortByTime(held);
    const Value served = Value::table();
    // Lists count from 1: with 25 held the loop runs from 15 to 25, with 4 held from 1 to 4.
    for (int i = std::max(1, held.length() - pageLength + 1); i <= held.length(); i++) served.push(held[i]);
    return served;
}

// Tells whether the server must be asked even if messages are held, and uses up the marks in doing
// so. A second call with the same channels gives false until one of them is marked again.
bool ChatMod::mustAskServer(const Value& channels) {
    const std::string key = pullKeyOf(channels);
    // Without a table of pulled keys no first pull is forced, and the marks of the single channels
    // decide alone.
    bool isForced = login.pulledKeys && !login.pulledKeys[key];
    if (isForced) login.pulledKeys.set(key, true);
    for (const Value& channel : channels.items()) {
        isForced = isForced || login.unasked[channel.text()];
        login.unasked.set(channel.text(), {});
    }
    return isForced;
}

void ChatMod::getNewMsg(const Page& page) {
    const Value served = heldPage(page);
    const bool isForced = mustAskServer(page.channeList);
    if (!isForced && served.size() > 0) {
        eventManager().dispatchEvent("chat_get_earlierMsg", {{"MsgList", served}});
        return page.listener(served);
    }

    const Value channels = page.channeList.size() > 0 ? page.channeList : Value::list({CHAT::WORLD});
    const Value channel = channels[1];
    // An unforced request gets this far only if nothing was held, so the served messages matter
    // just for a forced one.
    const Arrival arrival{.afterTime = page.afterTime,
        .isCelebration = channel == CHAT::CELEBRATION_WHOLE_AREA,
        .served = isForced ? served : Value()};
    if (channel == CHAT::PALACE) return takePage(page, arrival, login.palace.all());    // the server keeps none
    // Unless a pull is forced, talks with friends are answered from what is held, even if that is
    // nothing.
    if (channel == CHAT::FRIENDLY_COUNTRY && !isForced) return takePage(page, arrival, {});
    const std::optional<Query> query = chat::queryOf(channels, Memberships::now());
    if (!query) {
        if (channel == CHAT::CROSS_SERVER) takePage(page, arrival, {});
        return;
    }
    const bool isTalk = channel == CHAT::FRIENDLY_COUNTRY || channel == CHAT::WHISPER;
    // The attendance at the time of asking is kept for comparison. If it has changed when the
    // messages arrive, they are dropped and the page is asked for anew.
    query->ask(session, firstOf({page.timeNum, dataMod().getSysTime()}), page.afterTime,
        [=, this, conversation = login.attendance.at(channel)](const Value& messages) {
            currentStore();
            if (!messages && isForced)    // the next page is still to come from the server
                for (const Value& asked : channels.items()) login.unasked.set(asked.text(), true);
            if (messages && conversation != login.attendance.at(channel)) getNewMsg(page);    // he has moved on
            else if (messages) takePage(page, arrival, messages);
            else if (!isTalk) page.failListener();
        });
}

void ChatMod::takePage(const Page& page, const Arrival& arrival, const Value& messages) {
    // The messages are added before the page hears of them. A null becomes an empty table for the
    // page.
    addMsg(messages, arrival);
    page.fetched(tableOr(messages));
}

// Asks for one channel after another. The steps hold it until the last has run.
class ChatMod::Refresh : public std::enable_shared_from_this<Refresh> {
public:
    // Both times are fixed here, before the first request, so a cursor moved by one step does not
    // shift the span that later steps ask for.
    Refresh(ChatMod& of, const Value& after)
        : owner(of), time(firstOf({of.login.pullCursor, dataMod().getSysTime()})), afterTime(firstOf({after, 0})) {}

    void run(bool isResumed) {
        const auto when = [](bool isDue, const char* channel) {
            return isDue ? chat::backgroundQuery(channel) : std::nullopt;
        };
        const Value ownServer = Value::list({CHAT::WORLD, CHAT::SYSTEM, CHAT::ALLIANCE, CHAT::GLOBAL});
        // Steps without handsOver leave their messages to the next step that has it: what the
        // season brings is handed over together with the allies' messages. The last step must hand
        // over, or its messages would stay in gathered.
        actFunList({
            step([=] { return chat::ownServerQuery(ownServer); }, movesCursor),
            step(chat::seasonQuery),
            step([=] { return when(!isResumed && chatCrossMod().judgeHaveCrossActivity(), CHAT::CROSS_SERVER); }),
            step([=] { return when(!isResumed, CHAT::TEAM); }),
            step([] { return chat::backgroundQuery(CHAT::ALLIES); }, handsOver),
            step(chat::battleQuery, handsOver),
            step([] { return chat::backgroundQuery(CHAT::LEAGUE); }, handsOver),
            step([] { return chat::backgroundQuery(CHAT::MATCH); }, handsOver),
            step([=] { return when(hasFriends(), CHAT::FRIENDLY_COUNTRY); }, movesCursor | handsOver),
            step([=] { return when(loveMod().getLoveIsLock().first, CHAT::WHISPER); }, movesCursor | handsOver),
        });
    }

private:
    enum Effect { movesCursor = 1, handsOver = 2 };

    // Whether the player is part of a channel is decided when its turn has come.
    ChainStep step(std::function<std::optional<Query>()> plan, int effects = 0) {
        // The captured pointer keeps the refresh alive until the reply. For shared_from_this the
        // object must already belong to a shared_ptr, which getAllNewMsg sees to.
        return [=, self = shared_from_this()](Callback<> next) {
            const auto ended = [=](const Value& messages) {
                self->take(messages, effects);
                next();
            };
            // Without a query the step ends at once with a null, so the chain goes on and a due
            // handover still takes place.
            if (const std::optional<Query> query = plan())
                query->ask(self->owner.session, self->time, self->afterTime, ended);
            else ended({});
        };
    }

    void take(const Value& messages, int effects) {
        if ((effects & movesCursor) && messages[1]["Time"]) owner.login.pullCursor = messages[1]["Time"];
        for (const Value& message : messages.items()) gathered.push(message);
        // The first handover happens even with nothing gathered, so addMsg is called at least once
        // in a full run. Later empty ones are skipped.
        if ((effects & handsOver) && (gathered.size() > 0 || !hasHandedOver)) {
            hasHandedOver = true;
            owner.addMsg(std::exchange(gathered, Value::table()));
        }
    }

    ChatMod& owner;
    const Value time, afterTime;
    Value gathered = Value::table();
    bool hasHandedOver = false;
};

void ChatMod::getAllNewMsg(const Value& afterTime, bool isResumed) {
    // The cursor must be cleared before the Refresh is made, as its constructor reads it. A
    // resumed refresh thus starts from the current time.
    if (isResumed) login.pullCursor = {};
    else friendlyCountryMod().addPushListener();
    const auto run = session.whileAlive(
        [isResumed, refresh = std::make_shared<Refresh>(*this, afterTime)] { refresh->run(isResumed); });
    // The requests wait for the shield list, which admitted consults for the messages to hide. The
    // same run is given in both callback places.
    chatShieldMod().inquireShieldListMsg([run](Value, Value) { run(); }, true, run);
}

void ChatMod::getSaintReignMsg() {
    // The result is used unchecked because queryOf lets this channel through without a
    // conversation.
    chat::backgroundQuery(CHAT::SAINT_REIGN)->ask(session, dataMod().getSysTime(), 0, [this](const Value& messages) {
        if (messages) {
            chat::sortByTime(messages);
            login.store.clear(CHAT::SAINT_REIGN);    // so that the screen hears of them again
        }
        addMsg(messages, {.isBarrage = true, .isCelebration = isFirstReignOfDay()});
    });
}
