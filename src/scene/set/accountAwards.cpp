/*
 * Lists the one-time awards for binding the account in four ways and for sending advice, and
 * reminds the player of a binding that still has an award open. Each way is tied to its wording
 * and to the getter of its claim state in one place, which the list, the waiting check and the
 * reminder share. A claim state can be empty, when the award isn't given, or 1, when it has been
 * claimed; anything else means it is still open. The reminder keeps its answer in a module until
 * that is initialised again.
 */
#include "scene/set/accountAwards.h"

#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/AccountAwardMod.h"
#include "modules/session/login/LoginMod.h"
#include "scene/SceneManager.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Invitation.h"
#include "scene/set/texts.h"
#include "sdkManager/SdkManager.h"

using namespace page;
using settings::text;

namespace {
// These numbers leave this code: they are sent with the claim, and the role's flag is turned back
// into one of them. Their order must therefore not change.
enum Binding { phone = 1, identity, mail, social };
constexpr Binding bindings[]{phone, identity, mail, social};
struct BindingAward {
    const char* name;
    Value (AccountAwardMod::*isClaimed)() const;    // none: it is not given
};
BindingAward awardOf(Binding binding) {
    switch (binding) {
    case phone: return {"PHONE_AWARD", &AccountAwardMod::getIsGetPhoneBindingAward};
    case identity: return {"IDENTITY_AWARD", &AccountAwardMod::getIsGetIdBindingAward};
    case mail: return {"MAIL_AWARD", &AccountAwardMod::getIsGetMailBindingAward};
    // Takes social and also any number that has no case above.
    default: return {"SOCIAL_AWARD", &AccountAwardMod::getIsGetSocialBindingAward};
    }
}

// The callback may be unset, so the caller tests it before it offers a button.
const Callback<>& viewFor(Binding binding) {
    return binding == identity ? sdkManager().showBindingIdentityView : sdkManager().showTouristCenterView;
}

// The reminder of what a binding brings, which is offered once a login.
struct BindingReminder : Module {
    std::optional<Value> binding;    // none before it was asked for
    bool wasShown = false;

    bool isDue() {
        // The flag is asked for once and then kept, even if the player binds something meanwhile.
        // The claim state below is read anew at each call.
        if (!binding) binding = roleMod().showGotoBoundBoxFlag();
        if (wasShown || !*binding) return false;
        const Value isClaimed = (accountAwardMod().*award().isClaimed)();
        return isClaimed && isClaimed != 1;
    }
    // Reads the optional without a test, so isDue must have run before; the invitation's text
    // relies on that too.
    BindingAward award() const { return awardOf(Binding(binding->integer())); }

private:
    void init() override {
        binding.reset();
        wasShown = false;
    }
};
BindingReminder& bindingReminder() { return module<BindingReminder>(); }

void goToOptions() {
    constexpr int optionsTab = 4;
    sceneManager().goTo("scene.set.setScene", {{"tab", optionsTab}});
}

const InvitationOf toBind({.name = "binding",
    .title = [] { return text("BIND_ACCOUNT"); },
    .text =
        [] {
            return text("AWAITS_YOU", {{"{gift}", text(bindingReminder().award().name)}});
        },
    .isDue = [] { return bindingReminder().isDue(); },
    .setShown = [](bool wasShown) { bindingReminder().wasShown = wasShown; },
    .accept = goToOptions});

// What the account lacks is left to the server to judge.
bool isBound(Binding binding) {
    // Each field has its own mark for what isn't bound: "0" for the phone, the number 0 for the
    // identity, an empty text for the mail. Social has no such field here and counts as bound, so
    // it never gets a button to bind.
    const Value account = loginMod().getData("getAccountInfo");
    switch (binding) {
    case phone: return account["CellPhone"] != "0";
    case identity: return account["IsExtraBonus"] != 0;
    case mail: return account["Email"] != "";
    default: return true;
    }
}

void writeAdvice(const Done& done) {
    constexpr int mostLetters = 200;
    pickText({.title = text("ADVICE"), .mostLetters = mostLetters},
        [=](const std::string& advice) { accountAwardMod().putAdviceContent(advice, withAwardBox(done)); });
}
}

bool isAccountAwardWaiting() {
    // Open and bound are both needed: an unclaimed mail award with no mail on the account is
    // listed, but doesn't count as waiting.
    return std::ranges::any_of(bindings, [](Binding binding) {
        const Value isClaimed = (accountAwardMod().*awardOf(binding).isClaimed)();
        return isClaimed && isClaimed != 1 && isBound(binding);
    });
}

void showAccountAwards(Sheet& sheet) {
    for (const Binding binding : bindings) {
        const auto [name, stateOf] = awardOf(binding);
        const Value isClaimed = (accountAwardMod().*stateOf)();
        if (!isClaimed) continue;
        // The binding is captured by value, since the claim runs after the loop has moved on.
        const auto claim = [binding](const Done& done) { accountAwardMod().getBoundAward(binding, done); };
        Row award = taskRow(text(name), {}, {}, claimState(isClaimed == 1, isBound(binding)), claim);
        // An open award whose binding is missing gets the way to bind in place of the row's own
        // actions. With no view to open, the row stays as taskRow made it.
        if (const Callback<>& bind = viewFor(binding); bind && isClaimed != 1 && !isBound(binding))
            award.actions = {{text("BIND"), bind, Action::plain}};
        sheet.row(award);
    }
    if (accountAwardMod().getEvaluationAward() == 0)
        sheet.row({.title = text("ADVICE_AWARD"), .actions = {{text("WRITE"), writeAdvice, Action::plain}}});
}
