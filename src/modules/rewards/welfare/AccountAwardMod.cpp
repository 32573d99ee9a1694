/*
 * Claims the awards for binding the account and for a review or advice, and keeps the state of
 * each. init takes the states from the login's Emperor block, and a claim marks them only when its
 * reply carries awards. The awards themselves are handed to ItemMod.
 */
#include "modules/rewards/welfare/AccountAwardMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
constexpr int bindingAwarded = 1, reviewAwarded = 2;
}

void AccountAwardMod::init() {
    const Value emperor = dataMod().getRoleData("Emperor");
    states = picked(emperor, {"IsGetIdBindingAward", "IsGetPhoneBindingAward", "IsGetMailBindingAward",
                                 "IsGetSocialBindingAward", "EvaluationAwardStatus"});
}

void AccountAwardMod::change(Key name, const Value& state) {
    // An absent state stays absent, so a claim cannot bring up an award that was not offered.
    if (states[name]) states.set(name, state);
}

void AccountAwardMod::getBoundAward(const Value& bindingType, Callback<> done) {
    send(13317, {{"BindingType", bindingType}}, [=, this](const Value& reply) {
        for (const std::string name : {"IdBindingAward", "PhoneBindingAward", "MailBindingAward", "SocialBindingAward"})
            if (const Value awards = reply[name]) {
                // PhoneBindingAward in the reply, for instance, marks IsGetPhoneBindingAward; one
                // reply may mark several.
                change("IsGet" + name, bindingAwarded);
                itemMod().receive(awards);
            }
        eventManager().dispatchEvent("get_binding_award");
        eventManager().dispatchEvent("update_bound_btn_red");
        done();
    });
}

void AccountAwardMod::updateCommentStatus(const Value& state, Reply done) {
    if (state) states.set("EvaluationAwardStatus", state);
    send(13319, {{"Status", getEvaluationAward()}}, done);
}

void AccountAwardMod::getCommentAward(Reply done) {
    send(13320, {}, [=, this](const Value& reply) {
        // Marking goes through updateCommentStatus so that the new state is also sent to the
        // server; putAdviceContent marks it only here.
        if (reply["AwardList"]) updateCommentStatus(reviewAwarded);
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply);
    });
}

void AccountAwardMod::putAdviceContent(const std::string& advice, Reply done) {
    send(13323, {{"Content", advice}}, [=, this](const Value& reply) {
        if (reply["AwardList"]) setEvaluationAward(reviewAwarded);
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply);
    });
}
