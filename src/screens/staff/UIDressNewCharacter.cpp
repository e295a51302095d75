/*
 * Dresses a figure of one gender from a list of the default pieces that belong to the tab in use.
 * A touch on a piece changes only the figure; saving opens a question, and its completion callback
 * collects what the figure wears, sends it and returns to the game. The base DressCharacter
 * answers what is worn, so refilling the list for another tab leaves the figure as it is.
 */
#include "screens/staff/UIDressNewCharacter.h"

#include "commands/account/KivoSendDataUser.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "data/staff/CostumeManager.h"
#include "map/GameScene.h"
#include "screens/staff/PopupCharacter.h"
#include "screens/staff/UIDressCharacterDP.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

UIDressNewCharacter::UIDressNewCharacter(eGENDER_TYPE gender)
    : m_chosenGender(gender), m_tabs({this, &UIDressNewCharacter::setDPList}) {
    load("UI_Resources_Q/Xml/create_character_clothes.xml");
    setCharacter();
    setDPList();
}

void UIDressNewCharacter::createControl(UIResource* r) {
    // The tabs take their own elements first; the rest is told apart by id, and an unknown id
    // becomes a plain picture.
    if (m_tabs.add(*this, r)) return;
    if (r->id == "btn_return")
        addButton(r, textOf("DESC_DRESS_CLERK04"), {this, [this] {
                                                        // Starts again: the figure is set anew, and the new
                                                        // cells replace those that carried a mark.
                                                        setCharacter();
                                                        setDPList();
                                                    }}, 10);
    else if (r->id == "btn_save")
        addButton(r, textOf("DESC_DRESS_CLERK03"), {this, &UIDressNewCharacter::onBtnSave}, 10);
    else
        createSprite(r->id.c_str());
}

void UIDressNewCharacter::setCharacter() {
    DressCharacter::setCharacter(m_chosenGender);
    showFigure(this, {40, 118});
}

void UIDressNewCharacter::setDPList() {
    m_list = fillList({.cell = {112, 121}, .visible = 4, .at = {180, 12}, .lines = 2, .horizontal = true},
                      CostumeManager::getInstance()->getListDefaultByKind(m_chosenGender, m_tabs.kind()),
                      [this](const CostumeData* piece) {
                          return new UIDressCharacterDP(this, *piece, UIDressCharacterDP::From::firstLook,
                                                        {this, &UIDressNewCharacter::onSelectDP});
                      });
}

void UIDressNewCharacter::onSelectDP(UIDressCharacterDP* cell) {
    for (int i = 0; i < m_list->getItemCount(); ++i)
        if (auto* other = dynamic_cast<UIDressCharacterDP*>(m_list->getItemIdx(i))) other->setSelected(other == cell);
    changeCostume(cell->piece().part, cell->piece().type);
}

void UIDressNewCharacter::onBtnSave() {
    openPopup(new PopupCharacter(createCharacter, {this, &UIDressNewCharacter::onPopupCompleted}),
              {.tag = Tag::question});
}

void UIDressNewCharacter::onPopupCompleted() {
    std::vector<std::pair<int, int>> clothes;
    // Index i stands for the part CostumeIdxToParts[i]. Type 0 means that nothing is worn there,
    // and a type that the costume table does not have for the part is left out as well.
    for (size_t i = 0; i < indexCount; ++i)
        if (const int type = shown()[i];
            type && CostumeManager::getInstance()->getItemByKindType(CostumeIdxToParts[i], type))
            clothes.emplace_back(CostumeIdxToParts[i], type);
    KivoSendDataUser::callNewCharacMake(m_chosenGender, clothes);
    BackToGamePlay();
}

void UIDressNewCharacter::OpenNickName() {
    if (GameScene* floor = KivoUtility::getGameScenePtr(); floor && floor->m_isNewUser)
        floor->downloadCompleteLoadResourceNewUser();
}

static TourStop firstLook{"first clothes",
                          [] { return openPopup(new UIDressNewCharacter(genderMale), {.tag = Tag::dressClerk}); }};
