/*
 * Loads and changes the alliance's famous book by requests. Each reply is written into the one
 * kept record before `done` runs, so windows can read it from there. Opening the book brings the
 * whole record; the other requests update only the fields they concern.
 */
#include "modules/expeditions/crossContend/ContendBookMod.h"

#include "modules/expeditions/crossContend/ContendRedMod.h"

void ContendBookMod::enterFamousBookDialog(Reply done) {
    constexpr int topLevel = 4;
    ask(18140, {}, [this, done](const Value& reply) {
        updateFamousBookData(reply);
        route(reply);
        // At the top level the count kept is one above the reply's: 2 becomes 3. Below that level
        // it is 0.
        setUnlockTimes(reply["MasterWorkLv"] == topLevel ? reply["UnlockTimes"].integer() + 1 : 0);
        contendRedMod().setFamousBookRedStatus(reply["MasterworkRed"]);
        done(reply);
    });
}

void ContendBookMod::repairedFamousBook(Reply done) {
    ask(18141, {}, [this, done](const Value& reply) {
        for (const char* field : {"AllianceFragmentList", "Fragment", "Rank"}) book->record.set(field, reply[field]);
        book->record.set("MasterworkScore", reply["Score"]);
        // The reply spells this field differently from the record, so a plain merge would leave
        // the old level standing.
        book->record.set("MasterWorkLv", reply["MasterworkLv"]);
        book->record.set("UnlockTimes", reply["MasterworkUnlockTimes"]);
        book->record.set("FragmentExp", 0);
        contendRedMod().setFamousBookRedStatus(reply["MasterworkRed"]);
        tell("update_cross_contend_famous_book_redPoint");
        done(reply);
    });
}

void ContendBookMod::remindAllies(const Value& rid, Reply done) {
    constexpr int notReminded = 13;
    ask(18142, {{"RemindRid", rid}}, [this, done](const Value& reply) {
        // Only the fragment list is merged; the rest of the reply stays out of the record.
        updateFamousBookData(picked(reply, {"AllianceFragmentList"}));
        if (reply["RemindStatus"] == 0) toastText("FAMOUS_BOOK_RANKING", notReminded);
        done(reply);
    });
}

void ContendBookMod::receiveFamousBookAward(const Value& level, Reply done) {
    ask(18144, {{"Lv", level}}, [this, done](const Value& reply) {
        updateFamousBookData(picked(reply, {"UnlockTimes"}));
        if (const Value states = reply["MasterworkAwardStat"]) book->record.set("AwardStatusList", states);
        receive(reply["AwardList"]);
        done(reply);
    });
}
