// The keys beside a horizontal list. Each fades while nothing more lies that way.
//
//     case hashStr("btn_left"): addListArrow(*this, r, m_list, -kVisible); break;
//
// The list is a member of the screen, and may be filled later.
#pragma once

#include "ui/UIBasePopup.h"

// Leads on by so many rows, to the left when they are below 0.
void addListArrow(UIBasePopup& screen, UIResource* element, const Ptr<CellList>& list, int rows);

// For a key that leads elsewhere.
void fadeAtEnd(Sprite* arrow, const Ptr<CellList>& list, bool isLeft);
