#include "screens/gear/CEquipmentSellPopup.h"

#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "screens/gear/EquipmentDetailLayer.h"
#include "screens/gear/PopupEquipGet.h"
#include "state/Cost.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/BackKey.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

CEquipmentSellPopup::CEquipmentSellPopup(const _UserEquipmentData& piece) : m_piece(piece) {
    setSize(engine::app().windowSize());
    Sprite* window = addPicture(this, "UI_Resources_Q/Image_Popup/popup_2", part(0.5, 0.5));
    if (!window) return;
    addGearSheet(window, m_piece);
    wayOut(addPictureButton(window, "UI_Resources_Q/Image_Common/btn_x7", "", part(0.965, 0.95),
                            {this, [this] { BackToGamePlay(); }}));
    const char* next = EquipmentDetailLayer::nextStepText(m_piece);
    Node* sell = addPictureButton(window, "UI_Resources_Q/Image_Manage/sell_for", "", part(next ? 0.3 : 0.5, 0.17),
                                  {this, &CEquipmentSellPopup::sell});
    addCost(sell, {Currency::gold, m_piece.data->sellCost}, part(0.34, 0.55), {.size = 12});
    addText(sell, textOf("SCRIPT_STR_SELL"), part(0.78, 0.55), {.size = 12, .maxWidth = 50});
    if (next)
        addPictureButton(window, "UI_Resources_Q/Image_Common/btn_orange_5", textOf(next), part(0.74, 0.17),
                         {this, [this] {
                              const _UserEquipmentData piece = m_piece;
                              BackToGamePlay();
                              EquipmentDetailLayer::openNextStep(piece);
                          }});
}

void CEquipmentSellPopup::sell() {
    if (m_piece.lock) return tell(textOf("STR_EQUIP_LOCKED"));
    const _EquipmentData& data = *m_piece.data;
    const std::string piece = std::string(KivoUtility::getConvertGrade(data.rank)) + textOf("SCRIPT_MERC_RANK") + " " +
                              data.name + " (" + MercenaryEquipmentDataManager::getEquipmentKindName(data.kind) + ")";
    CommonPopup* question = ask(textOf("POPUP_RECIEP_DP_QUICK_SELL_08", piece), {this, [this] {
                                    KivoSendDataItem::callInventoryGearSell(m_piece.serial, m_piece.data->sellCost);
                                    BackToGamePlay();
                                }});
    question->m_noCallback = {this, [this](CommonPopup* popup) {
                                  popup->BackToGamePlay();
                                  BackToGamePlay();
                              }};
}

static TourStop stop{"gear sale", []() -> Node* {
                         const EquipmentList free =
                             MercenaryEquipmentDataManager::getInstance()->getMyUnequipEquipmentDatas();
                         return free.empty() ? nullptr : openPopup(new CEquipmentSellPopup(free.front()));
                     }};
