/*
 * Builds the login screen: the title page, a bar with the selected server above the enter button,
 * and a tabbed list of servers. The selection lives in loginMod, and showSelected copies it to the
 * screen when "login_selectServer" is heard. Two requests are answered later: one fills the tab of
 * recent servers, the other adds the notices. EntryScene hears the events that lead a known role
 * into the game, while "login_initRole" leads to the creation of one.
 */
#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "i18n/I18nUiManager.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/login/NoticeMod.h"
#include "modules/session/login/ServerListMod.h"
#include "runtime/Switches.h"
#include "scene/SceneManager.h"
#include "scene/SceneMusic.h"
#include "scene/login/EntryScene.h"
#include "scene/login/ServerPage.h"
#include "scene/login/notices.h"
#include "scene/login/titlePage.h"
#include "tools/lists.h"
#include "tools/text.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/fontUtils.h"
#include "value/lists.h"

namespace {
Value texts() { return cfgManager().contents("LOGIN"); }
float metric(const char* key, double otherwise) { return float(i18nUiManager()["LOGIN"][key].number(otherwise)); }

// Servers flagged isNeighbour are left out of the list as well as of the recent ones, since both
// start from here.
Value openServers() {
    return filter(
        loginMod().getData("routeData")["Root"]["servers"], [](const Value& server) { return !server["isNeighbour"]; });
}

// A server that was merged into another one is played there.
Value serversOf(const Value& recent, const Value& all) {
    const Value found = Value::table();
    for (const Value& entry : recent.items()) {
        const Value id = entry[2], server = serverListMod().getSingleServerData(all, id);
        // The lookup's result counts only if it bears the id asked for or names it in mergeIds, a
        // text that has to be parsed first.
        const bool isIt = isSameId(server["id"], id) || containsId(Value::parse(server["mergeIds"].text()), id);
        // Servers 3 and 4, both merged into 9, would otherwise list 9 twice; the first mention
        // keeps its place.
        if (isIt && !findRecord(found, {{"id", server["id"]}})) found.push(server);
    }
    return found;
}

std::shared_ptr<TabPage> pageOf(const Value& servers) {
    auto page = std::make_shared<ServerPage>(servers);
    page->setXY(180, 58);
    return page;
}

class LoginScene : public EntryScene {
public:
    LoginScene();

private:
    void addWayIn();
    void showSelected();
    void addServers();
    void showRecent(const Value& recent);
    void addNotices(const Value& notices);

    std::shared_ptr<Text> selected, warning;
    // Made by addServers; showRecent later replaces its page 1.
    std::shared_ptr<TabPanel> servers;
    bool hasChosen = false;    // the player, a server or to enter the one that was selected
};
const SceneName<LoginScene> name("scene.login.loginScene");
const SceneMusic music("scene.login.loginScene", 1);

LoginScene::LoginScene() {
    addTitlePage(*group());
    addWayIn();
    addServers();
    // showRecent writes into the tab panel, so addServers has to come before this request.
    serverListMod().getLastLoginServer({}, whileOpen([this](const Value& recent) { showRecent(recent); }));
    noticeMod().getGameNotice(whileOpen([this](const Value& notices) { addNotices(notices); }));
    hear("login_selectServer", [this](const Value&) {
        hasChosen = true;
        showSelected();
    });
    hear("login_initRole", [](const Value&) { sceneManager().goTo("scene.login.createRoleScene"); });
}

void LoginScene::addWayIn() {
    constexpr float left = 70, edge = 22;
    // The left edge stays at 70 whatever the scale: 1 gives a width of 380 about 260, 1.2 gives
    // 456 about 298.
    const float width = 380 * metric("FOR_BG_XSCALE", 1), middle = left + width / 2;
    group()->add<Panel>("panel_tip", width, 60.f)->setXY(middle, 442);
    auto label = group()->add<Text>(texts()["LAST_SERVER"].text(), TextStyle{.size = 18, .colour = Colour::quiet});
    label->setAnchor(0, 0.5f);
    label->setXY(left + edge, 442);
    selected = group()->add<Text>("", TextStyle{.colour = Colour::heading, .isBold = true});
    selected->setAnchor(1, 0.5f);
    selected->setXY(left + width - edge, 442);
    warning = group()->add<Text>(
        "", TextStyle{.size = 18, .colour = Colour::onPicture, .width = width, .outline = Colour::outline});
    warning->setXY(middle, 378);
    showSelected();
    const ButtonLook::Label enter{.text = texts()["ENTER"].text(), .size = 24, .width = width, .height = 64};
    const auto released = [this] {
        hasChosen = true;
        loginMod().handleLogin();
    };
    group()->add<Button>(ButtonLook{.label = enter, .onRelease = released})->setXY(middle, 512);
    const std::string version = extraStringGsub(texts()["VERSION"], {{"{version}", switches().SHOWVERSION}});
    group()
        ->add<Text>(version, TextStyle{.size = 16, .colour = Colour::quiet, .outline = Colour::outline})
        ->setXY(middle, 574);
}

void LoginScene::showSelected() {
    constexpr float widest = 210;
    const Value server = loginMod().getData("getServerInfo");
    selected->setText(server["name"].text());
    fontAdaptation(*selected, {widest, 0});
    // The empty text takes away the warning of a server selected before.
    warning->setText(server["isForPractice"] ? texts()["PRACTICE"].text() : "");
}

void LoginScene::addNotices(const Value& notices) {
    // The button holds the notices, so they can be read again after they were shown unasked below.
    const ButtonLook look{.label = {.text = texts()["NOTICE"].text()}, .glyph = "glyph_rule", .onRelease = [notices] {
                              showNotices(notices);
                          }};
    group()->add<Button>(look)->setXY(106, 60);
    showNotices(notices);
}

// Those of the player first, then all others from the newest on.
void LoginScene::addServers() {
    constexpr int mostPages = 5, smallestPage = 50;
    constexpr float width = 576, height = 494, tabEdges = 16;
    const Value all = openServers();
    // Rounded up, so that five pages hold them all: 620 servers give 124 a page, while 120 stay at
    // 50 and need three pages.
    const int pageSize = std::max(smallestPage, (all.size() + mostPages - 1) / mostPages);
    auto box = group()->add<Group>();
    box->setXY(514, 70);
    box->add<Panel>("box_paper", width, height)->setXY(width / 2, height / 2);
    box->add<Panel>("ribbon_title", 314.f, 60.f)->setXY(width / 2, 0);
    box->add<Text>(texts()["SERVER_LIST"].text(), TextStyle{.size = 24, .face = TextStyle::title})
        ->setXY(width / 2, -3);
    const Tab tab{
        .decTxt = texts()["RECENT"].text(), .width = metric("SORT_SEVER_LIST_WIDTH", 120) + tabEdges, .height = 60};
    TabStrip strip{.tabCfg = {tab}, .startX = 96, .startY = 88, .increaseY = 68};
    // Page 1 starts empty and keeps the place of the recent servers until showRecent fills it.
    std::vector<Value> pages{Value::table()};
    // Cut from the end, so a short page falls to the oldest: 120 servers give 71 to 120, 21 to 70
    // and 1 to 20.
    for (int last = all.size(); last > 0; last -= pageSize) {
        const int first = std::max(1, last - pageSize + 1);
        pages.push_back(Value::table());
        for (int i = last; i >= first; i--) pages.back().push(all[i]);
        strip.tabCfg.push_back(tab);
        strip.tabCfg.back().decTxt = std::to_string(first) + (first < last ? " – " + std::to_string(last) : "");
    }
    servers = newTabPanel().createTabPanel(strip);
    box->insert(servers);
    // The function takes its list by value, as `pages` is gone when this method returns. Pages
    // count from 1, the vector from 0.
    for (int i = 1; i <= int(pages.size()); i++)
        servers->addCreateFunc(i, [listed = pages[std::size_t(i - 1)]] { return pageOf(listed); });
    servers->showTabContent(2);
}

// The service that knows them may answer while the player is on his way into another server.
void LoginScene::showRecent(const Value& recent) {
    const Value own = serversOf(recent, openServers());
    if (own.size() == 0) return;
    // Page 1 is replaced even when the player has chosen already; just the selection and the open
    // tab are then left to him.
    servers->addPage(1, pageOf(own));
    if (hasChosen) return;
    serverListMod().selectServer(own[1]["id"]);    // where he was last
    servers->showTabContent(1);
}
}
