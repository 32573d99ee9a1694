/*
 * Builds the message boxes of the academy contest and decides whether they appear at all. Those
 * about a study, about being driven out and about the end of the duels go through `showOnMap`,
 * which opens them only while the player is on the contest map and otherwise runs at once what
 * should follow. A box opened that way is counted until it closes, so the end of a study waits for
 * it. The notice that the contest is over is neither counted nor tied to the map.
 */
#include "scene/crossContend/CrossContendUi.h"

#include "modules/expeditions/crossContend/ContendMapMod.h"
#include "modules/expeditions/crossContend/ContendStudyMod.h"
#include "scene/crossContend/CrossContendTopRank.h"
#include "scene/crossContend/contestTabs.h"
#include "scene/page/boxes.h"

using namespace page;
using contestPage::text;

namespace contestPage {
// The count goes up here, when the callback is made, and down when it runs. So make one only for a
// box that is about to open, and let it run once.
Callback<> counted(Callback<> closed) {
    crossContendMod().crossContendUpdateUiNums(true);
    return [closed] {
        crossContendMod().crossContendUpdateUiNums(false);
        closed();
    };
}

Handle openCounted(Page box) {
    box.closed = counted(std::move(box.closed));
    return openBox(std::move(box));
}
}

namespace {
// Kept in the module registry, so the handle outlives the call that opened the notice.
struct ContestEndNotice {
    Handle shown;
};

void showOnMap(Box box) {
    if (!contendMapMod().isOnMap()) return box.closed();
    box.closed = contestPage::counted(std::move(box.closed));
    notice(std::move(box));
}

Box studyBox(const char* title, const Value& wisdom, const Value& awards) {
    return {.title = text(title),
        .text = text("WISDOM_GAINED", {{"{num}", amount(wisdom)}}),
        .awards = ContendStudyMod::crossContendSortLearnAward(awards)};
}

// While `died` is set, no academy box opens and `watchStudy` asks nothing, so the mark has to go
// before play can continue.
void forgetStudy() {
    crossContendMod().updateCrossContendOfflineAward();
    crossContendMod().updateCrossContendAcademySelfDate();
    crossContendMod().updateCrossContendRoleDate({{"died", false}, {"MinisterList", Value::table()}});
}
}

void CrossContendUi::updateCrossContendEnd() {
    Handle& shown = module<ContestEndNotice>().shown;
    // A second call while the notice is open changes nothing, so notices do not pile up.
    if (!shown.isOpen()) shown = notice({.text = text("CONTEST_OVER")});
}

void CrossContendUi::crossContentLearnAwardPopup(std::int64_t kind, const Value& record) {
    const bool isClosed = kind == ContendStudyMod::closedForToday || kind == ContendStudyMod::contestOver;
    const char* title = isClosed ? "ACADEMIES_CLOSED" : kind == ContendStudyMod::leftEarly ? "STUDY_ENDED" : "STUDY";
    // `AcademyAward` goes first if it holds anything; when it is empty the awards come from
    // `Award`.
    Box box =
        studyBox(title, record["WisdomAdd"], record[record["AcademyAward"].size() > 0 ? "AcademyAward" : "Award"]);
    if (isClosed) box.closed = forgetStudy;    // its ministers go home unharmed
    showOnMap(std::move(box));
}

void CrossContendUi::crossContentDieTipsPopup(Callback<> closed) {
    showOnMap({.text = text("DRIVEN_OUT"), .closed = std::move(closed)});
}

void CrossContendUi::showMeditationDialog(const Value& offlineAward, Callback<> closed) {
    Box box = studyBox("STUDY_ENDED", offlineAward["Wisdom"], offlineAward["Award"]);
    box.closed = std::move(closed);
    showOnMap(std::move(box));
}

void CrossContendUi::showMeditationDialogNoAward(const Value& academyType) {
    const std::string name = contestPage::academyName({{"AcademyType", academyType}});
    showOnMap({.title = text("STUDY_ENDED"), .text = text("NOTHING_GAINED", {{"{name}", name}})});
}

void CrossContendTopRank::dailyCrossContendEnd() { showOnMap({.text = text("DUELS_OVER")}); }
