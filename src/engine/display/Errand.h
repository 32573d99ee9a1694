// What was set going on a screen: by a finger or by the screen itself, and then by all that follows from it, such as
// answers, delays and transitions. If the player has left that screen meanwhile, the errand is late. It still does its
// work, but no screen opens over what he has gone to: each is closed again at once, so that whatever its closing would
// have done is done.
#pragma once
#include <functional>
#include <memory>

class DisplayObject;
class Group;

class Errand {
public:
    Errand() = default;         // nobody's, as of a push: never late
    static Errand current();    // the one whose part is running
    static bool isLate();       // the same one
    explicit operator bool() const { return bool(course); }
    void goOn(const std::function<void()>& part) const;
    void cleanUp() const;    // again what the closing of its screen did, as a late part may have undone that

    // Begins on the screen on which this stands, or on the one that `open` builds and gives.
    static void begin(
        const DisplayObject& where, const std::function<void()>& part, std::function<void()> cleanUp = {});
    static void beginOnNew(const std::function<std::shared_ptr<Group>()>& open);

    // Whatever the player can leave is told here as it opens, and how it is closed.
    static void noteScreen(const std::shared_ptr<Group>& screen, std::function<void()> close);

private:
    struct Course;
    class Part;

    std::shared_ptr<Course> course;
};
