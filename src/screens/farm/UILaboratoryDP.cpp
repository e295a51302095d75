/*
 * Draws one research in the laboratory's list and answers for the screen whether a point lies on
 * it. The mark on the cell follows the same rule that the screen applies on a drop: tickets come
 * first, then a full set of items. Both share hasItems for that.
 */
#include "screens/farm/UILaboratoryDP.h"

#include <algorithm>

#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "engine/Widget.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/LaboratoryManager.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"

// Each need holds type, item and count, in that order. A research without needs passes.
bool UILaboratoryDP::hasItems(const ResearchData& research) {
    return std::ranges::all_of(research.needs, [](const auto& need) {
        return InventoryItemDataManager::getInstance()->getItemTotalCount(need[0], need[1]) >= need[2];
    });
}

// The research is kept by reference, so its data must outlive the cell.
UILaboratoryDP::UILaboratoryDP(UIBasePopup* screen, const ResearchData& research)
    : PopupCell(screen, "UI_Resources_Q/Xml/lab_list.xml"), m_research(research) {}

void UILaboratoryDP::createControl(UIResource* r) {
    constexpr int kMostShown = 9;
    if (r->id == "line") {  // it can begin, or how many tickets there are for it
        const int tickets = LaboratoryManager::getInstance()->getRemainUniqueBoostCount(m_research.number);
        if (tickets > 0)
            addPicture(this, "UI_Resources_Q/Image_Lab/btn_" + std::to_string(tickets > kMostShown ? 0 : tickets),
                       points(r->position.x, r->position.y), {0, 0}, 1);
        else if (m_research.unique == 0 && hasItems(m_research))
            createSprite("line");
    } else if (r->id == "dummy") {
        put(KivoUtility::createDownloadSprite("/Icon_Resources/order", m_research.thumb, {40, 40}, {0.5f, 0.5f}),
            createSprite("dummy"), part(0.5, 0.5));
    } else if (r->id == "bg") {
        addText(createSprite("bg"), m_research.name, part(0.68, 0.5), {.size = 11, .box = {84, 0}});
    } else {
        createSprite(r->id.c_str());
    }
}

// Without a background the cell cannot be hit.
bool UILaboratoryDP::isAt(Point at) {
    const Node* box = element("bg");
    return box && box->worldBox().contains(at);
}
