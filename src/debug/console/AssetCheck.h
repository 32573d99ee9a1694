// Tests whether pictures and animations are there, and keeps what is missing.
#pragma once
#include "value/value.h"

#include <string>
#include <vector>

namespace console {
enum class AssetKind { HEAD = 1, HEAD_FRAME, EMOTICON, CLOTHES, COSTUME, TITLE, AMBIENCE, HAREM_BUIDING };
inline constexpr int assetKindCount = 8;
const char* labelOf(AssetKind kind);

class AssetCheck {
public:
    // The fast way asks only whether files exist; the full one makes each picture and animation.
    explicit AssetCheck(bool fast) : isFast(fast) {}

    struct Subject {
        AssetKind kind;
        Value itemType, itemId;
    };
    void turnTo(Subject next) { subject = std::move(next); }    // what the following findings are about

    void image(const std::string& path);    // one in "assets/pack/" counts as a packed sheet
    void skeleton(const std::string& jsonName, const std::string& atlasFile);
    Value row(const char* table, const char* idField);    // the subject's; that there is none is a finding

    std::string report() const;    // a line for each finding, by kind and id

private:
    struct Finding {
        Subject subject;
        std::string imgPath, errorInfo;
    };

    const bool isFast;
    Subject subject{AssetKind::HEAD, {}, {}};
    std::vector<Finding> findings;
};
}
