/*
 * Opens an SDL window and brings a tree of display objects onto it in stages: `paint` fills
 * `frame` from the tree, `render` puts the frame on the renderer, and `present` shows it.
 * `refresh` goes through all three but stops early if the frame equals `shown`, while `draw`
 * leaves out the last so that `picture` can read the pixels. Opening, a reset graphics card and a
 * change of picture size all meet in `openRenderer`, which also forgets `shown` so that the next
 * refresh draws again.
 */
#include "engine/Window.h"

#include "engine/display/DisplayObject.h"
#include "engine/display/Painter.h"
#include "engine/display/Pixels.h"
#include "engine/display/Texture.h"
#include "engine/display/hidden.h"
#include "log/log.h"

#include <SDL.h>
#include <SDL_image.h>
#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <cstring>
#include <stdexcept>

namespace {
// Runs once while video stays up, so the kind of the first window decides the driver. The hints
// for video come before SDL_InitSubSystem, which reads them.
void startVideo(Window::Kind kind) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) return;
#ifdef __GLIBC__
    // Mesa's CPU renderer allocates a large block with each draw call.
    mallopt(M_MMAP_THRESHOLD, 64 << 20);
    // Up to 256 MiB of freed memory stays with the process, so that the next draw call need not
    // fetch it from the system again.
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
#endif
    if (kind == Window::Kind::offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "1");    // a click arrives as a finger, and only as one
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    SDL_SetHint(SDL_HINT_IOS_HIDE_HOME_INDICATOR, "1");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");    // naming a driver switches it off
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);    // before two threads read pictures at once
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(SDL_GetError());
    SDL_StopTextInput();    // until a text field asks for it
}

Uint32 flagsOf(Window::Kind kind) {
    if (kind == Window::Kind::offscreen) return 0;
    const std::string platform = SDL_GetPlatform();
    const bool isPhone = platform == "Android" || platform == "iOS";
    return (isPhone ? SDL_WINDOW_FULLSCREEN : SDL_WINDOW_RESIZABLE) | SDL_WINDOW_ALLOW_HIGHDPI;
}
}

void Window::open(Kind kind, int pixelWidth, int pixelHeight) {
    startVideo(kind);
    // The renderer goes first, as it belongs to the window that is replaced next.
    renderer.reset();
    window.reset(SDL_CreateWindow("Imperial Court", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, pixelWidth,
                     pixelHeight, flagsOf(kind)),
        SDL_DestroyWindow);
    if (!window) throw std::runtime_error(SDL_GetError());
    openRenderer();
}

// Asks for the driver in use, not for the kind that was wanted. The name is read only with a
// window, when video is surely running.
bool Window::isSeen() const { return window && std::strcmp(SDL_GetCurrentVideoDriver(), "offscreen") != 0; }

void Window::openRenderer() {
    exposed();
    // SDL allows one renderer to a window, and the next line creates the new one before `reset`
    // would drop the old.
    renderer.reset();
    renderer.reset(SDL_CreateRenderer(window.get(), -1, isSeen() ? SDL_RENDERER_PRESENTVSYNC : 0), SDL_DestroyRenderer);
    SDL_RendererInfo info;
    if (!renderer || SDL_GetRendererInfo(renderer.get(), &info) != 0) throw std::runtime_error(SDL_GetError());
    if (std::strcmp(info.name, "software") == 0) report("no GL: masks and soft edges are drawn wrong");
    // In pixels, which on a dense screen are more than the size asked for in `open`.
    SDL_GetRendererOutputSize(renderer.get(), &width, &height);
    pictureScaleOfRenderer = pictureScale();
}

void Window::lost() { openRenderer(); }

void Window::resized() {
    exposed();
    SDL_GetRendererOutputSize(renderer.get(), &width, &height);
    // Growing from 800 to 1000 pixels in height, for instance, changes the picture scale from 1 to
    // 2.
    if (pictureScale() != pictureScaleOfRenderer) openRenderer();    // all pictures are needed in their other size
}

// The smaller ratio, so that the whole content fits. A content of 1000 by 500 in 1500 by 1000
// pixels would give 1.5, not 2.
float Window::scale() const { return std::min(float(width) / contentWidth, float(height) / contentHeight); }

Transform Window::contentToPixels() const {
    const float size = scale();
    // What is left over is halved on both sides: in the example above 1000 - 750 leaves 125 pixels
    // above and below.
    return {size, 0, 0, size, (float(width) - size * contentWidth) / 2, (float(height) - size * contentHeight) / 2};
}

Bounds Window::screen() const {
    return boundsThrough(contentToPixels().inverse(), {0, 0, float(width), float(height)});
}

void Window::draw(const DisplayObject& root) {
    paint(root, Missing::none);
    render();
}

bool Window::refresh(const DisplayObject& root) {
    if (SDL_GetWindowFlags(window.get()) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED)) return false;
    constexpr int mostHeldBack = 9;    // frames; then it is shown without them
    // Counts incomplete frames in a row. The first 9 are held back, the tenth and later ones are
    // shown with their gaps, and a whole frame sets the count to 0.
    heldBack = paint(root, Missing::allowed) ? 0 : heldBack + 1;
    if ((heldBack > 0 && heldBack <= mostHeldBack) || frame == shown) return false;
    render();
    present();
    // An empty `shown` equals no frame, so after `exposed` even an unchanged picture is drawn.
    shown = frame;
    return true;
}

bool Window::paint(const DisplayObject& root, Missing pictures) {
    frame.clear();
    Painter painter(frame, contentToPixels(), {float(width), float(height)});
    if (pictures == Missing::allowed) painter.leaveOutUnread();
    if (root.isVisible) root.draw(painter, root.transform(), root.alpha);
    removeHidden(frame, painter.lids());
    return painter.isWhole();
}

void Window::render() {
    const Ink backdrop = frame.backdrop.value_or(Ink{28, 46, 53});
    SDL_SetRenderDrawColor(renderer.get(), backdrop.r, backdrop.g, backdrop.b, 255);
    // The back buffer is undefined after a present, so each frame is drawn from nothing, the area
    // beyond the content included.
    SDL_RenderClear(renderer.get());
    show(frame, *renderer);
}

Pixels Window::picture() const {
    Pixels seen = blankPixels(width, height);
    // A row takes 4 bytes a pixel. On failure the blank picture is returned and the log tells why.
    if (SDL_RenderReadPixels(renderer.get(), nullptr, SDL_PIXELFORMAT_ARGB8888, seen.colours.data(), width * 4) != 0)
        report(std::string("no picture of the screen: ") + SDL_GetError());
    return seen;
}

void Window::present() { SDL_RenderPresent(renderer.get()); }

void Window::beginTyping(const Bounds& content) {
    int units = width;    // the window's own measure, of which a dense screen has several pixels each
    SDL_GetWindowSize(window.get(), &units, nullptr);
    // With 800 units for 1600 pixels this is 0.5, and an edge at pixel 600 comes to unit 300.
    const float unit = float(units) / float(width);
    const Bounds box = boundsThrough(Transform{unit, 0, 0, unit, 0, 0} * contentToPixels(), content);
    const SDL_Rect place{int(box.xMin), int(box.yMin), int(box.width()), int(box.height())};
    // Set before typing starts, so that the keyboard on the screen knows which box to leave free.
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}

void Window::endTyping() { SDL_StopTextInput(); }
