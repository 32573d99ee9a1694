#include "practice/Court.h"

#include "engine/DeviceClock.h"
#include "engine/jsonFile.h"
#include "modules/player/item/resources.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>
#include <cstdlib>

namespace {
bool isList(const Value& value) { return value[1] && value[value.size()]; }

void addTo(const Value& known, const Value& more) {
    for (auto [key, value] : more.fields())
        if (!value.isTable() || !known[key].isTable()) known.set(key, value);
        else if (isList(value) && (known[key].size() == 0 || isList(known[key])))
            known.set(key, joined({known[key], value}));
        else addTo(known[key], value);
}

std::optional<std::string> timeOf(const std::string& text, std::int64_t now) {
    constexpr std::int64_t day = 86400;
    const std::string from = text.substr(0, text.find_first_of("+- "));
    const std::int64_t offset = text[from.size()] == ' ' ? 0 : std::atoll(text.c_str() + from.size());
    if (from == "now") return secToDate(now + offset);
    if (from == "today") return secToDate(now + offset * day, text.substr(text.find(' ') + 1));
    return std::nullopt;
}

void fixTimes(const Value& table, std::int64_t now) {
    for (auto [key, value] : table.fields())
        if (value.isTable()) fixTimes(value, now);
        else if (const auto time = timeOf(value.text(), now)) table.set(key, *time);
}
}

Court::Court() {
    auto entries = files::list(Folder::practice);
    std::ranges::sort(entries, {}, &files::Entry::name);
    for (const files::Entry& file : entries) addTo(known, readJson(Folder::practice, file.name));
    fixTimes(known, now());
}

std::int64_t Court::now() { return deviceSeconds(); }

Value Court::fixedReply(int action) const {
    const Value reply = known[action] ? known[action].copy() : Value{{"Stat", 0}};
    if (reply["SysTime"]) reply.set("SysTime", secToDate(now()));
    return reply;
}

std::int64_t Court::count(const Value& itemType, const Value& itemId) const {
    if (const char* resource = resourceOf(itemType)) return block("TbResources")[resource].integer();
    return findRecord(block("TbItem"), {{"ItemType", itemType}, {"ItemId", itemId}})["Count"].integer();
}

Value Court::give(const Value& awards) const {
    const Value given = Value::table();
    for (const Value& row : awards.items()) {
        const Value award =
            row["ItemType"] ? row.copy() : Value{{"ItemType", row[1]}, {"ItemId", row[2]}, {"Count", row[3]}};
        add(award["ItemType"], award["ItemId"], award["Count"].integer());
        given.push(award);
    }
    return given;
}

std::optional<std::int64_t> Court::take(const Value& itemType, const Value& itemId, std::int64_t amount) const {
    if (count(itemType, itemId) < amount) return std::nullopt;
    return add(itemType, itemId, -amount);
}

std::int64_t Court::add(const Value& itemType, const Value& itemId, std::int64_t amount) const {
    if (const char* resource = resourceOf(itemType)) return block("TbResources").add(resource, amount).integer();
    const Value items = block("TbItem");
    Value item = findRecord(items, {{"ItemType", itemType}, {"ItemId", itemId}});
    if (!item) items.push(item = {{"ItemType", itemType}, {"ItemId", itemId}, {"IsTimeLimit", 0}});
    return item.add("Count", amount).integer();
}
