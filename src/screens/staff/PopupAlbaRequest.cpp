/*
 * Puts a friend's request to help at one piece to the player and sends the yes or no to the
 * server. The request is looked up by the piece's key both for the text and again for the answer,
 * and no pointer to it is kept in between.
 */
#include "screens/staff/PopupAlbaRequest.h"

#include "commands/staff/KivoSendDataTraining.h"
#include "data/StringDefineDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupAlbaRequest::PopupAlbaRequest(int furniture) : m_furniture(furniture) {
    load("UI_Resources_brask/Xml/alba_request_two.xml");
    const auto* request = TrainingInven::getInstance()->getNotCompleteReceiveRequest(furniture);
    addText(this, textOf("POPUP_ALBA_WHO", request ? request->workerText : ""), part(0.5, 0.62),
            {.size = 15, .maxWidth = 250});
    addText(this, textOf("POPUP_ALBA_REQUEST"), part(0.5, 0.48), {.size = 13, .maxWidth = 250});
}

void PopupAlbaRequest::createControl(UIResource* r) {
    if (r->id == "btn_ok") addButton(r, translated("수락"), {this, [this] { answer(true); }});
    else if (r->id == "btn_no") addButton(r, translated("거절"), {this, [this] { answer(false); }});
    else createSprite(r->id.c_str());
}

// The play zone keeps its time: that is agreed on at the zone itself.
void PopupAlbaRequest::answer(bool isWelcome) {
    // Goes out in place of both the new time and the piece, as PopupAlbaState does when no work is
    // running.
    constexpr int kNoPiece = -1;
    // The request may have gone while the popup stood open; then nothing is sent and the popup
    // just closes.
    if (const auto* request = TrainingInven::getInstance()->getNotCompleteReceiveRequest(m_furniture)) {
        if (isWelcome)
            KivoSendDataTraining::callDataTrainingAccept(request->friendNo, request->requestKey, kNoPiece, kNoPiece);
        else KivoSendDataTraining::callDataTrainingRefuse(request->friendNo, request->requestKey);
    }
    BackToGamePlay();
}

static TourStop stop{"helper asks", [] {
                         const auto& all = TrainingInven::getInstance()->getReceiveRequestList();
                         return openPopup(new PopupAlbaRequest(all.empty() ? 0 : all.front().furnitureKey));
                     }};
