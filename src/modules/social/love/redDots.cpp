/*
 * Says when the red dots of the love system are lit. The table at the end ties each key to tests,
 * by what prompts the question: a reply to an action, a sync or an event. Action and event tests
 * mostly ask the modules for their present state, while sync tests read the flags that the server
 * sent along.
 */
#include "modules/player/redDot/RedDots.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/love/LoveFurnitureMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/LoveRankMod.h"
#include "modules/social/love/LoveRedDotMod.h"

namespace {
constexpr int extraLoginData = 10004;

// Most dots have an answer of their own for the reply that ends the login.
RedDotTest afterLogin(const char* key, bool (*test)()) {
    // Which test applies is decided anew for each reply. The lambda keeps the bare `key` pointer,
    // so it has to be a literal or something else that lives as long as the table.
    return [=](const Value& reply) {
        return reply["ActionId"] == extraLoginData ? loveRedDotMod().getLoveLoginRed(key) : test();
    };
}

bool isOpen() { return loveMod().getLoveIsLock().first; }
bool hasMessage() { return chatFriendMod().judgeLoveFriendChatUnread(); }
bool canApply() { return loveRedDotMod().getCanApplyRedDot(); }
bool hasApplied() { return loveRedDotMod().getLoveApplyRedDot(); }
bool hasNews() { return loveRedDotMod().getLoveInfoRedDot(); }
bool hasTask() { return loveRedDotMod().getLoveTaskRedDot(); }
bool hasFeast() { return loveRedDotMod().getLoveFeastRedDot(); }
bool canWorship() { return loveRankMod().isWorshiped(); }
bool hasCollected() { return loveFurnitureMod().isAwardsInCollection(); }

// Unlike the dots made with `afterLogin`, this one does not use the login's answer: it is fetched
// and dropped, and the present state decides every time.
bool canRelease(const Value& reply) {
    if (reply["ActionId"] == extraLoginData) loveRedDotMod().getLoveLoginRed("my_release");    // which is used up then
    return loveRedDotMod().getMyReleaseRedDot();
}

// What a sync says of the couple.
bool says(const Value& reply, const char* news) { return bool(reply["CrossCouple"]["RedDotData"][news]); }

bool saysWedding(const Value& reply) { return says(reply, "HasOnGoingWedding"); }
// An ongoing wedding lights the application record too, even if no application is waiting.
bool saysApplied(const Value& reply) { return says(reply, "HasNoHandleApplyRed") || saysWedding(reply); }
bool saysTask(const Value& reply) { return says(reply, "HasNoReceiveTaskAwardRed"); }

bool saysNews(const Value& reply) {
    // A flag from the server is not enough here: the local state must agree, so news that
    // `hasNews` denies stays dark.
    return (says(reply, "HasNoHandleDivorceRed") || says(reply, "CoupleResultMessageRed")) && hasNews();
}

bool saysFeast(const Value& reply) {
    // When `NoFeastRed` is set, the hold dot alone decides and `HasNoCleanFeastRed` is not looked
    // at.
    return says(reply, "NoFeastRed") ? loveRedDotMod().getFeastHoldRedDot() : says(reply, "HasNoCleanFeastRed");
}

// A dot is given only the listeners it needs; `love_rank_worship` and `love_furniture_collection`,
// for instance, are tested on action replies alone. A key passed to `afterLogin` repeats the key
// of its row, and the two must stay the same.
const RedDots dots{
    {"love", {.unlockCheckFunc = isOpen}},
    {"love_chat", {.actionListener = hasMessage, .eventListener = hasMessage}},
    {"my_release", {.listener = canRelease, .eventListener = canRelease}},
    {"love_can_apply", {.actionListener = afterLogin("love_can_apply", canApply),
                           .syncListener = saysWedding,
                           .eventListener = canApply}},
    {"love_apply_record", {.actionListener = afterLogin("love_apply_record", hasApplied),
                              .syncListener = saysApplied,
                              .eventListener = hasApplied}},
    {"love_info",
        {.actionListener = afterLogin("love_info", hasNews), .syncListener = saysNews, .eventListener = hasNews}},
    {"love_task",
        {.actionListener = afterLogin("love_task", hasTask), .syncListener = saysTask, .eventListener = hasTask}},
    {"love_feast",
        {.actionListener = afterLogin("love_feast", hasFeast), .syncListener = saysFeast, .eventListener = hasFeast}},
    {"love_rank_worship", {.actionListener = canWorship}},
    {"love_furniture_collection", {.actionListener = hasCollected}},
};
}
