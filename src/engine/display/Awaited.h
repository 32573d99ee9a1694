// What is known of a picture while its pixels may still be on their way to the graphics card.
#pragma once

class Awaited {
public:
    virtual ~Awaited() = default;

    enum class State { shown, read, unread };
    virtual State state(int halvings) const = 0;    // an unread one is being read from now on

    virtual float pixelsAcross() const = 0;
    virtual float pixelsSent() const = 0;    // of all that goes to the graphics card with it, at full size
};
