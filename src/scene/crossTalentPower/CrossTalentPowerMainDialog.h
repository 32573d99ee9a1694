// The showdown of minister talents.
#pragma once

void showCrossTalentPowerMainDialog();    // once its record has been fetched
