#include "engine/display/Errand.h"

#include "engine/display/Screens.h"
#include "log/log.h"

struct Errand::Course {
    int screen = 0;
    std::function<void()> cleanUp = {};
    bool isLate = false;
    int newest = screens().newest();    // of those that were open as it began
};

// One is running as long as it lives; the innermost counts.
class Errand::Part {
public:
    explicit Part(std::shared_ptr<Course> ofCourse) : course(std::move(ofCourse)) {
        if (course && course->screen && !screens().has(course->screen)) course->isLate = true;
    }

    Part(const DisplayObject& where, std::function<void()> cleaning)
        : beganAt(where.weak_from_this()), cleanUp(std::move(cleaning)), hasBegun(true) {}

    ~Part() {
        constexpr int mostClosings = 100;    // closing one may open the next
        for (int i = 0; i < mostClosings && !unwanted.empty(); i++) {
            const auto close = std::move(unwanted.back());
            unwanted.pop_back();
            guarded("late screen", close);
        }
        running = outer;
        // It has closed its screen itself, and goes on with the next one.
        if (course && !course->isLate && course->screen && !screens().has(course->screen))
            course->screen = screens().after(course->screen);
        if (!outer) screens().settle();
    }
    Part(const Part&) = delete;
    Part& operator=(const Part&) = delete;

    // Most parts ask for nothing that goes on, and need no course.
    const std::shared_ptr<Course>& ownCourse() {
        if (course || !hasBegun) return course;
        const auto object = beganAt.lock();
        const int screen = object ? screens().around(*object) : 0;
        return course = std::make_shared<Course>(Course{screen ? screen : screens().top(), cleanUp});
    }
    bool isLate() const { return course && course->isLate; }

    // A screen that is still being built is none yet: what it opens belongs to the errand that builds it.
    static void open(const GroupPtr& screen) {
        Screens::Errands openers;
        int beganOn = 0, newest = 0;
        for (Part* part = running; part && part->ownCourse(); part = part->outer) {
            if (!beganOn) beganOn = part->course->screen, newest = part->course->newest;
            openers.push_back(part->course);
        }
        screens().add(screen, std::move(openers), beganOn, newest);
    }

    std::vector<std::function<void()>> unwanted;
    static inline Part* running = nullptr;

private:
    std::shared_ptr<Course> course;
    const std::weak_ptr<const DisplayObject> beganAt;
    const std::function<void()> cleanUp;
    const bool hasBegun = false;
    Part* const outer = std::exchange(running, this);
};

Errand Errand::current() {
    Errand errand;
    if (Part::running) errand.course = Part::running->ownCourse();
    return errand;
}

bool Errand::isLate() { return Part::running && Part::running->isLate(); }

void Errand::goOn(const std::function<void()>& part) const {
    Part running(course);
    if (part) part();
}

void Errand::cleanUp() const {
    if (course && course->cleanUp) course->cleanUp();
}

void Errand::begin(const DisplayObject& where, const std::function<void()>& part, std::function<void()> cleanUp) {
    Part running(where, std::move(cleanUp));
    if (part) part();
}

void Errand::beginOnNew(const std::function<GroupPtr()>& open) {
    if (isLate()) return void(open());
    const auto course = std::make_shared<Course>();
    Part running(course);
    const GroupPtr opened = open();
    const int screen = screens().around(*opened);
    course->screen = screen ? screen : screens().top();
}

void Errand::noteScreen(const GroupPtr& screen, std::function<void()> close) {
    if (isLate()) Part::running->unwanted.push_back(std::move(close));
    else Part::open(screen);
}
