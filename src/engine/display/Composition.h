// One picture made of several of the skin's, such as a person of a robe, a face and a hat. Its name tells how:
// "head:person_robe_cross#C24A38+person_face_man" is cut to what the skin calls "head"; the lowest part stands first,
// and a colour behind a part tints it.
#pragma once
#include "engine/display/LatePicture.h"
#include "value/value.h"

#include <string>

class Composition : public LatePicture {
public:
    static constexpr float largestKept = 100;    // points. Heads stay with the skin's small pictures, figures go

    static bool isNamed(const std::string& name) { return name.find(':') != std::string::npos; }
    static PicturePtr make(const std::string& name);    // null if the skin knows no such cut

    Composition(const Value& cut, const std::string& list);

    float pixelsAcross() const override;

protected:
    Pixels read() const override;
    std::function<std::optional<Pixels>()> reader() const override;
    Region place(const CardPixels& pixels) const override;

private:
    struct Part {
        std::string name;
        std::uint32_t tint = 0xffffff;
    };
    static std::vector<Part> partsOf(const std::string& list);

    // All that another thread needs to know.
    struct Plan {
        int width, height, zoom, halvings;
        bool isCutByFirst;
        struct Laid {
            std::string name;
            int left, top;
            std::uint32_t tint;
        };
        std::vector<Laid> parts;
    };
    using Find = std::function<std::shared_ptr<const Pixels>(const std::string& name, int zoom)>;    // null: damaged
    Find finder() const;                                                                             // for any thread
    std::pair<int, int> zoomAndHalvings() const;
    Plan plan() const;
    static Pixels compose(const Plan& plan, const Find& find);

    const struct { int left, top, width, height; } seen;
    const bool hasGround;    // nothing stands out of the lowest part
    const std::vector<Part> parts;
};
