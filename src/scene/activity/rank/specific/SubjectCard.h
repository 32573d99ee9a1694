// What the minister or consort of a ranking has come to.
#pragma once
#include "ui/widgets/View.h"

class SubjectCard : public View {
public:
    SubjectCard(GroupPtr place, Value ranking);

private:
    void show();

    const Value record;
};
