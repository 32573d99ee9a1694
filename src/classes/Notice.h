// Shows messages one after another: crossing a strip, rising through it, or stacked, where lines enter below and rise
// while they fade. A screen derives its notice, which says how a message looks; without that it is plain text. Its place
// is the middle of the strip.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "value/value.h"

#include <deque>
#include <optional>

struct NoticeLook {
    std::string tag = "notice";    // of all its movements
    float width = 700, height = 40;
    float width2 = 705;    // of a stacked line
    struct Stack {
        std::optional<float> moveY = {};      // how far a line rises at a time; else its height
        int showNum = 3;                      // after so many times it goes
        std::vector<float> tSetAlpha = {};    // how it fades meanwhile. From then on all notices do so
        bool stopFlag = false;                // lines rise only when a new one comes
    } effect2Params = {};
    double showTime = 1000;    // how long a rising line rests, in ms
    bool showMask = false;     // fades out at the strip's ends
    float maskScaleX = 0.9f, maskScaleY = 7;
    std::optional<std::size_t> mostWaiting = {};    // beyond them the last in the queue are dropped
};

class Notice : public Group {
public:
    enum class Way { crossing, stacked, rising };

    explicit Notice(NoticeLook look = {});

    // One that comes while a line is shown waits, and then enters in the way of that line.
    void insertData(const Value& message, Way way = Way::crossing);
    void insertDataAtFirst(const Value& message, Way way = Way::crossing);

protected:
    virtual DisplayPtr createContent(const Value& message);

private:
    struct Line;
    using LinePtr = std::shared_ptr<Line>;

    void show(Way way);
    void cross(const DisplayPtr& content);
    void rise(const DisplayPtr& content);
    void endLine(DisplayObject& content, Way way);

    void stack(const DisplayPtr& content);
    void enter(const LinePtr& line);
    void lift(const LinePtr& line, double delay, Callback<> lifted);
    void liftWithoutEnd(const LinePtr& line);

    const NoticeLook look;
    std::deque<Value> noticeDatas;
    bool showFlag = false;    // a line still stands where the next one enters
    GroupPtr inner, container;
    DisplayPtr imgBg;
    std::vector<LinePtr> stackedLines;    // the oldest first
};
