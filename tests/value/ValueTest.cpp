/*
 * Checks how Value reads, changes and writes JSON at its edges: nulls in lists and records,
 * numbers out of range, empty records, broken bytes and very large input. Most tests parse a text
 * and compare what comes back through size, integer, text or json.
 */
#include "ClientTest.h"
#include "value/lists.h"

namespace {
using ValueTest = ClientTest;

int walked(const Value& table) {
    int count = 0;
    for (const Value& item : table.items()) count += !item.isNone();
    return count;
}
}

TEST_F(ValueTest, SizeCountsWhatAWalkGivesHoweverNullsComeAndGo) {
    // Every change runs on a fresh parse of every text, since it alters the table in place even
    // through a const reference.
    const std::function<void(const Value&)> changes[] = {[](const Value&) {}, [](const Value& t) { t.set(1, 5); },
        [](const Value& t) { t.set(1, {}); }, [](const Value& t) { t.remove(1); }, [](const Value& t) { t.push({}); },
        [](const Value& t) { t.set("A", 1); }, [](const Value& t) { t.set("A", {}); },
        [](const Value& t) { t.clear(); }, [](const Value& t) { t.merge(Value::parse("[null, 2, null]")); }};
    for (const char* json : {"[null]", "[1, null, 3]", R"({"A": null, "B": 1})", R"({"A": 1, "A": null})"})
        for (const auto& change : changes) {
            const Value table = Value::parse(json);
            change(table);
            EXPECT_EQ(table.size(), walked(table)) << json << " became " << table.json();
            EXPECT_EQ(table.copy().size(), walked(table)) << json;
        }
    // Positions start at 1, and the null holds the first.
    EXPECT_EQ(positionOf(Value::parse(R"([null, {"Id": 4}])"), {{"Id", 4}}), 2) << "the others keep their positions";
}

TEST_F(ValueTest, NumbersFromOutsideStayInRangeAndIdsStayExact) {
    const Value read = Value::parse(R"([9223372036854775807, -1e300, "1e30", "nan", "inf", 12.7])");
    // Numbers too large stop at the bound on their side, also when given as text; "nan" and "inf"
    // become 0, and 12.7 loses its fraction.
    const std::int64_t expected[] = {largestInteger, -largestInteger, largestInteger, 0, 0, 12};
    for (int at = 1; at <= read.size(); at++) EXPECT_EQ(read[at].integer(), expected[at - 1]) << at;
    EXPECT_EQ(read[1].within(0, 100), 100);
    EXPECT_EQ(read[2].within(0, 100), 0);
    // A double would round this to 9223372036854775808.
    EXPECT_EQ(read[1].text(), "9223372036854775807");
    EXPECT_EQ(Value::parse(R"({"9223372036854775807": 1})")[read[1]], 1);
}

TEST_F(ValueTest, AnEmptyRecordStaysARecord) {
    EXPECT_EQ(Value::parse(R"({"A":{},"B":[]})").copy().json(), R"({"A":{},"B":[]})");
    EXPECT_EQ(Value::record({}).json(), "{}");
}

TEST_F(ValueTest, StrayBytesCostOnlyThemselves) {
    EXPECT_TRUE(same(Value::parse("[\"a\xA9\\n\xE6\x9C\", \"\\ud83d!\\ud83d\\ude00\", \"朕\"]"),
        R"(["a\ufffd\n\ufffd\ufffd", "\ufffd!😀", "朕"])"));
    EXPECT_EQ(Value("朕\xA9\"").json(), "\"朕\uFFFD\\\"\"");
}

TEST_F(ValueTest, AFloodOfEmptyRecordsIsNotRead) {
    std::string flood = "[";
    // The list is closed properly at the end, so only the number of records can cause the refusal.
    for (int i = 0; i < 1'000'000; i++) flood += "{},";
    Value::JsonError error;
    EXPECT_FALSE(Value::parse(flood + "{}]", &error));
    EXPECT_EQ(error.message, "too many records and lists");
}
