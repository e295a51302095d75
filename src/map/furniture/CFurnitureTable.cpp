/*
 * Runs a party table: who sits there, the plates, the gauge and the reward icon. The table is made
 * of two linked pieces, and each carries its own plate sprites, so plate calls first find the
 * right piece. A plate whose pictures are still to be fetched waits in a list, which the download
 * callback tries again. The party methods move m_state along as gauges and icons come and go, and
 * arrangeTable brings the table back to idle.
 */
#include "map/furniture/CFurnitureTable.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Sprite.h"
#include "map/FloorView.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/ShopFloor.h"
#include "map/icons/CIconBattleProgress.h"
#include "map/icons/CIconFurnitureSISMng.h"

using shopfloor::takeOff;

namespace {

// Where a seat's plate stands on the sprite of its piece. Two seats share one place.
struct Seat {
    size_t plate;
    Point at;
    int z;
};
// Seats 0 and 1 use plate 0, seats 2 and 3 use plate 1. On one piece, a plate for seat 1 therefore
// replaces that of seat 0.
constexpr Seat kSeatPlates[CFurnitureTable::kSeats] = {
    {0, {58, 71}, 2}, {0, {30, 71}, 2}, {1, {33, 58}, 3}, {1, {55, 58}, 3}};

const Seat* seatOf(int seat) { return seat >= 0 && seat < CFurnitureTable::kSeats ? &kSeatPlates[seat] : nullptr; }

// False at a full table.
bool push(std::vector<int>& list, int entry) {
    if (list.size() >= CFurnitureTable::kSeats) return false;
    list.push_back(entry);
    return true;
}

}  // namespace

// Downloads call back into this object, so the callback must be dropped before the table is gone.
CFurnitureTable::~CFurnitureTable() { KivoUtility::removeDownloadCallBack(this); }

// --- Who sits there

bool CFurnitureTable::pushSitChaIndex(int character) { return push(m_sitters, character); }
bool CFurnitureTable::pushChairIndex(int chair) { return push(m_chairs, chair); }

void CFurnitureTable::deleteSitChaIndex(int character) {
    const auto found = std::find(m_sitters.begin(), m_sitters.end(), character);
    if (found != m_sitters.end()) m_sitters.erase(found);
}

bool CFurnitureTable::isInPartyCharac(int character) const {
    return std::find(m_sitters.begin(), m_sitters.end(), character) != m_sitters.end();
}

void CFurnitureTable::cutShort() {
    // A table that already shows its reward keeps it, though its guests have left.
    if (m_state == TableState::reward) return;
    // Clearing all seats works on the main piece alone, so that one is looked up first.
    if (CFurnitureTable* main = pieceFor(true)) main->removeRecipeSprite(kAllSeats, true);
    if (m_state == TableState::answered) m_state = TableState::idle;
    m_isPartyFormed = false;
    m_guestAction = 0;
}

// --- Plates

CFurnitureTable* CFurnitureTable::pieceFor(bool onMain) {
    // The result is null when the other piece is wanted and no table is linked.
    return onMain == m_isMain ? this : dynamic_cast<CFurnitureTable*>(getLinkedFurniture());
}

bool CFurnitureTable::setRecipeSprite(int seat, int recipe, bool onMain, bool withFood, bool retry) {
    constexpr const char *kFolder = "/Images", *kPlate = "jangban_02.png";
    // The piece that is to carry the plate does all the work itself, so the waiting entry and the
    // callback belong to it too. If there is no other piece, the plate goes on this one.
    if (CFurnitureTable* other = pieceFor(onMain); other && other != this)
        return other->setRecipeSprite(seat, recipe, onMain, withFood, false);
    const std::string food = RecipeManager::getInstance()->getRecipePartsName(recipe);
    const Seat* place = seatOf(seat);
    if (food.empty() || !place || !m_sprite) return false;
    const Callback<> arrived{this, &CFurnitureTable::callBackDownloadRecipeSprite};
    const auto has = [&](const std::string& file) {  // what could not be fetched is not asked for again
        return retry ? KivoUtility::isExistFile(kFolder, file)
                     : KivoUtility::isExistResourceFile(kFolder, file, false, arrived);
    };
    // Both files are asked for before either answer is tested, so a missing plate does not delay
    // the request for the food.
    const bool hasPlate = has(kPlate), hasFood = has(food + ".png");
    if (!hasPlate || !hasFood) {
        // A retry runs while callBackDownloadRecipeSprite walks through this same list, so it must
        // not add to it. Its false result is enough to keep the entry.
        if (!retry)
            m_pendingPlates.push_back([=, this] { return setRecipeSprite(seat, recipe, onMain, withFood, true); });
        return false;
    }
    Ptr<Sprite>& plate = m_food[place->plate];
    takeOff(plate);
    // The plate appears at half size whatever the scale of its piece: a sprite scale of 0.5 gives
    // 1, and a scale of 1 gives 0.5. The position is multiplied by the same factor.
    const float scale = 0.5f / m_sprite->scale();
    plate = make<Sprite>(KivoUtility::getResourceFilePath(kFolder, kPlate));
    plate->setPosition(place->at * scale);
    plate->setScale(scale);
    m_sprite->add(plate, place->z);
    if (!withFood) return true;

    // The second picture of the sheet shows the food as it is served.
    const auto dishes =
        engine::cut(KivoUtility::initTextureDown(KivoUtility::getResourceFilePath(kFolder, food + ".png")), 4, 2);
    if (dishes.empty()) return false;
    auto* dish = make<Sprite>(dishes[1]);
    dish->setPosition(dish->size().width / 4, dish->size().height / 2);
    // The food hangs on the plate, not on the table, so taking the plate off removes both.
    plate->add(dish, 2);
    return true;
}

void CFurnitureTable::callBackDownloadRecipeSprite() {
    // Each waiting plate is tried once. Those now laid return true and leave the list; the others
    // stay for the next callback.
    std::erase_if(m_pendingPlates, [](const auto& plate) { return plate(); });
}

void CFurnitureTable::removeRecipeSprite(int seat, bool onMain) {
    if (seat == kAllSeats) {
        // Called on the partner piece, this does nothing; from the main piece it clears the plates
        // of both.
        if (!m_isMain) return;
        for (CFurnitureTable* piece : {this, pieceFor(false)})
            if (piece)
                for (Ptr<Sprite>& plate : piece->m_food) takeOff(plate);
        return;
    }
    const Seat* place = seatOf(seat);
    if (CFurnitureTable* piece = pieceFor(onMain); piece && place) takeOff(piece->m_food[place->plate]);
}

void CFurnitureTable::messUpTable(int seat) {
    const Seat* place = seatOf(seat);
    if (!m_sprite || !place) return;
    // The served plate makes room for the dirty one, which stands at the same place.
    removeRecipeSprite(seat, true);
    Ptr<Sprite>& plate = m_dirt[place->plate];
    // The second guest of a shared place finds the dirty plate already there, and none is added.
    if (!plate) {
        plate = KivoUtility::makeSprite("jangban_03", "Image_UI/", place->at, {0.5f, 0.5f});
        m_sprite->add(plate, place->z);
    }
    // One arrow serves the whole table, however many plates are dirty.
    if (!m_arrow) {
        m_arrow = KivoUtility::makeSprite("arrow_here", "UI_Resources_Q/Image_Common/",
                                          {m_sprite->size().width / 2, 70}, {0.5f, 0.5f});
        m_sprite->add(m_arrow);
    }
    m_needsAttention = true;
}

void CFurnitureTable::arrangeTable(int seat) {
    if (!m_sprite) return;
    const Seat* place = seatOf(seat);
    // kAllSeats has no entry in the seat table, so place is null then and the first test alone
    // decides. Seat 3 clears plate 1 and leaves plate 0.
    for (size_t plate = 0; plate < m_dirt.size(); ++plate)
        if (seat == kAllSeats || (place && place->plate == plate)) takeOff(m_dirt[plate]);
    // From here on the reset is for the whole table, even when a single seat was named: arrow,
    // flags, state and sitters all go.
    takeOff(m_arrow);
    m_needsAttention = m_isRewardShown = m_isPartyFormed = false;
    m_state = TableState::idle;
    m_guestAction = 0;
    clearPartyData();
}

// --- The party

void CFurnitureTable::showGauge(int kind, int milliseconds, bool forTutorial) {
    // There is room for one gauge at a time, and a second request is dropped while one is up.
    if (m_gauge || !m_sprite) return;
    m_gauge = make<CIconBattleProgress>(kind, this);
    if (forTutorial) m_gauge->setForTutorial();
    m_gauge->setAnchor({0.5f, 0.5f});
    m_gauge->setPosition(0, 100);
    m_sprite->add(m_gauge, 406);
    m_gauge->progressGaugeMake(milliseconds);
}

bool CFurnitureTable::hideGauge() {
    if (!m_gauge) return false;
    m_gauge->removeFromParent();
    // The pointer must be cleared, as showGauge takes a set one to mean that a gauge is still up.
    m_gauge = nullptr;
    return true;
}

void CFurnitureTable::showProgressBar(bool show) {
    // False does not hide the bar; hideProgressBar does that. With a gauge already up, the state
    // stays as it is too.
    if (!show || m_gauge) return;
    showGauge(CIconBattleProgress::kPlaying, 3000, false);
    m_state = TableState::playing;
}

void CFurnitureTable::hideProgressBar() {
    hideGauge();
    // The state moves on even if no gauge was up, unlike in hidePartyIcon, which needs one to
    // reach answered.
    m_state = TableState::played;
}

void CFurnitureTable::showPartyIconForTutorial() { showGauge(CIconBattleProgress::kParty, 50000, true); }

void CFurnitureTable::hidePartyIcon() {
    if (hideGauge()) m_state = TableState::answered;
}

void CFurnitureTable::hidePartyIconForTutorial() { hideGauge(); }

void CFurnitureTable::showRewardIcon() {
    // Repeated calls keep to one icon, since the flag set below is tested first.
    if (!m_isRewardShown) CIconFurnitureSISMng::sharedMng()->createIconReward(this);
    m_state = TableState::reward;
    m_isRewardShown = m_needsAttention = true;
}

void CFurnitureTable::hideRewardIcon() {
    // Without a reward shown, state and sitters must stay untouched, so a call at the wrong moment
    // does not break up a party. m_needsAttention is left set; arrangeTable clears it.
    if (!m_isRewardShown) return;
    m_isRewardShown = m_isPartyFormed = false;
    clearPartyData();
    CIconFurnitureSISMng* icons = CIconFurnitureSISMng::sharedMng();
    icons->removeIconReward(icons->getIconRewardByFurnitureId(m_objectID));
    m_state = TableState::idle;
}

// --- A laid one on the tour

namespace {

class LaidTable : public Node {
public:
    // Takes the first main table on the floor and lays seat 0 on that piece and seat 2 on its
    // partner. If there is none, nothing is laid.
    explicit LaidTable(GameScene&)
        : m_table(CFurnitureMng::sharedMng()->first<CFurnitureTable>(
              [](const auto& one) { return one.isMainFurniture(); })) {
        constexpr int kCake = 705;
        for (const bool onMain : {true, false})
            if (m_table) m_table->setRecipeSprite(onMain ? 0 : 2, kCake, onMain, true, false);
    }
    void onExit() override {
        // The plates belong to the table's sprites and would outlast this node, so they are taken
        // off as it leaves.
        if (m_table) m_table->removeRecipeSprite(CFurnitureTable::kAllSeats, true);
        Node::onExit();
    }

private:
    Ptr<CFurnitureTable> m_table;
};
TourStop laid{"laid table", viewFloor<LaidTable>, 2};

}  // namespace
