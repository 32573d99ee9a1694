// The base of every screen and box: it owns a group and goes with it. However it closes, by its own button, the back key,
// a logout or with what it stands in, its events fall silent and `closed` runs once.
#pragma once
#include "engine/display/Errand.h"
#include "engine/display/Group.h"
#include "value/value.h"

#include <concepts>
#include <string>

class View {
public:
    virtual ~View();
    View(const View&) = delete;
    View& operator=(const View&) = delete;

    const GroupPtr& group() const { return root; }
    bool isOpen() const { return !root->isRemoved(); }
    void close() { root->removeSelf(); }

protected:
    // Stands on the screen unless the group already has a place. A box: `View(gameUi().createPopupBoxBg({...}))`.
    explicit View(GroupPtr group = std::make_shared<Group>());

    virtual void closed() {}

    // While it is open.
    void hear(const std::string& event, std::function<void(Value)> run);
    template <class Function> auto whileOpen(Function run) const { return root->whileAlive(std::move(run)); }

private:
    template <std::derived_from<View> Screen, class... Arguments>
    friend std::shared_ptr<Screen> openView(Arguments&&... arguments);

    const GroupPtr root;
    std::vector<std::shared_ptr<void>> heard;
    Life life;
};

// `openView<ShopDialog>(shopId)`: it lives as long as it is open.
template <std::derived_from<View> Screen, class... Arguments>
std::shared_ptr<Screen> openView(Arguments&&... arguments) {
    std::shared_ptr<Screen> made;
    Errand::beginOnNew([&] {
        made = std::make_shared<Screen>(std::forward<Arguments>(arguments)...);
        return made->group();
    });
    if (made->isOpen()) made->group()->keep(made);    // its first tick may have closed it
    return made;
}
