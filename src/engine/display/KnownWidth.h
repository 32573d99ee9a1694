// Of a picture that knows how many pixels it has across before they are on the graphics card.
#pragma once

class KnownWidth {
public:
    virtual ~KnownWidth() = default;
    virtual float pixelsAcross() const = 0;
};
