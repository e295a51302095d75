// Leads the player to where something is done that a quest, a mission or an order asks for.
#pragma once

class UIMain;

// Whether there is a way for this kind of quest.
bool canGoTo(int kind);
// False when nothing has opened.
bool goTo(int kind, int target);
void showShop(UIMain& hud);  // its ground floor
void showPet();
void showRider();
