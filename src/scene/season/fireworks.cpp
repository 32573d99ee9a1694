// The fireworks in honour of a season's king: what the guests say flies above them, what he says stands there to be
// read, and his ministers can be let pass by.
#include "classes/barrage/BulletScreen.h"
#include "engine/display/Stage.h"
#include "enum/CHAT.h"
#include "modules/activities/season/SeasonCelebrationMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/social/chat/ChatMod.h"
#include "scene/chat/ChatDialog.h"
#include "scene/chat/FlyingWords.h"
#include "scene/chat/lines.h"
#include "scene/page/view/pieces.h"
#include "scene/season/seasonTabs.h"

#include <algorithm>

using namespace page;
using namespace seasonTabs;

namespace {
// Each flying item is one minister. The whole list is handed over for every item, so the parade
// itself must count whose turn it is.
class Parade : public BulletScreen {
    DisplayPtr createSingleBullet(const Value& ministers) override {
        constexpr float side = 110;
        const auto marcher = std::make_shared<Group>();
        // The counter is raised before use because lists count from 1. It starts at 0 and is never
        // reset, which is why march makes a new Parade each time.
        addIcon(*marcher, {0, 0}, side, Icon::minister(ministers[++marching]), ItemTap::passes);
        return marcher;
    }

    int marching = 0;
};

// What one opening of the screen keeps between its redraws. The callbacks of the page share it, so
// it lives as long as any of them.
struct Fireworks {
    chatDialog::FlyingWords words{&ChatMod::setGetCelebrationSwitchStatus, {.y1 = 84, .y2 = 204},
        [](bool isOn) { seasonCelebrationMod().setSeasonCelebrateChatPushSwitch(isOn); }};
    Value ofKing = Value::table();
    std::shared_ptr<Parade> parade;

    // Empties both queues of the module. The guests' lines fly off at once, while the king's are
    // kept for the rows of the sheet. Beyond 20 the oldest go first: of 23 lines the first 3 are
    // dropped.
    void takeWords() {
        constexpr int mostLines = 20;
        while (const Value said = seasonCelebrationMod().getNextSeasonCelebrateChatData()) chatDialog::letFly(said);
        while (const Value said = seasonCelebrationMod().getNextSeasonCelebrateHolderChatData()) ofKing.push(said);
        while (ofKing.size() > mostLines) ofKing.remove(1);
    }

    // Spreads the marchers evenly over the parade's time: a last time of 60 with 30 marchers gives
    // an interval of 2000. It divides by their number, so the list must not be empty;
    // showFireworks offers the button only when it has entries. At most 50 march.
    void march(const Value& ministers) {
        constexpr double crossing = 5000;    // ms
        const int marchers = std::min(ministers.size(), 50);
        // Without this a second press would leave the earlier parade running beside the new one,
        // with nothing pointing to it any more.
        endParade();
        parade = std::make_shared<Parade>();
        stage().root()->insert(parade);
        parade->create({.num = marchers,
            .intervalTime = 1000. * double(seasonCelebrationMod().getSeasonParadeLastTime()) / marchers,
            .passTime = crossing,
            .y1 = 430,
            .y2 = 460,
            .data = ministers});
    }

    // May be called before any parade began, as happens when the screen closes without one.
    void endParade() const {
        if (parade) parade->clean();
    }
};

void showFireworks(Sheet& sheet, const std::shared_ptr<Fireworks>& fireworks) {
    const Value ministers = seasonCelebrationMod().getSeasonParadeList("MinisterList");
    sheet.countdown(common("ENDS_IN"), seasonCelebrationMod().getSeasonCelebrateEndTime());
    sheet.status(
        text("KING"), seasonMod().getSeasonActivityData()["NationKingData"]["NickName"].text(common("NAMELESS")));
    sheet.whenEmpty(text("KING_SILENT"));
    sheet.followEnd();
    sheet.rows(fireworks->ofKing, [](const Value& said) {
        return Row{.title = chatDialog::senderName(said), .detail = chatDialog::wordsOf(said)};
    });
    sheet.button({text("SPEAK"), [] { chatDialog::showChat(CHAT::CELEBRATION_WHOLE_AREA); }});
    if (ministers.size() > 0) sheet.button({text("SEE_PARADE"), [=] { fireworks->march(ministers); }, Action::plain});
    sheet.button(fireworks->words.button());
}
}

Action seasonTabs::fireworksButton() {
    const auto show = [] {
        // Made anew at each press of the button, so the king's earlier lines do not carry over
        // into the next opening.
        const auto fireworks = std::make_shared<Fireworks>();
        // The flying words and the parade are not part of the sheet, the parade hanging on the
        // stage's root, so they have to be taken away by hand.
        const auto cleanUp = [fireworks] {
            fireworks->words.hide();
            fireworks->endParade();
        };
        open({.title = text("FIREWORKS_TITLE"),
            .tabs = {{.show = [fireworks](Sheet& sheet) { showFireworks(sheet, fireworks); }}},
            .isOver = [] { return seasonCelebrationMod().getSeasonCelebrateEndFlag(true); },
            .opened = [fireworks] { fireworks->words.show(); },
            .eachSecond = [fireworks] { fireworks->takeWords(); },
            .cleanUp = cleanUp});
    };
    return {text("FIREWORKS_TITLE"), show, Action::plain};
}
