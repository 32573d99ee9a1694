/*
 * Lets the player pick a sex, a face and a name, and hands them to loginMod. The members sex and
 * face hold the choice: a press changes one of them and calls show, which rebuilds the figure, the
 * heads and the highlights from both. The name lives only in its text field until create reads it.
 */
#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/TextField.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Switches.h"
#include "scene/login/EntryScene.h"
#include "tools/random.h"
#include "ui/Figure.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"

namespace {
// Each sex has four faces: by headOf, men get the heads 1, 3, 5 and 7, women 2, 4, 6 and 8.
constexpr int woman = 0, man = 1, faces = 4;
constexpr int ofPlayers = 1;    // the kind of name

// The heads of men have odd numbers, those of women even ones.
constexpr int headOf(int sex, int face) { return 2 * face - (sex == man ? 1 : 0); }

constexpr float sexY = 84;
// Places both the button of a sex and its highlight, so the two stay together.
constexpr float sexX(int sex) { return sex == man ? 148 : 372; }

Value creationTexts() { return cfgManager().contents("LOGIN")["CREATE_ROLE"]; }

// Lists count from 1, so the draw runs from 1 to the size. The list must not be empty.
Value oneOf(const Value& list) { return list[randomNumber(1, list.size())]; }

// A name, a sex and a face for the player's new role.
class CreateRoleScene : public EntryScene {
public:
    CreateRoleScene();

private:
    void addName(Group& box);
    void addSexes(Group& box);
    void show();
    void create();

    std::shared_ptr<TextField> nameField;
    GroupPtr figure, choice;    // what follows the sex and the face
    // The face counts from 1 to faces and is kept when the sex changes: face 2 is head 3 for a man
    // and head 4 for a woman.
    int sex = man, face = 1;
};
const SceneName<CreateRoleScene> creationName("scene.login.createRoleScene");

CreateRoleScene::CreateRoleScene() {
    constexpr float width = 520, height = 500;
    group()->add<Image>("scene_court")->setXY(HALF_W, HALF_H);
    figure = group()->add<Group>();
    figure->setXY(300, 380);
    auto box = group()->add<Group>();
    box->setXY(570, 84);
    box->add<Panel>("box_paper", width, height)->setXY(width / 2, height / 2);
    box->add<Panel>("ribbon_title", 320.f, 60.f)->setXY(width / 2, 0);
    auto title = box->add<Text>(creationTexts()["TITLE"].text(), TextStyle{.size = 24, .face = TextStyle::title});
    fontAdaptation(*title, {240, 0});
    title->setXY(width / 2, -3);
    addSexes(*box);
    // Added after the buttons for the sexes and apart from them, so that show can clear the
    // highlight and the heads without touching the buttons.
    choice = box->add<Group>();
    addName(*box);
    box->add<Button>(ButtonLook{.label = {.text = creationTexts()["START"].text(), .width = 300},
                         .onRelease = [this] { create(); }})
        ->setXY(width / 2, height - 56);
    // The server may take no new roles: the player can choose another one.
    group()
        ->add<Button>(ButtonLook{.glyph = "glyph_back", .onRelease = [] { loginMod().handleLogout(); }})
        ->setXY(48, 48);
    // Comes last because it clears and fills figure and choice, which must exist by then.
    show();
}

void CreateRoleScene::addSexes(Group& box) {
    for (const int each : {man, woman}) {
        const std::string label = creationTexts()[each == man ? "MALE" : "FEMALE"].text();
        // Only the sex changes here; the name in the field stays, even one drawn at random for the
        // other sex.
        const auto choose = [this, each] {
            sex = each;
            show();
        };
        box.add<Button>(ButtonLook{.normalType = ButtonLook::plain, .label = {.text = label}, .onRelease = choose})
            ->setXY(sexX(each), sexY);
    }
}

void CreateRoleScene::addName(Group& box) {
    constexpr float y = 340;
    auto label = box.add<Text>(creationTexts()["NAME"].text(), TextStyle{.size = 18, .colour = Colour::body});
    label->setAnchor(0, 0.5f);
    label->setXY(48, y - 44);
    box.add<Panel>("well", 300.f, 52.f)->setXY(198, y);
    nameField = box.add<TextField>(276.f, 44.f, TextFieldStyle{.placeholder = creationTexts()["INPUT_TIPS"].text()});
    nameField->setXY(198, y);
    nameField->onInput = [this](TextField::Event event) {
        if (event != TextField::editing) return;
        const std::string name = loginMod().clippedName(nameField->text(), ofPlayers);
        // Writes back only if clipping has changed the name, so ordinary typing is left
        // undisturbed.
        if (name != nameField->text()) nameField->setText(name);
    };
    // Joins a family name and a given name with a space. The list of given names follows the sex
    // at the moment of the press.
    const auto invent = [this] {
        const Value names = cfgManager().contents("ROLE_NAMES");
        nameField->setText(oneOf(names["FAMILIES"]).text() + " " + oneOf(names[sex == man ? "MEN" : "WOMEN"]).text());
    };
    const ButtonLook::Label random{.text = creationTexts()["RANDOM"].text(), .size = 20, .width = 120, .height = 52};
    box.add<Button>(ButtonLook{.normalType = ButtonLook::plain, .label = random, .onRelease = invent})->setXY(424, y);
}

void CreateRoleScene::show() {
    constexpr float apart = 106, side = 84;
    figure->clear();
    figure->add<Figure>(faceOfPlayer(headOf(sex, face)));
    choice->clear();
    choice->add<Panel>("frame_highlight", 208.f, 64.f)->setXY(sexX(sex), sexY);
    for (int i = 1; i <= faces; i++) {
        auto head = portrait(faceOfPlayer(headOf(sex, i)), side);
        choice->insert(head);
        // Spreads the four heads evenly around 260, the middle of the box: their centres lie at
        // 101, 207, 313 and 419.
        head->setXY(260 + apart * (float(i) - 2.5f), 196);
        if (i == face) head->add<Panel>("frame_highlight", side + 8, side + 8);
        // Takes a copy of i, since the loop is over when the press comes. show then replaces all
        // the heads, the pressed one included.
        btnClick(*head, [this, i] {
            face = i;
            show();
        });
    }
}

void CreateRoleScene::create() {
    const std::string& chosen = nameField->text();
    // A name whose length is not accepted sends nothing. The head's number depends on the sex as
    // well, so both are taken from the same member and cannot disagree.
    if (loginMod().judgeNameLength(chosen, ofPlayers))
        loginMod().createRole({{"nickName", chosen}, {"headId", headOf(sex, face)}, {"sex", sex}}, {});
}
}
