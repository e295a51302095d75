/*
 * Builds a row of plates, each with a picture and a number for one thing the player owns. create
 * decides whether the row updates itself, setList and setDistance must come before show, which
 * reads both, and show makes the plates and remembers their labels. From then on update only
 * rewrites the texts of those labels; the plates and their pictures stay as they were made.
 */
#include "ui/TopInfoContainer.h"

#include "core/KivoUtility.h"
#include "data/Player.h"
#include "data/levels/LevelExpManager.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "state/KivoGameData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"

namespace {

constexpr int kShop = 1, kArenaApMost = 5, kPassKind = 10, kPass = 175;

std::string pictureOf(eTOPINFO_TYPE kind) {
    // Indexed by eTOPINFO_TYPE, so the order must follow the enum. Entry 0 belongs to no kind, and
    // entry 4 is empty because TOPINFO_DECO_POINT gets its picture from the map area below.
    constexpr const char* kNames[] = {"",           "top_gold",    "top_cash",        "top_fame",
                                      "",           "top_ticket4", "top_ticket5",     "top_ticket3",
                                      "top_ticket3", "top_ap",      "top_arena_token", "top_arena_medal",
                                      "top_bg_pass", "top_bg_sweep", "top_heart"};
    const std::string folder = "UI_Resources_Q/Image_Common/";
    if (kind != TOPINFO_DECO_POINT) return folder + kNames[kind];
    return folder + (KivoGameData::sharedData()->getM_mapArea() == kShop ? "top_popularity" : "top_cleanliness");
}

std::string textOfAmount(eTOPINFO_TYPE kind) {
    const KivoGameData& player = *KivoGameData::sharedData();
    const auto* mercenaries = CMercenaryDataManager::Instance();
    const auto ofMost = [](int64_t now, int most) { return std::to_string(now) + "/" + std::to_string(most); };
    // Called only in the last line, after the two kinds that show a maximum have returned, so
    // those need no case here.
    const auto amount = [&]() -> int64_t {
        switch (kind) {
            case TOPINFO_GOLD: return player.getM_gold();
            case TOPINFO_CASH: return player.getM_cash();
            case TOPINFO_FAME: return player.getFame();
            case TOPINFO_DECO_POINT: return player.getMyDecoPoint(player::floorInView());
            case TOPINFO_GACHA_TICKET: return mercenaries->getGachaTicket();
            case TOPINFO_GACHA_TICKET_HIGH: return mercenaries->getGachaTicketHigh();
            case TOPINFO_GACHA_TICKET_THEME: return mercenaries->getGachaTicketTheme();
            case TOPINFO_GACHA_TICKET_PREMIUM: return mercenaries->getGachaTicketPremium();
            case TOPINFO_ARENA_MEDAL: return player.getArenaHonorMedal();
            case TOPINFO_PASS: return InventoryItemDataManager::getInstance()->getItemTotalCount(kPassKind, kPass);
            case TOPINFO_SP: return player.getM_SP();
            case TOPINFO_HEARTS: return player.getM_socialHeart();
            default: return 0;
        }
    };
    // Written as the present value and the maximum, such as "12/30".
    if (kind == TOPINFO_AP)
        return ofMost(player.getM_AP(), LevelExpManager::getInstance()->getMaxAp());
    if (kind == TOPINFO_ARENA_AP) return ofMost(player.getArenaActionPoint(), kArenaApMost);
    return KivoUtility::getPriceString(amount());
}

}  // namespace

TopInfoContainer* TopInfoContainer::create(bool byHand) {
    auto* row = make<TopInfoContainer>();
    // A row made by hand is left out of the regular updates and stays without numbers until its
    // owner calls update.
    row->setUpdating(!byHand);
    return row;
}

TopInfoContainer* TopInfoContainer::show(Node* parent, int z) {
    if (!parent) return nullptr;
    constexpr float kEnd = 15, kIcon = 20;  // points beside the number
    std::vector<Ptr<Sprite>> plates;
    float width = 0;
    for (eTOPINFO_TYPE kind : m_kinds) {
        Sprite* plate = addPicture(this, pictureOf(kind), points(0, 0), {0, 0.5f});
        // A kind whose picture can't be made gets neither a plate nor a label, and the row closes
        // up without a hole.
        if (!plate) continue;
        const Size size = plate->size();
        const Color color = kind <= TOPINFO_DECO_POINT ? Color{239, 238, 192, 255} : engine::kWhite;
        // The number is anchored at its right end. On a plate 100 wide it ends at 85 and may be 65
        // wide, which leaves 20 for the icon on the left. The text stays empty until the first
        // update.
        m_shown.push_back(
            {kind, addText(plate, "", points(size.width - kEnd, size.height / 2),
                           {.size = 10, .color = color, .maxWidth = size.width - kEnd - kIcon, .anchor = {1, 0.5f}})});
        plates.push_back(plate);
        width += size.width + m_gap;
    }
    // The plates can be placed only now that the whole width is known. Two of 100 and 80 with a
    // gap of 3 add up to 186, so they start at -93 and 10.
    float x = -width / 2;
    for (const auto& plate : plates) {
        plate->setX(x);
        x += plate->size().width + m_gap;
    }
    parent->add(this, z);
    return this;
}

void TopInfoContainer::update(float) {
    for (const Shown& one : m_shown) one.label->setText(textOfAmount(one.kind));
}

TopInfoContainer* addTopInfo(Node* screen, std::vector<eTOPINFO_TYPE> kinds, Place place) {
    constexpr float kGap = 3;
    auto* row = TopInfoContainer::create()->setList(std::move(kinds))->setDistance(kGap)->show(screen, 0);
    // show gives null without a screen, so the check also guards the use of `*screen`.
    if (row) row->setPosition(place.in(*screen));
    return row;
}
