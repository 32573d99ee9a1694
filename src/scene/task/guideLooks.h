// The looks that the guide of the story can take, which open with the edicts that are finished.
#pragma once

namespace guideLooks {
bool areThere();
void open();
}
