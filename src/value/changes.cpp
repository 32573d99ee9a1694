// Writing into a table, and copying one.
#include "value/storage.h"

#include <climits>
#include <utility>

using namespace storage;

// Gives the table that is to be changed, or null once the misuse is told. Call it before the first
// change: the exchange marks the table with the watch's number, so a watch copies each table once,
// while it still holds its old content.
Value::Table* Value::toWrite(const char* what) const {
    Table* table = tableOf();
    if (!table) onMisuse(what);
    else if (watch && std::exchange(table->knownTo, watchNumber) != watchNumber) watch->noteBefore(*this);
    return table;
}

void Value::set(Key key, Value value) const {
    if (toWrite("set() on a Value that is no table")) put(Packed(key), std::move(value), false);
}

// A position right after the last makes a list longer. An empty table becomes one only if `growList`: set(1, x) on it may
// as well begin a table by ids.
void Value::put(const Packed& key, Value value, bool growList) const {
    // Relies on toWrite() having been asked before, as the table is not tested here.
    Table& table = *tableOf();
    if (key.namesNothing()) return onMisuse("a field named by none");
    // `value` takes the old one along, which so ends when all is in place.
    if (Value* item = table.item(key)) {
        table.exchange(*item, value);
        return;
    }
    if (Field* field = table.field(key)) {
        // Setting none removes the field. What drop() gives goes into `value`, so that it too ends
        // only on return.
        if (value.isNone()) value = table.drop(*field);
        else table.exchange(field->value, value);
        return;
    }
    if (value.isNone()) return;
    // With three items, key 4 makes the list longer, while key 5 becomes a field.
    bool next = key.high == tagged(Tag::integer) && key.low == table.list.size() + 1;
    if (next && (growList || !table.list.empty())) table.list.push_back(std::move(value));
    else table.append(key.value(), std::move(value));
}

Value Value::add(Key key, Value amount) const {
    Value old = (*this)[key];
    // One broken number makes the sum broken: 2 + 0.5 gives 2.5. Otherwise it stays an integer,
    // which keeps large amounts exact.
    bool broken = old.tag() == Tag::number || amount.tag() == Tag::number;
    Value sum = broken ? Value(old.number() + amount.number()) : Value(old.integer() + amount.integer());
    set(key, sum);
    return sum;
}

// Whatever stands there and is no table gives way to a new one.
Value Value::make(Key key) const {
    Value found = (*this)[key];
    if (!found.isTable()) set(key, found = table());
    return found;
}

// insert() clamps the position, so the largest one means the end.
void Value::push(Value item) const { insert(INT_MAX, std::move(item)); }

void Value::insert(int position, Value item) const {
    Table* table = toWrite("push() or insert() on a Value that is no table");
    if (!table) return;
    std::size_t size = table->list.size();
    // A field with the id that the longer list would reach, such as 3 beside two items, would have
    // its number taken by an item.
    if (!table->fields.empty() && table->field(Packed(std::int64_t(size + 1))))
        return onMisuse("push() or insert() on a table by ids");
    table->holes += item.isNone();
    // Positions count from 1 and are clamped: with three items, 0 puts the new one first and 9
    // puts it last.
    table->list.insert(
        table->list.begin() + std::clamp<std::ptrdiff_t>(position - 1, 0, std::ptrdiff_t(size)), std::move(item));
}

Value Value::remove(Key key) const {
    Table* table = toWrite("remove() on a Value that is no table");
    if (!table) return {};
    Packed packed(key);
    if (Value* item = table->item(packed)) {
        Value old = std::move(*item);
        table->holes -= old.isNone();
        // Later items move down by one, so the positions behind this one change.
        table->list.erase(table->list.begin() + (item - table->list.data()));
        return old;
    }
    Field* field = table->field(packed);
    return field ? table->drop(*field) : Value();
}

int Value::removeMatching(bool (*test)(void*, const Field&), void* context) const {
    std::vector<Value> keys;    // first ask about all, then remove: the test may read the table
    for (Field field : fields())
        if (test(context, field)) keys.push_back(std::move(field.key));
    // From the back, as removing an item moves the later ones: with keys 2 and 3, taking 2 first
    // would make 3 name the former fourth.
    for (std::size_t i = keys.size(); i-- > 0;) remove(keys[i]);
    return int(keys.size());
}

void Value::sortList(bool (*less)(void*, const Value&, const Value&), void* context) const {
    Table* table = toWrite("sort() on a Value that is no table");
    if (!table) return;
    std::vector<Value> sorted = table->list;    // the comparison may read the table; a poor one does no harm
    std::stable_sort(sorted.begin(), sorted.end(), [&](const Value& a, const Value& b) { return less(context, a, b); });
    table->list = std::move(sorted);
    table->countHoles();
}

void Value::clear() const {
    Table* table = toWrite("clear() on a Value that is no table");
    if (!table) return;
    std::vector<Value> list = std::move(table->list);    // ended after the table is empty
    std::vector<Field> fields = std::move(table->fields);
    table->list.clear();
    table->fields.clear();
    table->index.clear();
    table->removed = table->holes = 0;
}

void Value::merge(const Value& from) const {
    if (!toWrite("merge() into a Value that is no table")) return;
    for (std::uint32_t at = 0; from.settle(at, true); at++) {
        Field field = from.entry(at);
        // Growing is allowed here, so a list merged into an empty table is a list again. Tables
        // inside go in as they are, without copy().
        put(Packed(field.key), std::move(field.value), true);
    }
}

void Value::mergeDeep(const Value& from) const {
    if (!toWrite("mergeDeep() into a Value that is no table") || *this == from) return;
    for (std::uint32_t at = 0; from.settle(at, true); at++) {
        Field field = from.entry(at);
        Value mine = (*this)[field.key];
        Table* theirs = field.value.tableOf();
        // Goes deeper only where theirs has fields and no list. {a: {x: 1}} with {a: {y: 2}} gives
        // {a: {x: 1, y: 2}}, but with {a: [5]} it gives {a: [5]}, as a list replaces the old value
        // whole.
        if (mine.isTable() && theirs && theirs->list.empty() && !theirs->fields.empty()) mine.mergeDeep(field.value);
        else put(Packed(field.key), field.value.copy(), true);
    }
}

// Copies inner tables too, each by a further call. The depth is counted per thread, and a table
// beyond the limit comes out as none.
Value Value::copy() const {
    Table* from = tableOf();
    if (!from) return *this;
    static thread_local int depth = 0;
    if (depth == maxDepth) {
        onMisuse("copy() of a table that is too deep, or holds itself");
        return {};
    }
    depth++;
    Value made = table();
    Table* to = made.tableOf();
    to->list.reserve(from->list.size());
    for (const Value& item : from->list) to->list.push_back(item.copy());
    // Dropped fields leave entries without a key, which `removed` counts and the loop skips.
    to->fields.reserve(from->fields.size() - from->removed);
    for (const Field& field : from->fields)
        if (!field.key.isNone()) to->append(field.key, field.value.copy());
    to->isRecord = from->isRecord;
    // Counted anew, since an item that was too deep has become none.
    to->countHoles();
    depth--;
    return made;
}

long Value::liveTables() noexcept { return tables; }
