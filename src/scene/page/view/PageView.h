// A page at work inside its frame: it chooses tabs, fetches, carries out taps and redraws.
#pragma once
#include "net/OneRequest.h"
#include "scene/page/Page.h"
#include "scene/page/SpendingPause.h"
#include "scene/page/view/TabDots.h"
#include "ui/widgets/View.h"

class Button;

namespace page {
class SheetView;
class TabColumn;

class PageView : public View {
public:
    // The largest box. It begins low, and grows to what the page turns out to need.
    static constexpr Size boxSize{800, 548};
    static constexpr float lowestBox = 200;
    using SetHeight = Callback<float>;
    inline static const SetHeight fillsScreen;

    // `setBoxHeight` is that of a box around the page. `closeFrame` takes the frame away, and the page with it.
    // A registered page has a name.
    PageView(Group& parent, SetHeight setBoxHeight, Page described, Callback<> closeFrame, std::string name = {});
    void start();

private:
    void closed() override;
    void addFrame();
    void listen();
    void leaveSoon();

    void tapTab(std::size_t index);
    void choose(std::size_t index);
    void load();
    void fetchPage();
    bool isPageComing() const { return isForPage && fetching.isOpen(); }
    void fetch(const Deed& deed, Callback<Value> arrived);
    void start(const Deed& deed, Done::Tell take);
    void fetchAgain();
    void fetchWith(const Done::Choose& choose);
    void fetchAnew();
    Value whatItStandsFor() const;
    void press(const Action& action);
    void agree(const Action& action);
    void run(const Deed& deed);

    void passFrame();
    void redraw();
    void draw(bool hasChanged);
    void drawAgain();
    void showChatButton();
    void growBox();
    std::shared_ptr<Contents> written(const Tab& tab, const Value& reply) const;

    Page page;
    const SetHeight setBoxHeight;
    const Callback<> leave;
    const std::string name;
    Bounds sheetBox;
    std::shared_ptr<Button> chat;
    std::shared_ptr<TabColumn> column;
    std::shared_ptr<SheetView> sheet;
    std::size_t chosen = 0;

    bool hasPage = false, hasTab = false;    // what their `fetch` brings has come
    Value pageReply, tabReply;
    TabDots dots;
    Value askedFor;    // what the page stood for when it was last asked for: nobody asks twice for the same
    Value heldFor;     // what the last answer to its `fetch` stands for; none while a newer one is wanted
    bool isForPage = false, isAnew = false;    // what is fetched: the page itself; a tab after all has grown old
    std::function<void()> takeBack;            // of what was chosen for the fetch that is waited for
    OneRequest acting{*group()}, fetching{*group()};
    Life wanted;                            // of the fetch that is waited for
    SpendingPause spending;                 // by taps that no question follows
    bool isStale = false, isOld = false;    // something has changed; or a second has passed
    bool wasWaiting = false, isLeaving = false;
};
}
