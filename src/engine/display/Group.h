// Objects that move, fade and go together. The last one is drawn on top.
#pragma once
#include "engine/display/DisplayObject.h"

#include <utility>

class Group : public DisplayObject {
public:
    Group() = default;
    ~Group() override;

    // Makes an object inside: `auto title = box->add<Text>("Court", TextStyle{.size = 24});`
    template <class Object, class... Arguments> std::shared_ptr<Object> add(Arguments&&... arguments) {
        auto made = std::make_shared<Object>(std::forward<Arguments>(arguments)...);
        insert(made);
        return made;
    }
    // On top, or at a position from 1, the lowest. An object comes from whatever group it was in.
    virtual void insert(DisplayPtr child, int position = 0);
    void clear();    // removes what is inside

    const std::vector<DisplayPtr>& children() const { return inside; }
    int indexOf(const DisplayObject& child) const;    // from 1, 0 if it is not here

    // A group's origin is its place; with this its box is anchored there, as that of an image is.
    bool anchorChildren = false;

    Size size() const override;    // of the box around what is inside
    void draw(Painter& painter, const Transform& toContent, float shownAlpha) const override;
    bool touchAt(Point content, const Offer& offer, bool& isHit) override;
    Bounds localBounds() const override;

protected:
    void finalize() override;
    Transform inner() const;    // from the points of what is inside to its own

private:
    friend class DisplayObject;
    DisplayPtr take(const DisplayObject& child);    // lets go of it without removing it
    Transform insideToContent() const { return toContent() * inner(); }
    Bounds boxOfChildren() const;

    std::vector<DisplayPtr> inside;
};

using GroupPtr = std::shared_ptr<Group>;

// Shows only what lies in its box, whose middle is its origin. Touches outside the box do not reach what is inside.
class Container : public Group {
public:
    Container(float width, float height) : box{width, height} {}

    Size size() const override { return box; }
    void setSize(Size size) override { box = size; }
    void draw(Painter& painter, const Transform& toContent, float shownAlpha) const override;
    bool touchAt(Point content, const Offer& offer, bool& isHit) override;
    Bounds localBounds() const override;

private:
    Size box;
};
