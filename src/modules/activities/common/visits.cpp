// The ways to the shop and to players of other servers.
#include "enum/ACTIVITY_TYPE.h"
#include "enum/SHOP_TYPE.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/store/limitShop/LimitShopMod.h"
#include "modules/store/shop/ShopMod.h"
#include "scene/SceneManager.h"
#include "ui/CrossActivityUi.h"

void CommonMod::gotoToShopView(const ShopView& view) {
    // Built before the requests, because both endings need it: the gift data passes its reply on,
    // and the fallback below opens the same shop with an empty one.
    const Reply open = life.whileAlive([=, this](const Value& reply) { openShop(view, reply); });
    const Callback<> over = view.endListener ? view.endListener : Callback<>([open] { open({}); });
    shopMod().enterShop([=] { shopMod().getGiftData(open, over); });
}

void CommonMod::openShop(const ShopView& view, const Value& reply) {
    const Value last = getNativeData("ShopIndex");
    // An asked tab wins over the stored one, and gold is the last resort.
    Value tab = view.selectedIndex ? view.selectedIndex : last ? last : SHOP_TYPE::GOLD;
    const bool isEmpty = (tab == SHOP_TYPE::GIFT && !shopMod().isHaveGift()) ||
                         (tab == SHOP_TYPE::LIMIT && !limitShopMod().isHaveLimitShop());
    if (isEmpty) tab = SHOP_TYPE::GOLD;
    // Stored after the check, so a tab replaced for being empty is remembered as gold, not as what
    // was asked for.
    setNativeData("ShopIndex", tab);
    const Value params = tableOr(view.otherParams);
    // Set last, so a selectedIndex within otherParams can't override the chosen tab.
    params.set("selectedIndex", tab);
    sceneManager().showOverlay("mainUi.shopDialog", params);
    view.listener(reply);
}

void CommonMod::lookRoleDetailsBox(const Value& rankRow) {
    // The call is ignored while an earlier question is still open or no season is going on.
    if (looking.isOpen() || !seasonMod().getNowSeasonGoingId()) return;
    const Value server = rankRow["ServerId"], type = rankRow["BoxType"];
    const auto show = [=](const Value& details) {
        crossActivityUi().createCrossActivityRoleInfoPopup({.rankInfoData = details, .serverId = server});
    };
    crossRankMod().getCrossActivityOtherInfoData(seasonMod().getLoginData()["CurSeason"],
        type ? type : ACTIVITY_TYPE::SEASON_ACTIVITY, rankRow["RoleGuid"], server, looking.answer(show));
}
