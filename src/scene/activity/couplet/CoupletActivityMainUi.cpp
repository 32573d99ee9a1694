/*
 * Shows the desk of couplets with the time used, the progress and a way to the answer list. The
 * round's two moments are read once on opening, and a tick each second compares them with the
 * server's time. At the closing moment the tick sends the same event that the screen listens to
 * for leaving, so it closes along one path.
 */
#include "scene/activity/couplet/CoupletActivityMainUi.h"

#include "engine/display/Image.h"
#include "modules/festivals/couplet/CoupletMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"
#include "scene/activity/couplet/CoupletDesk.h"
#include "scene/activity/couplet/answerList.h"
#include "scene/activity/couplet/coupletAwards.h"
#include "scene/chat/ChatDialog.h"
#include "tools/time.h"

using namespace couplet;

CoupletActivityMainUi::CoupletActivityMainUi()
    : ActivityScreen(Backdrop{.showsBars = true}), opening(dateToSec(coupletMod().getOpenTime())),
      closing(dateToSec(coupletMod().getCloseTime())) {
    constexpr float middle = CoupletDesk::middle, apart = 80, clockY = 134;
    Group& screen = *group();
    screen.add<Image>("scene_court")->setXY(HALF_W, HALF_H);
    screen.add<CoupletDesk>();
    screen.add<Panel>("panel_tip", 400.f, 74.f)->setXY(middle, 120);
    const int questions = coupletMod().getCoupletQuestionList().size();
    addText(screen, {middle, 105}, numbered(texts()["TOTAL_NUM"], questions), {.size = 18});
    usedTime = addText(screen, {middle - apart, clockY}, "", {.size = 18, .colour = Colour::own, .isBold = true});
    // Takes the style of usedTime, which therefore has to exist first.
    progress = addText(screen, {middle + apart + 34, clockY}, "", usedTime->style());
    addText(screen, {middle, 600}, texts()["TIPS"][2].text(), {.size = 18, .outline = Colour::outline});
    addFirstPlaceAwards(screen, [this] { askForAnswerList(ranking); });
    chatDialog::createCrossServerChat(screen, 333);
    addSideButton(screen, 56, "glyph_back", 300, [this] { leave(); });
    leaveOn("close_couplet_main_ui");
    leaveOn("close_chat_view");
    everySecond(screen, [this] { tick(); });
}

void CoupletActivityMainUi::tick() {
    const std::int64_t now = dataMod().getNowTime();
    if (now >= closing) return eventManager().dispatchEvent("close_couplet_main_ui");
    const Value labels = texts()["TITLE"], question = coupletMod().getRoleRecord()["QuestionIndex"];
    // Counted from the round's opening, not from the player's arrival: who comes 90 seconds late
    // starts at 90.
    usedTime->setText(labels[8].text() + formatTime(std::max<std::int64_t>(now - opening, 0)));
    const int questions = coupletMod().getCoupletQuestionList().size();
    // The text stays as it is while the index is -1.
    if (question != -1) progress->setText(labels[9].text() + question.text() + "/" + std::to_string(questions));
}
