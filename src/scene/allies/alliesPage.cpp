/*
 * Puts together the page of the allied countries and its entrance on the world map. The tabs test
 * the war zone's phase and the player's citizenship, so the same page serves recruiting, the
 * campaign and the life of a standing country. A fetch asks for the allies' data, then takes the
 * news from it, and for a citizen also asks for the scene of his country before the page is told
 * that it is done. The tabs keep no state of their own; they draw from the modules that the
 * replies have filled.
 */
#include "enum/CHAT.h"
#include "modules/social/allies/AlliesCampaignMod.h"
#include "modules/social/allies/AlliesCopyMod.h"
#include "modules/social/allies/AlliesCountryMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "scene/allies/alliesTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "tools/displayNames.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "ui/GameUi.h"

using namespace page;
using namespace alliesTabs;

namespace {
constexpr const char* alliesScene = "scene.allies.alliesScene";

AlliesCampaignMod& campaign() { return alliesCampaignMod(); }
// Without a status a default one stands in, so the callers get a phase in any case. The entrance
// asks for the status itself and stays hidden while there is none.
WarZone zone() { return campaign().judgeWarZoneStatus().value_or(AlliesCampaignMod::Status{}).zone; }
// Compares by order, as the test for the war zone's tab does, so the enumerators of WarZone have
// to stay in the order of the phases.
bool doCountriesStand() { return zone() >= WarZone::withoutCountry; }
// The call gives the id of the player's country, which counts as false when he has none. The same
// id is used to mark his row and to fetch his country's scene.
bool isCitizen() { return doCountriesStand() && alliesMod().checkIsJoinAlliesCountry(); }

void showWarZone(Sheet& sheet) {
    const Value announcement = campaign().getAlliesShowPopupsData();
    if (announcement["showFlag"] == 1) sheet.countdown(text("CAMPAIGN_IN"), announcement["startTime"]);
    const std::string tip = campaign().getCanInterTips();
    // The tip that locks the entrance goes first, and the phase is told only when there is no such
    // tip. A phase other than the two named here reads as recruiting.
    sheet.paragraph(!tip.empty()                     ? tip
                    : zone() == WarZone::serverUnfit ? text("SERVER_UNFIT")
                    : zone() == WarZone::recruited   ? text("RECRUITED")
                                                     : text("RECRUITING"));
    sheet.rows(campaign().getSortAlliesServers(), [](const Value& server) {
        const std::string name = getServerName(server["ServerId"]);
        return Row{.icon = Icon::picture("glyph_alliance"), .title = name.empty() ? common("NAMELESS") : name};
    });
}

// The ranking is asked for at each press, and the box is filled from that reply, with the player's
// own entry passed through updateSelfShowInfo first.
void showVotes(int country, const Done& done) {
    const auto show = [country](const Value& reply) {
        rankingBox(campaign().getCountryName(country),
            {campaign().updateSelfShowInfo(reply["AlliesCampaignCountryRank"]), reply["Rank"], reply["Score"]});
    };
    campaign().askAlliesCampaignRankList(country, done.after(show));
}

std::string votesFor(int country) {
    // An entry holds the country's id at index 1 and its votes at index 2. Zero votes leave the
    // note blank instead of showing a 0.
    const Value votes = findById(campaign().getLeftAlliesCampaignRank(), 1, country)[2];
    return votes.integer() > 0 ? text("VOTES", {{"{num}", amount(votes)}}) : "";
}

Row candidateRow(int country) {
    const Value chosen = campaign().getMyCountryId();
    // The first entry of the country's ranking is its leader. While the ranking is empty the row
    // says that there is no candidate.
    const Value leader = campaign().getCountryCampaignFirstRoleData(country)["country_rank"][1];
    const auto choose = [country](const Done& done) { campaign().askChooseCountryData(country, done.thenFetch()); };
    Row row{.icon = Icon::picture("glyph_alliance"),
        .title = campaign().getCountryName(country),
        .detail = leader ? text("LEADS", {{"{name}", leader["NickName"].text()}, {"{num}", amount(leader["Score"])}})
                         : text("NO_CANDIDATE"),
        .note = votesFor(country),
        .actions = {{common("RANKING"), [country](const Done& done) { showVotes(country, done); }, Action::plain}},
        .isMarked = isSameId(chosen, country)};
    // The choice is offered only while the player has made none. Once he has, the rows lose this
    // button together, and the chosen one is marked instead.
    if (!chosen)
        row.actions.push_back(
            {.label = common("CHOOSE"), .run = choose, .question = text("ASK_CHOOSE", {{"{name}", row.title}})});
    return row;
}

void showCampaign(Sheet& sheet) {
    const Value country = campaign().getMyCountryId(), awards = campaign().getCampaignAwardCfg();
    const std::int64_t freeTimes = campaign().getAlliesCampaignFreeTime();
    const bool isFree = freeTimes > 0;
    // Free speeches are used up before any are bought. With 3 of them left, most is 3 and the
    // request is marked as free; with none left, most is the bought limit, or 0 if there is no
    // limit to be had, which refuses the buttons below.
    const std::int64_t most = isFree ? freeTimes : campaign().getCampaignLimitWithLv().value_or(0);
    // Captures by copy, because the buttons call it after this method has returned. Whether a
    // speech is free is therefore decided when the tab is drawn.
    const auto speak = [=](std::int64_t times, const Done& done) {
        campaign().askJoinCampaignData(country, int(isFree), times, done);
    };
    if (const auto period = campaign().getCountryCampaignTime()) sheet.countdown(common("ENDS_IN"), period->end);
    sheet.status(text("FREE_TIMES"), amount(freeTimes));
    if (awards.size() > 0)
        sheet.row({.icon = Icon::picture("mark_drum"), .title = text("SPEECH_REWARDS"), .awards = awards});
    sheet.numberedRows(AlliesCampaignMod::countries, candidateRow);
    // A missing choice of country is told before a lack of speeches. Only a speech that has to be
    // bought asks first, naming its price.
    const Action once{.label = text("CAMPAIGN_ONCE"),
        .run = [speak](const Done& done) { speak(1, done); },
        .refusal = !country   ? text("CHOOSE_FIRST")
                   : most > 0 ? ""
                              : text("NO_TIMES"),
        .question =
            isFree ? "" : text("ASK_BUY_TIME", {{"{price}", priceText(priceOf(AlliesCampaignMod::speakForCountry))}})};
    // Starts as a copy, so the refusal and the question hold for several speeches just as for one.
    Action several = once;
    several.label = text("CAMPAIGN_OFTEN");
    several.style = Action::plain;
    several.run = [=](const Done& done) {
        pickCount(
            {text("SPEECHES"), Icon::picture("mark_drum"), most}, [=](std::int64_t times) { speak(times, done); });
    };
    // With a single speech left there is no number to choose, and only the plain button for one
    // remains.
    if (most > 1) sheet.button(several);
    sheet.button(once);
}

// The request has to name a country, so country 1 is taken while the player has chosen none. The
// red dot is set only after the reply has come.
void fetchCampaign(const Done& done) {
    campaign().askCampaignCountryData(
        firstOf({campaign().getMyCountryId(), 1}), done.after([] { campaign().setAlliesCampaignRoleRed(); }));
}

Row countryRow(int country) {
    const Value own = alliesMod().checkIsJoinAlliesCountry(), king = campaign().getAlliesKings(country);
    const auto join = [country](const Done& done) {
        // Joining may end in two ways: the player is a citizen at once, or his application waits
        // for an answer. Only the second needs a toast, since the new fetch shows the first.
        const auto tell = [](const Value& reply) {
            if (!reply["IsJoinCountry"]) Module::toast(text("APPLIED"));
        };
        alliesCountryMod().askJoinCountry(country, done.after(tell).thenFetch());
    };
    Row row{.icon = king ? Icon::player(king) : Icon::picture("glyph_alliance"),
        .title = campaign().getCountryName(country),
        .detail = king ? text("RULED_BY", {{"{name}", king["NickName"].text()}}) : text("NO_KING"),
        .isMarked = isSameId(own, country)};
    // Votes and the button to join are for players without a country. A citizen sees a button on
    // his own row alone, the one for leaving.
    if (!own) {
        row.note = votesFor(country);
        row.actions = {{text("JOIN"), join}};
    }
    if (row.isMarked)
        row.actions = {{.label = text("LEAVE"),
            .run = [](Done done) { alliesCountryMod().initiativeExitAllies(done); },
            .style = Action::danger,
            .question = text("ASK_LEAVE")}};
    return row;
}

void showCountries(Sheet& sheet) {
    // The end is told only when it lies in the past; without a known time nothing is written.
    if (const Value end = campaign().getAlliesShowPopupsData()["endTime"]; end && hasPassed(end))
        sheet.paragraph(text("CAMPAIGN_ENDED", {{"{date}", dateToString2(secToDate(end.integer()))}}));
    sheet.numberedRows(AlliesCampaignMod::countries, countryRow);
}

// Awards that the player's teams earned on earlier days come with the allies' data.
void showTeamAwards() {
    // The lists of the separate days are strung together, so one box shows them all, and no box
    // opens when they are empty.
    Value awards;
    for (const Value& entry : alliesMod().getAlliesDailyAward().items()) awards = joined({awards, entry["AwardList"]});
    if (awards.size() > 0) awardBox({.text = text("EARLIER_AWARDS"), .awards = awards});
}

// Runs from the reply to the allies' data, because the earlier awards and the citizenship are read
// from what that brought. The empty callback means that the page doesn't wait for the list of
// applicants.
void takeNews() {
    showTeamAwards();
    if (isCitizen()) alliesCountryMod().askPersonnelManagerData({});    // who has applied
    // What was left of the free speeches ended with the campaign.
    if (zone() != WarZone::campaign) alliesMod().setAlliesRedPointStatus("CampaignFreeRed", false);
}

// What goes on in the own country, such as the days on which missions are open, is a question of its own.
void fetchAllies(const Done& done) {
    // Exactly one branch passes done on: a citizen's page waits for the second reply, any other is
    // finished with the first. A new branch must do so too, or the page would never learn that its
    // fetch has ended.
    alliesMod().askAlliesData([done](const Value& reply) {
        takeNews();
        if (isCitizen()) campaign().askAlliesCountrySceneData(alliesMod().checkIsJoinAlliesCountry(), done);
        else done(reply);
    });
}

void showBuildGains(const Value& event) {
    // The event gives the number of each gain as AddNum, and Count is filled from it for the
    // effect. This is done on a copy of the list.
    const Value gains = event["itemList"].copy();
    for (const Value& gain : gains.items()) gain.set("Count", gain["AddNum"]);
    gameUi().showNewGettAwardEffect({.itemList = gains, .notInBag = true});
}

// The campaign begins and ends by the clock, and then the server tells another phase.
Value campaignStage() { return campaign().getAlliesShowPopupsData()["showFlag"]; }

Page alliesPage() {
    std::vector<Tab> tabs{building(), teams(), shop(), court()};
    // The four tabs built elsewhere know nothing of citizenship; the condition is added here, for
    // all of them at once.
    for (Tab& tab : tabs) tab.isShown = isCitizen;
    tabs.push_back({.label = text("COUNTRIES"), .show = showCountries, .isShown = doCountriesStand});
    tabs.push_back({.label = text("CAMPAIGN"),
        .show = showCampaign,
        .fetch = fetchCampaign,
        .hasDot = [] { return bool(alliesMod().getAlliesRedPointStatus("CampaignFreeRed")); },
        .isShown = [] { return zone() == WarZone::campaign; }});
    tabs.push_back(
        {.label = text("WAR_ZONE"), .show = showWarZone, .isShown = [] { return zone() < WarZone::campaign; }});
    // The events in fetchOn start a new fetch, while the two pushes about seats only update the
    // team data from what they carry. Opening the page clears the mark for unread news but leaves
    // the one for free speeches, which takeNews clears outside the campaign.
    return {.title = text("TITLE"),
        .tabs = tabs,
        .fetch = fetchAllies,
        .chat = CHAT::ALLIES,
        .fetchOn = {"allies_build_group_new_day_flash", "allies_daily_task_close_dialog"},
        .closeOn = {"allies_close_all_show_view"},
        .hears = {{"allies_build_get_award_effect", showBuildGains},
            {seatedPush, [](const Value& push) { alliesCopyMod().updataJoinTeamDataByPush(push["data"]); }},
            {unseatedPush, [](const Value& push) { alliesCopyMod().updataQuitTeamDataByPush(push["data"]); }}},
        .dependsOn = campaignStage,
        .opened = [] { alliesMod().setAlliesRedPointStatus("CampaignUnRead", false); }};
}

const PageName name(alliesScene, alliesPage);
// Without a status of the war zone the entrance is hidden. With one, it is locked as long as there
// is a tip to give as the reason.
const EntranceOf entrance({.way = Entrance::world,
    .label = {"ALLIES", "TITLE"},
    .glyph = "glyph_hands",
    .scene = alliesScene,
    .isShown = [] { return campaign().judgeWarZoneStatus().has_value(); },
    .locked = [] { return campaign().getCanInterTips(); },
    .hasRedDot = [] { return alliesMod().checkAlliesRedPointStatus(); },
    .events = {"world_map_set_allies_red_point", "world_map_allies_click_status"}});
}
