// The famous book, which an alliance restores together from the fragments of its members.
#pragma once
#include "modules/expeditions/crossContend/Subject.h"

// Keeps one record of the book for the current event, which the requests update and windows read;
// `init` empties it.
class ContendBookMod : public crossContend::Subject {
public:
    // This is the kept record itself, not a copy: what a caller sets in it stays.
    Value getFamousBookData() const { return book->record; }
    void updateFamousBookData(const Value& changes) { book->record.merge(changes); }
    std::int64_t getUnlockTimes() const { return book->unlockTimes; }
    void setUnlockTimes(std::int64_t times) { book->unlockTimes = times; }

    void enterFamousBookDialog(Reply done);
    void repairedFamousBook(Reply done);
    void remindAllies(const Value& rid, Reply done);
    void getRemindedRecord(Reply done) { ask(18143, {}, done); }
    void receiveFamousBookAward(const Value& level, Reply done);

private:
    struct Book {
        Value record = Value::table();
        // Kept apart from the record's `UnlockTimes`, as it can be one higher.
        std::int64_t unlockTimes = 0;
    };

    void init() override { book.clear(); }

    KeptForEvent<Book> book{*this};
};

inline ContendBookMod& contendBookMod() { return module<ContendBookMod>(); }
