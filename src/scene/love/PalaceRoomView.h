// Inside a palace: the room with those who stand in it. Its owner can furnish it.
#pragma once
#include "scene/love/FurnitureStore.h"
#include "scene/love/RoomPeople.h"
#include "ui/widgets/View.h"

namespace loveUi {
class PalaceRoomView : public View {
public:
    PalaceRoomView();

private:
    void showHall();
    void addMenu();
    void look();    // who and what is there now
    void hearChat(const Value& messages);

    void askToEdit();
    void edit();
    void save();
    void endEditing();
    void goBack();

    std::shared_ptr<RoomPicture> picture;
    RoomPeople people;
    GroupPtr menu, tools;                         // of the hall, and while it is furnished
    std::unique_ptr<love::Furnishing> editing;    // null: it is only looked at
    std::weak_ptr<RoomEditor> hand;
    std::string shownRoom;
    const Value palaceId;
    OneRequest asking{*group()};
};
}
