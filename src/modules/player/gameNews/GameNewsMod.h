// The gazette: a paper that the server publishes issue by issue. Its news open as short stories, and some of these end
// with a choice.
#pragma once
#include "modules/Module.h"

class GameNewsMod : public Module {
public:
    void openNewsDialog();
    void turnPage(int step);
    void browseNewsDetail(int page, const Value& officialGazetteId, const Value& newsId);    // opens the story
    // Whether the main screen shows the entrance, and whether with a badge, is told by events.
    void checkGameNewsEntrance(Reply done = {}, Callback<> failed = {});

    void getGameNewsPageData(int page, Callback<> done);
    void getGameNewsDetail(const Value& officialGazetteId, const Value& newsId, Reply done);
    void selectNewsPoltBranch(const Value& officialGazetteId, const Value& newsId, int choice, Reply done);

    struct ScenePage {
        int curPage = 0, lastPage = 0, secondLastPage = 0;    // shown now and before
        int maxPage = 0;                                      // the first is 0
        std::string thisTime;    // when the gazette was opened: its pages are those of then
    };
    const ScenePage& getScenePage() const { return login.position; }
    void setCurPage(int page);
    int getCurPage() const { return login.position.curPage; }
    int getLastPage() const { return login.position.lastPage; }
    int getSecondLastPage() const { return login.position.secondLastPage; }
    int getMinPage() const { return 0; }
    int getMaxPage() const { return login.position.maxPage; }
    const std::string& getThisTime() const { return login.position.thisTime; }
    void clean();    // forgets the place and the pages, when the gazette closes

    // What is loaded
    Value getSinglePageData(int page) const;    // {OfficialGazetteDict, HeadlineNewsDict, OtherNewSList}
    Value getNewsData(const Value& officialGazetteId, const Value& newsId) const;
    bool checkPageContentUnexpired(int page) const;
    bool checkNewsContentRead(const Value& officialGazetteId, const Value& newsId) const;

private:
    struct Login {
        ScenePage position;
        std::map<int, Value> pages;
    };
    void init() override { clean(); }
    void ask(int action, const Value& fields, Reply agreed);

    Login login;
    Life visit;    // a page that comes after it is not shown in the next
};

inline GameNewsMod& gameNewsMod() { return module<GameNewsMod>(); }
