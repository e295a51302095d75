/*
 * Builds the picture of one hero to choose from and drops it again, while his index and the chosen
 * state stay in the object. A cell that is unloaded and loaded anew thus shows the same choice.
 * The daily dungeon's variant lays a lock over the face that the base cell has built.
 */
#include "screens/arena/UIArenaWaitRoomDP.h"

#include "core/KivoUtility.h"
#include "engine/Sprite.h"
#include "screens/battle/FighterFace.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"

namespace {

constexpr const char* kFolder = "UI_Resources_Q/Image_Manage/";

}  // namespace

void UIArenaWaitRoomDP::loadSprite() {
    setSize({kCell.width - 2, kCell.height - 2});
    const sMERCENARY* hero = CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(m_hero);
    if (!hero) return;
    auto* face = put(make<FighterFace>(FighterFace::Words{.name = hero->nickname,
                                                          .level = hero->level,
                                                          .power = CMercenaryDataManager::getBattlePower(m_hero),
                                                          .isFavoured = isFavoured()}),
                     this, part(0.5, 0.5));
    face->show(*hero, false);
    m_mark = addPicture(this, std::string(kFolder) + "face_chosen", part(0.5, 0.5), {0.5f, 0.5f}, 100);
    // The mark is newly made and knows nothing of the choice, so the kept state is applied to it.
    setSelected(m_isSelected);
}

void UIArenaWaitRoomDP::removeSprites() {
    m_mark = nullptr;
    PopupCell::removeSprites();
}

// Works without a mark too: the state is kept until loadSprite makes one.
void UIArenaWaitRoomDP::setSelected(bool selected) {
    m_isSelected = selected;
    if (m_mark) m_mark->setVisible(selected);
}

bool UIArenaWaitRoomDP::touchEndedWithLocation(Point at) {
    if (!KivoUtility::PtInRectToSpace(this, at)) return false;
    onCallFn();
    return true;
}

void UIDailyDungeonWaitRoomDP::loadSprite() {
    UIArenaWaitRoomDP::loadSprite();
    if (m_isLocked) addPicture(this, std::string(kFolder) + "face_locked", part(0.5, 0.5), {0.5f, 0.5f}, 100);
}
