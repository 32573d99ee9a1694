#include "scene/activity/rank/RankPosterDialog.h"

#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "enum/ACTIVITY_CLASS.h"
#include "modules/activities/activity/ActivityMod.h"
#include "scene/activity/ActivityTab.h"
#include "scene/activity/activityLook.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/activity/rank/RankBoxDialog.h"
#include "scene/activity/rank/RankPoster.h"
#include "scene/activity/rank/RankSpecificDialog.h"
#include "scene/activity/rank/rankSubject.h"
#include "tools/text.h"
#include "tools/time.h"
#include "ui/widgets/CountDownText.h"
#include "ui/widgets/LastPress.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/captions.h"

using namespace activityLook;

namespace {
constexpr float posterLeft = 211, posterTop = 111, posterRight = 1068;
constexpr Size entrySize{184, 88};
constexpr float entryEdge = 16, entryRoom = entrySize.width - 2 * entryEdge;
constexpr float entriesApart = 96, dotRoom = 6;    // a red dot stands out of its entry
constexpr Point ropeAt{1100, 56}, titleAt{RankPoster::box.width / 2, -6};

void closePosters() { eventManager().dispatchEvent("close_rank_poster_dialog"); }

InlinePiece statusOf(const Value& ranking) {
    if (!lackOfSubject(ranking).empty()) return {texts()["NOT_HAVE"].text(), Colour::faint};
    if (dataMod().getNowTime() >= dateToSec(ranking["EndTime"])) return {texts()["ENDED"].text(), Colour::closed};
    if (ranking["Rank"].integer() <= 0) return {shortRank(ranking["Rank"]), Colour::faint};
    return {extraStringGsub(texts()["RANK_RANGE"].text(), {{"{range}", shortRank(ranking["Rank"])}}), Colour::own};
}

std::string titleOf(const Value& ranking) {
    return rankingNameOf(ranking["ActivityType"]) + (hasSubject(ranking) ? " · " + subjectName(ranking) : "");
}

void openRanking(const Value& ranking, int index) {
    const std::string lack = lackOfSubject(ranking);
    if (hasSubject(ranking) && lack.empty()) return RankSpecificDialog::open(ranking);
    showRankAwardDialog(
        {.activityCfg = {{ranking, "rank_activity"}}, .finishListener = [index] { RankPosterDialog::open(index); }});
    if (!lack.empty()) uiCommon().prompt(lack);
}
}

std::shared_ptr<RankPosterDialog> RankPosterDialog::open(int index, const Value& activityType) {
    const Value list = activityMod().getRankActivityList();
    if (list.size() == 0) return nullptr;
    const int ofType = positionOf(list, {{"ActivityType", activityType}});
    return openView<RankPosterDialog>(ofType ? ofType : index);
}

void RankPosterDialog::openAt(const Value& ranking) {
    open(positionOf(activityMod().getRankActivityList(), {{"ActivityId", ranking["ActivityId"]}}));
}

RankPosterDialog::RankPosterDialog(int index)
    : ActivityScreen(Backdrop{.maskAlpha = 0.8f}), rankings(activityMod().getRankActivityList()) {
    rope = ropeButton({});
    rope->setXY(ropeAt.x, ropeAt.y);
    group()->insert(rope);
    auto surface = group()->add<TouchArea>(wholeScreen().size.width, wholeScreen().size.height);
    surface->setXY(screenMiddle.x, screenMiddle.y);
    surface->onTouch(meant([this](const TouchEvent& event) { return touch(event); }));

    auto column = group()->add<ScrollView>(ScrollArea{.left = posterLeft - entrySize.width - 2 * dotRoom,
        .top = posterTop - dotRoom,
        .width = entrySize.width + dotRoom,
        .height = RankPoster::box.height + dotRoom});
    for (int at = 1; at <= rankings.size(); ++at) addEntry(*column->content(), at);
    poster = group()->add<Group>();
    poster->setXY(posterLeft + 2, posterTop);
    show(rankings[index] ? index : 1);
    column->scrollTo(std::min(0.f, RankPoster::box.height - float(shown) * entriesApart));
    leaveOn("close_rank_poster_dialog");
    hear("rank_award_claimed", [this](const Value& claim) { takeClaim(claim["ActivityId"]); });
}

// The player has left the award's box before the server answered.
void RankPosterDialog::takeClaim(const Value& activityId) {
    const int index = positionOf(rankings, {{"ActivityId", activityId}});
    if (index == 0) return;
    rankings[index].set("AchieveStatus", achieveStatus::claimed);
    refresh(index);
}

// A prize may wait now.
void RankPosterDialog::takeEnd(int index) {
    refresh(index);
    const auto renewed = whileOpen([=, this](const Value& ranking) {
        rankings.set(index, ranking);
        refresh(index);
    });
    activityMod().getActivityDetail(rankings[index]["ActivityId"], ACTIVITY_CLASS::RANK, renewed);
}

void RankPosterDialog::addEntry(Group& column, int index) {
    constexpr float subjectY = 44;
    const Value ranking = rankings[index];
    const std::string subject = subjectName(ranking);
    auto entry = column.add<ActivityTab>(entrySize, [=, this] { show(index); });
    entry->y = dotRoom + float(index - 1) * entriesApart;
    entry->setName(
        rankingNameOf(ranking["ActivityType"]), {entryEdge, 6, entryEdge + entryRoom, subject.empty() ? 58.f : 34.f});
    addPieces(*entry->content, {entryEdge, subjectY, 0, entryRoom}, {{subject, Colour::body}}, {.size = 18});
    const auto ended = [=, this](Text&) { takeEnd(index); };
    group()->add<CountDownText>(CountDown{ranking["EndTime"], ended})->isVisible = false;
    entries.push_back({entry, entry->content->add<Group>()});
    refresh(index);
}

void RankPosterDialog::refresh(int index) {
    constexpr float statusY = 68;
    const Value ranking = rankings[index];
    const auto& [tab, status] = entries[index - 1];
    status->clear();
    addPieces(*status, {entryEdge, statusY, 0, entryRoom}, {statusOf(ranking)}, {.size = 18});
    tab->dot->show(ranking["AchieveStatus"] == achieveStatus::claimable ? -1 : 0);
    if (index == shown) show(std::exchange(shown, 0));
}

void RankPosterDialog::show(int index) {
    if (std::exchange(shown, index) == index) return;
    for (int at = 0; const Entry& entry : entries) entry.tab->setSelected(++at == index);
    poster->clear();
    poster->add<RankPoster>(
        rankings[index], [this] { enter(); }, [this] { showPrizes(); });
    addRibbon(*poster, titleAt, titleOf(rankings[index]));
}

// Only the point at which a touch ends counts.
bool RankPosterDialog::touch(const TouchEvent& event) {
    constexpr float pressed = 0.95f;
    if (event.phase == TouchEvent::began) stage().setFocus(event.target);
    else if (!stage().hasFocus(*event.target)) return true;
    const bool isDown = event.phase == TouchEvent::began || event.phase == TouchEvent::moved;
    rope->setScale(isDown && event.x > posterRight && event.y < posterTop ? pressed : 1);
    if (isDown) return true;

    stage().setFocus(nullptr);
    if (event.phase == TouchEvent::cancelled || event.x <= posterLeft) return true;
    const bool isOnPoster = event.x < posterRight && event.y > posterTop;
    group()->performWithDelay(1, [=, this] { isOnPoster ? enter() : dismiss(); });
    return true;
}

void RankPosterDialog::enter() {
    if (entering.isOpen()) return;
    activityMod().updateRankBtnStatus();
    const auto fetched = whileOpen([index = shown](const Value& ranking) {
        closePosters();
        openRanking(ranking, index);
    });
    activityMod().getActivityDetail(rankings[shown]["ActivityId"], ACTIVITY_CLASS::RANK, entering.answer(fetched));
}

void RankPosterDialog::showPrizes() {
    if (entering.isOpen()) return;
    const auto fetched = whileOpen([](const Value& ranking) {
        closePosters();
        RankBoxDialog::open(ranking, RankBoxDialog::posters);
    });
    activityMod().getActivityDetail(rankings[shown]["ActivityId"], ACTIVITY_CLASS::RANK, entering.answer(fetched));
}

void RankPosterDialog::dismiss() {
    activityMod().updateRankBtnStatus();
    closePosters();
}
