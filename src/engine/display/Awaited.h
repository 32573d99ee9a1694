// What is known of a picture while its pixels may still be on their way to the graphics card.
#pragma once

class Awaited {
public:
    virtual ~Awaited() = default;

    enum class State { shown, read, unread };
    // An unread one is being read from now on. One that has no more pixels than may be read at once is shown, as drawing
    // reads it, and takes its part of them.
    virtual State state(int halvings, float& readAtOnce) const = 0;

    virtual float pixelsAcross() const = 0;
    virtual float pixelsSent() const = 0;    // of all that goes to the graphics card with it, at full size
};
