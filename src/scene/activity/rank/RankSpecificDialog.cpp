#include "scene/activity/rank/RankSpecificDialog.h"

#include "modules/activities/activity/ActivityMod.h"
#include "modules/session/music/MusicMod.h"
#include "scene/SceneManager.h"
#include "scene/activity/activityLook.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/activity/rank/RankPosterDialog.h"
#include "scene/activity/rank/rankSubject.h"
#include "scene/activity/rank/specific/RaisingArea.h"
#include "scene/activity/rank/specific/SubjectCard.h"
#include "scene/activity/rank/specific/TopTenPanel.h"
#include "scene/activity/rank/specific/subjectScene.h"
#include "tools/time.h"
#include "ui/GameUi.h"
#include "ui/widgets/UiCommon.h"

using namespace activityLook;

namespace {
void showAwardsOf(const Value& ranking) { showRankAwardDialog({.activityCfg = {{ranking, "rank_activity"}}}); }

void goToAcademy(const Value& ministerId) {
    musicMod().play("academy", 7);
    sceneManager().showOverlay("scene.imperialAcademy.academyOverlay", {{"selectMinisterId", ministerId}});
    sceneManager().raiseOverlay();
}

void addEndNotice(Group& screen) {
    constexpr Point at{screenMiddle.x, 580};
    constexpr Size size{320, 56};
    screen.add<Panel>("panel_tip", size.width, size.height)->setXY(at.x, at.y);
    addLine(screen, {at.x, at.y, 0.5f, size.width - 32}, specificText(16),
        {.size = 22, .colour = Colour::closed, .isBold = true});
}
}

RankSpecificDialog::RankSpecificDialog(Value ranking)
    : ActivityScreen(Backdrop{.showsBars = true}), record(std::move(ranking)) {
    Group& screen = *group();
    addSubjectScene(screen, record);
    playSubjectVoice(record);
    openView<SubjectCard>(screen.add<Group>(), record);
    if (dataMod().getNowTime() < dateToSec(record["EndTime"])) openView<RaisingArea>(screen.add<Group>(), record);
    else addEndNotice(screen);
    openView<TopTenPanel>(screen.add<Group>(), record);
    addButtons();

    const auto ended = [this](Text&) { closeFor([ranking = record] { showAwardsOf(ranking); }); };
    screen.add<CountDownText>(CountDown{record["EndTime"], ended})->isVisible = false;
    leaveOn("close_rank_specific");
    onBackEvent("clean_ui_close_func", [this] { goBack(); });
    hear("get_rank_list_data", [this](const Value&) { fetchRanking(); });
    fetchRanking();
}

void RankSpecificDialog::addButtons() {
    constexpr float apart = 108, rowY = 48;
    float x = 1076 + apart;
    const auto addRound = [&](const char* glyph, const char* label, Callback<> released) {
        auto button = group()->add<Button>(ButtonLook{
            .label = {texts()["BTN_LABEL"][label].text()}, .glyph = glyph, .onRelease = std::move(released)});
        button->setXY(x -= apart, rowY);
        return button.get();
    };
    const bool isMinister = isAboutMinister(record);
    addRound("glyph_back", "BACK", [this] { goBack(); });
    addRound(
        "glyph_rule", "RULES", [=] { gameUi().createRulesPopup(isMinister ? "RANK_MINISTER" : "RANK_CONCUBINE"); });
    Button* const awards = addRound("glyph_gift", "AWARDS", [this] { showAwardsOf(record); });
    awards->setBadge(record["AchieveStatus"] == achieveStatus::claimable ? -1 : 0);
    hear("update_rank_btn_red_point", [awards](const Value& isShown) { awards->setBadge(isShown ? -1 : 0); });
    if (isMinister)
        addRound("glyph_minister", "ACADEMY", [this] { closeFor([id = record["SpecificId"]] { goToAcademy(id); }); });
}

void RankSpecificDialog::fetchRanking() {
    const auto tell = [](const Value& reply) {
        eventManager().dispatchEvent("update_rank_list_data", picked(reply, {"RankList", "Rank", "Score"}));
    };
    activityMod().getActivityRank(record["ActivityId"], whileOpen(tell), true);
}

// Not at once: whoever asks for it goes with the screen.
void RankSpecificDialog::closeFor(Callback<> next) {
    handOver(std::move(next));
    group()->performWithDelay(1, [] { eventManager().dispatchEvent("close_rank_specific"); });
}

void RankSpecificDialog::goBack() {
    closeFor([ranking = record] { RankPosterDialog::openAt(ranking); });
}
