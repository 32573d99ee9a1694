/*
 * Shows the gazette and keeps the pages it has loaded. Opening fixes the time that later page
 * requests carry, loads page 0 and then shows the dialog; turning loads a page before it becomes
 * the current one. Most requests pass through ask, which reports a closed gazette. The loaded news
 * records are also where a story's read mark is set.
 */
#include "modules/player/gameNews/GameNewsMod.h"

#include "configs/CfgManager.h"
#include "modules/player/gameNews/newsStory.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/SceneManager.h"
#include "tools/random.h"
#include "tools/text.h"
#include "tools/time.h"
#include "value/lists.h"

void GameNewsMod::openNewsDialog() {
    const Value limit = dataMod().getEnvCfg("OfficialGazetteLvLimit");
    if (roleMod().getRoleInfo("RoleLv").integer() < limit.integer()) {
        const Value tip = cfgManager().contents("GAME_NEWS")["ENTRANCE_LV_LIMIT"];
        return toast(extraStringGsub(tip, {{"#{lv}#", roleMod().getRoleLvName(limit)}}));
    }
    // Must be set before the first request, which sends it along.
    login.position.thisTime = secToDate(dataMod().getNowTime());
    getGameNewsPageData(0, [this] {
        setCurPage(0);
        sceneManager().showOverlay("gameNews.newsDialog");
    });
}

void GameNewsMod::turnPage(int step) {
    const int page = login.position.curPage + step;
    // Pages run from 0 to maxPage, so a step beyond either end is ignored without a request.
    if (page < 0 || page > login.position.maxPage) return;
    getGameNewsPageData(page, [=, this] {
        setCurPage(page);
        eventManager().dispatchEvent("game_news_turning_page");
    });
}

// Renewing visit cuts off page replies still on their way, which would otherwise fill the cleared
// state again.
void GameNewsMod::clean() {
    login = {};
    visit.renew();
}

void GameNewsMod::setCurPage(int page) {
    ScenePage& position = login.position;
    // Shifts the history by one: with current page 2 and last page 1, going to 3 leaves 3, 2 and 1
    // as current, last and second last.
    position.secondLastPage = std::exchange(position.lastPage, std::exchange(position.curPage, page));
}

void GameNewsMod::browseNewsDetail(int page, const Value& officialGazetteId, const Value& newsId) {
    getGameNewsDetail(officialGazetteId, newsId, [=](const Value& reply) {
        sceneManager().showOverlay(
            "gameNews.newsPoltDialog", {{"page", page}, {"officialGazetteId", officialGazetteId}, {"newsId", newsId},
                                           {"tPolt", newsStory(reply, randomNumber(1, 2) == 2)},
                                           {"bgPath", getBgImgPath(reply["MainStoryList"][1]["BackgroundId"])}});
    });
}

// The entrance is shown or hidden even when the reply is a refusal, but the red dot changes only
// on success. A refusal and a failed request both end in failed.
void GameNewsMod::checkGameNewsEntrance(Reply done, Callback<> failed) {
    const auto answered = [=](const Value& reply) {
        const bool isShown = reply["ServerStatus"] == 1, isRed = reply["IsShowRedDot"] == 1;
        eventManager().dispatchEvent(isShown ? "game_news_entrance_show" : "game_news_entrance_hide");
        if (reply["Stat"] != 0) return failed();
        eventManager().dispatchEvent(isRed ? "game_news_entrance_red_show" : "game_news_entrance_red_false");
        done(reply);
    };
    netProtocol().action(17801, {{"notLoading", true}}, answered, failed);
}

// The server may have closed the gazette, which counts more than the reason of a refusal.
void GameNewsMod::ask(int action, const Value& fields, Reply agreed) {
    const auto answered = [=](const Value& reply) {
        // Only an explicit 0 counts as closed; a reply without the field does not.
        const bool isClosed = reply["ServerStatus"] == 0;
        if (isClosed) {
            toast("GAME_NEWS", "GAME_NEWS_ALL_CLOSE_TIP");
            eventManager().dispatchEvent("game_news_all_close");
        }
        // A refusal from a closed gazette shows no second message, as the closing tip has been
        // given already.
        if (reply["Stat"] == 0) agreed(reply);
        else if (!isClosed) toast(reply["Info"].text());
    };
    netProtocol().action(action, fields, life.whileAlive(answered));
}

// Stores the page before calling done, so done can read it. The other news are sorted by OrderNum
// first.
void GameNewsMod::getGameNewsPageData(int page, Callback<> done) {
    const auto take = [=, this](const Value& reply) {
        const Value others = tableOr(reply["OtherNewSList"]);
        sortBy(others, [](const Value& news) { return news["OrderNum"].integer(); });
        login.pages[page] = {{"OfficialGazetteDict", reply["OfficialGazetteDict"]},
            {"HeadlineNewsDict", reply["HeadlineNewsDict"]}, {"OtherNewSList", others}};
        // Pages count from 0, so a Count of 5 gives maxPage 4. Without a count the old limit
        // stays.
        if (const Value count = reply["Count"])
            login.position.maxPage = count.within(0, std::numeric_limits<int>::max()) - 1;
        done();
    };
    ask(17802, {{"Page", page}, {"CurTime", login.position.thisTime}}, visit.whileAlive(take));
}

void GameNewsMod::getGameNewsDetail(const Value& officialGazetteId, const Value& newsId, Reply done) {
    ask(17803, {{"OfficialGazetteId", officialGazetteId}, {"NewsId", newsId}}, done);
}

// The same handler takes agreement and refusal, because a refused choice can still mark the story
// as read. Awards are saved only when Stat is 0, and done gets both kinds of reply, so the caller
// must look at Stat.
void GameNewsMod::selectNewsPoltBranch(const Value& officialGazetteId, const Value& newsId, int choice, Reply done) {
    const auto answered = [=, this](const Value& reply) {
        if (!reply) return;    // none came
        if (reply["IsNeedMark"] == 1) {
            // Changes the loaded record, so checkNewsContentRead is true without loading the page
            // again. A story on no loaded page is skipped.
            if (const Value news = getNewsData(officialGazetteId, newsId)) news.set("IsReceive", 1);
            eventManager().dispatchEvent("game_news_update_award_status");
        }
        if (reply["Stat"] == 0) itemMod().saveAwardList(reply["AwardList"]);
        done(reply);
    };
    send(17804, {{"OfficialGazetteId", officialGazetteId}, {"NewsId", newsId}, {"Choose", choice}}, answered, answered);
}

Value GameNewsMod::getSinglePageData(int page) const {
    const auto found = login.pages.find(page);
    return found == login.pages.end() ? Value() : found->second;
}

// Searches only pages loaded so far, and a news id only within its own gazette, the headline
// before the others. It returns the stored record, or an empty value if there is none.
Value GameNewsMod::getNewsData(const Value& officialGazetteId, const Value& newsId) const {
    for (const auto& [number, page] : login.pages) {
        if (!isSameId(page["OfficialGazetteDict"]["OfficialGazetteId"], officialGazetteId)) continue;
        if (isSameId(page["HeadlineNewsDict"]["NewsId"], newsId)) return page["HeadlineNewsDict"];
        for (Value news : page["OtherNewSList"].items())
            if (isSameId(news["NewsId"], newsId)) return news;
    }
    return {};
}

// A page that was not loaded counts as expired.
bool GameNewsMod::checkPageContentUnexpired(int page) const {
    return getSinglePageData(page)["OfficialGazetteDict"]["OnTime"] == 1;
}

// News that is not on a loaded page counts as unread.
bool GameNewsMod::checkNewsContentRead(const Value& officialGazetteId, const Value& newsId) const {
    return getNewsData(officialGazetteId, newsId)["IsReceive"] == 1;
}
