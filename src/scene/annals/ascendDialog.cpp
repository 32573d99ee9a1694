/*
 * Draws the dialog of one running ascension and its four tabs, the list from which such an
 * ascension is entered, and the story told around it. The rows read the module's records anew
 * whenever they are built, so they keep no copy of the activity. The spoken messages are the
 * exception: showAscendDialog makes one table of them, which the tick, the chat listener and the
 * voices tab share. The tick runs each second while the dialog is open; it drains the module's
 * message queues, announces the crowning and now and then asks for fresh data.
 */
#include "configs/CfgManager.h"
#include "enum/ANNALS_ASCEND_STAGE.h"
#include "enum/CHAT.h"
#include "modules/rewards/annals/AnnalsAscendMod.h"
#include "modules/rewards/annals/AnnalsBoxMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/chat/openedGifts.h"
#include "scene/SceneManager.h"
#include "scene/annals/AnnalsUi.h"
#include "scene/annals/annalsTabs.h"
#include "scene/chat/ChatDialog.h"
#include "scene/chat/FlyingWords.h"
#include "scene/chat/lines.h"
#include "scene/mainUi/CrossSetDialog.h"
#include "scene/page/boxes.h"
#include "scene/page/price.h"
#include "tools/lists.h"
#include "value/lists.h"

using namespace page;
using namespace ANNALS_ASCEND_STAGE;

namespace annalsUi {
namespace {
// Looked up by id on each call, so a row or a tick sees the module's present record and not the
// one from when the dialog opened.
Value ascension(const Value& id) { return annalsAscendMod().getCrossSaintAscendActivity(id); }
std::string eventOf(const Value& id) { return crossEventName(ascension(id)["RelativeActivityType"]); }

// A reign has one of four endings: a note once the awards are due, a choice for the saint while he
// names the reign, a note if the player voted for it, or else a vote.
Row reignRow(const Value& id, const Value& reign) {
    const AnnalsAscendMod& ascend = annalsAscendMod();
    const Value reignId = reign["ReignId"];
    const auto stage = ascend.getAscendCurStage(id);
    Row row{.icon = Icon::picture("glyph_court"),
        .title = reign["Name"].text(text("REIGN")),
        .detail = text("VOTES", {{"{num}", amount(ascend.getReignData(id, reignId)[2])}}),
        .isMarked = isSameId(ascension(id)["ReignId"], reignId)};
    // The order of these branches counts. The award stage comes first, so that nothing can be
    // chosen or voted for any more, and the saint's own choice goes before the votes.
    if (stage == STAGE_AWARD) row.note = row.isMarked ? common("CHOSEN") : "";
    else if (stage == STAGE_REIGN && ascend.checkAscendSaintRole(id))
        row.actions = {{common("CHOOSE"), [=](Done done) { annalsAscendMod().selectAscendReign(id, reignId, done); }}};
    else if (ascend.checkReignVoting(reignId)) row.note = text("VOTED");
    else
        row.actions = {{.label = text("VOTE"),
            .run = [=](Done done) { annalsAscendMod().voteAscendReign(id, Value::list({reignId}).json(), done); },
            .refusal = ascend.checkAscendVoting() ? "" : text("NO_VOTES")}};
    return row;
}

void showReigns(Sheet& sheet, const Value& id) {
    const auto stage = annalsAscendMod().getAscendCurStage(id);
    sheet.status(text("SAINT"), ascension(id)["SaintNickName"].text(common("NAMELESS")));
    // A countdown is given the moment at which it ends. For the naming of the reign the module
    // tells only how much time remains, so the present time is added: at 1000 with 300 left, it
    // runs to 1300.
    if (stage == STAGE_PREPARTION) sheet.countdown(text("CROWNED_IN"), ascension(id)["AscendStartTime"]);
    else if (stage == STAGE_REIGN)
        sheet.countdown(text("NAMED_IN"), dataMod().getNowTime() + annalsAscendMod().getAutoReignRemainTime(id));
    else sheet.countdown(common("ENDS_IN"), ascension(id)["EndTime"]);
    sheet.rows(dataMod().getTcData("TcCrossSaintReignCfg"), [id](const Value& reign) { return reignRow(id, reign); });
}

// Sets the refusal of the action itself, so a caller need not give one. With -1 left the row shows
// 0 and the button refuses.
Row offeringRow(const std::string& title, std::int64_t left, Action action, const Value& cost) {
    action.refusal = left > 0 ? "" : common("NO_TIMES_LEFT");
    return {.icon = Icon::named(title),
        .title = title,
        .detail = common("LEFT", {{"{num}", std::max<std::int64_t>(left, 0)}}),
        .actions = {priced(std::move(action), Value::list({cost}))}};
}

// The number of worships goes into both the request and the price. Change it in one place only, or
// the price shown will differ from what is asked for.
void showOfferings(Sheet& sheet, const Value& id) {
    constexpr int countedWorship = 1;
    sheet.row(offeringRow(text("WORSHIP_SAINT"), AnnalsBoxMod::getAscendWorshipRemainCount(),
        {.label = text("WORSHIP"),
            .run = [id](Done done) { annalsBoxMod().worshipAscendSaint(id, countedWorship, withAwardBox(done)); }},
        AnnalsBoxMod::getWorshipItemInfo(countedWorship)));
    // The welfares are known by their place in the config, counted from 1, and the same number
    // goes to the remaining count, the cost and the request. Where nothing is consumed, the cost
    // is a null value; otherwise it is the first entry of NeedItemList.
    sheet.numberedRows(AnnalsBoxMod::getAscendWelfareCfg().length(), [id](int welfare) {
        const Value row = AnnalsBoxMod::getAscendWelfareCfg(welfare);
        return offeringRow(row["Name"].text(text("WELFARE")), AnnalsBoxMod::getAscendWelfareRemainCount(welfare),
            {.label = text("PROVIDE"),
                .run = [=](Done done) { annalsBoxMod().provideSaintWelfare(id, welfare, done); }},
            AnnalsBoxMod::getAscendWelfareConsume(welfare) ? row["NeedItemList"][1] : Value());
    });
}

// A player without a name or a level still gets a row, with the common word for the nameless and
// an empty note.
void showReceivers(const Value& receivers) {
    Choice list{.title = text("OPENED_BY")};
    for (const Value& player : receivers.items())
        list.rows.push_back({.icon = Icon::player(player),
            .title = player["NickName"].text(common("NAMELESS")),
            .note = player["RoleLv"] ? common("LEVEL", {{"{num}", player["RoleLv"]}}) : ""});
    choiceBox(list);
}

// Opening needs something left in the box, but a tap on the row lists the receivers even when it
// is empty. That the player has opened it himself is looked up in the chat's record of opened
// gifts.
Row boxRow(const Value& id, const Value& box) {
    const Value boxId = box["BoxGuid"];
    // The awards of this reply stand under a field of their own, so its name is passed to the
    // award box.
    const auto openIt = [=](const Done& done) {
        annalsBoxMod().getAscendRed(boxId, id, withAwardBox(done, "RedBoxItemList"));
    };
    return {.icon = Icon::picture("mark_chest"),
        .title = AnnalsBoxMod::getAscendWelfareCfgByRedId(box["BoxCfgId"])["Name"].text(text("WELFARE")),
        .detail = common("LEFT", {{"{num}", AnnalsBoxMod::getRedRemainCount(id, boxId)}}),
        .actions = {{.label = text("OPEN"),
            .run = openIt,
            .refusal = AnnalsBoxMod::getRedRemainCount(id, boxId) > 0 ? "" : text("EMPTY_BOX")}},
        .tap = [=] { showReceivers(AnnalsBoxMod::getAscendRedDataByGuid(id, boxId).receivers); },
        .isDone = chat::isOpened(boxId)};
}

// The module lists those last that can still be opened.
void showBoxes(Sheet& sheet, const Value& id) {
    const Value boxes = joined({ascension(id)["BoxList"]});
    sheet.whenEmpty(text("NO_BOXES"));
    // Counts from the end, so that the boxes still to be opened come first: of 5 boxes, row 1
    // shows boxes[5] and row 5 shows boxes[1].
    sheet.numberedRows(boxes.size(), [=](int number) { return boxRow(id, boxes[boxes.size() + 1 - number]); });
}

// What was said before the player came, and what he says himself.
void takeHistory(const Value& news, const Value& voices) {
    // The news can hold messages of other channels, which are passed over.
    for (const Value& message : news["MsgList"].items())
        if (message["Channel"] == CHAT::SAINT_REIGN) putRecord(voices, "Id", message);
    // Older messages may arrive after newer ones were taken from the queues, so the whole table is
    // sorted again. Its length is cut by takeVoices on the next tick.
    chat::sortByTime(voices);
}

// Empties both queues, each until it gives null, and then drops the oldest voices from the front.
// The configured length is held between 1 and 100: with 50 allowed and 53 present, three are
// removed.
void takeVoices(const Value& id, const Value& voices) {
    while (const Value message = annalsAscendMod().getNextSaintChatDialogData(id)) putRecord(voices, "Id", message);
    // Messages from this queue also fly across the screen; those from the first are just listed.
    while (const Value message = annalsAscendMod().getNextSaintChatPushData(id)) {
        putRecord(voices, "Id", message);
        chatDialog::letFly(message);
    }
    while (voices.size() > cfgManager()["envset"]["CHAT"]["SAINT_REIGN_CHAT_LEN"].within(1, 100)) voices.remove(1);
}

void showVoices(Sheet& sheet, const Value& voices, const chatDialog::FlyingWords& words) {
    sheet.whenEmpty(text("NO_VOICES"));
    // The newest voice stands last, so the list keeps to its end.
    sheet.followEnd();
    sheet.rows(voices, [](const Value& said) {
        return Row{.title = chatDialog::senderName(said), .detail = chatDialog::wordsOf(said)};
    });
    sheet.button({text("SPEAK"), [] { chatDialog::showChat(CHAT::SAINT_REIGN); }});
    sheet.button(words.button());
}

// Called each second by the tick, so it must end quietly in nearly all cases: without a stage,
// before the crowning, and once the notice has been shown.
void announceCrowning(const Value& id) {
    const auto stage = annalsAscendMod().getAscendCurStage(id);
    if (!stage || stage == STAGE_PREPARTION) return;
    // Asks for the mark and sets it in one call. It has to stay behind the check of the stage, or
    // the mark would be spent before there is a crowning to announce.
    if (annalsAscendMod().handleAscendAnimationFlag(id, AnnalsAscendMod::Mark::set)) return;
    notice({.text = text("CROWNED",
                {{"{name}", ascension(id)["SaintNickName"].text(common("NAMELESS"))}, {"{event}", eventOf(id)}})});
}

Row ascensionRow(const Value& activity) {
    const Value id = activity["ActivityId"];
    return {.icon = Icon::picture("glyph_cloud"),
        .title = text("SAINT_OF", {{"{event}", eventOf(id)}}),
        .note = timeLeft(activity["EndTime"]),
        .actions = {{common("ENTER"), [id](Done done) { annalsAscendMod().enterAscendScene(id, done); }}}};
}

// An activity without a current stage is left out. The dialog closes by the same test, so the list
// offers none that would be over at once.
Value running() {
    return filter(annalsAscendMod().getCrossSaintAscendActivity()["ActivityList"],
        [](const Value& activity) { return annalsAscendMod().getAscendCurStage(activity["ActivityId"]).has_value(); });
}
}

Tab ascensionsTab() {
    return {.label = text("ASCENSIONS"),
        .show = [](Sheet& sheet) { sheet.rows(running(), ascensionRow); },
        .isShown = [] { return running().size() != 0; }};
}

void showAscendDialog(const Value& id) {
    constexpr int refreshSeconds = 10, storyOfCrowning = 2;
    // Copies of a Value share one table here, so what the tick puts into `voices` is seen by the
    // tab. The type is read now, so that leaving does not depend on the record still being there.
    const Value voices = Value::table(), type = ascension(id)["RelativeActivityType"];
    // The counter lies behind a shared pointer, because the lambda is const and its copies must
    // count together. Fresh data are asked for at 10, 20, 30 seconds and so on.
    const auto tick = [id, voices, seconds = std::make_shared<int>()] {
        takeVoices(id, voices);
        announceCrowning(id);
        if (++*seconds % refreshSeconds == 0) annalsAscendMod().getContinuousAscendData(id, {});
    };
    if (annalsAscendMod().getAscendPoltFlag(storyOfCrowning, id))
        annalsAscendMod().setAscendPoltFlag(storyOfCrowning, id);
    // One object serves the tab's button and the opening and closing steps, so all of them act on
    // the same flying words.
    const auto words = std::make_shared<chatDialog::FlyingWords>(&ChatMod::setGetbarrageSwitchStatus,
        BarrageLook{.y1 = 84, .y2 = 204},    // along the upper edge
        [](bool isOn) { annalsAscendMod().saintChatPushSwitch(isOn); });
    const auto opened = [words] {
        annalsAscendMod().saintChatPushSwitch(true);
        words->show();
        chatMod().getSaintReignMsg();
    };
    // The counterpart of `opened`: whatever is switched on there must be switched off here, or the
    // pushes would go on after the dialog is gone.
    const auto cleanUp = [words] {
        words->hide();
        annalsAscendMod().getEnterAscendSceneStatus(false);
        annalsAscendMod().saintChatPushSwitch(false);
    };
    open({.title = text("ASCENSION"),
        .tabs = {{.label = text("REIGN"), .show = [id](Sheet& sheet) { showReigns(sheet, id); }},
            {.label = text("OFFERINGS"), .show = [id](Sheet& sheet) { showOfferings(sheet, id); }},
            {.label = text("BOXES"), .show = [id](Sheet& sheet) { showBoxes(sheet, id); }},
            {.label = text("VOICES"), .show = [=](Sheet& sheet) { showVoices(sheet, voices, *words); }}},
        .hears = {{"push301", [id](const Value& push) { AnnalsBoxMod::handleAscendRedPushData(id, push); }},
            {"chat_get_newMsg", [voices](const Value& news) { takeHistory(news, voices); }}},
        .isOver = [id] { return !annalsAscendMod().getAscendCurStage(id); },
        .opened = opened,
        .eachSecond = tick,
        .cleanUp = cleanUp,
        .closed = [id, type] { annalsAscendMod().leaveAscendScene(id, type); }});
}

void showSaintAscendPolt(const Value& id, Callback<> closed, Callback<> next) {
    const Value herald{{"name", text("HERALD")}, {"kind", "minister"}}, lines = Value::table();
    for (const Value& line : textsOf("ANNALS")["STORY"].items())
        lines.push({{"role", herald}, {"content", filled(line, {{"{event}", eventOf(id)}})}});
    // The scene is remembered when the box is made and compared when it closes. If it is still the
    // current one, the player stayed and `next` runs; otherwise `closed` does.
    storyBox(lines,
        {.closed = [=, over = sceneManager().current()] { sceneManager().current() == over ? next() : closed(); }});
}
}
