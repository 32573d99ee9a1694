// Pictures shown one after another.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/display/Image.h"
#include "engine/registry.h"
#include "value/value.h"

#include <string>

struct SpriteEvent {
    std::string sequence;
    enum Phase { loop, ended } phase;    // one without end has run through; one that has an end has reached it
};

class Sprite : public Group {
public:
    struct Sequence {
        std::string name = {};
        std::vector<PictureName> frames = {};    // none: the art is missing, but the time passes all the same
        double time = 800;                       // ms for one run
        int plays = 0;                           // 0: without end
    };
    // Gives a sequence by its name, the first one for an empty name.
    using Source = std::function<Sequence(const std::string& name)>;

    explicit Sprite(Source source, bool autoRemove = false);

    void play();
    void pause() { isPlaying = false; }
    void setFrame(int number);                         // from 1
    void setSequence(const std::string& name = {});    // the one that is running goes on

    std::function<void(const SpriteEvent&)> listener = {};
    double timeScale = 1;

private:
    void begin(const std::string& name);
    void pass(double ms);
    void show();

    const Source source;
    const bool autoRemove;    // at the end of a sequence that has one
    std::shared_ptr<Image> image;
    Sequence running;
    double passed = 0;    // ms, of this run
    int runs = 0;
    bool isPlaying = false, isOver = false;
};
using SpritePtr = std::shared_ptr<Sprite>;

struct SpriteSheet {
    std::string sprName;
    bool autoRemove = true;
    double palyTime = 0;    // ms for one run; 0: by the number of frames
    Value loopCfg = {};     // {num1..num3, time1..time3}: the frames and times of "play1" to "play3"
};

// The language's redirection and the developer console replace `create`, so keep no copy of it.
struct SpriteMaker {
    SpriteMaker();
    std::function<SpritePtr(SpriteSheet)> create;
};
inline SpriteMaker& sprite() { return module<SpriteMaker>(); }
