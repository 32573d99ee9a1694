#pragma once
#include "value/value.h"

#include <initializer_list>

namespace chat {
// Who has opened which packet or box, by its guid. A guid without a list is one that nothing is known about.
class ReceiptLists {
public:
    Value of(const Value& guid) const { return lists[guid.text()]; }
    Value all() const { return lists; }
    Value missing(const Value& guids) const;

    void open(const Value& guid);    // an empty list, unless it has one
    // A shorter list than the one that is held is older and changes nothing, and neither does none.
    void set(const Value& guid, const Value& receipts);
    // To a list that is known, unless a receipt there agrees with it in all these fields.
    bool add(const Value& guid, const Value& receipt, std::initializer_list<const char*> identity = {"NickName"});
    // What a query has brought, by guid. From now on all that were asked for are known; their lists are the result.
    Value take(const Value& guids, const Value& answered);

    void announce(const char* event, const Value& guid = {}) const;    // with all lists

private:
    Value lists = Value::table();
};
}
