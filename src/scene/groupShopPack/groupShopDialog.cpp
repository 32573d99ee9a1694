// The gift hub. It is opened once `enterGiftMainScene` has answered; {tabName} is the key of the tab to begin with.
#include "modules/games/jigsawPuzzle/JigsawPuzzleMod.h"
#include "modules/store/cashGiftShop/CashGiftShopMod.h"
#include "modules/store/groupShopPack/DragonLotteryMod.h"
#include "modules/store/groupShopPack/GroupPurchaseMod.h"
#include "modules/store/groupShopPack/GroupShopPackMod.h"
#include "modules/store/weeklyCard/WeeklyCardMod.h"
#include "scene/SceneManager.h"
#include "scene/cashGiftShop/giftTabs.h"
#include "scene/groupShopPack/hubTabs.h"
#include "scene/jigsawPuzzle/jigsawTab.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "scene/weeklyCard/weeklyCardDialog.h"

using namespace page;
using groupShopDialog::text;

namespace {
using Kind = GroupShopPackMod::Tab;
constexpr const char* redChanged = "ui_update_new_group_purchase_btn_point";

// The tabs are put together once, when the page is made, from what the modules hold at that
// moment. Their data must therefore have arrived before, which enter sees to.
Page hubPage(const Value& params) {
    Page page{.title = text("ENTRANCE"),
        .refreshOn = {"update_group_shop_left_tab_red", "update_cash_gift_Limit"},
        .hears = {{"jpu_refresh_puzzle_view_picture_red", [](const Value&) { jigsawPuzzleMod().setPuzzleRedState(); }}},
        .isOver = [] { return !groupShopPackMod().hasTab(); },
        .beforeLeaving = groupShopDialog::warnOfLastDay,
        .cleanUp = [] { groupShopPackMod().getSummaryRed(); }};
    const auto reds = groupShopPackMod().getRedList();
    // Adds a tab under its key, which links it both to its red dot and to the tab asked for by
    // tabName. It refers to the local page and reds, so it must not outlive this function.
    const auto add = [&](const std::string& key, Tab tab) {
        // The key is looked for first because at throws when it is missing; such a tab keeps the
        // dot it came with.
        if (reds.contains(key)) tab.hasDot = reds.at(key);
        page.tabs.push_back(std::move(tab));
        // Taken after the tab has been added, so it counts from 1: a match on the third tab gives
        // 3. If no key matches, firstTab keeps its default.
        if (params["tabName"] == key) page.firstTab = int(page.tabs.size());
    };
    add(GroupShopPackMod::keyOf(Kind::groupPurchase), groupShopDialog::groupPurchaseTab());
    // There is a tab for each bookmark, and its key is the common one with the number appended.
    // These tabs are left out while the shop has no data.
    if (cashGiftShopMod().getCashGiftShopData())
        for (std::int64_t bookmark : cashGiftShopMod().getCashGiftTabTable())
            add(GroupShopPackMod::keyOf(Kind::cashGift) + std::to_string(bookmark),
                cashGifyShopDialog::tabOf(bookmark));
    for (const auto& [key, name, card] : weeklyCardMod().getActivityList())
        add(key, weeklyCardDialog::tabOf(card["ActivityId"], name));
    add(GroupShopPackMod::keyOf(Kind::lottery), groupShopDialog::lotteryTab());
    // Added without a key, so tabName cannot lead to it and the list of red dots is not consulted
    // for it.
    page.tabs.push_back(groupShopDialog::luckyShopTab());
    add(GroupShopPackMod::keyOf(Kind::jigsaw), jigsawPuzzle::tab());
    return page;
}

// The flags of the login hold until something has changed.
bool isRed() {
    // The first source applies once redChanged has been told, the second until then.
    return lastTold(redChanged) ? groupShopPackMod().getSummaryRed() : groupShopPackMod().getGroupShopIconRed();
}

void enter(const std::string& tab) {
    // The page is opened in the callback, when the reply has come, because hubPage reads the
    // modules as soon as it is made. The key is captured by value to last until then.
    groupShopPackMod().enterGiftMainScene([tab](const Value&) {
        sceneManager().goTo(GroupShopPackMod::scene, {{"tabName", tab}});
    });
}

const PageName name(GroupShopPackMod::scene, hubPage);
// Goes through enter instead of naming a scene, as the data has to be fetched first. The empty key
// asks for no particular tab.
const EntranceOf entrance({.way = Entrance::event,
    .label = {"GROUP_PURCHASE", "ENTRANCE"},
    .glyph = "glyph_basket",
    .order = 200,
    .open = [] { enter(""); },
    .isShown = [] { return groupShopPackMod().getMainGiftActivityIsEntry(); },
    .hasRedDot = isRed,
    .events = {"ui_update_new_group_purchase_btn_show", redChanged}});

// This invitation and those below lead to the same page and differ in the key given to enter,
// which must be one that hubPage adds.
const InvitationOf toGroupPurchase({.name = "groupPurchase",
    .title = [] { return text("TAB"); },
    .text = [] { return text("INVITATION"); },
    .until = [] { return groupPurchaseMod().getActivityCfg()["EndTime"]; },
    .isDue = [] { return groupShopPackMod().getGroupPopupShowBoxFlag(); },
    .setShown = [](bool wasShown) { groupShopPackMod().setGroupPopupShowBoxFlag(wasShown); },
    .accept = [] { enter(GroupShopPackMod::keyOf(Kind::groupPurchase)); }});

const InvitationOf toLottery({.name = "dragonLottery",
    .title = [] { return text("LOTTERY"); },
    .text = [] { return text("LOTTERY_INVITATION"); },
    .until = [] { return dragonLotteryMod().getDragonEndTime(); },
    .isDue = [] { return groupShopPackMod().checkShowJoinBox(); },
    .setShown = [](bool wasShown) { groupShopPackMod().setShowBoxFlag(wasShown); },
    .accept = [] { enter(GroupShopPackMod::keyOf(Kind::lottery)); }});

// The flag is passed on inverted: isDue needs it to be true, so it stands for a poster still to be
// shown. The activity must be running as well.
const InvitationOf toJigsaw({.name = "jigsaw",
    .title = [] { return words("JIGSAWPUZZLE", "JPU_TXT_PUZZLE_TITLE"); },
    .text = [] { return words("JIGSAWPUZZLE", "INVITATION"); },
    .until = [] { return jigsawPuzzleMod().getActivityCfg()["EndTime"]; },
    .isDue = [] { return jigsawPuzzleMod().getIsJPuActivityTime() && jigsawPuzzleMod().getJPuPosterShowFlag(); },
    .setShown = [](bool wasShown) { jigsawPuzzleMod().setJPuPosterShowFlag(!wasShown); },
    .accept = [] { enter(GroupShopPackMod::keyOf(Kind::jigsaw)); }});

// Title, end time and tab are taken from the current offer whenever they are asked for. isDue
// requires that the offer has a card, without which there would be no end time to read.
const InvitationOf toCard({.name = "weeklyCard",
    .title = [] { return weeklyCardMod().getOffer().name; },
    .text = [] { return words("WEEKLY_CARD", "INVITATION"); },
    .until = [] { return weeklyCardMod().getOffer().card["EndTime"]; },
    .isDue = [] { return weeklyCardMod().getPosterShowFlag() && weeklyCardMod().getOffer().card; },
    .setShown = [](bool wasShown) { weeklyCardMod().setPosterShowFlag(!wasShown); },
    .accept = [] { enter(weeklyCardMod().getOffer().tab); }});
}
