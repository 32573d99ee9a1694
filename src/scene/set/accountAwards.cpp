#include "scene/set/accountAwards.h"

#include "modules/rewards/welfare/AccountAwardMod.h"
#include "modules/session/login/LoginMod.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"

using namespace page;

namespace {
enum Binding { phone = 1, identity, mail, social };

std::string text(Key key) { return words("SETTINGS", key); }

void writeAdvice(const Done& done) {
    constexpr int mostLetters = 200;
    const auto show = [](const Value& reply) { awardBox({.awards = reply["AwardList"]}); };
    pickText({.title = text("ADVICE"), .mostLetters = mostLetters},
        [=](const std::string& advice) { accountAwardMod().putAdviceContent(advice, done.after(show)); });
}
}

void showAccountAwards(Sheet& sheet) {
    const auto row = [&](Binding binding, const char* title, const Value& isClaimed, bool isBound) {
        const auto claim = [binding](const Done& done) { accountAwardMod().getBoundAward(binding, done); };
        if (isClaimed) sheet.row(taskRow(text(title), {}, {}, claimState(isClaimed == 1, isBound), claim));
    };
    const AccountAwardMod& awards = accountAwardMod();
    const Value account = loginMod().getData("getAccountInfo");    // what it lacks is left to the server to judge
    row(phone, "PHONE_AWARD", awards.getIsGetPhoneBindingAward(), account["CellPhone"] != "0");
    row(identity, "IDENTITY_AWARD", awards.getIsGetIdBindingAward(), account["IsExtraBonus"] != 0);
    row(mail, "MAIL_AWARD", awards.getIsGetMailBindingAward(), account["Email"] != "");
    row(social, "SOCIAL_AWARD", awards.getIsGetSocialBindingAward(), true);
    if (awards.getEvaluationAward() == 0)
        sheet.row({.title = text("ADVICE_AWARD"), .actions = {{text("WRITE"), writeAdvice, Action::plain}}});
}
