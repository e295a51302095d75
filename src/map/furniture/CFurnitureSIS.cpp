/*
 * Runs a shop in the shop: its picture follows its level, and a collect icon appears once its time
 * is up. Time and level come from the saved row, or from init for a piece that is set up without
 * one. checkState compares the time with the clock and raises the icon, and
 * completeCollectingProgress takes it down again.
 */
#include "map/furniture/CFurnitureSIS.h"

#include "core/Cells.h"
#include "core/KivoUtilityDownloads.h"
#include "data/furniture/ShopInShopDataManager.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/furniture/ShopFloor.h"
#include "map/icons/CIconFurnitureSISMng.h"
#include "state/KivoUtilityTime.h"
#include "state/player/PlayerVisit.h"

bool CFurnitureSIS::init(const Plan& plan) {
    FurnitureFunc::init(plan);
    if (shopfloor::isDecorating()) {
        constexpr int64_t kHour = 3600;
        // While decorating, the earning time is counted from now: a row with 2 hours is due 7200
        // seconds later.
        if (const ShopInShopData* row = ShopInShopDataManager::getInstance()->getItemByObjectNum(m_type))
            m_time = KivoUtility::getCurrentTimeSecond() + row->hours * kHour;
    }
    if (!m_hasRow) {  // one that was put away keeps its level
        if (const SavedPiece* row = CFurnitureMng::sharedMng()->getM_InfoFurnitureSisByType(m_type))
            m_level = Row(row->state).integer(3, -1);
        // The level has to be read before this, because it picks the picture.
        setSisSprite();
    }
    setStaffCloth();
    return true;
}

void CFurnitureSIS::takeSaved(const SavedPiece& row) {
    FurnitureFunc::takeSaved(row);
    const Row state(row.state);
    m_time = state.number(2, -1);
    m_level = state.integer(3, -1);
    setSisSprite();
}

void CFurnitureSIS::checkState() {
    // A time of -1 means that none is set, and without the first test it would count as long past.
    const bool isDue = m_time > 0 && m_time <= KivoUtility::getCurrentTimeSecond();
    // Of a shop made of linked pieces, the main one alone gets the icon. The m_isCollectable test
    // keeps later checks from making another.
    if (!m_isMain || !isDue || m_isCollectable || m_key == -1 || isVisiting() || shopfloor::isDecorating()) return;
    m_isCollectable = true;
    CIconFurnitureSISMng::sharedMng()->createIconCollectSis(this, 0, 0);
}

void CFurnitureSIS::setSisSprite() {
    if (!m_sprite) return;
    // Image number 12 gives Furniture12 at level 1, Furniture12R at level 2 and Furniture12S from
    // level 3 on. An unset level of -1 looks like level 1.
    const char* suffix = m_level == 2 ? "R" : m_level >= 3 ? "S" : "";
    Texture* texture = downloadedPicture("Furniture" + std::to_string(m_imageNumber) + suffix);
    // Without a texture the piece keeps the picture it has.
    if (!texture) return;
    // A piece without frames takes the texture whole; for an animated one the animation is
    // switched off before its frames are replaced.
    if (m_frameCount == 0) return m_sprite->setPicture(texture);
    playAni(false);
    setFrames(texture);
}

// --- Who works there

void CFurnitureSIS::setStaffCloth() {
    const GCharacter* staff = shopfloor::character(m_staffCharacter);
    const ShopInShopData* row = ShopInShopDataManager::getInstance()->getItemByObjectNum(m_type);
    // Levels count from 1 and the list from 0, so level 1 takes the first entry.
    const std::string* clothes = row ? at(row->staffClothes, m_level - 1) : nullptr;
    if (!staff || !staff->getM_kivoCharacter() || !m_isMain || !clothes) return;
    CkivoCharacter::Look look{};
    cells::read(clothes->c_str(), look, "^");
    staff->getM_kivoCharacter()->setSetClothes(look);
}

void CFurnitureSIS::setStaffAni(int action) {
    const GCharacter* staff = shopfloor::character(m_staffCharacter);
    const ShopInShopData* row = ShopInShopDataManager::getInstance()->getItemByObjectNum(m_type);
    if (!staff || !staff->getM_kivoCharacter() || !m_isMain || !row || action < 0 || action > 1) return;
    staff->getM_kivoCharacter()->setAnimation(action == 1 ? row->aniWork : row->aniIdle, m_direction != 0,
                                              CkivoCharacter::kEndless, false, false);
}

void CFurnitureSIS::completeCollectingProgress(Node* bubble) {
    if (!bubble) return;
    CIconFurnitureSISMng::sharedMng()->removeIconFurnitureSis(this);
    KivoUtility::removeDownloadCallBack(this);
}
