/*
 * Sorts the player's heirs by their way to marriage and fetches, page by page, the unmarried and
 * the married ones that the server lists. Both paged requests go the same way: they ask for the
 * page after the last one taken, and takePage adds the reply to the very table that was current
 * when the request went out. If a new table has taken its place meanwhile, the reply is dropped.
 * dropRow and changeRow keep the unmarried list in step with what later replies say of an heir.
 */
#include "modules/family/prince/PrinceMarryMod.h"

#include "modules/family/prince/PrinceMod.h"

namespace {
Value emptyPages() { return {{"page", 0}, {"list", Value::table()}, {"allCount", 0}}; }

std::int64_t nextPage(const Value& pages) { return pages["page"].integer() + 1; }

// A page counts only once it has come, so one that is lost is asked for again, and one asked for twice is listed once.
void takePage(const Value& pages, const Value& page, const Value& reply, Key name, int limit) {
    // With page 2 taken, the reply for page 3 passes, since 2 is 3 - 1. A second reply for page 3
    // then finds page 3 and is ignored.
    if (pages["page"] != page.integer() - 1) return;
    if (const Value count = reply["AllCount"]) pages.set("allCount", count);
    const Value rows = reply[name];
    for (Value row : rows.items()) pages["list"].push(row);
    // A page that is not full is the last one: of 11 asked for, 10 rows end the list, while 11
    // lead to one more request, which may come back empty and end it then.
    pages.set("page", rows.size() < limit ? Value("noMore") : page);
}

Value inStage(int stage) { return filtered(princeMod().getTbPrince(), {{"Stage", stage}}); }
}

Value PrinceMarryMod::getNeedSeekMateList() const { return inStage(PrinceMod::student); }

Value PrinceMarryMod::getSeekingMateList() const {
    const Value princes = inStage(PrinceMod::seekingMate);
    sortBy(princes, [](const Value& prince) { return -PrinceMod::getPrinceTotalAtt(prince["Attribute"]); });
    return princes;
}

Value PrinceMarryMod::getMarryList() const {
    const Value princes = inStage(PrinceMod::married), found = Value::table();
    for (Value prince : princes.items())
        if (prince["MateId"]) found.push(prince);
    return found;
}

bool PrinceMarryMod::isSeekMate(const Value& prince) { return prince["Stage"] == PrinceMod::seekingMate; }

// A missing title counts as 1. Title 4 needs item 2 on either side, while title 7 needs item 4
// here and 5 across servers. The check before a request and the new count after it both take the
// id from here, so they speak of the same item.
int PrinceMarryMod::judgeMarryNeedItemId(const Value& prince, bool cross) {
    const std::int64_t title = prince["Title"].integer(1);
    if (title < 3) return 1;
    if (title < 5) return 2;
    if (title < 7) return 3;
    return cross ? 5 : 4;
}

Value PrinceMarryMod::getTbNotMarryPrinceData() {
    if (!login.unmarried) {
        login.unmarried = emptyPages();
        // A new list starts with the last classifyInfo that held anything, because a reply may
        // come without one.
        login.unmarried.set("classifyInfo", kept->classifyInfo);
    }
    return login.unmarried;
}

void PrinceMarryMod::getNotMarryList(Reply done, const Value& mode, bool cross, bool keepSort) {
    constexpr int limit = 11;
    if (cross) setSortMarrySettings(7, 2);
    // A switch between this server and the others empties the list even in cached mode, so rows of
    // both kinds never mix in one table.
    const bool isOther = cross != kept->isCross;
    if (mode == firstPage || isOther) login.unmarried = {};
    kept->isCross = cross;
    const Value pages = getTbNotMarryPrinceData();
    if ((mode == cached && !isOther) || pages["page"] == "noMore") return done(pages);
    // Without a mode the filter stays as it is, since the next page has to continue the rows
    // already listed.
    if (!cross && mode && !keepSort) setSortMarrySettings(0, 2);
    const Value fields{{"Page", nextPage(pages)}, {"Limit", limit}, {"NeedClassify", cross ? 0 : 1}};
    fields.merge(login.sort);
    const auto came = [=, this](const Value& reply, const Value& sent) {
        if (pages != login.unmarried) return;    // the list has begun anew
        takePage(pages, sent["Page"], reply, "NotMerryPrinceList", limit);
        if (const Value info = reply["ClassifyInfo"]; info.size() > 0) {
            kept->classifyInfo = info;
            pages.set("classifyInfo", info);
        }
        done(pages);
    };
    send(13702, fields, came);
}

void PrinceMarryMod::getMarriedList(Reply done, bool reset) {
    constexpr int limit = 30;
    // This list lives in kept, which init() leaves alone. Once it is complete, callers get it
    // without a request until they ask for a reset.
    if (reset || !kept->married) kept->married = emptyPages();
    const Value pages = kept->married;
    if (pages["page"] == "noMore") return done(pages);
    const auto came = [=, this](const Value& reply, const Value& sent) {
        if (pages != kept->married) return;
        takePage(pages, sent["Page"], reply, "MarriedList", limit);
        done(pages);
    };
    send(13708, {{"Page", nextPage(pages)}, {"Limit", limit}}, came);
}

void PrinceMarryMod::getPrinceMarryList(Reply done) {
    send(13714, {}, [=](const Value& reply) {
        // An empty flow list never reaches done, so a caller must not wait for it.
        if (reply["MarryFlowList"].size() > 0) done(reply);
    });
}

void PrinceMarryMod::dropRow(const Value& princeId) {
    const Value pages = getTbNotMarryPrinceData();
    const int at = positionOf(pages["list"], {{"Id", princeId}});
    // Positions count from 1, and 0 means that the heir is not listed. Then allCount must stay as
    // it is too.
    if (at == 0) return;
    pages["list"].remove(at);
    pages.add("allCount", -1);
}

// The heir's row, and the stage of the heir's own record
void PrinceMarryMod::changeRow(const Value& princeId, const Value& changes) {
    if (const Value row = findRecord(getTbNotMarryPrinceData()["list"], {{"Id", princeId}})) row.merge(changes);
    const std::int64_t stage = changes["Stage"].integer();
    const Value prince = princeMod().getPrinceInfo(princeId);
    // Changes without a stage read as 0, and the server also uses stages beyond marriage, such as
    // 10. Neither may get into the heir's own record, which takes just 4 to 6 here.
    if (prince && stage >= PrinceMod::student && stage <= PrinceMod::married) prince.set("Stage", stage);
}
