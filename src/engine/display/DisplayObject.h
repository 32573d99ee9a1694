// Everything that can stand on the screen. Its group holds it; whoever else keeps a pointer to it may do so safely after
// it was removed.
#pragma once
#include "engine/Life.h"
#include "engine/Timer.h"
#include "engine/display/geometry.h"
#include "engine/display/touch.h"

#include <functional>
#include <memory>
#include <vector>

class Group;
class Painter;

class DisplayObject : public std::enable_shared_from_this<DisplayObject> {
public:
    enum class Blend { normal, add };

    DisplayObject(const DisplayObject&) = delete;
    DisplayObject& operator=(const DisplayObject&) = delete;
    virtual ~DisplayObject();

    // Its place in its group, and how it is drawn. Rotation is in degrees, clockwise.
    float x = 0, y = 0, xScale = 1, yScale = 1, rotation = 0, alpha = 1;
    float anchorX = 0.5f, anchorY = 0.5f;    // which point of it stands there
    bool isVisible = true;                   // an unseen object takes no touches; one at alpha 0.01 does
    Blend blendMode = Blend::normal;

    void setXY(float toX, float toY) { x = toX, y = toY; }
    void setScale(float scale) { xScale = yScale = scale; }
    void setAnchor(float toX, float toY) { anchorX = toX, anchorY = toY; }

    // Its own size, before scaling.
    virtual Size size() const = 0;
    virtual void setSize(Size) {}
    float width() const { return size().width; }
    float height() const { return size().height; }
    float contentWidth() const { return width() * xScale; }
    float contentHeight() const { return height() * yScale; }

    Group* parent() const { return group; }
    bool isRemoved() const { return removed; }
    // Takes it off the screen for good, with what is inside it: `onFinalize` is told once, and its touches, timers,
    // transitions and all that it keeps end.
    void removeSelf();
    void toFront();
    void toBack();

    // Points of its own, whose origin is its anchor, and content points.
    Point localToContent(Point local) const;
    Point contentToLocal(Point content) const;
    Bounds contentBounds() const;

    // All of these end when the object is removed.
    void onTouch(TouchListener listener) { touchListeners.push_back(std::move(listener)); }
    void onTap(TapListener listener) { tapListeners.push_back(std::move(listener)); }
    void onFinalize(std::function<void()> listener) { finalizers.push_back(std::move(listener)); }
    void onFrame(std::function<void(double ms)> listener);
    Timer::Handle performWithDelay(double ms, std::function<void()> run, int count = 1);    // 0: without end
    void keep(std::shared_ptr<void> owned) { kept.push_back(std::move(owned)); }    // a screen, its event listeners
    template <class Function> auto whileAlive(Function run) const { return life.whileAlive(std::move(run)); }

    // Sends an event to this object alone, as a guide does that taps for the player.
    bool dispatch(TouchEvent event);
    bool dispatch(TapEvent event);

    // For the layer that draws and touches.
    virtual void draw(Painter& painter, const Transform& toContent, float shownAlpha) const = 0;
    // Offers itself, or what is inside, to a touch at this point, the front first, until one takes it. `isHit` tells
    // whether anything was there.
    using Offer = std::function<bool(DisplayObject&)>;
    virtual bool touchAt(Point content, const Offer& offer, bool& isHit);
    Transform transform() const;    // from its own points to those of its group
    Transform toContent() const;
    virtual Bounds localBounds() const;

    static long liveObjects();    // on the screen or not; for finding leaks

protected:
    DisplayObject();
    virtual void finalize();

private:
    friend class Group;

    Group* group = nullptr;
    bool removed = false;
    std::vector<TouchListener> touchListeners;
    std::vector<TapListener> tapListeners;
    std::vector<std::function<void()>> finalizers;
    std::vector<Timer::Handle> timers;
    std::vector<std::shared_ptr<void>> kept;
    Life life;
};

using DisplayPtr = std::shared_ptr<DisplayObject>;
