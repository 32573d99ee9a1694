// The floor of the tower on which the player stands, above the tower's scene.
#pragma once

namespace crossTower {
void openSecondDialog();
}
