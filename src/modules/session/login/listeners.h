// A module that nobody has asked for hears nothing.
#pragma once

// Makes those that must hear the login, a push or another feature's event even if no screen ever asks for them.
void makeListeners();
