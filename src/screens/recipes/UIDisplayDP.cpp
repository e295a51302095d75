/*
 * Draws one product in the stand picker and turns a tap on it into a choice. The picker works out
 * the stock and the two marks beforehand and passes them in, so the cell asks no manager for them.
 * createControl builds the labels and marks, and touchEndedWithLocation hands the product back to
 * the picker's display.
 */
#include "screens/recipes/UIDisplayDP.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Widget.h"
#include "screens/recipes/UIDisplay.h"
#include "ui/Bubble.h"
#include "ui/MadeInCode.h"

UIDisplayDP::UIDisplayDP(UIDisplay& picker, const RecipeData& product, int count, bool isShort, bool isOrdered)
    : PopupCell(&picker, "UI_Resources_Q/Xml/display_list.xml"),
      m_product(product),
      m_count(count),
      m_isShort(isShort),
      m_isOrdered(isOrdered) {}

void UIDisplayDP::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("sp_bg"): {
            Sprite* box = createSprite("sp_bg");
            if (!box) break;
            // The narrow width suits the two figures at the bottom; the name borrows just the
            // colour and gets its own width of 100.
            const TextLook look{.size = 12, .color = {106, 54, 27, 255}, .maxWidth = 32};
            addText(box, m_product.name, part(0.5, 0.89), {.size = 11, .color = look.color, .maxWidth = 100});
            addText(box, KivoUtility::getPriceString(m_product.price), part(0.344, 0.1), look);
            addText(box, KivoUtility::getPriceString(m_count), part(0.822, 0.1), look);
            Node* picture = KivoUtility::createDownloadSprite("/Icon_Resources/Recipe", m_product.imageName, {59, 59},
                                                              {0.5f, 0.5f});
            picture->setPosition(box->size().width / 2, box->size().height / 2);
            box->add(picture);
            break;
        }
        case hashStr("sp_inven"):
        case hashStr("icon_gold"): createSprite(r->id.c_str()); break;
        case hashStr("icon_shortage"): createSprite("icon_shortage", m_isShort); break;
        case hashStr("recipe_icon"): {
            if (!m_isOrdered) break;
            // The tap shows child 0 of the mark, which is the bubble added on the next line.
            // Anything put on the mark before it would be shown instead.
            Node* mark = addButton(r, {this, [this] { showFor(element("recipe_icon")->childAt(0)); }}, false);
            addBubble(mark, textOf("SCRIPT_STR_FOURNITURE_REQ"), "UI_Resources_Q/Image_Recipe/mtrl_bubble_new_2");
            break;
        }
        default: break;
    }
}

bool UIDisplayDP::touchEndedWithLocation(Point at) {
    constexpr float kGrown = 5;
    const Node* box = element("sp_bg");
    auto* picker = dynamic_cast<UIDisplay*>(popup());
    if (!box || !picker) return false;
    const Rect area = box->worldBox();
    // The box is widened by 5 on each side, which is why its size grows by twice that. A box at
    // (20, 30) of 100 by 110 takes taps from 15 to 125 across and from 25 to 145 up.
    if (!Rect{area.x - kGrown, area.y - kGrown, area.width + 2 * kGrown, area.height + 2 * kGrown}.contains(at))
        return false;
    // The picker may refuse the product or start to close. The tap counts as handled in either
    // case.
    picker->display(m_product);
    return true;
}
