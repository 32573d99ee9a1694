// The awards for binding the account and for a review or advice, each given once. A state that the login did not bring
// is not offered, and the setters leave it absent.
#pragma once
#include "modules/Module.h"

class AccountAwardMod : public Module {
public:
    // 0 not claimed, 1 claimed
    Value getIsGetIdBindingAward() const { return states["IsGetIdBindingAward"]; }
    Value getIsGetPhoneBindingAward() const { return states["IsGetPhoneBindingAward"]; }
    Value getIsGetMailBindingAward() const { return states["IsGetMailBindingAward"]; }
    Value getIsGetSocialBindingAward() const { return states["IsGetSocialBindingAward"]; }
    void setIsGetIdBindingAward(const Value& state) { change("IsGetIdBindingAward", state); }
    void setIsGetPhoneBindingAward(const Value& state) { change("IsGetPhoneBindingAward", state); }
    void setIsGetMailBindingAward(const Value& state) { change("IsGetMailBindingAward", state); }
    void setIsGetSocialBindingAward(const Value& state) { change("IsGetSocialBindingAward", state); }
    void getBoundAward(const Value& bindingType, Callback<> done);

    // 0 no review yet, 2 its award was given
    Value getEvaluationAward() const { return states["EvaluationAwardStatus"]; }
    void setEvaluationAward(const Value& state) { change("EvaluationAwardStatus", state); }
    void updateCommentStatus(const Value& state, Reply done = {});    // takes the state, if any, and reports it
    void getCommentAward(Reply done);
    void putAdviceContent(const std::string& advice, Reply done);

private:
    void init() override;
    void change(Key name, const Value& state);

    Value states;
};

inline AccountAwardMod& accountAwardMod() { return module<AccountAwardMod>(); }
