// Pictures of a packed sheet shown one after another.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/registry.h"
#include "value/value.h"

#include <string>

struct SpriteEvent {
    std::string sequence;
    enum Phase { loop, ended } phase;    // a looping sequence has run through; one that does not loop has ended
};

class Sprite : public Group {
public:
    struct Sequence {
        std::string name;
        std::vector<int> frames = {};
        double time = 0;      // ms for one run
        int loopCount = 0;    // 0: without end
    };

    void play();
    void pause();
    void setFrame(int number);                         // from 1, in the running sequence
    void setSequence(const std::string& name = {});    // none: the first
    bool isPlaying() const { return playing; }

    Callback<SpriteEvent> listener = {};
    double timeScale = 1;
    bool autoRemove = false;    // at the end of a sequence that does not loop

private:
    bool playing = false;
};
using SpritePtr = std::shared_ptr<Sprite>;

struct SpriteSheet {
    std::string sprName;
    bool autoRemove = false;
    double palyTime = 0;                                  // ms for one run; 0: as the sheet says
    std::string preFilePath = {}, prePackagePath = {};    // before the sheet's image and before its frame table
    std::string dynamicName = {};
    Value loopCfg = {};    // {num1..num3, time1..time3}: the sequences "play1" to "play3"
};

// The language's redirection and the developer console replace `create`, so keep no copy of it.
struct SpriteMaker {
    SpriteMaker();
    std::function<SpritePtr(SpriteSheet)> create;
};
inline SpriteMaker& sprite() { return module<SpriteMaker>(); }
