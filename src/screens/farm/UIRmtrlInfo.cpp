/*
 * Fills a small panel with the name, reward and time of one task, and keeps it over the icon it
 * hangs on. createControl picks the text for an element by its id, and addLines does the main
 * part. followCrop ties the panel to an icon, after which update sets its place again as the icon
 * moves. The task is held by reference, so it must live as long as m_task is read.
 */
#include "screens/farm/UIRmtrlInfo.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/TaskMtrlManager.h"
#include "engine/App.h"
#include "screens/farm/FarmYield.h"
#include "state/KivoUtilityTime.h"
#include "ui/MadeInCode.h"
#include "ui/MultiColorLabelLayer.h"

namespace {

constexpr Color kBrown{106, 54, 27, 255}, kLightBrown{175, 131, 74, 255}, kGreen{0, 128, 0, 255};

}  // namespace

UIRmtrlInfo::UIRmtrlInfo(const TaskMtrlData& task) : m_task(task) { load("UI_Resources_Q/Xml/rmtrl_info.xml"); }

void UIRmtrlInfo::createControl(UIResource* r) {
    Sprite* picture = createSprite(r->id.c_str());
    const TextLook look{.size = 11, .color = kBrown, .maxWidth = 40};
    if (r->id == "popup_bg") addLines(picture);
    if (r->id == "popup_exp") addText(picture, KivoUtility::getPriceString(m_task.rewardExp), part(0.59, 0.5), look);
    if (r->id == "popup_time") addText(picture, KivoUtility::getMSecondString(m_task.time), part(0.59, 0.5), look);
}

void UIRmtrlInfo::followCrop(Node* icon) {
    setScale(2);
    setAnchor({0, 0});
    icon->add(this);
    // update reads parent(), so it must come after the add; this first call sets the place without
    // waiting for a tick.
    update(0);
    setUpdating(true);
}

// Within the window, however near its side the finger is.
void UIRmtrlInfo::update(float) {
    const Node& icon = *parent();
    const float wide = worldBox().width, most = engine::app().windowSize().width - wide;
    // Centres the panel on the icon, then keeps it inside the window. With a window 480 wide, a
    // panel 100 wide and the icon's middle at 470, 420 is cut to 380. The max with 0 is for a
    // panel wider than the window, as clamp needs its upper bound no lower than its lower one.
    const float left = std::clamp(icon.worldBox().middle().x - wide / 2, 0.f, std::max(most, 0.f));
    setPosition(icon.fromWorld({left, 0}).x, icon.size().height + 8);
}

void UIRmtrlInfo::addLines(Node* panel) {
    if (!panel) return;
    const RecipeMtrlData* material = RecipeMtrlManager::getInstance()->getItemByID(m_task.mtrlNum);
    const float wide = panel->size().width - 16;
    const std::string name = material ? material->name : "";
    addText(panel, name, part(0.5, 0.85), {.color = kBrown, .maxWidth = wide});
    // Without a boost the task's explanation fills the space; with one, the yield and its caption
    // take its place.
    if (farmBoost(m_task) <= 0) {
        addText(panel, m_task.explain, part(0.5, 0.6), {.size = 9, .color = kLightBrown, .box = {wide, 0}});
        return;
    }
    auto* line = make<MultiColorLabelLayer>();
    line->AddColorString(name + " ", kLightBrown, 8)
        ->AddColorString(std::to_string(farmYield(m_task)), kGreen, 8)
        ->AddColorString(" " + textOf("SCRIPT_RESEARCH_ORDER_20"), kLightBrown, 8)
        ->resizingLayer();
    put(line, panel, part(0.5, 0.66));
    addText(panel, textOf("SCRIPT_RESEARCH_ORDER_21"), part(0.5, 0.52),
            {.size = 8, .color = kLightBrown, .maxWidth = wide});
}
