/*
 * Joins several activities, each kept by its own module, into one hub with tabs. The entry reply
 * is split up and handed to those modules, and their state then decides which tabs exist and which
 * dots are lit. The dot on the hub's icon is stored in isIconRed: it first comes from flags of the
 * login, and getSummaryRed later replaces it with what the modules know.
 */
#include "modules/store/groupShopPack/GroupShopPackMod.h"

#include "configs/CfgManager.h"
#include "modules/games/jigsawPuzzle/JigsawPuzzleMod.h"
#include "modules/store/cashGiftShop/CashGiftShopMod.h"
#include "modules/store/groupShopPack/DragonLotteryMod.h"
#include "modules/store/groupShopPack/GroupPurchaseMod.h"
#include "modules/store/weeklyCard/WeeklyCardMod.h"
#include "modules/timed/StageWindow.h"

namespace {
bool hasWeeklyCard() { return bool(weeklyCardMod().getActivityCfg()["ShowIcon"]); }

// Its flags outlive it, and nobody could put them out any more.
bool hasGroupNews(const Value& flag) { return groupPurchaseMod().getGroupActivityIsEntry() && flag; }
}

void GroupShopPackMod::load() {
    Module::load();
    // When the login is already through, the flags are taken at once instead of on the login
    // event.
    if (runtime().alreadyLogin) takeLoginFlags();
}

void GroupShopPackMod::init() {
    // A new table drops the choices and shown boxes of the previous login.
    choices = Value::table();
    hear("__login", onLogin);
}

// Until the hub has been entered, only the server knows what waits there.
void GroupShopPackMod::takeLoginFlags() {
    const bool isCardRed = weeklyCardMod().getSummaryRed(true);
    isIconRed = isCardRed || hasGroupNews(groupPurchaseMod().getActivityCfg()["RedDot"]) ||
                (dragonLotteryMod().isFlaggedRed() && !dragonLotteryMod().ifActivityEnd()) || getJigsawRed();
}

void GroupShopPackMod::enterGiftMainScene(Reply done) {
    send(20100, {}, [=, this](const Value& reply) {
        const Value group = reply["CrossGroupPurchaseData"], lottery = reply["DragonBoatLotteryData"];
        const Value cards = reply["FestivalCashData"], puzzle = reply["PuzzleData"];
        // Set on every entry, also to false, whereas a module whose block is empty is not called
        // and keeps its old state.
        kept->hasGroupPurchase = group.size() > 0;
        if (group.size() > 0) groupPurchaseMod().setGroupShopRed(group["RedDot"]);
        if (lottery.size() > 0) dragonLotteryMod().takeEntry(lottery);
        if (cards.size() > 0) weeklyCardMod().updateActivityCfg("ActivityList", cards);
        if (puzzle.size() > 0) jigsawPuzzleMod().updateEntranceDate(puzzle, "PuzzleRole");
        // Asked after the modules have been updated, because the tabs depend on them. Without any
        // tab a toast appears and done does not run.
        hasTab() ? done(reply) : toast("PAGE", "NO_GOODS");
    });
}

// Can be asked before entering, as group purchase and lottery are judged by their times alone.
// hasTab is stricter and also wants their data from the entry.
bool GroupShopPackMod::getMainGiftActivityIsEntry() const {
    return hasWeeklyCard() || groupPurchaseMod().getGroupActivityIsEntry() || cashGiftShopMod().getCashGiftShopData() ||
           !dragonLotteryMod().ifActivityEnd() || jigsawPuzzleMod().getIsJPuActivityTime();
}

bool GroupShopPackMod::hasTab() const {
    return hasWeeklyCard() || isGroupPurchaseShown() || cashGiftShopMod().getCashGiftShopData() || isLotteryShown() ||
           jigsawPuzzleMod().getIsJPuActivityTime();
}

bool GroupShopPackMod::isGroupPurchaseShown() const {
    return kept->hasGroupPurchase && groupPurchaseMod().getGroupActivityIsEntry();
}

bool GroupShopPackMod::isLotteryShown() {
    return dragonLotteryMod().getDragonBoatLotteryData() && !dragonLotteryMod().ifActivityEnd();
}

std::string GroupShopPackMod::keyOf(Tab tab) {
    const Value tabs = cfgManager()["enum"]["GIFT_BAG_TAB"];
    // The configured tabs may lack the jigsaw; it is then added to the table, so that its key can
    // be read like the others.
    if (!tabs[Tab::jigsaw]) tabs.set(Tab::jigsaw, Value::list({"jigsawpuzzle", Tab::jigsaw}));
    return tabs[tab][1].text();
}

bool GroupShopPackMod::getSummaryRed() {
    const GroupPurchaseMod& group = groupPurchaseMod();
    // Overwrites the icon's flag from the login with the current state of the modules.
    isIconRed = hasGroupNews(group.getDailyAwardFlag() || group.getGroupShopRed()) ||
                weeklyCardMod().getWeeklyCardRed() || getJigsawRed() || dragonLotteryMod().getDragonRed();
    return isIconRed;
}

// Gives functions instead of results, so each dot is tested when it is drawn and not when the map
// is built.
std::map<std::string, std::function<bool()>> GroupShopPackMod::getRedList() const {
    std::map<std::string, std::function<bool()>> tests = {
        {keyOf(Tab::groupPurchase), [] { return bool(groupPurchaseMod().getGroupShopRed()); }},
        {keyOf(Tab::lottery), [] { return dragonLotteryMod().getDragonRed(); }}, {keyOf(Tab::jigsaw), getJigsawRed}};
    for (const auto& [key, fun] : weeklyCardMod().getActivityRedList()) tests[key] = fun;
    // Bookmarks 1 and 2 get separate keys, ending in 1 and 2, but share one test, so their dots
    // light together.
    for (std::int64_t bookmark : cashGiftShopMod().getCashGiftTabTable())
        tests[keyOf(Tab::cashGift) + std::to_string(bookmark)] = getCashGiftRed;
    return tests;
}

// When the jigsaw is over its tab has gone, and nobody could put the dot out.
bool GroupShopPackMod::getJigsawRed() {
    // Without an end time the jigsaw counts as still running.
    const Value end = jigsawPuzzleMod().getActivityCfg()["EndTime"];
    return (!end || secondsUntil(end)) && jigsawPuzzleMod().getPuzzleEnterRed();
}

// Once the box is marked as shown it stays away until init replaces the choices; a flag never set
// counts as not shown.
bool GroupShopPackMod::getGroupPopupShowBoxFlag() const {
    return !choices["show"] && groupPurchaseMod().getGroupShopIsOpen2();
}

bool GroupShopPackMod::checkShowJoinBox() const {
    return !choices["showDragon"] && !dragonLotteryMod().ifActivityEnd();
}
