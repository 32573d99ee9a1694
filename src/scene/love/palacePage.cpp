// The page of the palace that is shown, the player's own or one that is visited, and the tab that leads to it.
#include "enum/CHAT.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/music/MusicMod.h"
#include "modules/social/love/LoveFurnitureMod.h"
#include "modules/social/love/LoveMusicMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/LovePalaceRequestMod.h"
#include "modules/social/love/LoveRankMod.h"
#include "modules/social/love/LoveShopMod.h"
#include "modules/social/love/LoveTables.h"
#include "scene/chat/ChatDialog.h"
#include "scene/love/loveUi.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "tools/lists.h"

using namespace page;

namespace loveUi {
namespace {
bool isAtHome() { return lovePalaceMod().isPalaceOwner(); }

void playMusic() { loveMusicMod().setPlayPalaceMusic(loveMusicMod().getCurPalaceMusic()); }

void joinChat() { lovePalaceMod().setCurrentChatPalaceId(lovePalaceMod().getShowPalaceId()); }

void arrive() {
    joinChat();
    playMusic();
    if (!isAtHome() || !lovePalaceMod().isShowUpgrade()) return;
    const Value level = lovePalaceMod().getCurPalaceCfgByProsperity()["PalaceLv"];
    notice({.text = text("PALACE_ROSE", {{"{num}", level}})});
    lovePalaceRequestMod().requestPalaceLvUpShow(level);
}

void arriveAtHome(const Value& reply) {
    arrive();
    awardBox({.awards = joined({reply["SportAwardDict"]["AwardList"]})});
}

void goHome(const Done& done) {
    lovePalaceMod().setCurrentChatPalaceId();
    lovePalaceRequestMod().requestEnterOwnPalace(done.after(arriveAtHome));
}

void visit(const Value& palaceId, const Done& done) {
    const auto announce = [] {
        arrive();
        Module::toast(text("NOW_VISITING"));
    };
    lovePalaceMod().setCurrentChatPalaceId();
    lovePalaceRequestMod().requestVisitPalace(palaceId, done.after(announce));
}

void leave() {
    if (!runtime().alreadyLogin) return;
    lovePalaceMod().setCurrentChatPalaceId();
    lovePalaceRequestMod().requestPalaceOut(lovePalaceMod().getShowPalaceId());
    musicMod().newStop(loveMusicMod().getModifyMusic());
    loveMusicMod().resetModifyMusic();
}

// The hall

void showPeople(Sheet& sheet, const Value& roles, bool areOwners) {
    const Value roleIds = Value::table();
    for (const auto& [roleId, role] : roles.fields()) roleIds.push(roleId);
    sheet.rows(roleIds, [=](const Value& roleId) {
        Row row = personRow(roles[roleId]["NickName"], roles[roleId]["SmallHeadId"], roles[roleId]["ServerId"]);
        row.note = text(areOwners ? "OWNER" : "VISITOR");
        const Value element = lovePalaceMod().getVisitorElementId(roleId);
        const auto expel = [element](const Done& done) {
            lovePalaceRequestMod().requestExpelPalaceVisitor(
                element, done.after([element] { lovePalaceMod().deleteVisitorData(element); }));
        };
        if (!areOwners && isAtHome() && element) row.actions = {{text("EXPEL"), expel, Action::plain}};
        return row;
    });
}

Cell pieceCell(const Value& element) {
    const Value id = element["FurnitureId"];
    return {.icon = Icon::item(ITEMTYPE::PALACE_FURNITURE, id),
        .label = loveFurnitureMod().getFurnitureCfg(id)["Name"].text(common("UNKNOWN_ITEM"))};
}

void showHall(Sheet& sheet) {
    const LovePalaceMod& palace = lovePalaceMod();
    const Value record = palace.getTbCrossCouplePalace(), next = palace.getNextPalaceCfgByProsperity();
    sheet.status(record["PalaceName"].text(text("PALACE")),
        common("LEVEL", {{"{num}", amount(palace.getCurPalaceCfgByProsperity()["PalaceLv"])}}));
    sheet.status(text("PROSPERITY"), amount(record["Prosperity"]) + (next ? "/" + amount(next["Prosperity"]) : ""));
    showPeople(sheet, palace.getPalaceOwnerDict(), true);
    showPeople(sheet, palace.getPalaceVisitorsDict(), false);
    sheet.heading(text("FURNISHINGS"));
    sheet.cells(palace.getLayout().getPlaceFurniture(), pieceCell);
    if (isAtHome())
        sheet.button({text("FURNISH"),
            [](const Done& done) { lovePalaceRequestMod().requestEditPalace(done.after(openFurnishing)); },
            Action::plain});
    else sheet.button({text("GO_HOME"), goHome, Action::plain});
    sheet.button({words("ENTRANCES", "CHAT"), [] {
                      joinChat();
                      chatDialog::showChat(CHAT::PALACE);
                  }});
}

// Shop, collection and music

Goods goodsOf(const Value& row) {
    return {.awards = row["AwardList"],
        .name = row["ShopName"].text(),
        .price = Value::list({ITEMTYPE::SPECIAL_ITEM, LoveShopMod::currencyOf(row), row["CostNum"]}),
        .left = loveShopMod().getGoodRemainLimitTimes(row)};
}

void showGoods(Sheet& sheet) {
    const Value rows = filter(loveShopMod().getTcCrossCouplePalaceShop(), [](const Value& row) {
        return row["IsShow"] != 0 && row["BuyType"] != loveCfg::PALACE_SHOP_CURRENCY_BUY_TYPE::CANT;
    });
    sortBy(rows, [](const Value& row) { return std::pair(row["ShopType"].integer(), row["OrderId"].integer()); });
    const auto buy = [](const Value& row, std::int64_t count, const Done& done) {
        loveShopMod().requestPalaceShopBuy(row["ShopType"], row["ShopId"], count, done);
    };
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, LoveShopMod::low);
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, LoveShopMod::high);
    showShop(sheet, {.rows = rows, .goodsOf = goodsOf, .buy = buy});
}

Row collectionRow(const Value& typeRow) {
    const LoveFurnitureMod& furniture = loveFurnitureMod();
    const Value type = typeRow["FurnitureType"], task = furniture.getFurnitureCollectionTask(type), id = task["TaskId"];
    return taskRow(text("COLLECT", {{"{name}", typeRow["Name"].text()}}),
        {furniture.getOwnClassFurnitureIdCount(type), task["Count"].integer()}, task["AwardList"],
        claimState(
            furniture.isFurnitureCollectionTaskAwardsReceived(type, id), furniture.isTypeAwardsInCollection(type)),
        [=](const Done& done) { loveFurnitureMod().requestGetFurnitureCollectionAwards(type, id, done); });
}

void showCollection(Sheet& sheet) {
    const auto hasTask = [](const Value& row) {
        return bool(loveFurnitureMod().getFurnitureCollectionTask(row["FurnitureType"]));
    };
    sheet.rows(filter(loveFurnitureMod().getTcCrossCoupleFurnitureType(), hasTask), collectionRow);
}

Row musicRow(const Value& music) {
    using namespace loveCfg::PALACE_MUSIC_STATUS;
    const Value id = music["MusicId"];
    const auto status = loveMusicMod().getMusicStatus(id);
    const Action unlock{.label = text("UNLOCK"),
        .run = [id](const Done& done) { loveMusicMod().requestPalaceUnlockMusic(id, done); },
        .cost = music["UnlockItem"][1]};
    const Action play{.label = text(status == PLAYING ? "PLAYING" : "PLAY"),
        .run = [id](const Done& done) { loveMusicMod().requestPalaceSetMusic(id, done.after(playMusic)); },
        .isEnabled = status == PLAY};
    return {.icon = Icon::picture("mark_bell"),
        .title = music["Name"].text(text("MUSIC")),
        .actions = {status == UNLOCK ? unlock : play},
        .isMarked = status == PLAYING};
}

void showMusic(Sheet& sheet) {
    for (const Value& group : loveMusicMod().getTcMusicActivityType().items())
        sheet.rows(loveMusicMod().getTcMusic(group["ActivityType"]), musicRow);
}

bool hasCollected() { return loveFurnitureMod().isAwardsInCollection(); }

void openPalace(const Value& reply) {
    const auto takeVisitor = [](const Value& push) {
        lovePalaceMod().insertVisitorData(push["data"]["Element"], push["data"]["ClientShowRoleDict"]);
    };
    open({.title = text("PALACE"),
        .tabs = {{.label = text("HALL"), .show = showHall},
            {.label = common("SHOP"), .show = showGoods, .isShown = isAtHome},
            {.label = text("COLLECTION"), .show = showCollection, .hasDot = hasCollected, .isShown = isAtHome},
            {.label = text("MUSIC"), .show = showMusic, .isShown = isAtHome}, rankingTab(LoveRankMod::couples, visit),
            rankingTab(LoveRankMod::palaces, visit)},
        .refreshOn = {"update_palace_construction_value"},
        .hears = {{pushes::visitorCame, takeVisitor},
            {pushes::visitorLeft,
                [](const Value& push) { lovePalaceMod().deleteVisitorData(push["data"]["ElementId"]); }}},
        .cleanUp = leave});
    arriveAtHome(reply);
}

void showGate(Sheet& sheet) {
    const auto enter = [](const Done& done) { lovePalaceRequestMod().requestEnterOwnPalace(done.after(openPalace)); };
    const bool isBuilt = lovePalaceMod().isOwnPalaceNow();
    const Action build{.label = text("BUILD"),
        .run = [](const Done& done) { lovePalaceRequestMod().requestCreateSinglePalace(done); },
        .question = text("BUILD_QUESTION")};
    sheet.row({.icon = Icon::picture("glyph_house"),
        .title = text(isBuilt ? "OWN_PALACE" : "NO_PALACE"),
        .detail = text(isBuilt ? "OWN_PALACE_TEXT" : "NO_PALACE_TEXT"),
        .actions = {isBuilt ? Action{common("ENTER"), enter} : build}});
}

std::string palaceLock() {
    const Value level = LoveTables::getUnlockPalaceRoleLv();
    if (level.integer() <= roleMod().getRoleInfo("RoleLv").integer()) return {};
    return text("PALACE_LOCK", {{"{num}", level}});
}
}

Tab palaceTab() {
    return {.label = text("PALACE"),
        .show = showGate,
        .hasDot =
            [] {
                return lovePalaceMod().isOwnPalaceNow() &&
                       (hasCollected() || loveRankMod().getLovePalaceRedPointStatus("Rank"));
            },
        .locked = palaceLock};
}
}
