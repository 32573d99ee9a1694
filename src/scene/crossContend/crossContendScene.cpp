/*
 * Puts the six tabs together into the contest's page and keeps its state current while it is open.
 * On arrival it brings everything up to date and sends changes to ministers; each second it
 * refills stamina, revives ministers who are due and, when a study should be over, asks the server
 * about it. On the way out it updates the marks and leaves the map. It also supplies the texts,
 * refusals and marks that the tabs share.
 */
#include "enum/CHAT.h"
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossContend/ContendAwardMod.h"
#include "modules/expeditions/crossContend/ContendLeaveMod.h"
#include "modules/expeditions/crossContend/ContendMapMod.h"
#include "modules/expeditions/crossContend/ContendMemoMod.h"
#include "modules/expeditions/crossContend/ContendMinisterMod.h"
#include "modules/expeditions/crossContend/ContendRedMod.h"
#include "modules/expeditions/crossContend/ContendStudyMod.h"
#include "modules/expeditions/crossContend/calendar.h"
#include "modules/expeditions/crossContend/tables.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/timed/vitality.h"
#include "scene/crossContend/contestTabs.h"
#include "scene/mainUi/CrossSetDialog.h"
#include "scene/page/boxes.h"
#include "scene/page/fromNextDay.h"
#include "scene/page/hours.h"
#include "scene/page/talents.h"
#include "scene/season/seasonAwards.h"

using namespace page;
using namespace crossContend;

namespace contestPage {
std::string text(Key key, const Value& values) { return filled(textsOf("CROSS_CONTEND")["PAGE"][key], values); }

// A type without a name in the table gets the general word for an academy. The id is added only if
// there is one: type and `AcademyId` 3 give the name followed by 3, the type alone gives just the
// name.
std::string academyName(const Value& academy) {
    const std::string kind = getCrossContendCollegeCfg(academy["AcademyType"])["Name"].text(text("ACADEMY"));
    return academy["AcademyId"] ? kind + " " + amount(academy["AcademyId"]) : kind;
}

bool isRed(const char* dot) { return bool(contendRedMod().getCrossContendRedT()[dot]); }

std::string whyNotNow() {
    // The award phase is asked about first because it has a text of its own; otherwise it would be
    // reported as merely closed.
    if (crossContendMod().checkActivityInAward()) return words("DAILY_EVENT", "PLAY_OVER");
    return isOpenNow() && crossContendMod().checkActivityInProgress() ? "" : words("DAILY_EVENT", "CLOSED");
}

// Having an actor name on the map is what counts as taking part.
std::string whyNotForMe() { return contendMapMod().getActorName() ? "" : text("NOT_ON_ROSTER"); }

void showCountdown(Sheet& sheet) { showHours(sheet, crossContendMod().playTimes()); }

void showRankBonus(Sheet& sheet) {
    const std::string bonus = bonusText(crossContendMod().getCrossContendAcademyBuff().number());
    if (!bonus.empty()) sheet.status(text("RANK_BONUS"), bonus);
}

namespace {
void updateReds() {
    contendRedMod().setCorssContendRedT("StudyLvProcessRed", ContendAwardMod::getStudyAwardStatus().state == 1);
    contendRedMod().setSeasonSecondRedStatus(hasSeasonAward(CrossContendMod::activityType));
    contendRedMod().updateAll();
}

// Each entry is keyed by the minister and holds the moment of his return at place 2. Once that has
// passed he is set alive.
void reviveThoseDue() {
    constexpr int returnsAt = 2;
    for (const auto& [id, death] : contendMinisterMod().getCrossContendDieneedReFreshT().fields())
        if (hasPassed(death[returnsAt]))
            contendMinisterMod().updataCrossContendLearnMinisterStatus(id, ContendMinisterMod::alive);
}

// The server tells that a study has ended only when it is asked something.
void watchStudy(std::int64_t& nextQuestion) {
    // In seconds. `watchStudy` is called every second, and without the pause it would repeat its
    // question until the study is marked as ended.
    constexpr int pause = 30;
    // A counted box holds everything back, so the result of a study does not appear on top of it.
    if (own()["died"] || crossContendMod().hasOpenPopups()) return;
    // Data already waiting in `contendLeaveMod` is dealt with before the server is asked anything.
    if (contendLeaveMod().getCrossContendLevelData()) return contendLeaveMod().crossContendLeaveAcademyFunc();
    const std::int64_t now = dataMod().getNowTime();
    // Within the day's hours the study has to reach its own end first; outside them the question
    // goes out at once. A study due to end at 18:00 is asked about at 18:00, but if the hours end
    // at 17:00, already then.
    if (!isStudying() || now < nextQuestion || (isOpenNow() && now < ownStudyEnd().moment)) return;
    nextQuestion = now + pause;
    contendStudyMod().getCrossContendLearnAwardInfoData(false, {});
}

void setWatching(bool isWatching) { crossContendMod().updateCrossContendRoleDate({{"enterLearn", isWatching}}); }

// Runs on arrival, each second and whenever the page hears `http`, so every step in it must bear
// being repeated.
void keepUp() {
    refillVitality(crossContendMod().getFightRoleData()["Vit"], vitalityType);
    setWatching(isStudying());
    reviveThoseDue();
    updateReds();
}

void arrive() {
    keepUp();
    // Read after `keepUp`, so ministers due back have been set alive by then. Nothing is sent if
    // there is no change or the player does not take part.
    if (const auto changes = contendMinisterMod().getCrossContendSyncMinisterChangeList();
        changes.changed.size() > 0 && whyNotForMe().empty())
        contendMinisterMod().getCrossContendUpdateMinisterData(changes, {});
}

bool hasAwards() { return crossContendMod().checkActivityInAward(); }

Page wholePage() {
    // The pointer lets copies of this function share the moment of the next question. It starts at
    // 0, so the first question is not held back.
    const auto eachSecond = [nextQuestion = std::make_shared<std::int64_t>()] {
        keepUp();
        watchStudy(*nextQuestion);
    };
    // `leaving()` is called now, while the page is being built, and what it returned runs last in
    // the clean-up, after the marks.
    const auto cleanUp = [leave = contendMapMod().leaving()] {
        updateReds();
        contendRedMod().endToldMark();
        leave();
    };
    // The return to the hub is handed to `leaveMainScene` as its callback instead of being run
    // beside it.
    const auto closed = [] {
        setWatching(false);
        contendMapMod().leaveMainScene([] { crossSetMod().returnToHub(); });
    };
    return {.title = text("TITLE"),
        .tabs = {mapTab(), studyTab(), ministersTab(), duelsTab(), bookTab(), awardsTab()},
        .fetch = fromNextDay([](const Done& done) { contendMapMod().getCrossContendMainSceneData(done); }),
        .rules = [] { notice({.title = text("TITLE"), .text = text("RULES"), .closed = counted()}); },
        .chat = CHAT::ALLIANCE,
        .refreshOn = {"update_cross_contend_time_count_down_table"},
        .hears = {{"http", [](const Value&) { keepUp(); }}},
        .isOver = [] { return !contendMapMod().isOnMap() || !crossContendMod().checkActivityExist(); },
        .dependsOn = hasAwards,
        .opened = arrive,
        .eachSecond = eachSecond,
        .cleanUp = cleanUp,
        .closed = closed};
}

const PageName name(ContendMapMod::scene, wholePage);
// The memo keeps its flag the other way round: a poster that was shown sets it to false.
const InvitationOf invitation(hubInvitation(
    CROSS_ACTIVITY_BTN::CROSS_CONTEND, [] { return contendMemoMod().checkShowCrossContendPoster(); },
    [](bool wasShown) { contendMemoMod().setCrossContendPosterFlag(!wasShown); },
    [] { return crossContendMod().getCrossContendActivity()["EndTime"]; }));
}
}
