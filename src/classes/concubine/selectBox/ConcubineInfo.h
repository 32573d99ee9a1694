// A consort's title experience, attributes and speciality. Its place is its upper left corner.
#pragma once
#include "engine/display/Text.h"
#include "ui/widgets/ProgressBar.h"
#include "value/value.h"

#include <array>

class ConcubineInfo : public Group {
public:
    ConcubineInfo();

    void updateBaseInfo(const Value& concubineId);
    void updateProgress();    // shows what has grown since

    static Value goalOf(const Value& concubine);    // the experience for her next title; none at the highest
    static double shareOf(const Value& concubine, const Value& goal);

private:
    void showNumbers();
    void showGain(const std::shared_ptr<Text>& number, std::int64_t gain);

    Value shownId, shown;      // a copy of her record
    Timer::Handle counting;    // of the experience
    std::shared_ptr<ProgressBar> bar;
    std::shared_ptr<Text> experience, goal;
    std::array<std::shared_ptr<Text>, 4> attributes, specialities;
};
