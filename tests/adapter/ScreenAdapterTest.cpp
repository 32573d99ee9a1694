/*
 * Checks the bars that cover the screen beside the content, and how children of the root and
 * scenes switch them on and off. Tests of the bars begin with `open`, which fixes the kind of
 * screen and the window size before the adapter objects are asked for. They then put something on
 * the stage, let time pass where needed and look at the bars. A window of 1336 by 640 leaves 100
 * points on either side of the content, which is 1136 wide. The last test is about the order of
 * the root's children and opens no window.
 */
#include "adapter/ScreenAdapter.h"

#include "ClientTest.h"
#include "adapter/AdapterGroup.h"
#include "engine/ApplicationEvents.h"
#include "engine/Window.h"
#include "engine/display/Pictures.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/systemEvent/SystemEventMod.h"
#include "runtime/Switches.h"
#include "scene/Scene.h"
#include "scene/SceneManager.h"
#include "ui/shown.h"
#include "ui/widgets/playground.h"

namespace {
class ScreenAdapterTest : public ClientTest {
protected:
    const std::shared_ptr<RootGroup> root = stage().root();

    void open(int width, int height, bool isTall = true) {
        // The results of the last two calls are dropped: they are made for their effect, and so
        // come after the switch and the window size.
        switches().IS_IPHONEX = isTall;
        window().open(Window::Kind::offscreen, width, height);
        adapterGroup();
        screenAdapter();
    }
    bool areBarsShown() { return adapterGroup().bars()[0]->isVisible; }
    DisplayPtr insert(float width, float height, RootGroup::Bars bars = RootGroup::Bars::bySize) {
        auto child = std::make_shared<Rect>(width, height);
        root->insert(child, 0, bars);
        // Bars may follow an insertion with a delay, so time passes here and callers can look at
        // them at once.
        passTime(2);
        return child;
    }
};

struct FullScene : Scene {
    FullScene() { fullScreen = true; }
};
struct SmallScene : Scene {};
// Larger than the screen of 1336 by 640, so its size gives no reason for bars.
struct WideScene : Scene {
    WideScene() { group()->add<Rect>(2000.f, 2000.f); }
};
const SceneName<FullScene> full("test.full");
const SceneName<SmallScene> small("test.small");
const SceneName<WideScene> wide("test.wide");
}

TEST_F(ScreenAdapterTest, BarsCoverTheScreenBesideTheContent) {
    const struct {
        int width, height;    // of the window, in which a pixel is a content point
        std::size_t bars;
        float left, top;    // where they end
    } cases[] = {
        {1136, 640, 2, -144, 0}, {1196, 640, 2, -71, 0}, {1136, 840, 4, -144, -101}, {1136, 680, 4, -144, -63}};
    for (const auto& [width, height, count, left, top] : cases) {
        // Ends what the case before has set up, so that this window size starts afresh.
        registry::endProcess();
        open(width, height, false);
        const auto& bars = adapterGroup().bars();
        ASSERT_EQ(bars.size(), count);
        // At 1196 the window leaves 30 points on each side and the bar reaches to -71, so 41
        // points of it lie outside the window. At 1136 there is no margin and the whole bar lies
        // outside.
        EXPECT_NEAR(bars[0]->contentBounds().xMin, left, 0.01);
        EXPECT_NEAR(bars[0]->contentBounds().xMax, 0, 0.01);
        EXPECT_NEAR(bars[1]->contentBounds().xMin, SCREEN_W, 0.01);
        EXPECT_NEAR(bars[1]->contentBounds().xMax, SCREEN_W - left, 0.01);
        // With two bars there is nothing at indexes 2 and 3.
        if (count < 4) continue;
        EXPECT_NEAR(bars[2]->contentBounds().yMin, top, 0.01);
        EXPECT_NEAR(bars[3]->contentBounds().yMax, SCREEN_H - top, 0.01);
        EXPECT_TRUE(areBarsShown()) << "on an ordinary screen for good";
    }
}

TEST_F(ScreenAdapterTest, APictureOfAnySizeIsStretchedOverTheBarsAndTheyFollowTheWindow) {
    const auto content = files::read(Folder::resources, "skin/1x/scene_palace.png");
    files::write(Folder::documents, "assets/pre_update/mask_bg.jpg", *content);
    open(1136, 640, false);
    const Size file = pictures().find({"assets/pre_update/mask_bg.jpg"})->size;
    const auto inner = shown<Image>(adapterGroup().bars()[0])[0];
    // The part is measured in the file's own pixels: a picture 288 wide would begin at 288 * 82 /
    // 144 = 164.
    EXPECT_NEAR(inner->picture().part.xMin, file.width * 82 / 144, 0.01);
    EXPECT_NEAR(inner->picture().part.xMax, file.width, 0.01);
    EXPECT_NEAR(inner->picture().part.yMax, file.height, 0.01);
    window().open(Window::Kind::offscreen, 1336, 640);
    systemEventMod();    // hears what the system tells
    applicationEvents().happened(ApplicationEvent::resize);
    EXPECT_NEAR(adapterGroup().bars()[0]->contentBounds().xMin, -141, 0.01);
}

TEST_F(ScreenAdapterTest, OnATallScreenBarsShowAsLongAsSomethingAsksForThem) {
    open(1336, 640);    // margins of 100
    EXPECT_FALSE(areBarsShown());
    const DisplayPtr first = insert(10, 10, RootGroup::Bars::shown), second = insert(10, 10, RootGroup::Bars::shown);
    EXPECT_TRUE(areBarsShown());
    first->removeSelf();
    EXPECT_TRUE(areBarsShown());
    // A move within the root must neither end the request nor add one, or the bars would not go
    // with the removal below.
    second->toFront();
    second->removeSelf();
    EXPECT_FALSE(areBarsShown());

    // Inserted without the helper, which would let time pass before the removal.
    auto gone = std::make_shared<Rect>(10.f, 10.f);
    root->insert(gone, 0, RootGroup::Bars::shown);
    gone->removeSelf();
    passTime(2);
    EXPECT_FALSE(areBarsShown()) << "for what went at once";

    insert(10, 10, RootGroup::Bars::shown);
    adapterGroup().resetVidible();
    EXPECT_FALSE(areBarsShown());
    // The reset has already ended this child's request. If its removal took the count to -1, the
    // next request would only raise it to 0 and show nothing.
    root->clear();
    insert(10, 10, RootGroup::Bars::shown);
    EXPECT_TRUE(areBarsShown()) << "an end without a request counts for nothing";
}

TEST_F(ScreenAdapterTest, AGameIsCutOffAtTheEdgesOfTheContentAndHasBarsBesideIt) {
    open(1336, 640);
    const auto game = std::make_shared<Group>();
    addPlayground(*game)->add<Rect>(300.f, 300.f)->setXY(SCREEN_W, SCREEN_H / 2);
    root->insert(game);
    passTime(2);
    EXPECT_TRUE(areBarsShown());
}

TEST_F(ScreenAdapterTest, WhatFillsTheContentButNotTheScreenGetsBars) {
    open(1336, 640);
    // The content is 1136 by 640 and the screen 1336 wide. A width of 1200 fills the first but
    // leaves too much of the second open, 1236 leaves 50 on each side and passes, and 1135 by 600
    // does not fill the content at all.
    const struct {
        float width, height;
        bool needsBars;
    } cases[] = {{1200, 640, true}, {1236, 640, false}, {1135, 600, false}};
    for (const auto& [width, height, needsBars] : cases) {
        const DisplayPtr child = insert(width, height);
        EXPECT_EQ(areBarsShown(), needsBars) << width;
        child->removeSelf();
        insert(width, height, RootGroup::Bars::unchanged);
        EXPECT_FALSE(areBarsShown()) << width;
        root->clear();
    }
    EXPECT_EQ(Rect(SCREEN_W, SCREEN_H).width(), 1336) << "a rectangle over all the content grows with the screen";
    EXPECT_EQ(Rect(SCREEN_W, 600).width(), SCREEN_W);
}

TEST_F(ScreenAdapterTest, ScenesGetBarsBySizeOrByTheirWish) {
    open(1336, 640);
    // A scene is judged by its size, so the empty full one gets bars and the wide one none. An
    // overlay is judged by `fullScreen` instead, which turns both results round.
    const struct {
        const char* name;
        bool asScene, asOverlay;
    } cases[] = {{"test.full", true, false}, {"test.small", true, true}, {"test.wide", false, true}};
    for (const auto& [name, asScene, asOverlay] : cases) {
        sceneManager().goTo(name);
        EXPECT_EQ(areBarsShown(), asScene) << name;
        // The wide scene has no bars, so what is seen next comes from the overlay alone.
        sceneManager().goTo("test.wide");
        sceneManager().showOverlay(name);
        EXPECT_EQ(areBarsShown(), asOverlay) << name;
        sceneManager().hideOverlay();
        EXPECT_FALSE(areBarsShown()) << name;
    }
}

TEST_F(ScreenAdapterTest, TheLoginKeepsItsBarsAfterALogout) {
    open(1336, 640);
    sceneManager().goTo("scene.login.loginScene");
    EXPECT_TRUE(areBarsShown());
    login();
    loginMod().handleLogout();
    EXPECT_TRUE(areBarsShown());
}

TEST_F(ScreenAdapterTest, FrontGroupsStayAboveWhatIsInsertedLater) {
    const GroupPtr first = root->add<Group>(), second = root->add<Group>(), gone = root->add<Group>();
    for (const GroupPtr& group : {first, second, gone}) root->addFrontGroup(group);
    root->addFrontGroup(nullptr);
    gone->removeSelf();
    auto child = root->add<Group>();
    EXPECT_EQ(root->children(), (std::vector<DisplayPtr>{child, first, second}));
    root->removeFrontGroup(second);
    root->removeFrontGroup(second);
    auto next = root->add<Group>();
    // Only `first` is still a front group, so it moves behind `next` in the list, while `second`
    // keeps its place as an ordinary child.
    EXPECT_EQ(root->children(), (std::vector<DisplayPtr>{child, second, next, first}));
}
