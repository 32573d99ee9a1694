/*
 * Opens pages as full screens, boxes or named scenes, and ties what follows a page to its end.
 * `open` and `openBox` make a popup and leave the rest to `fill`, which sets the close listener,
 * watches for a change of scene and starts the view; `PageScene` does the like for a registered
 * name. A page that comes too late is cleaned up and followed up without being shown. The registry
 * of names also lets a page be asked for news while it is closed.
 */
#include "scene/page/Page.h"

#include "engine/display/Errand.h"
#include "engine/display/Stage.h"
#include "event/EventManager.h"
#include "log/log.h"
#include "scene/Scene.h"
#include "scene/SceneManager.h"
#include "scene/page/news.h"
#include "scene/page/view/PageView.h"
#include "ui/GameUi.h"
#include "ui/widgets/FullScreen.h"

namespace page {
namespace {
// Filled before `main` begins, and not changed any more.
std::map<std::string, std::function<Page(const Value&)>>& registeredPages() {
    // Made on first use, so registering works in whatever order the files' static objects are
    // constructed.
    static std::map<std::string, std::function<Page(const Value&)>> pages;
    return pages;
}

// What follows a page, and what it holds until then.
Callback<> whatFollows(Page& page) {
    // Moves both members out of the page, so it may be called once for each. `holds` isn't used
    // inside; being captured keeps it alive as long as the callback.
    return [closed = std::move(page.closed), holds = std::move(page.holds)] { closed(); };
}

// For a page that comes too late to be opened.
void forgo(Page page) {
    guarded("page", [&] { page.cleanUp(); });
    whatFollows(page)();
}

Handle fill(const std::shared_ptr<Popup>& popup, Group& inside, PageView::SetHeight setBoxHeight, Page page) {
    // A handle doesn't own the popup. The popup keeps the listener below, and an owning pointer in
    // there would keep the popup alive for good.
    const Handle handle{popup};
    // Must come before the page is moved into the view below, since it takes members out of it.
    popup->closeListener = whatFollows(page);
    // A scene that is being built may open it, and tells of itself afterwards.
    const auto onScene = std::make_shared<Listener>([handle, over = sceneManager().current()](const Value& scene) {
        if (scene["curScene"] != over) handle.close();
    });
    eventManager().addEventListener("__scene", *onScene);
    popup->keep(onScene);
    openView<PageView>(inside, std::move(setBoxHeight), std::move(page), [handle] { handle.close(); })->start();
    return handle;
}

class PageScene : public Scene {
public:
    PageScene(const std::string& name, Page page, const Callback<>& listener)
        : isOverlay(sceneManager().current() != name) {
        if (isOverlay) stage().root()->insert(group());    // it may be asked for in a box
        sequel = [closed = whatFollows(page), listener] {
            closed();
            listener();
        };
        const Callback<> leaveNow = whileOpen([this] { leave(); });
        Callback<> back = leaveNow;
        // The question is put only on the player's way back, by the screen's button or the back
        // key. The view itself gets `leaveNow` and closes without asking.
        if (page.beforeLeaving) back = [ask = page.beforeLeaving, leaveNow] { ask(leaveNow); };
        stackPopup().takeBackKey(group(), back);
        const auto screen = group()->add<FullScreen>(page.title, back);
        openView<PageView>(*screen, PageView::fillsScreen, std::move(page), leaveNow, name)->start();
    }

private:
    void leave() {
        const Callback<> next = std::move(sequel);    // this scene is gone in a moment
        // Read now for the same reason: after the overlay is hidden no member may be touched.
        const bool goesBack = !isOverlay;
        sceneManager().hideOverlay();
        if (goesBack) sceneManager().back();
        // Comes last, so that what it opens lies over the scene returned to.
        next();
    }

    const bool isOverlay;
    Callback<> sequel;
};

void addScene(const std::string& name, std::function<Page(const Value&)> make) {
    // Copies `make`, which is moved into the scene's factory right after, so the two statements
    // can't be swapped.
    registeredPages().emplace(name, make);
    scenes::add(name,
        [name, make = std::move(make)](const Value& params, const Callback<>& listener) -> std::shared_ptr<Scene> {
            // No scene is made, but the caller is still owed its answer: `closed` runs first and
            // then the listener, as when a shown page is left.
            if (Errand::isLate()) return forgo(make(params)), listener(), nullptr;
            return openView<PageScene>(name, make(params), listener);
        });
}
}

bool Handle::isOpen() const {
    const auto popup = shown.lock();
    return popup && !popup->isRemoved();
}

void Handle::close() const {
    if (const auto popup = shown.lock()) popup->closePopup();
}

Handle open(Page page) {
    if (Errand::isLate()) return forgo(std::move(page)), Handle();
    const auto popup = stackPopup().newPopup();
    const auto screen = popup->add<FullScreen>(page.title, [handle = Handle{popup}] { handle.close(); });
    stage().root()->insert(popup);
    return fill(popup, *screen, PageView::fillsScreen, std::move(page));
}

Handle openBox(Page page) {
    // Several tabs need the full screen. A late page goes that way too, since `open` deals with
    // it.
    if (page.tabs.size() > 1 || Errand::isLate()) return open(std::move(page));
    const auto box = gameUi().createPopupBoxBg({.title = page.title,
        .width = PageView::boxSize.width,
        .height = PageView::boxSize.height,
        .useStackPopup = true});
    // The box owns the view that holds this function, so a plain pointer is used where a shared
    // one would make a cycle.
    return fill(
        box, *box->content(), [box = box.get()](float height) { box->setHeight(height); }, std::move(page));
}

PageName::PageName(const char* name, Page (*make)()) {
    addScene(name, [make](const Value&) { return make(); });
}

PageName::PageName(const char* name, Page (*make)(const Value&)) { addScene(name, make); }

bool hasNews(const std::vector<Tab>& tabs) {
    return std::ranges::any_of(tabs, [](const Tab& tab) {
        // A dot counts only on a tab that is shown and not locked, an empty reason meaning
        // unlocked. The tab's own test is run last.
        return tab.hasDot && (!tab.isShown || tab.isShown()) && (!tab.locked || tab.locked().empty()) && tab.hasDot();
    });
}

bool hasNewsAt(const char* registeredPage) {
    const auto found = registeredPages().find(registeredPage);
    // Builds the page with empty parameters just to ask its tabs, so making a page must not have
    // effects of its own. An unknown name counts as no news.
    return found != registeredPages().end() && hasNews(found->second({}).tabs);
}
}
