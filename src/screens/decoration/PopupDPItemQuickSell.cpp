/*
 * Shows a running sale with its remaining time and goods, and leads to two ways of ending it
 * sooner. The constructor fixes the price of finishing, builds the layout and starts a countdown,
 * which then calls timeTick to refresh the labels. The two buttons hand over to PopupDPItemCBC and
 * PopupSlider and close this popup. The piece is held weakly, as it may go away while the popup is
 * open, so the handlers test it before use.
 */
#include "screens/decoration/PopupDPItemQuickSell.h"

#include <algorithm>
#include <cmath>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "screens/decoration/PopupDPItemCBC.h"
#include "screens/decoration/PopupSlider.h"
#include "screens/recipes/RunningWork.h"
#include "state/KivoUtilityTime.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

constexpr Color kDark{67, 53, 33, 255};

// At the level that is sold; a dessert has only one.
const RecipeData* recipeOf(const FurnitureSelling& piece) {
    // The result may still be null when neither lookup knows the recipe; the price then stays at
    // 1, and the icon, the name and the worth are left out.
    const auto* recipes = RecipeManager::getInstance();
    const RecipeData* row = recipes->getItemByIdAndLv(piece.recipeId(), piece.recipeLevel());
    return row ? row : recipes->getItemByID(piece.recipeId());
}

}  // namespace

PopupDPItemQuickSell::PopupDPItemQuickSell(FurnitureSelling& piece)
    : m_piece(&piece), m_recipe(recipeOf(piece)) {
    // The division is made in double, as whole hours would lose the rest. With 5400 seconds left
    // and a sellCash of 2, 1.5 * 2 makes 3; with 600 seconds it is 0.33, rounded up to 1. A sale
    // already past its end gives a negative number, which max lifts to 1.
    const double hours = static_cast<double>(piece.saleEnd() - KivoUtility::getCurrentTimeSecond()) / 3600;
    if (m_recipe) m_cost = std::max(1, static_cast<int>(std::ceil(hours * m_recipe->sellCash)));
    // The price has to be ready before this, because the buyYes button prints it while the layout
    // is built. It is not worked out again as the time runs down.
    load("UI_Resources_Q/Xml/recipe_pop1.xml");
    // Started after load, so that the labels which timeTick writes to already exist.
    m_countdown.run(this, piece.saleEnd(), &PopupDPItemQuickSell::timeTick);
}

void PopupDPItemQuickSell::createControl(UIResource* r) {
    // The clock and the worth share one look: a frame with a text slightly right of its middle.
    // The label is returned so that the clock's can be kept.
    const auto value = [&](const std::string& text) {
        return addText(createSprite(r->id.c_str()), text, part(0.55, 0.46),
                       {.size = 14, .color = kDark, .maxWidth = 90});
    };
    switch (hashStr(r->id)) {
        case hashStr("buyYes"):
            if (Node* button = makeButton(r, {this, &PopupDPItemQuickSell::onBuyYes}, this)) {
                addPicture(button, "UI_Resources_Q/Image_Common/icon_cash", part(0.16, 0.55));
                addText(button, KivoUtility::getPriceString(m_cost), part(0.27, 0.55),
                        {.size = 12, .anchor = {0, 0.5f}});
                addText(button, textOf("EN_MENT_FIX_WORK_001"), part(0.66, 0.55), {.size = 10, .maxWidth = 66});
            }
            break;
        case hashStr("btn_out"):
            addButton(r, textOf("SCRIPT_STR_TAKE_OUT"), {this, &PopupDPItemQuickSell::onBtnOut}, 11);
            break;
        case hashStr("buyNo"): makeButton(r, {this, &PopupDPItemQuickSell::BackToGamePlay}, this); break;
        case hashStr("sp_icon"):
            if (Sprite* place = createSprite("sp_icon"); place && m_recipe)
                put(KivoUtility::createDownloadSprite("/Icon_Resources/Recipe", m_recipe->imageName, place->size(),
                                                      {0.5f, 0.5f}),
                    place, part(0.5, 0.5))
                    ->setScale(0.8f);
            break;
        case hashStr("sp_count"):
            // Left empty here, since timeTick writes the count.
            m_count =
                addText(createSprite("sp_count"), "", part(0.5, 0.5), {.color = {72, 42, 18, 255}, .maxWidth = 68});
            break;
        case hashStr("sp_clock"): m_time = value(""); break;
        case hashStr("sp_gold"):
            // This is the worth of the whole batch, not of what is left. The price is widened
            // before multiplying, because 50,000 * 50,000 is 2,500,000,000 and wouldn't fit into
            // 32 bits.
            if (m_recipe) value(KivoUtility::getPriceString(int64_t{m_recipe->price} * m_piece->getMakeCntForDB()));
            break;
        case hashStr("sp_name"): addGoodsName(createSprite("sp_name"), m_recipe, m_piece->recipeLevel()); break;
        default: createSprite(r->id.c_str());
    }
}

void PopupDPItemQuickSell::timeTick(int64_t left) {
    // Either label may be null if the layout lacks its element, hence the tests here and below.
    if (m_time) m_time->setText(left > 0 ? timerText(left) : textOf("SCRIPT_SELL_FINISH"));
    if (left <= 0) hideShortcuts(*this);
    if (m_count && m_piece)
        m_count->setText(
            MakeStr("%d/%d", std::max(0, m_piece->getRemainCntBySimulation()), m_piece->getMakeCntForDB()));
}

void PopupDPItemQuickSell::onBuyYes() {
    // When the piece is gone or the last of its goods is sold, the tap does nothing and the popup
    // stays.
    if (!m_piece || m_piece->getRemainCntBySimulation() < 1) return;
    // The player is asked for the price he saw here, even if time has passed since. PopupDPItemCBC
    // tests again whether the stand is still on sale before it sends anything.
    PopupDPItemCBC::open(POPUP_DPITEM_TYPE::quickSell, m_cost, m_recipe);
    BackToGamePlay();
}

void PopupDPItemQuickSell::onBtnOut() {
    // The popup takes any FurnitureSelling, but PopupSlider works on a stand only. For another
    // kind of piece, or one that is gone, the cast gives null and the tap is ignored.
    auto* stand = dynamic_cast<FurnitureFuncStand*>(m_piece.get());
    if (!stand || stand->getRemainCntBySimulation() < 1) return;
    openPopup(new PopupSlider(*stand), {.tag = Tag::amount});
    BackToGamePlay();
}

namespace {

// Finds the first stand on sale for the two stops below, or null when there is none, in which case
// they open nothing.
FurnitureFuncStand* sellingStand() {
    const auto stands = CFurnitureMng::sharedMng()->getArrFurnitureStand();
    const auto found = std::find_if(stands.begin(), stands.end(), [](const auto* one) { return one->isOnSale(); });
    return found == stands.end() ? nullptr : *found;
}

TourStop sale{"stand on sale", []() -> Node* {
                  auto* stand = sellingStand();
                  return stand ? openPopup(new PopupDPItemQuickSell(*stand)) : nullptr;
              }};
TourStop takingOut{"stand taking back", []() -> Node* {
                       auto* stand = sellingStand();
                       return stand ? openPopup(new PopupSlider(*stand), {.tag = Tag::amount}) : nullptr;
                   }};

}  // namespace
