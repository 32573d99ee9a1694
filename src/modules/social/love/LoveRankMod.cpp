/*
 * Fetches the rankings of couples and palaces, claims the weekly award, sends the worship and
 * works out the badges that go with them. The badge flags live in `RedDotData` of the login block
 * in `loveMod`, and the times of the last claim and worship among the player's counters in
 * `lovePalaceMod`. A reply that changes such a time stores it first, then calls `done`, then
 * `tellOfRanks`, which works the badges out anew and sends the events. The order matters, since
 * the badges are computed from what is stored.
 */
#include "modules/social/love/LoveRankMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/failingFirst.h"
#include "modules/player/imageGuide/ImageGuideMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/newGuide/NewGuideMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/love/LoveBarbecueMod.h"
#include "modules/social/love/LoveFurnitureMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/LoveTables.h"
#include "modules/social/love/awardPopup.h"
#include "tools/time.h"

namespace {
// Reads what the server sent or `setServerRedData` wrote since; a missing flag counts as off.
bool isCoupleFlagged(const char* flag) { return bool(loveMod().getCoupleData("RedDotData")[flag]); }

// The last range bounds the paid ranks, and its second number is its end. If that range were 51 to
// 100, rank 100 would be paid and 101 not. Rank 0, which is also what a missing rank reads as, is
// never paid.
bool isPaid(std::int64_t rank) {
    const Value ranges = loveTables().getTcRankAward(LoveRankMod::couples).ranges;
    return rank > 0 && rank <= ranges[ranges.length()][2].integer();
}
}

void LoveRankMod::requestRank(RankType type, int start, int end, Reply done, Callback<> failed) {
    adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["LOVE_PALACE_RANK_IN"]);
    // Each ranking has its own store, and a new reply replaces the former page. Only the four
    // picked fields are kept; `done` gets the whole reply.
    const auto taken = [=, this](const Value& reply) {
        (type == couples ? kept->couples : kept->palaces) =
            picked(reply, {"AddIntimacyRankList", "ProsperityRankList", "PersonRank", "PersonScore"});
        // A first page with somebody on it means there is a palace to worship, so the flag that
        // `isWorshiped` asks for is switched on and the badges are told. Later pages change no
        // badge.
        if (type == palaces && start <= 1 && reply["ProsperityRankList"].size() > 0) {
            setServerRedData("WorshipRed", true);
            tellOfRanks();
        }
        done(reply);
    };
    netProtocol().action(22080, {{"RankType", type}, {"Start", start}, {"End", end}},
        life.whileAlive(failingFirst(taken, failed)), life.whileAlive(failed));
}

// The weekday is kept within 1 to 7. With nothing configured the week closes on Sunday at
// 21:00:00.
std::int64_t LoveRankMod::closeOfThisWeek() {
    constexpr int sunday = 7;
    const Value close = dataMod().getEnvCfg("CoupleIntimacyRankTime");
    return getThisWeekTime(
        close["WeekDay"] ? close["WeekDay"].within(1, sunday) : sunday, close["EndTime"].text("21:00:00"));
}

// With a close on Sunday at 21:00, a paid rank is `none` at 20:00, `claimable` at 21:30 and
// `claimed` once the claim time is 21:00 or later. On Monday the close is no longer today, so it
// is `none` again. A claim from the week before lies under this week's close and does not count.
LoveRankMod::Award LoveRankMod::getRankAwardStatus() {
    const std::int64_t close = closeOfThisWeek();
    const bool isClaimed = dateToSec(lovePalaceMod().getCoupleRole()["LastGetIntimacyRankTime"]) >= close;
    const bool isDue = close <= dataMod().getNowTime() && isPaid(kept->couples["PersonRank"].integer());
    const Award status = !isToday(close) ? Award::none
                         : isClaimed     ? Award::claimed
                         : isDue         ? Award::claimable
                                         : Award::none;
    // Asking also writes the flag, on or off, so the badge in the login block follows the latest
    // answer.
    setServerRedData("AwardTimeRedDot", status == Award::claimable);
    return status;
}

std::string LoveRankMod::getCoupleRankCountDown() const { return getRemainTimeInFormat(closeOfThisWeek()).text; }

// Each figure of the codex opens a box of its own as it is saved, so they come one after another.
void LoveRankMod::saveRankAwards(const Value& awards) {
    // The wait grows with the place in the list, and ordinary awards count too: a figure in third
    // place waits 3 * 200 = 600, even if the first two were saved at once.
    constexpr double pause = 200;
    int position = 0;
    for (const Value& entry : awards.items()) {
        const Value award = ItemMod::getItemInfoDict(entry);
        position++;
        if (award["ItemType"] != ITEMTYPE::MONOPOLY_IMAGE_ITEM) {
            itemMod().saveAward(award);
            continue;
        }
        // A figure with a limited duration but no expiry gets one counted from now, before the
        // delay, so the wait does not lengthen it.
        const Value duration = imageGuideMod().getImageGuideByItemId(award["ItemId"])["DurationTime"];
        if (duration && !award["ExpireTime"])
            award.set("ExpireTime", secToDate(dataMod().getNowTime() + duration.integer()));
        performWithDelay(position * pause, [award] { itemMod().saveAward(award); });
    }
}

void LoveRankMod::requestRankAward(RankType type, Reply done) {
    send(22081, {{"RankType", type}}, [=, this](const Value& reply) {
        if (const Value awards = reply["AwardList"]) {
            saveRankAwards(awards);
            love::showAwardPopup(awards, "love_rank_reward");
        }
        // Taken even if no awards came. It has to precede `tellOfRanks`, or the award would still
        // look claimable and its badge would stay.
        lovePalaceMod().changeCoupleRole(picked(reply, {"LastGetIntimacyRankTime"}));
        done(reply);
        tellOfRanks();
    });
}

// True lights the Worship badge. With a login block the flag `WorshipRed` must be on as well;
// without one, the time of the last worship decides alone.
bool LoveRankMod::isWorshiped() const {
    const bool isClosed = loveMod().getCoupleData().size() > 0 && !isCoupleFlagged("WorshipRed");
    return !isClosed && getPassDay(lovePalaceMod().getCoupleRole()["ProsperityRankWorshipTime"]) < 0;
}

void LoveRankMod::requestWorship(Reply done) {
    send(22059, {}, [=, this](const Value& reply) {
        // Stored first, so that `done` and the badges already reckon with this worship.
        lovePalaceMod().changeCoupleRole(picked(reply, {"ProsperityRankWorshipTime"}));
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply);
        tellOfRanks();
    });
}

// The overall badge is worked out before the rank event; `setWorldLovePalaceRed` sends its own
// event for the world screen.
void LoveRankMod::tellOfRanks() {
    setWorldLovePalaceRed();
    eventManager().dispatchEvent("update_palace_rank_red_point");
}

// The award badge is computed once the couples' ranking has been loaded; until then the server's
// flag speaks for it. "Rank" joins the worship and the award, and an unknown key is never red.
bool LoveRankMod::getLovePalaceRedPointStatus(const std::string& key) {
    if (key == "Mini_Game") return loveBarbecueMod().getMiniGameRemainCount() > 0;
    if (key == "Worship") return isWorshiped();
    if (key == "Rank_Award")
        return kept->couples.size() > 0 ? getRankAwardStatus() == Award::claimable : isCoupleFlagged("AwardTimeRedDot");
    if (key == "Rank") return isWorshiped() || getLovePalaceRedPointStatus("Rank_Award");
    return key == "Furniture_Collection" && loveFurnitureMod().isAwardsInCollection();
}

void LoveRankMod::setWorldLovePalaceRed() {
    const auto isRed = [this](const char* key) { return getLovePalaceRedPointStatus(key); };
    // Written before the event, because `getWorldLovePalaceRed` reads this flag when listeners
    // ask.
    setServerRedData("PalaceRed", isRed("Mini_Game") || isRed("Rank") || isRed("Furniture_Collection"));
    eventManager().dispatchEvent("update_world_love_red_point");
}

bool LoveRankMod::getWorldLovePalaceRed() const {
    if (isCoupleFlagged("PalaceRed") || isCoupleFlagged("AwardTimeRedDot") || isCoupleFlagged("UnReceiveRedDot"))
        return true;
    // With no flag on, an owner still sees the badge until the main guide is recorded, and a
    // player without a palace sees it if he once built one alone.
    return lovePalaceMod().isOwnPalaceNow() ? !newGuideMod().getNewbieGuide("lovePalaceMainGuide")
                                            : lovePalaceMod().isBuiltPalaceBefore();
}

void LoveRankMod::setServerRedData(Key flag, bool isOn) {
    // Without a login block nothing is written: a block made up here would have a size, and
    // `isWorshiped` would take it for a real one.
    if (const Value block = loveMod().getCoupleData(); block.size() > 0) block.make("RedDotData").set(flag, isOn);
}
