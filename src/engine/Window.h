// The one window, or its offscreen stand-in. The content area stands in its middle, as large as it fits; where the
// shapes differ, the screen goes on beyond it.
#pragma once
#include "engine/display/Drawing.h"
#include "engine/registry.h"

class DisplayObject;
struct Pixels;
struct SDL_Renderer;
struct SDL_Window;

class Window {
public:
    enum class Kind { visible, offscreen };

    void open(Kind kind, int width = int(contentWidth), int height = int(contentHeight));
    bool isOpen() const { return window != nullptr; }
    bool isSeen() const;    // not where there is no display, even if it was to be visible
    void resized();
    void exposed() { shown.reset(); }    // the system has not kept what was shown
    void lost();                         // the graphics card was reset: all pictures have to go there again

    // Until the window opens, one of the content's own size.
    int pixelWidth() const { return width; }
    int pixelHeight() const { return height; }
    float scale() const;    // pixels to a content point
    Transform contentToPixels() const;
    Bounds screen() const;    // in content points; the origin is (xMin, yMin), 0 or less
    int pictureScale() const { return height > 900 ? 2 : 1; }    // of the skin's pictures

    // Shows the next picture. False, and the graphics card rests, if it equals the last or the window is hidden, and for
    // the moments in which what has opened still waits for large pictures.
    bool refresh(const DisplayObject& root);
    void draw(const DisplayObject& root);
    Pixels picture() const;    // of what was drawn; not after `present`
    void present();

    // Texts arrive as such, from keys on the screen beside this box where there are no others.
    void beginTyping(const Bounds& content);
    void endTyping();

private:
    friend class Texture;
    void openRenderer();
    enum class Missing { none, allowed };
    bool paint(const DisplayObject& root, Missing pictures);    // whether none is missing
    void render();

    int width = int(contentWidth), height = int(contentHeight);
    std::shared_ptr<SDL_Window> window;
    std::shared_ptr<SDL_Renderer> renderer;    // textures see by it whether they still exist
    int pictureScaleOfRenderer = 1;
    Drawing frame;
    std::optional<Drawing> shown;
    int heldBack = 0;    // frames in a row
};

inline Window& window() { return process<Window>(); }
