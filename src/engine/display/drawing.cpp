/*
 * Draws a masked group through the drawing of Group alone.
 */
#include "engine/display/MaskedGroup.h"

void MaskedGroup::draw(Painter& painter, const Transform& toContent, float shownAlpha) const {
    Group::draw(painter, toContent, shownAlpha);
}
