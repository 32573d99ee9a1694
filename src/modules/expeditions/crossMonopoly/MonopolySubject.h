// What the subjects of the board event that send requests have alike.
#pragma once
#include "modules/timed/DailySubject.h"

class MonopolySubject : public DailySubject {
protected:
    MonopolySubject();

    // As `send`, for a request whose refusal may close the board: after its reason was shown, and after `failed`.
    void sendFromBoard(int action, Value fields, Agreed agreed, Reply failed = {});

    // What most replies need before they go to the caller: their part of the role record is taken, and with
    // `savingAwards` first their `AwardList`.
    Reply merging(Reply done) const;
    Reply savingAwards(Reply done) const;

    void takeGold(const Value& reply) const;
    // Saves the `AwardList`, and puts the score and the coupons gained behind it, to be shown.
    void takeAwardsAndGains(const Value& reply) const;
    static void noteDoubling(const Value& reply);    // as its `double`: what a buff has doubled
};
