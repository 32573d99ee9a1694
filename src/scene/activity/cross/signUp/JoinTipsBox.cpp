/*
 * Reminds the player of a sign-up that is still open, with a clock and a button leading there. Two
 * constant records hold what differs between the kinds, and the due check, the box and the
 * invitation all work from a reference to one of them. remind() checks, raises the shown flag and
 * opens the box. A tap outside, the end of the clock and the answer to the button's request all
 * dispatch the record's close event, and that event is what makes the box leave.
 */
#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/timed/StageWindow.h"
#include "net/OneRequest.h"
#include "scene/activity/ActivityScreen.h"
#include "scene/activity/cross/CrossActivityPosterDialog.h"
#include "scene/activity/cross/crossPieces.h"
#include "scene/placeMap/Invitation.h"
#include "tools/time.h"
#include "ui/widgets/UiCommon.h"

using namespace crossRank;

namespace {
// Describes one kind of reminder. The member pointers are called on crossRankMod(), so a further
// kind needs a record and no new branch in isDue() or remind().
struct Reminder {
    int type;
    // The name is also part of the key in tick(), so renaming a reminder changes which "not today"
    // tick it looks up.
    const char *name, *closeEvent;
    bool (CrossRankMod::*isDue)() const;
    void (CrossRankMod::*setShown)(bool);

    TodayTick tick() const { return {"mainUiPopups", "crossActivityPosterDialog", name}; }
};
// Both records have static storage, which is why lambdas and boxes may hold plain references to
// them for as long as they like.
constexpr Reminder wuxing{.type = crossRankType::wuxing,
    .name = "createWuxingJoinTipsBox",
    .closeEvent = "ui_cross_wuxing_join_box",
    .isDue = &CrossRankMod::checkShowWuXingSignBox,
    .setShown = &CrossRankMod::setShowWuXingSignBoxFlag};
constexpr Reminder equipment{.type = crossRankType::equipment,
    .name = "createEquipmentJoinTipsBox",
    .closeEvent = "ui_cross_equipment_join_box",
    .isDue = &CrossRankMod::checkShowEquipmentSignBox,
    .setShown = &CrossRankMod::setShowEquipmentSignBoxFlag};

constexpr float width = 620, height = 400, middle = width / 2;
constexpr float introY = 84, clockLabelY = 146, clockY = 204, buttonY = 290, tickY = 356;

Value activityTexts() { return cfgManager().contents("ACTIVITY"); }

BoxFrame frameOf(const Reminder& reminder) {
    const Value title = reminder.type == crossRankType::equipment ? activityTexts()["EQUIPMENT_POSTER_TEXT"][1]
                                                                  : texts()["NAME"][reminder.type];
    return {.title = title.text(), .width = width, .height = height, .useStackPopup = true};
}

void addClosingHint(Group& screen) {
    constexpr Point at{140, 612};
    constexpr float room = 230;
    // The panel is 262 wide for a text room of 230, which leaves 16 on either side.
    screen.add<Panel>("panel_tip", room + 32, 40.f)->setXY(at.x, at.y);
    addLine(screen, at, 0.5f, room, activityTexts()["CLOSE_TXT"].text(), {.size = 18, .colour = Colour::body});
}

// Tells how long a sign-up is still open, and leads to it.
class JoinTipsBox : public ActivityScreen {
public:
    explicit JoinTipsBox(const Reminder& reminder);

private:
    std::string intro() const;
    void addClock();
    void addTick();
    void goToSignUp();
    void dismiss() const { eventManager().dispatchEvent(reminder.closeEvent); }

    // Has to stay above activity, whose initialiser reads reminder.type; members are initialised
    // in the order of their declaration.
    const Reminder& reminder;
    const Value activity = crossRankMod().getSingleCrossRankData(reminder.type);
    Group& content = *box().content();
    OneRequest going{*group()};
};

JoinTipsBox::JoinTipsBox(const Reminder& which) : ActivityScreen(frameOf(which)), reminder(which) {
    constexpr int aboveShade = 2;
    group()->insert(uiCommon().createMaskLayer({.tapListener = [this] { dismiss(); }}), aboveShade);
    // Covers just the box and has no tapListener, so a tap beside the buttons doesn't dismiss as
    // one outside does. It is added first so that the texts and buttons come to lie above it.
    uiCommon().createMaskLayer(
        {.x = middle, .y = height / 2, .width = width, .height = height, .parent = box().content()});
    addText(content, {middle, introY}, intro(), {.colour = Colour::body, .width = width - 96});
    addClock();
    const ButtonLook go{
        .label = {.text = cfgManager().contents("CROSS_CHESS")["BTN_GOTO_ACTIVITY"].text(), .width = 240},
        .onRelease = [this] { goToSignUp(); }};
    content.add<Button>(go)->setXY(middle, buttonY);
    addTick();
    addClosingHint(*group());
    // dismiss() merely dispatches this event; without this line nothing would close the box.
    leaveOn(reminder.closeEvent);
    handOver([] { eventManager().dispatchEvent("ui_main_scene_show_tips_box"); });
}

std::string JoinTipsBox::intro() const {
    if (reminder.type == crossRankType::equipment) return activityTexts()["EQUIPMENT_POSTER_TEXT"][2].text();
    return activityTexts()["TOP_UP"]["TXT"][1].text() + getTimePeriod(activity["ShowTime"], activity["EndTime"]);
}

void JoinTipsBox::addClock() {
    constexpr float apart = 120;
    constexpr TextStyle digits{.size = 40, .colour = Colour::value, .face = TextStyle::title};
    addText(content, {middle, clockLabelY}, cfgManager().contents("ANCIENT_SEAL")["MAIN_VIEW_TEXT"][2].text(),
        {.size = 18, .colour = Colour::faint});
    std::array<std::shared_ptr<Text>, 3> cells;
    for (std::size_t i = 0; i < cells.size(); i++) {
        // Centres the cells at 190, 310 and 430; the colons go halfway between them, at 250 and
        // 370.
        const float x = middle + apart * (float(i) - 1);
        content.add<Panel>("panel_tip", 92.f, 72.f)->setXY(x, clockY);
        cells[i] = addText(content, {x, clockY}, "", digits);
        if (i > 0) addText(content, {x - apart / 2, clockY - 4}, ":", digits);
    }
    // The cells are captured by value, since the array is local and the ticking outlasts this
    // method.
    everySecond(content, [this, cells] {
        const auto left = secondsUntil(activity["PrepareEndTime"]);
        // Splits into hours, minutes and seconds: 3725 gives 1, 2 and 5, shown as 01:02:05. Hours
        // aren't wrapped into days, so 90000 seconds show as 25:00:00. With no time left the clock
        // shows zeros and the box is dismissed.
        const std::int64_t seconds = left.value_or(0), parts[]{seconds / 3600, seconds / 60 % 60, seconds % 60};
        for (std::size_t i = 0; i < cells.size(); i++)
            cells[i]->setText((parts[i] < 10 ? "0" : "") + std::to_string(parts[i]));
        if (!left) dismiss();
    });
}

void JoinTipsBox::addTick() {
    CheckText text = notTodayTick(reminder.tick());
    text.boxIsLeft = false;
    const auto tick = content.add<CheckGroup>(text);
    tick->anchorChildren = true;
    tick->setXY(middle, tickY);
}

void JoinTipsBox::goToSignUp() {
    // Further presses are ignored until the request has been answered.
    if (going.isOpen()) return;
    crossRankMod().getCrossActivitySignInfoData(activity["ActivityId"], going.answer([this](const Value&) {
        if (reminder.type == crossRankType::equipment) {
            track("CROSS_EQUIPMENT_ENTER", {{"id", 2}});
            crossSetMod().setCrossEnterTag();
        }
        // The box is told to leave before the next screen opens, and the calls after this one use
        // none of its members.
        dismiss();
        eventManager().dispatchEvent("__main_dialog_hide_effect");
        createSignInfoGroup();
    }));
}

bool isDue(const Reminder& reminder) {
    TodayTick tick = reminder.tick();
    tick.listener = [&reminder] { (crossRankMod().*reminder.setShown)(false); };
    // The module is asked only if the local "not today" check has passed.
    return checkLocalCfgData(tick) && (crossRankMod().*reminder.isDue)();
}

std::shared_ptr<View> remind(const Reminder& reminder) {
    // A null result tells the caller that nothing was opened, and the shown flag then stays as it
    // was.
    if (!isDue(reminder)) return nullptr;
    (crossRankMod().*reminder.setShown)(true);
    return openView<JoinTipsBox>(reminder);
}

// Apart from the name, the fields are functions, so the deadline and the due check are evaluated
// at each call. Opening goes through remind(), which checks once more and may open nothing.
Invitation invitationOf(const Reminder& reminder) {
    return {.name = reminder.name,
        .until = [&reminder] { return crossRankMod().getSingleCrossRankData(reminder.type)["PrepareEndTime"]; },
        .isDue = [&reminder] { return isDue(reminder); },
        .setShown = [&reminder](bool wasShown) { (crossRankMod().*reminder.setShown)(wasShown); },
        .open = [&reminder] { remind(reminder); }};
}
// These are built during static initialisation. invitationOf() then only stores a name and lambdas
// and doesn't call crossRankMod() itself.
const InvitationOf toWuxing(invitationOf(wuxing)), toEquipment(invitationOf(equipment));
}

std::shared_ptr<View> createWuxingJoinTipsBox() { return remind(wuxing); }
std::shared_ptr<View> createEquipmentJoinTipsBox() { return remind(equipment); }
