// Who stands in a palace: its owners and their visitors, each on a free cell, and what they say.
#pragma once
#include "engine/display/Text.h"
#include "scene/love/RoomPicture.h"

namespace loveUi {
class RoomPeople {
public:
    explicit RoomPeople(RoomPicture& inRoom) : picture(inRoom) {}

    void show(const love::Room& room);    // those who are there now
    void hide();
    void say(const std::string& roleId, const std::string& words);    // in a bubble, for a while

private:
    struct Person {
        love::Spot spot;
        GroupPtr figure;
        std::shared_ptr<Text> name;    // over everything
        std::weak_ptr<Group> bubble;
        void leave() const;
    };
    Person welcome(const std::string& id, const Value& role, const love::Spot& spot);

    RoomPicture& picture;
    std::map<std::string, Person> people;    // by role id
    std::string shown;
};
}
