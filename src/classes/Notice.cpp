/*
 * Feeds queued messages to the screen, one entry at a time, and moves them by chained transitions.
 * `show` takes the next message only while `showFlag` is down, raises it and hands the content to
 * `cross`, `rise` or `stack`. The first two lower it in `endLine` when the line is gone; a stacked
 * line lowers it earlier, so several may stand at once. Whoever lowers the flag calls `show` again
 * with the same way, which keeps the queue going.
 */
#include "classes/Notice.h"

#include "engine/display/Image.h"
#include "engine/display/MaskedGroup.h"
#include "engine/display/Text.h"
#include "engine/display/Transition.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr const char* background = "assets/unpack/other/box_naval_push_notice_bg.png";
constexpr double riseTime = 500;

struct StackFading {
    std::vector<float> alphas{0.8f, 0.5f};    // after the first rise, the second and so on; then it stays
};

GroupPtr maskedGroup(const NoticeLook& look) {
    auto group = std::make_shared<MaskedGroup>("assets/unpack/box/notice_mask.jpg");
    group->maskScaleX = look.maskScaleX;
    group->maskScaleY = look.maskScaleY;
    return group;
}
}

struct Notice::Line : Group {
    float step = 0;
    int rises = 0;
};

// `inner` and `container` read `look`, since `given` has been moved from by then; `look` has to
// stay declared before them.
Notice::Notice(NoticeLook given)
    : look(std::move(given)), inner(look.showMask ? maskedGroup(look) : std::make_shared<Group>()),
      container(std::make_shared<Container>(look.width, look.height)) {
    insert(inner);
    inner->insert(container);
    imgBg = container->add<Image>(background, look.width, look.height);
    isVisible = false;
}

DisplayPtr Notice::createContent(const Value& message) {
    return std::make_shared<Text>(message.text(), TextStyle{.size = 22});
}

void Notice::insertData(const Value& message, Way way) {
    noticeDatas.push_back(message);
    show(way);
}

void Notice::insertDataAtFirst(const Value& message, Way way) {
    noticeDatas.push_front(message);
    show(way);
}

void Notice::show(Way way) {
    // With a limit of 3 and three waiting, a fourth message from `insertData` is itself dropped,
    // while `insertDataAtFirst` pushes out the one that was last.
    if (look.mostWaiting && noticeDatas.size() > *look.mostWaiting) noticeDatas.pop_back();
    if (noticeDatas.empty() || showFlag) return;
    showFlag = true;
    isVisible = true;
    imgBg->isVisible = way == Way::crossing;
    container->isVisible = way != Way::stacked;
    const Value message = noticeDatas.front();
    noticeDatas.pop_front();
    const DisplayPtr content = createContent(message);
    if (way == Way::stacked) return stack(content);
    container->insert(content);
    toFront();
    if (way == Way::crossing) cross(content);
    else rise(content);
}

void Notice::endLine(DisplayObject& content, Way way) {
    content.removeSelf();
    isVisible = false;
    // The flag has to fall before `show`, which otherwise returns at once. With an empty queue the
    // notice stays hidden.
    showFlag = false;
    show(way);
}

void Notice::cross(const DisplayPtr& content) {
    constexpr double msPerPoint = 10;
    const float travel = imgBg->width() + content->contentWidth();
    // The left edge starts at the strip's right end, and the right edge stops at its left end. In
    // a strip of 700, an unscaled text 200 wide with its `xMin` at -100 goes from 450 to -450 in
    // 9000 ms.
    content->x = imgBg->width() / 2 - content->localBounds().xMin * content->xScale;
    transition().to(content, {.x = content->x - travel,
                                 .time = travel * msPerPoint,
                                 .tag = look.tag,
                                 .onComplete = [this, &line = *content] { endLine(line, Way::crossing); }});
}

void Notice::rise(const DisplayPtr& content) {
    constexpr float below = 20, rest = -7, above = -30;
    constexpr double time = 1000;
    content->y = below;
    // Both movements are set up at once. The second waits for the first and the rest, 2000 ms by
    // default, and only it ends the line.
    transition().to(content, {.y = rest, .time = time, .tag = look.tag});
    transition().to(content, {.y = above,
                                 .alpha = 0,
                                 .time = time,
                                 .delay = time + look.showTime,
                                 .tag = look.tag,
                                 .onComplete = [this, &line = *content] { endLine(line, Way::rising); }});
}

void Notice::stack(const DisplayPtr& content) {
    constexpr float least = 27, leastContent = 22, edges = 5;
    if (!look.effect2Params.tSetAlpha.empty()) module<StackFading>().alphas = look.effect2Params.tSetAlpha;
    const float tall = content->contentHeight(), height = tall > leastContent ? tall + edges : least;
    const auto line = inner->add<Line>();
    line->step = look.effect2Params.moveY.value_or(height);
    line->alpha = 0.01f;
    line->insert(uiCommon().createNinePatchImage({.imgPath = background,
        .tWidth = {340, 25, 340},
        .tHeight = {10, 7, 10},
        .width = look.width2,
        .height = height}));
    line->insert(content);
    if (!look.effect2Params.stopFlag || stackedLines.empty()) return enter(line);
    Callback<> afterOldest = [this, line] { enter(line); };
    // Only the oldest line carries the callback, so the new one enters once. The loop runs over a
    // copy, as a finished lift may remove its line from the list.
    for (const LinePtr& older : std::vector(stackedLines)) lift(older, 0, std::exchange(afterOldest, {}));
}

void Notice::enter(const LinePtr& line) {
    constexpr double pause = 1500;
    const auto joined = [this, &entered = *line] {
        const auto self = std::static_pointer_cast<Line>(entered.shared_from_this());
        stackedLines.push_back(self);
        if (!look.effect2Params.stopFlag) return;
        // This transition has no target value and serves as a timer: the next line may come 1500
        // ms after this one has faded in.
        transition().to(self, {.time = 0, .delay = pause, .tag = look.tag, .onComplete = [this] {
                                   showFlag = false;
                                   show(Way::stacked);
                               }});
    };
    transition().to(line, {.alpha = 1, .time = riseTime, .tag = look.tag, .onComplete = joined});
    if (!look.effect2Params.stopFlag) liftWithoutEnd(line);
}

void Notice::liftWithoutEnd(const LinePtr& line) {
    constexpr double pause = 2000;
    lift(line, pause, [this, &lifted = *line] {
        // The first rise has cleared the entry place. With `showNum` 3 the rises end 2500, 5000
        // and 7500 ms after the entry, and then the line is gone.
        if (lifted.rises == 1) showFlag = false;
        if (!lifted.isRemoved()) liftWithoutEnd(std::static_pointer_cast<Line>(lifted.shared_from_this()));
        show(Way::stacked);
    });
}

void Notice::lift(const LinePtr& line, double delay, Callback<> lifted) {
    const std::vector<float>& alphas = module<StackFading>().alphas;
    // The goal is fixed now, not after the delay, so the line has to be at rest when this is
    // called.
    Motion up{.y = line->y - line->step, .time = riseTime, .delay = delay, .tag = look.tag};
    if (const auto rises = std::size_t(line->rises); rises < alphas.size()) up.alpha = alphas[rises];
    up.onComplete = [this, &risen = *line, lifted = std::move(lifted)] {
        // Counting and removal come before `lifted`, because `liftWithoutEnd` reads both there to
        // decide whether to go on.
        if (++risen.rises >= look.effect2Params.showNum) {
            std::erase_if(stackedLines, [&](const LinePtr& one) { return one.get() == &risen; });
            risen.removeSelf();
        }
        lifted();
    };
    transition().to(line, std::move(up));
}
