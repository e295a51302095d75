// The bubble of a play zone in the decoration shop: what playing there needs, how long it takes, and what it brings.
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "engine/Action.h"
#include "screens/decoration/UIDecoShopDP.h"
#include "state/KivoUtilityTime.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"
#include "ui/uiutil.h"

namespace {

constexpr const char* kMaterials = "/Icon_Resources/Rmtrl";

// Slots stand 35.5 points apart: index 0 starts at x = 3, index 1 at 38.5 and index 2 at 74.
void addNeed(Node* panel, int index, const PlayZoneWorkNeedItem& item) {
    Sprite* place =
        addPicture(panel, "UI_Resources_Q/Image_Recipe/pn_item3_on", points((6 + 71 * index) / 2., 14.5), {0, 0});
    // A slot that could not be made gives an empty name too, so the one check below covers both
    // cases and keeps place->size() from a null pointer. An item without a file name still leaves
    // its empty slot on the panel.
    const std::string file = place ? InventoryItemDataManager::getFileNameString(0, item.id) : "";
    if (file.empty()) return;
    put(KivoUtility::createDownloadSprite(kMaterials, file, place->size(), {0.5f, 0.5f}), place, part(0.5, 0.5));
    addText(place, MakeStr("x%d", item.count), points(33.5, 8.75), {.size = 8, .anchor = {1, 0.5f}, .z = 1});
}

void addGain(Node* holder, const PlayZoneRewardInfo& reward) {
    const RecipeMtrlData* material = RecipeMtrlManager::getInstance()->getItemByID(reward.id);
    // An unknown material or a count below 1 gets the general reward picture, without a number.
    if (!material || reward.count < 1) {
        if (Sprite* picture = addPicture(holder, "UI_Resources_Q/Image_Friend/text_reward_2", points(2, 0), {0, 0}))
            picture->setScale(0.6f);
        return;
    }
    constexpr Size kSize{43.5f, 43.5f};
    auto* icon = put(KivoUtility::createDownloadSprite(kMaterials, material->image, kSize, {0.5f, 0.5f}), holder,
                     part(0.5, 0.5));
    addText(icon, MakeStr("x%d", reward.count), part(0.9, 0.2), {.size = 8, .anchor = {1, 0.5f}, .z = 1});
}

}  // namespace

void UIDecoShopDP::setPlayZoneBubble(Node& bubble) {
    // Furniture without an entry here leaves the bubble as it is.
    const FuncFurnitureData* zone = FuncFurDataManager::getInstance()->getItemByObjectNum(m_item.objectNum);
    if (!zone) return;
    // The layout draws its parts where they stand on the card.
    const auto add = [&](const char* id) {
        // An id that the layout lacks gives null, which the callers that go on to use the sprite
        // have to expect.
        UIResource* element = resource(id);
        Sprite* sprite = element ? uiutil::SpriteWithResource(element) : nullptr;
        if (!sprite) return sprite;
        // Turns a place on the card into one inside the bubble: with the bubble's corner at x =
        // 30, a part at 100 goes to 70.
        sprite->setPosition(sprite->position() - bubble.box().corner());
        bubble.add(sprite);
        return sprite;
    };
    Sprite* panel = nullptr;
    // `shown` counts drawn needs, not list entries, so counts of 2, 0 and 1 fill slots 0 and 1
    // without a gap. The panel is made at the first real need; a zone that needs nothing has none.
    for (int shown = 0; const PlayZoneWorkNeedItem& item : zone->needs) {
        if (item.count < 1) continue;
        if (!panel) panel = add("playzone_info_rwd");
        addNeed(panel, shown++, item);
    }
    if (Sprite* holder = add("icon_reward")) {
        // The layout's own picture turns transparent and merely gives its place to the one that
        // addGain puts on it.
        holder->setOpacity(0);
        addGain(holder, zone->reward);
    }
    for (const char* icon : {"balloon_clock_b", "balloon_gold_b", "balloon_exp_b"}) add(icon);
    const TextLook look{.size = 8, .anchor = {0, 0.5f}};
    addText(&bubble, KivoUtility::lengthText(zone->playTime), points(54, 54.5), look);
    addText(&bubble, KivoUtility::getPriceString(zone->reward.exp), points(54, 38.75), look);
    addText(&bubble, KivoUtility::getPriceString(zone->reward.balloon), points(54, 22.25), look);
}

void UIDecoShopDP::togglePlayZoneBubble() {
    constexpr float kSeconds = 3;
    Node* bubble = element("balloon");
    if (!bubble) return;
    // Read before anything changes, as it decides both the new visibility and whether a timer
    // starts.
    const bool show = !bubble->isVisible();
    // Without this, a bubble closed after 1 second and reopened at 2 would be hidden by the first
    // timer at 3, having shown for 1 second instead of 3.
    bubble->stopActions();  // the end of an earlier showing
    bubble->setVisible(show);
    if (show) bubble->run(engine::act::sequence({engine::act::delay(kSeconds), engine::act::hide()}));
}
