/*
 * Lists the player's heroes of the kind a recipe needs, and sends the chosen one into the fusion.
 * The cells decide by PopupMixReg::fits() whether to offer a button or give the reason against it.
 * A tap on the button comes back to onBtnYes() with the hero's local index.
 */
#include "screens/growth/PopupMixReg.h"

#include "commands/heroes/KivoSendDataMercenary.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "screens/heroes/HeroCell.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/dialogs/Notices.h"

namespace {

class PopupMixRegDP : public HeroCell {
public:
    PopupMixRegDP(UIBasePopup* popup, const sMERCENARY& hero, int level, Callback<int> chosen)
        : HeroCell(popup, &hero), m_level(level), m_chosen(std::move(chosen)) {}

    void createControl(UIResource* r) override {
        // The two controls exclude each other: a hero who fits gets the button, any other the
        // reason in its place.
        const bool fits = PopupMixReg::fits(*hero(), m_level);
        if (r->id == "btn_discharge" && fits)
            addButton(r, textOf("SCRIPT_REGISTER"), {this, [this] { m_chosen(hero()->localIndex); }});
        if (r->id == "panel_time" && !fits)
            addText(createSprite("panel_time"),
                    CMercenaryDataManager::Instance()->getReasonString(hero()->localIndex, m_level), part(0.5, 0.5),
                    {.size = 9, .color = {255, 243, 220, 255}, .maxWidth = 108});
    }

private:
    const int m_level;
    const Callback<int> m_chosen;
};

}  // namespace

// The level alone is not enough: a hero who may not be dismissed cannot be put in either.
bool PopupMixReg::fits(const sMERCENARY& hero, int level) {
    return hero.level >= level && CMercenaryDataManager::Instance()->isCanFireMercenary(hero.localIndex);
}

PopupMixReg::PopupMixReg(int recipe, const MercMixInfo::Need& need) : m_recipe(recipe), m_need(need) {
    load("UI_Resources_brask/Xml/merc_mix_reg.xml");
    const auto owned = CMercenaryDataManager::Instance()->getListByID(need.npcId);
    // Heroes who do not fit stay in the list, so that the player can read why; only the kind is
    // filtered here.
    fillList({.cell = HeroCell::kCell, .visible = 3, .at = {45, 22}, .horizontal = true}, owned,
             [this](const sMERCENARY* one) {
                 return new PopupMixRegDP(this, *one, m_need.level, {this, &PopupMixReg::onBtnYes});
             });
    if (owned.empty()) addText(this, textOf("SCRIPT_MERC_MIX_07"), part(0.5, 0.5), {.size = 13, .maxWidth = 400});
}

void PopupMixReg::createControl(UIResource* r) {
    if (r->id == "btn_close") makeButton(r, {this, &PopupMixReg::BackToGamePlay}, this);
    else createSprite(r->id.c_str());
}

void PopupMixReg::onBtnYes(int hero) {
    // Nothing is sent before the player agrees. If he does not, this popup stays open and another
    // hero can be chosen.
    ask(textOf("SCRIPT_MERC_MIX_05"), {this, [this, hero] {
        KivoSendDataMercenary::sendDataMercMixInput(m_recipe, hero);
        BackToGamePlay();
    }});
}
