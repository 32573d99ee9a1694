// The switches of this run, from `macro.json` of the resources, before anything reads one.
#pragma once

void setSwitches();
