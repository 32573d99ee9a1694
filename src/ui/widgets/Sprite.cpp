/*
 * Plays a sheet's frames as named sequences. A Source turns a name into frames, a time and a
 * number of runs, and begin() loads that and resets the clock. Each frame pass() then adds the
 * scaled time, show() derives the picture from the time passed, and the listener hears of each
 * run's end. A new sprite shows its first picture but stands still until play().
 */
#include "ui/widgets/Sprite.h"

#include "engine/display/Pictures.h"
#include "engine/jsonFile.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <set>

namespace {
constexpr double frameTime = 100;    // ms

// The number at the end of a frame's name puts it in its place.
int numberOf(const std::string& name) {
    // "run12" gives 12 and "run" gives 0. For a name of digits only, npos + 1 wraps to 0 and the
    // whole name is read.
    const std::size_t begin = name.find_last_not_of("0123456789") + 1;
    return begin < name.size() ? std::atoi(name.c_str() + begin) : 0;
}

std::vector<PictureName> framesOf(const std::string& sheet) {
    const auto table = pictures().sheetOf(sheet).table;
    std::vector<std::string> names;
    for (const auto& [name, number] : readJson(table.folder, table.path)["frameIndex"].fields())
        names.push_back(name.text());
    // By number first, so "a2" comes before "a10"; equal numbers go by name.
    std::ranges::sort(names, {}, [](const std::string& name) { return std::pair(numberOf(name), name); });
    std::vector<PictureName> frames;
    for (const std::string& name : names) frames.emplace_back(sheet, name);
    return frames;
}

// "play1" to "play3" are the first, the next and the last frames of the sheet.
std::optional<Sprite::Sequence> configured(
    const std::vector<PictureName>& frames, const Value& loopCfg, const std::string& name) {
    // Each part begins where the one before ended: with num1 = 4 and num2 = 6, "play2" takes the
    // indices 4 to 9. Both ends are held to the frames there are, so a count too high gives a
    // shorter or empty part.
    std::size_t begin = 0;
    for (const char* number : {"1", "2", "3"}) {
        const std::size_t end = begin + std::size_t(loopCfg["num" + std::string(number)].integer());
        if (name.empty() || name == "play" + std::string(number))
            return Sprite::Sequence{"play" + std::string(number),
                {frames.begin() + std::ptrdiff_t(std::min(begin, frames.size())),
                    frames.begin() + std::ptrdiff_t(std::min(end, frames.size()))},
                loopCfg["time" + std::string(number)].number(800), 1};
        begin = end;
    }
    return std::nullopt;
}

// The table goes first. A name it doesn't know picks the frames whose file name contains it, and
// an empty name matches them all. Such a sequence runs once, unless it is "stand" or "move", or
// the name is empty and the sprite doesn't remove itself.
Sprite::Source sheetSource(const SpriteSheet& sheet) {
    return [sheet, frames = framesOf(sheet.sprName)](const std::string& name) {
        static constexpr std::array<std::string_view, 2> endless{"stand", "move"};
        if (sheet.loopCfg)
            if (const auto found = configured(frames, sheet.loopCfg, name)) return *found;
        Sprite::Sequence sequence{.name = name};
        for (const PictureName& frame : frames)
            if (frame.file.find(name) != std::string::npos) sequence.frames.push_back(frame);
        const bool isEndless = name.empty() ? !sheet.autoRemove : std::ranges::count(endless, name) > 0;
        sequence.plays = isEndless ? 0 : 1;
        if (sheet.palyTime > 0) sequence.time = sheet.palyTime;
        else if (!sequence.frames.empty()) sequence.time = frameTime * double(sequence.frames.size());
        return sequence;
    };
}
}

Sprite::Sprite(Source from, bool removesItself) : source(std::move(from)), autoRemove(removesItself) {
    begin({});
    onFrame([this](double ms) {
        if (isPlaying && !isOver) pass(ms * timeScale);
    });
}

void Sprite::begin(const std::string& name) {
    running = source(name);
    running.time = std::max(running.time, 1.);    // a table may say 0
    passed = 0;
    runs = 0;
    isOver = false;
    show();
}

void Sprite::play() {
    if (isOver) begin(running.name);
    isPlaying = true;
}

void Sprite::setSequence(const std::string& name) {
    // Asking again for the running sequence doesn't restart it, unless it is over.
    if (isOver || name != running.name) begin(name);
}

void Sprite::setFrame(int number) {
    if (running.frames.empty()) return;
    // Frame 3 of 10 in a run of 1000 ms sets the time to 200.
    const double part = double(number - 1) / double(running.frames.size());
    passed = running.time * std::clamp(part, 0., 1.);
    show();
}

void Sprite::show() {
    if (running.frames.empty()) return;
    // The small addition keeps a quotient such as 1.9999 from falling back to the frame before. At
    // the end of a run the index equals the number of frames, so the next line holds it at the
    // last.
    const auto number = std::size_t(passed / running.time * double(running.frames.size()) + 0.001);
    const PictureName& frame = running.frames[std::min(number, running.frames.size() - 1)];
    if (!image) image = add<Image>(frame);
    else if (!(image->picture() == frame)) image->setPicture(frame);
    image->blendMode = blendMode;
}

void Sprite::pass(double ms) {
    passed += ms;
    if (passed < running.time) return show();
    isOver = running.plays > 0 && ++runs >= running.plays;
    // Carries the surplus over: 840 ms in a run of 800 goes on at 40.
    if (!isOver) passed = std::fmod(passed, running.time);
    show();
    // Keeps the sprite alive if the listener lets go of it. The listener is copied too, so it may
    // replace itself while it runs.
    const DisplayPtr self = shared_from_this();
    if (const auto told = listener) told({running.name, isOver ? SpriteEvent::ended : SpriteEvent::loop});
    // Looked at after the listener: if that began another sequence, isOver is false again and the
    // sprite stays.
    if (isOver && autoRemove) removeSelf();
}

SpriteMaker::SpriteMaker()
    : create([](const SpriteSheet& sheet) { return std::make_shared<Sprite>(sheetSource(sheet), sheet.autoRemove); }) {}
