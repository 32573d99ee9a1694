// Applications for marriage, and the ceremony.
#include "modules/social/love/LoveApplyMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/LoveRedDotMod.h"
#include "modules/social/love/LoveTables.h"
#include "modules/social/love/entries.h"
#include "scene/love/loveUi.h"
#include "scene/page/boxes.h"
#include "tools/time.h"

using namespace page;

namespace loveUi {
namespace {
using namespace loveCfg::APPLY_MENU_TYPE;
using namespace loveCfg::APPLY_TYPE;
using List = LoveApplyMod::List;

template <class Function> void forAllEntries(Function visit) {
    for (const List list : {CAN_APPLY_INFO, MY_APPLY, AIA_APPLY})
        for (const auto& [index, entry] : loveApplyMod().getList(list).fields())
            visit(list, int(index.integer()), entry);
}

void showCeremony(Sheet& sheet, const Value& applyId) {
    const Value ceremony = loveApplyMod().getCeremonyInfo();
    for (const auto& [who, word] : {std::pair("roleInfoDict", "roleWeddingIsAgree"),
             std::pair("receiveRoleInfoDict", "receiveRoleWeddingIsAgree")}) {
        Row row = personRow(ceremony[who]["NickName"], ceremony[who]["SmallHeadId"], ceremony[who]["ServerId"]);
        row.note = text(ceremony[word] == 1 ? "HAS_AGREED" : "NOT_AGREED");
        sheet.row(row);
    }
    sheet.button({.label = text("I_DO"),
        .run = [applyId](const Done& done) { loveApplyMod().askAgreeCeremony(applyId, done); },
        .refusal = loveApplyMod().getAgreeStatus().player ? common("DONE_ALREADY") : ""});
}

void openCeremony(const Value& applyId) {
    const auto announce = [] {
        if (!isSingle()) notice({.title = text("CEREMONY"), .text = text("MARRIED")});
    };
    openBox({.title = text("CEREMONY"),
        .tabs = {{.show = [applyId](Sheet& sheet) { showCeremony(sheet, applyId); }}},
        .refreshOn = {"update_ceremony_wait_tip"},
        .isOver = [] { return !isSingle(); },
        .closed = announce});
}

// The last moment for the ceremony, or 0 if there is none.
std::int64_t weddingEndOf(List list, const Value& entry) {
    const std::int64_t period = loveTables().getConfigEnvSet("CrossCoupleWeddingTime").integer();
    const std::int64_t start = dateToSec(LoveApplyMod::weddingTimeOf(list, entry));
    return period > 0 && start > 0 && LoveApplyMod::statusOf(list, entry) == CEREMONY ? start + period : 0;
}

// The applicant is a candidate, too, and his list may not have been asked for yet.
void accept(int index, const Done& done) {
    loveApplyMod().askAgreeApplyRecord(index, done.thenFetch().after([](const Value& reply) {
        if (const Value record = reply["ApplyRecord"]) loveApplyMod().updateFriendInfoList(record);
    }));
}

std::vector<Action> actionsFor(List list, int index, const Value& status) {
    if (status == CEREMONY)
        return {{text("CEREMONY"),
            [=](const Done& done) { loveApplyMod().askEnterCeremony(list, index, done.after(openCeremony)); }}};
    if (status == APPLYING && list == AIA_APPLY)
        return {{text("REFUSE"), [=](const Done& done) { loveApplyMod().askRefuseApplyRecord(list, index, done); },
                    Action::plain},
            {text("ACCEPT"), [=](const Done& done) { accept(index, done); }}};
    if (status == APPLYING)
        return {{text("WITHDRAW"), [=](const Done& done) { loveApplyMod().askRemoveApply(list, index, done); },
            Action::plain}};
    if (list != CAN_APPLY_INFO) return {};
    return {{text("PROPOSE"), [=](const Done& done) { loveApplyMod().askSendApply(index, done); }}};
}

void showList(Sheet& sheet, List list, const char* heading = nullptr) {
    const Value entries = loveApplyMod().getList(list);
    if (heading && entries.size() > 0) sheet.heading(text(heading));
    sheet.numberedRows(entries.length(), [=](int index) {
        const Value status = LoveApplyMod::statusOf(list, entries[index]);
        Row row = personRow(entries[index]);
        row.note = textsOf("LOVE")["APPLY_STATUS"][status].text();
        if (const std::int64_t end = weddingEndOf(list, entries[index]))
            row.detail = text("MARRY_BY", {{"{date}", dateToString2(secToDate(end), DateForm::dateAndTime)}});
        row.actions = actionsFor(list, index, status);
        return row;
    });
}
}

void takeApplication(const Value& pushed) {
    bool isListed = false;
    forAllEntries([&](List list, int index, const Value& entry) {
        if (!isSameId(entry[love::person::id], pushed["ApplyId"])) return;
        loveApplyMod().updateReceiveApplyInfoList(list, index, pushed);
        isListed = true;
    });
    if (!isListed) loveApplyMod().updateFriendInfoList(pushed);
    if (!isListed && pushed["ApplyStatus"] == APPLYING) eventManager().dispatchEvent("love_application_arrived");
    eventManager().dispatchEvent("update_red_dot", {{"key", "love"}});
}

void expireApplications() {
    forAllEntries([](List list, int index, const Value& entry) {
        if (const std::int64_t end = weddingEndOf(list, entry); end && hasPassed(end))
            loveApplyMod().updateApplyStatus(list, index);
    });
}

Tab candidatesTab() {
    const auto show = [](Sheet& sheet) {
        sheet.whenEmpty(text("NO_CANDIDATES"));
        showList(sheet, CAN_APPLY_INFO);
    };
    return {.label = text("CANDIDATES"),
        .show = show,
        .fetch = [](const Done& done) { loveApplyMod().askFriendInfo(done); },
        .hasDot = [] { return loveRedDotMod().getCanApplyRedDot(); },
        .isShown = isSingle};
}

Tab applicationsTab() {
    const auto show = [](Sheet& sheet) {
        showList(sheet, AIA_APPLY, "RECEIVED");
        showList(sheet, MY_APPLY, "SENT");
    };
    return {.label = text("PROPOSALS"),
        .show = show,
        .fetch = [](const Done& done) { loveApplyMod().askCheckApplyRecord(done); },
        .hasDot = [] { return loveRedDotMod().getLoveApplyRedDot(); },
        .isShown = isSingle};
}
}
