/*
 * Builds the travel page: a journey tab with strength, steps and progress awards, a tab of places
 * to go to and one of beauties not yet won. A single step's reply goes through `arrival` to
 * `meet`, which tells what happened or puts an offer to the player. Several steps at once are
 * summed up by showJourneysGains, which compares the favours before and after. After a single
 * step, travelMod's caches of strength and awards have to be saved by saveWhatWaits, at the latest
 * when the player has seen the result.
 */
#include "enum/ITEMTYPE.h"
#include "enum/SCENE.h"
#include "enum/TRAVEL_EVENT_TYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/travel/TravelActionMod.h"
#include "modules/family/travel/TravelMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/SceneMusic.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/gains.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "tools/lists.h"
#include "ui/GameUi.h"

using namespace page;

namespace {
constexpr int strengthItem = 12, travelToken = 15;    // special items

std::string text(const char* key, const Value& values = {}) { return words("TRAVEL", key, values); }

std::string placeName(const Value& id) { return travelMod().getTravelPointCfg(id)["Name"].text(text("ON_THE_ROAD")); }

// A consort among the awards brings a show of her own.
Value thingsOf(const Value& awards) {
    return filter(
        awards, [](const Value& award) { return ItemMod::getItemInfoDict(award)["ItemType"] != ITEMTYPE::CONCUBINE; });
}

// What happens on the way

std::string storyOf(const Value& event, const Value& details) {
    // The story is chosen in a fixed order: a beauty who was met comes first, then a text written
    // for the event's type, then the person whom the event names. If none of these is found,
    // nothing happened.
    const Value type = event["EventType"], beauty = details["BeautyData"]["CfgId"];
    if (beauty) return text("MEETS_BEAUTY", {{"{name}", consortName(beauty)}});
    // Inside this branch the local `text` hides the function of that name, which is why the story
    // goes through `filled`. After the branch `text` is the function again.
    if (const Value text = textsOf("TRAVEL")["EVENTS"][type])
        return filled(text, {{"{price}", priceText(priceOf(TravelActionMod::takeOffer))}});
    const Value met = travelMod().getTravelEventAllCfg(type, event["EventId"])["NpcId"];
    const Value name = travelMod().getTravelNpcCfg(met)["Name"];
    return name ? text("MEETS", {{"{name}", name.text()}}) : text("NOTHING_HAPPENS");
}

// Both caches are saved together, so that strength and awards change at the same moment. It runs
// when the notice of a meeting closes, when an offer has been taken, or at once if the page is
// gone.
void saveWhatWaits() {
    travelMod().saveHpDataCache();
    travelMod().saveAwardCache();
}

// The caches are saved before the effect starts, and also when there is nothing to show. A consort
// among the awards is left out of the effect but doesn't stop the saving.
void takeOffer() {
    travelActionMod().checkeSelectEvent([](const Value& event) {
        saveWhatWaits();
        const Value things = thingsOf(event["Extra"]["AwardList"]);
        if (things.size() > 0) gameUi().showNewGettAwardEffect({.itemList = things});
    });
}

void offer(const std::string& story) {
    question({.title = placeName(travelMod().getCurrentPoint()),
        .text = story,
        .confirm = takeOffer,
        .confirmLabel = text("AGREE")});
}

void meet(const Value& reply) {
    const Value event = reply["EventData"], type = event["EventType"];
    // The details come either inside the event or beside it in the reply; those inside win.
    const Value details = event["Extra"] ? event["Extra"] : reply["Extra"];
    // A step can bring awards of its own and others from the event at the point reached, so both
    // lists are joined before anything is decided.
    const Value awards = joined({details["AwardList"], details["CurrentPointEventData"]["Extra"]["AwardList"]});
    // These two types ask the player first, but only while there are no awards. If awards have
    // already come with the reply, there is nothing left to agree to and the meeting is told like
    // any other.
    const bool isOffer = type == TRAVEL_EVENT_TYPE::DIG_TREASURE || type == TRAVEL_EVENT_TYPE::BUSINESSMAN;
    if (isOffer && awards.size() == 0) return offer(storyOf(event, details));
    notice({.title = placeName(travelMod().getCurrentPoint()),
        .text = storyOf(event, details),
        .awards = thingsOf(awards),
        .closed = saveWhatWaits});
}

// The end of a step. If the page has gone before it, what the step brought is saved at once.
Reply arrival(const Done& done) {
    // The function wrapped by `done.after` is called at once, on the same line where it ends. That
    // is what allows it to set `isMet` by reference: kept for later, it would write to a variable
    // that no longer exists. If the page has gone, it doesn't run, `isMet` stays false and the
    // caches are saved without a notice.
    return [done](const Value& reply) {
        bool isMet = false;
        done.after([&] {
            isMet = true;
            meet(reply);
        })();
        if (!isMet) saveWhatWaits();
    };
}

// The tabs

int stepsLeft() { return travelMod().getHpData()["Remaining"].within(0, 9999); }
std::string whyTired() { return stepsLeft() > 0 ? "" : text("TIRED"); }
std::string whyNotOften() {
    // Once quick travel is unlocked only a lack of strength can refuse it; before that, the text
    // names the level and the VIP level that unlock it.
    if (travelMod().getUseQuickTravelCardStatus()) return whyTired();
    const Value limits = travelMod().getUnlockQuickTravelList();
    return text("OFTEN_LOCKED", {{"{level}", limits["LimitLv"]}, {"{vip}", limits["LimitVip"]}});
}

void showAwards(const Value& reply) { awardBox({.awards = thingsOf(reply["AwardList"])}); }

// Each call fills a new table, keyed by the id as text, so an earlier result can be compared with
// a later one.
Value favours() {
    const Value known = Value::table();
    for (const Value& beauty : haremMod().getTravelNotMarryList().items())
        known.set(beauty["Id"].text(), travelMod().getBeautyFavoriteNum(beauty["Id"]));
    return known;
}

// Of several steps at once, to be made before they are asked for. Most meetings with beauties bring nothing but favour.
Reply showJourneysGains() {
    // The favours are noted when this function is called, not when the reply arrives. A beauty who
    // stood at 10 before and at 13 after is reported with a gain of 3; one who has left the list
    // in between isn't reported here.
    return [before = favours()](const Value& reply) {
        std::string news;
        for (const auto& [beauty, favour] : favours().fields())
            if (const std::int64_t gain = favour.integer() - before[beauty].integer(); gain > 0)
                addLine(news, text("FAVOUR_GAINED", {{"{name}", consortName(beauty)}, {"{num}", amount(gain)}}));
        // Meetings are listed only when no favour was gained, which keeps a beauty from being
        // named twice.
        if (news.empty())    // consorts are met, too
            for (const Value& beauty : reply["BeautyDataList"].items())
                addLine(news, text("MEETS_BEAUTY", {{"{name}", consortName(beauty["CfgId"])}}));
        // Awards speak for themselves, so this line is added only when there is neither news nor
        // an award.
        if (news.empty() && reply["AwardList"].size() == 0) news = text("NOTHING_HAPPENS");
        awardBox({.text = news, .awards = thingsOf(reply["AwardList"])});
    };
}

Row progressRow(const Value& stage) {
    const auto id = stage["Id"].within(0, TravelMod::finalAward);
    const auto claim = [id](const Done& done) { travelActionMod().getProgressAward(id, done.after(showAwards)); };
    return taskRow(text("STEPS", {{"{num}", amount(stage["Progress"])}}),
        {travelMod().getTravelProgress().integer(), stage["Progress"].integer()}, stage["AwardList"],
        claimState(travelMod().getTravelAwardStatus(stage["Id"])), claim);
}

void showJourney(Sheet& sheet) {
    const Value strength = travelMod().getHpData();
    sheet.status(text("STRENGTH"), amount(strength["Remaining"]) + "/" + amount(strength["MaxRounds"]));
    sheet.countdown(text("MORE_IN"), strength["ChargeAt"]);
    sheet.heading(text("YOU_ARE_AT", {{"{name}", placeName(travelMod().getCurrentPoint())}}));
    sheet.rows(travelMod().getTravelProgressAwardList(), progressRow);
    // Resting uses one strength item and is refused once strength is full: at 4 of 5 it is
    // allowed, at 5 of 5 it isn't.
    sheet.button(priced({.label = text("REST"),
                            .run = [](Done done) { travelActionMod().useTravelPowerItem(1, done); },
                            .style = Action::plain,
                            .refusal = stepsLeft() < strength["MaxRounds"].integer() ? "" : text("RESTED")},
        ITEMTYPE::SPECIAL_ITEM, strengthItem, 1));
    // Both the number of steps and the favours to compare with are read when the button is
    // pressed, so they fit the moment of the request and not that of the drawing.
    sheet.button({.label = text("TRAVEL_ALL"),
        .run = [](const Done& done) { travelActionMod().onekeyTravel(stepsLeft(), done.after(showJourneysGains())); },
        .style = Action::plain,
        .refusal = whyTired()});
    // The reply goes to `arrival` and not to `done.after` alone, because the caches need saving
    // even if the player has left the page.
    sheet.button({.label = text("TRAVEL"),
        .run = [](const Done& done) { travelActionMod().goTravel(arrival(done)); },
        .refusal = whyTired(),
        .hasDot = stepsLeft() > 0});
}

Row placeRow(const Value& place) {
    const auto go = [id = place["Id"]](const Done& done) { travelActionMod().toPointTravel(id, arrival(done)); };
    const auto stay = [id = place["Id"]](const Done& done) {
        // Each trip takes one step of strength and one token, so the smaller number is the limit:
        // 8 steps and 3 tokens allow 3 trips.
        pickCount(
            {.counted = text("TRAVELS"),
                .most = std::min<std::int64_t>(stepsLeft(), itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, travelToken)),
                .title = placeName(id)},
            [=](std::int64_t times) {
                // The favours are noted here, after the count has been picked, just before the
                // trips are asked for.
                travelActionMod().quickTravel(int(times), id, done.after(showJourneysGains()));
            });
    };
    return {.icon = Icon::picture("glyph_map"),
        .title = placeName(place["Id"]),
        .actions = {priced({.label = text("GO_OFTEN"), .run = stay, .style = Action::plain, .refusal = whyNotOften()},
                        ITEMTYPE::SPECIAL_ITEM, travelToken, 1),
            priced({text("GO"), go}, ITEMTYPE::SPECIAL_ITEM, travelToken, 1)},
        .isMarked = isSameId(place["Id"], travelMod().getCurrentPoint())};
}

void showPlaces(Sheet& sheet) {
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, travelToken);
    sheet.rows(dataMod().getTcData("TcTravelPoint"), placeRow);
}

void showBeauties(Sheet& sheet) {
    sheet.whenEmpty(text("NO_BEAUTIES"));
    sheet.rows(haremMod().getTravelNotMarryList(), [](const Value& beauty) -> Row {
        // The same number fills the progress bar and selects the name of the degree of favour.
        const std::int64_t favour = travelMod().getBeautyFavoriteNum(beauty["Id"]);
        return {.icon = Icon::consort(beauty["Id"]),
            .title = consortName(beauty["Id"]),
            .progress = {favour, beauty["FavorabilityMax"].integer()},
            .detail = text("JOINS_WHEN_WON"),
            .note = travelMod().getBeautyFavorabilityName(favour)};
    });
}

// The journey tab has a dot while a step can be made or a progress award waits. On leaving,
// travelMod is told to clean up.
Page travelPage() {
    return {.title = text("TITLE"),
        .tabs = {{.label = text("JOURNEY"),
                     .show = showJourney,
                     .hasDot =
                         [] { return stepsLeft() > 0 || travelMod().getCurTravelAwardProgressNum().has_value(); }},
            {.label = text("PLACES"), .show = showPlaces}, {.label = text("BEAUTIES"), .show = showBeauties}},
        .fetch = [](Done done) { travelActionMod().askTravelData(done); },
        .cleanUp = [] { travelMod().clean(); }};
}

constexpr const char* scene = "scene.travel.travelScene";
const PageName name(scene, travelPage);
const SceneMusic music(scene, 18);
const EntranceOf entrance({.label = {"TRAVEL", "TITLE"},
    .glyph = "glyph_horse",
    .scene = scene,
    .locked = [] { return sceneLock(SCENE::TRAVEL); },
    .redDot = "travel"});
}
