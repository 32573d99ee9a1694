/*
 * Shows one emperor list on an award sheet and leaves all that differs between the rankings to its
 * `EmperorListSource`. `update` is the one way to fill the panel: it stops what was running, sets
 * the id and reads the record and look again. When the clock reaches the end of the ranking,
 * `endRanking` has the source fetch new data and leads back to `update`. `clean` ends that circle,
 * because the callbacks in it are bound to `running`.
 */
#include "scene/activity/award/emperorList/EmperorListInfoDialog.h"

#include "runtime/Switches.h"
#include "scene/activity/award/awardBox.h"
#include "scene/activity/award/rankTypes.h"
#include "scene/activity/award/sheet/art.h"

#include <algorithm>

namespace {
constexpr std::string_view layouts[] = {"1-1", "1-1-actor", "1-2", "1-3", "1-6", "1-7", "1-12", "1-12-actor", "1-16",
    "1-19", "1-21", "1-24", "1-28", "1-31", "1-32", "1-100", "1-101", "4-1", "4-12", "alliance_fight-kill",
    "alliance_fight-integral", "alliance_fight-hetuala", "ancientSeal"};
constexpr std::string_view layoutWithoutLabel = "1-21";

PictureName titlePicture(const EmperorListLook& look) {
    const bool isKnown = std::ranges::count(layouts, look.layout) > 0;
    // A layout missing from the list gets the default picture: "1-5" is not in it, so whatever its
    // look names, "activity_title_emperorlist_1_1" is used.
    return "assets/unpack/activity/" + (isKnown ? look.picture : "activity_title_emperorlist_1_1") + ".jpg";
}

std::vector<std::shared_ptr<RangeBlock>> blocksOf(const Value& record, const EmperorListLook& look) {
    std::vector<std::shared_ptr<RangeBlock>> blocks;
    // Counts from 1 and stops at the first range that is missing, so five award lists with three
    // ranges give three blocks.
    for (int i = 1; i <= record["AwardList"].size() && record["Range"][i]; i++) {
        const RankRange range{record["Range"][i], record["Rank"], look.title};
        blocks.push_back(std::make_shared<RangeBlock>(range, AwardGrid::Rows::full));
        blocks.back()->addLists(record["AwardList"][i], record["AlliancePAwardList"][i], look.headings);
    }
    return blocks;
}
}

EmperorListInfoDialog::EmperorListInfoDialog(const EmperorList& list) : feature(EmperorListSource::of(list)) {
    addArt(*this, {"rank_award", feature->look().decoration}, {awardBoxSize.width / 2, 0});
    sheet = add<AwardSheet>([this] { openLeaderboard(); }, [this] { claim(); });
    sheet->isVisible = false;
    sheet->header().clock().onEnd = [this] { endRanking(); };
}

void EmperorListInfoDialog::update(const Value& id) {
    // The old clock and pending rebuilds must end before the id changes, or they would act on the
    // new ranking.
    clean();
    feature->id = id;
    const Value record = feature->record();
    // A record without an end time counts as not there: the sheet is hidden and its former content
    // stays untouched beneath.
    sheet->isVisible = bool(record["EndTime"]);
    if (!sheet->isVisible) return;
    const EmperorListLook look = feature->look();
    RankingHeader& header = sheet->header();
    header.showBanner(bannerOfRank(record, {titlePicture(look)}));
    header.showPeriod({record["StartTime"], record["EndTime"],
        switches().LANGUAGE == "en" ? Period::dayFirst : Period::words, look.layout != layoutWithoutLabel});
    header.showOwnRank(record["Rank"]);
    header.clock().start(record);
    sheet->showBlocks(blocksOf(record, look));
    updateRankActivityAwardStatus();
}

void EmperorListInfoDialog::updateRankActivityAwardStatus() {
    sheet->header().showStatus(feature->checkStatus(), sheet->header().clock().showsAwardTime());
}

void EmperorListInfoDialog::clean() {
    sheet->header().clock().stop();
    // Callbacks made by `whileAlive` before this call no longer run.
    running.renew();
}

void EmperorListInfoDialog::openLeaderboard() {
    if (!asking.isOpen()) feature->askBoard(asking.answer([this](const Value& reply) { feature->showBoard(reply); }));
}

void EmperorListInfoDialog::claim() {
    if (claiming.isOpen()) return;
    feature->claim(claiming.answer([this](const Value&) {
        // The source has to note the claim first, since the status shown next is read from it
        // again.
        feature->afterClaim();
        updateRankActivityAwardStatus();
    }));
}

void EmperorListInfoDialog::endRanking() {
    if (!sheet->header().clock().showsAwardTime()) return;
    updateRankActivityAwardStatus();
    // Both steps are bound to `running`, because `clean` may come before the reply or during the
    // delay that follows it.
    const auto rebuild = running.whileAlive([this] { update(feature->id); });
    const auto fetched = running.whileAlive([this, rebuild](const Value&) { performWithDelay(rebuildDelay, rebuild); });
    // False means that no reply will come, so the panel is rebuilt at once from what the source
    // has.
    if (!feature->refetch(fetched)) rebuild();
}
