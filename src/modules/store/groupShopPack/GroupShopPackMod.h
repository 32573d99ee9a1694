// The gift hub: one screen with a tab for each offer of the moment. The group purchase and the lottery have their own
// modules beside this one; cash gifts, weekly cards and the jigsaw are other features.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/store/groupShopPack/GiftHubChoices.h"

#include <map>

class GroupShopPackMod : public Module, public GiftHubChoices {
public:
    static constexpr const char* scene = "scene.mainUi.groupShopDialog";

    void load();

    void enterGiftMainScene(Reply done = {});                           // without a tab to show the player is told so
    bool getMainGiftActivityIsEntry() const;                            // the hub has an offer
    bool hasTab() const;                                                // the hub, once entered, has something to show
    bool getGroupGiftData() const { return kept->hasGroupPurchase; }    // as the last entry told
    bool isGroupPurchaseShown() const;    // these two have a tab once that has told of them
    static bool isLotteryShown();

    // A cash gift's tab has this key followed by its bookmark.
    enum class Tab { groupPurchase = 1, cashGift, lottery, jigsaw };
    static std::string keyOf(Tab tab);

    // Red dots
    bool getSummaryRed();    // that of the icon, worked out anew
    bool getGroupShopIconRed() const { return isIconRed; }
    void setGroupShopIconRed(bool isRed) { isIconRed = isRed; }
    std::map<std::string, std::function<bool()>> getRedList() const;    // by tab key
    static bool getJigsawRed();
    static bool getCashGiftRed() { return false; }

    // Whether the box that invites to it is still to be shown
    bool getGroupPopupShowBoxFlag() const;
    bool checkShowJoinBox() const;    // the lottery

private:
    void init() override;
    void takeLoginFlags();

    struct Kept {
        bool hasGroupPurchase = false;
    };
    KeptForRole<Kept> kept;
    bool isIconRed = false;
    Listener onLogin{[this](Value) { takeLoginFlags(); }};
};

inline GroupShopPackMod& groupShopPackMod() { return module<GroupShopPackMod>(); }
