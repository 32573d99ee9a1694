// The gifts of the game hall and of its two kinds of membership.
#include "modules/rewards/tarnelGem/TarnelGemMod.h"
#include "modules/rewards/zvGame/ZvGameMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"

using namespace page;

namespace {
constexpr const char* gameHallScene = "scene.gameHall.gameHallScene";
using HallGift = ZvGameMod::GiftType;
using TierGift = TarnelGemMod::GiftType;

std::string text(Key key, const Value& values = {}) { return words("GAME_HALL", key, values); }

// Makes the row of one gift in the hall or of its members. The kind decides the title, and kind
// and id together decide the claim and its state.
Row hallRow(HallGift type, const Value& gift) {
    // Gifts for members other than those by level carry their group in the id: 99 gets no remark,
    // 100 to 999 the one for super members, and 1000 and above the one for annual members.
    constexpr int firstOfSuper = 100, firstOfAnnual = 1000;
    const Value id = gift["GiftId"];
    const bool isByLevel = type == ZvGameMod::hallLevel || type == ZvGameMod::memberLevel;
    const bool isDaily = type == ZvGameMod::hallDaily || type == ZvGameMod::memberDaily;
    // The id is passed as the number in the title, so for a level gift it stands for the level.
    Row row = taskRow(text(isByLevel ? "LEVEL_GIFT"
                           : isDaily ? "DAILY_GIFT"
                                     : "WELCOME_GIFT",
                          {{"{num}", id}}),
        {}, gift["AwardList"], claimState(zvGameMod().getQaAwardStatus(type, id)),
        [=](Done done) { zvGameMod().receiveAward(type, id, done); });
    // Comparing with `>=` relies on the kinds for members coming after those of the hall in the
    // enum. A new kind has to keep that order.
    if (type >= ZvGameMod::memberNovice && !isByLevel && id.integer() >= firstOfSuper)
        row.detail = text(id.integer() >= firstOfAnnual ? "FOR_ANNUAL" : "FOR_SUPER");
    return row;
}

// Above the gifts of a kind that has several.
Row kindRow(HallGift type) {
    const char* name = type == ZvGameMod::hallNovice || type == ZvGameMod::memberNovice ? "WELCOME_GIFTS"
                       : type == ZvGameMod::hallDaily || type == ZvGameMod::memberDaily ? "DAILY_GIFTS"
                                                                                        : "LEVEL_GIFTS";
    // One claimable gift is enough to make the button ready. Once it is found, the other states
    // are no longer asked for.
    bool isAnyReady = false;
    for (const Value& gift : zvGameMod().getZvAwardByLevel(type).items())
        isAnyReady = isAnyReady || zvGameMod().getQaAwardStatus(type, gift["GiftId"]) == ZvGameMod::claimable;
    Action claimAll = claimAllButton([type](const Done& done) { zvGameMod().allReceiveAward(type, done); }, isAnyReady);
    // Plain, so that it stands back behind the buttons of the single gifts.
    claimAll.style = Action::plain;
    return {.title = text(name), .actions = {std::move(claimAll)}};
}

// Shows the kinds in the order given. A lone gift gets no row above it, as its own button already
// claims all there is, and a kind without gifts adds nothing.
void showGifts(Sheet& sheet, std::initializer_list<HallGift> types) {
    for (const HallGift type : types) {
        const Value gifts = zvGameMod().getZvAwardByLevel(type);
        if (gifts.size() > 1) sheet.row(kindRow(type));
        sheet.rows(gifts, [type](const Value& gift) { return hallRow(type, gift); });
    }
}

void showHall(Sheet& sheet) { showGifts(sheet, {ZvGameMod::hallNovice, ZvGameMod::hallDaily, ZvGameMod::hallLevel}); }

void showMembers(Sheet& sheet) {
    const ZvGameMod::Membership own = zvGameMod().getMyZvLevel();
    // The level is checked first: at 0 or below the player counts as no member, whatever isAnnual
    // says.
    sheet.status(text(own.level <= 0 ? "NO_MEMBER" : own.isAnnual ? "ANNUAL_MEMBER" : "MEMBER"));
    showGifts(sheet, {ZvGameMod::memberNovice, ZvGameMod::memberDaily, ZvGameMod::memberLevel});
    // Offered to ordinary members too, not only to those without a membership.
    if (!own.isAnnual) sheet.button({text("JOIN"), [] { zvGameMod().buyGameVip({}); }, Action::danger});
}

// The claim names only the kind of gift. A level gift is thus asked for without its level, and
// showSecondTier() has to decide which level may be claimed.
Row tierRow(const std::string& title, TierGift type, const Value& gift, StepState state) {
    return taskRow(
        title, {}, gift["AwardList"], state, [type](Done done) { tarnelGemMod().getTarnelGemAward(type, done); });
}

void showSecondTier(Sheet& sheet) {
    const TarnelGemMod& gifts = tarnelGemMod();
    const Value statuses = gifts.getTarnelGemAwardStatus();
    // Adds a row for a gift that comes once in its kind, or none if it has no contents. Capturing
    // by reference is fine here, as it is only called inside this function.
    const auto single = [&](const char* title, TierGift type, const Value& gift, const Value& status) {
        const StepState state = claimState(status == TarnelGemMod::claimed, status == TarnelGemMod::claimable);
        if (gift.size() > 0) sheet.row(tierRow(text(title), type, gift, state));
    };
    single("WELCOME_GIFT", gifts.newbie, gifts.getTarnelGemAwardCfg(gifts.newbie), statuses["NewbieStatus"]);
    // The daily gifts are a list, of which the first is shown, while the other two kinds are
    // single gifts.
    single("DAILY_GIFT", gifts.daily, gifts.getTarnelGemAwardCfg(gifts.daily)[1], statuses["DailyTime"]);
    single("ANNUAL_GIFT", gifts.extraDaily, gifts.getTarnelGemAwardCfg(gifts.extraDaily), statuses["ExtraDailyTime"]);
    const Value levels = gifts.getTarnelGemAwardCfg(gifts.levelGift);
    // The values are captured by copy, so the rows do not depend on this function's locals. The
    // module is fetched anew inside, since naming `gifts` there would copy the whole module.
    sheet.numberedRows(levels.size(), [=](int level) {
        const Value status = statuses["CurLv"][level];
        // A claimable status alone does not do: the module must also agree to this level. Other
        // levels show as not ready.
        const bool isNext = status == TarnelGemMod::levelClaimable && tarnelGemMod().ifGetAward(level);
        return tierRow(text("LEVEL_GIFT", {{"{num}", level}}), TarnelGemMod::levelGift, levels[level],
            claimState(status == TarnelGemMod::levelClaimed, isNext));
    });
}

bool isInHall() { return zvGameMod().checkIsZVGame(); }
// Either sign is enough: the module's own visibility check or the user info from the login.
bool hasSecondTier() { return dataMod().isVisibleTarnelInfo() || loginMod().getData("getThirdUserInfo"); }
bool isHallRed() { return zvGameMod().getHallDiamondIconStatus(); }
// Two separate checks feed this one dot, and the second is skipped when the first is already true.
bool areMembersRed() { return zvGameMod().getKelvoGemIconStatus() || zvGameMod().updateKelvoTierDaileRed(); }
bool isSecondTierRed() { return tarnelGemMod().ifTarnelGemAward(); }

// Each day and each level brings new ones.
void renewSecondTier() { tarnelGemMod().tarnelGemAwardStatus(true); }

// Outside the hall the first two tabs are hidden, so the page opens at the third. The number
// counts hidden tabs as well.
Page gameHallPage() {
    return {.title = text("TITLE"),
        .tabs = {{.label = text("HALL"), .show = showHall, .hasDot = isHallRed, .isShown = isInHall},
            {.label = text("MEMBERS"), .show = showMembers, .hasDot = areMembersRed, .isShown = isInHall},
            {.label = text("SECOND_TIER"),
                .show = showSecondTier,
                .hasDot = isSecondTierRed,
                .isShown = hasSecondTier}},
        .firstTab = isInHall() ? 1 : 3,
        .fetch = [](const Done& done) {
            // The renewal is given no callback, so the page goes on at once instead of waiting for
            // it.
            renewSecondTier();
            done();
        }};
}

const PageName name(gameHallScene, gameHallPage);
const EntranceOf entrance({.way = Entrance::list,
    .label = {"GAME_HALL", "TITLE"},
    .glyph = "glyph_gate",
    .scene = gameHallScene,
    .isShown = [] { return isInHall() || hasSecondTier(); },
    .hasRedDot =
        [] {
            // The dot can be asked for before the page was ever opened, so the second tier is
            // renewed here before its state is read.
            renewSecondTier();
            return isHallRed() || areMembersRed() || isSecondTierRed();
        },
    .events = {"update_zv_game_red"}});
}
