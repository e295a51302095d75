/*
 * Dresses a figure for trying on costumes and adds up what the chosen pieces cost. Three sets are
 * kept side by side: what is worn, what the figure shows, and the basket of pieces tried on, where
 * 0 means nothing. setCharacter starts them off with an empty basket, changeCostume alters the
 * shown set and the basket together, and dress passes the shown set to the figure. A one-piece
 * fills two places, with its number standing at both top and bottom, and much of the code exists
 * to keep these two in step.
 */
#include "screens/staff/DressCharacter.h"

#include <algorithm>

#include "core/KivoSoundManager.h"
#include "data/staff/CostumeManager.h"
#include "data/staff/NpcManager.h"
#include "state/staff/ClerkData.h"

namespace {

constexpr int kIdle = 0;
constexpr DressCharacter::Costume kFirstLooks[] = {{905, 905, 0, 904, 904, 904, 0, 0},
                                                   {26, 205, 0, 901, 901, 901, 0, 0}};

const CostumeData* pieceAt(size_t index, int type) {
    return CostumeManager::getInstance()->getItemByKindType(DressCharacter::CostumeIdxToParts[index], type);
}

// What he wore there comes back, unless it belongs to a one-piece.
int wornAgain(size_t index, int type) {
    const CostumeData* piece = type ? pieceAt(index, type) : nullptr;
    return piece && !piece->isOnePiece ? type : 0;
}

}  // namespace

// Gives -1 for a part that has no place here; callers must check this before they use it as an
// index.
int DressCharacter::PartsToCostumeIdx(int part) {
    const auto* found = std::ranges::find(CostumeIdxToParts, part);
    return found == std::end(CostumeIdxToParts) ? -1 : static_cast<int>(found - CostumeIdxToParts);
}

DressCharacter::Costume DressCharacter::lookOf(const ClerkData& clerk) {
    Costume look{};
    if (const NpcData* person = NpcManager::getInstance()->getItemByNpcID(clerk.m_npcId))
        look = CkivoCharacter::lookOf(person->clothes);
    else
        look = CkivoCharacter::lookOf(clerk.m_npcId, look);  // a host in his own shop
    // The clerk's own pieces are laid over the basic look, so they must come after it. The
    // one-piece check follows last, since such a piece may have just replaced the top.
    for (const ClerkData::Piece& piece : clerk.m_clothes)
        if (const int place = PartsToCostumeIdx(piece.kind); place >= 0) look[static_cast<size_t>(place)] = piece.type;
    if (const CostumeData* top = pieceAt(indexTop, look[indexTop]); top && top->isOnePiece)
        look[indexBottom] = top->type;
    return look;
}

void DressCharacter::setCharacter(eGENDER_TYPE gender) {
    m_gender = gender;
    m_dpCostume = m_wornCostume = kFirstLooks[gender == genderMale];
    m_bucketCostume = {};
}

void DressCharacter::setCharacter(const CkivoCharacter& character) {
    m_gender = character.getSex();
    m_itemSet = character.getClothesCore().back();
    takeWorn(character);
    m_dpCostume = m_wornCostume;
    m_bucketCostume = {};
}

void DressCharacter::takeWorn(const CkivoCharacter& character) {
    const CkivoCharacter::Clothes clothes = character.getClothesInfo();
    // The character's clothes are ordered by part, the sets here by place, so each number is
    // fetched through CostumeIdxToParts.
    for (size_t i = 0; i < indexCount; ++i) m_wornCostume[i] = clothes[static_cast<size_t>(CostumeIdxToParts[i])];
}

void DressCharacter::showFigure(Node* screen, Point at) {
    if (m_dpCharacter) m_dpCharacter->removeFromParent();
    m_dpCharacter = make<CkivoCharacter>();
    m_dpCharacter->readyToRender(m_gender, kIdle, false);
    m_dpCharacter->setScale(2);
    m_dpCharacter->setPosition(at);
    screen->add(m_dpCharacter.get());
    dress();
}

void DressCharacter::dress() {
    if (!m_dpCharacter) return;
    Costume look = m_dpCostume;
    // The last place is filled in a copy, so m_dpCostume keeps its own value there.
    look.back() = m_itemSet;
    m_dpCharacter->setSetClothes(look);
    m_dpCharacter->setAnimation(kIdle, 1, CkivoCharacter::kEndless, false, false);
}

// Looks for the number of the bottom among the tops, which works because a one-piece leaves its
// top's number at the bottom.
bool DressCharacter::isOnepieceByHipItem(int type) const {
    const CostumeData* top = pieceAt(indexTop, type);
    return top && top->isOnePiece;
}

void DressCharacter::changeCostume(int part, int type) {
    constexpr int kRustle = 15;
    const CostumeData* piece = CostumeManager::getInstance()->getItemByKindType(part, type);
    const int found = PartsToCostumeIdx(part);
    if (!piece || found < 0) return;
    const auto index = static_cast<size_t>(found);
    // Both of these must be read before tryOn, which overwrites the places they look at.
    const bool wearsOnePiece = isOnepieceByHipItem(m_dpCostume[indexBottom]);
    const CostumeData* shown = pieceAt(index, m_dpCostume[index]);
    const auto tryOn = [&](size_t place, int what) { m_dpCostume[place] = m_bucketCostume[place] = what; };
    const auto giveBack = [&](size_t place) {
        m_dpCostume[place] = wornAgain(place, m_wornCostume[place]);
        m_bucketCostume[place] = 0;
    };
    tryOn(index, type);
    if (index == indexHat && !piece->isPriced()) m_dpCostume[indexGlasses] = 0;
    // With one-piece 40 shown at both places, trying on bottom 7 would leave half of it behind. So
    // the top goes back to what was worn, or to 0 if that was a one-piece, and leaves the basket.
    if (index == indexBottom && wearsOnePiece) giveBack(indexTop);
    if (index == indexTop && piece->isOnePiece) tryOn(indexBottom, type);
    if (index == indexTop && !piece->isOnePiece && shown && shown->isOnePiece) giveBack(indexBottom);
    dress();
    playSound(kRustle);
}

// Returns gold first and cash second, both starting at 0. Pieces for 300 gold and 5 cash give
// {300, 5}; empty places, unknown pieces and other cost types add nothing.
std::pair<int64_t, int64_t> DressCharacter::getCostGoldCashBucketCostume() const {
    enum { kForGold = 1, kForCash };
    std::pair<int64_t, int64_t> sum;
    for (size_t i = 0; i < indexCount; ++i) {
        const CostumeData* piece = m_bucketCostume[i] ? pieceAt(i, m_bucketCostume[i]) : nullptr;
        if (piece && piece->costType == kForGold) sum.first += piece->gold;
        if (piece && piece->costType == kForCash) sum.second += piece->cash;
    }
    return sum;
}
