// Gaining ministers: in the academy, by the examination and in the events of famous ministers. A refusal is a toast.
#pragma once
#include "modules/Module.h"

class MinisterRecruitMod : public Module {
public:
    void ministerRecruit(const Value& ministerId);
    void getMinisterRecruitAward(const Value& ministerId, Reply done = {});    // for the first time he is seen

    // The reply's `saveMinister` is a `HeldBack` with the awards, for the screen that shows them.
    void getExamMinster(Reply done) { send(11210, {}, done); }
    void selectExamMinister(const Value& ministerId, Reply done = {});

    // `shown` runs when the screen that shows the new minister closes.
    void enterQingMinister(Reply done = {});
    void recruitMinister(const Value& ministerId, Callback<> shown = {}, int paragonCheck = 1);
    void recruitMinisterOnlyItem(
        const Value& ministerId, Callback<> done = {}, Callback<> shown = {}, int paragonCheck = 1);

private:
    void init() override { session.renew(); }

    Life session;
};

inline MinisterRecruitMod& ministerRecruitMod() { return module<MinisterRecruitMod>(); }
