// Shows the furniture and the outfit licences that the player's level unlocks, each kind in a row of its own.
//
// Rests: only the tour opens it at present.
#pragma once

#include <string>
#include <vector>

#include "ui/UIBasePopup.h"

class cKivoIcon;

class CLevelUpNewItem : public UISwallowPopup {
public:
    CLevelUpNewItem();

private:
    struct ItemRow {
        const char* folder;
        float y;
        std::vector<std::string> files;
        std::vector<Ptr<cKivoIcon>> icons;  // none until all pictures are here
        size_t page = 0;                    // the next one
    };

    void collect();
    void addTexts(bool onlyLicenses);
    void fetch();
    void addIcons(ItemRow& row);
    void showPage(ItemRow& row);

    ItemRow m_furniture{"/Icon", 215, {}, {}}, m_licenses{"/Icon/MannequinItem", 100, {}, {}};
    Ptr<Sprite> m_panel;
};
