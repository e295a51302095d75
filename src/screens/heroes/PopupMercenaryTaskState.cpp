/*
 * Shows a hero's running training with a countdown and lets the player end it early. The
 * constructor copies the key, the hero's index and the end time out of the piece, so the later
 * handlers work from these copies and don't touch the piece again. The countdown feeds showTime,
 * while the stop button puts a question first and sends nothing until it is answered.
 */
#include "screens/heroes/PopupMercenaryTaskState.h"

#include "commands/heroes/KivoSendDataMercenary.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureTrain.h"
#include "screens/heroes/HeroCard.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/player/PlayerClock.h"
#include "ui/BackKey.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

PopupMercenaryTaskState::PopupMercenaryTaskState(const sMERCENARY* hero, CFurnitureTrain* piece)
    : m_key(piece->getKeyForDB()), m_hero(piece->getMercenaryLocalId()), m_end(piece->getTimeForDB()) {
    load("UI_Resources_brask/Xml/pop_2floor_2.xml");
    if (const auto* row = FurnituresManager::getInstance()->getItemByID(piece->getM_type()))
        addText(this, row->name, points(240, 218), {.size = 14, .maxWidth = 150});
    if (hero) put(make<HeroCard>(*hero), this, points(20, 20), {0, 0});
    addText(this, textOf("STR_INFORMATION"), points(240, 184), {.size = 12, .maxWidth = 150});
    addText(this, textOf("STR_MERC_EXP", piece->getMercenaryRwdExp()), points(240, 162), {.size = 12, .maxWidth = 150});
    m_time = addText(this, "", points(240, 140), {.size = 12, .color = {190, 50, 0, 255}, .maxWidth = 150});
    // The label has to exist before the countdown starts, since showTime writes into it without a
    // test.
    m_left.run(this, m_end, &PopupMercenaryTaskState::showTime);
}

void PopupMercenaryTaskState::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_return"):
            wayOut(addButton(r, textOf("STR_DO_RESUME"), {this, &PopupMercenaryTaskState::BackToGamePlay}));
            break;
        case hashStr("btn_stop"): addButton(r, textOf("STR_STOP"), {this, &PopupMercenaryTaskState::onBtnStop}); break;
        default: createSprite(r->id.c_str());
    }
}

void PopupMercenaryTaskState::showTime(int64_t left) {
    // 3725 seconds left become 1, 2 and 5. Hours aren't wrapped into days, so 90000 seconds show
    // 25 hours.
    const int seconds = static_cast<int>(left);
    m_time->setText(textOf("STR_TIME_HH_MM_SS", seconds / 3600, seconds / 60 % 60, seconds % 60));
}

// Who has trained to the end meanwhile doesn't lose what he has learned.
void PopupMercenaryTaskState::onBtnStop() {
    ask(textOf("STR_ALERT_TASK_STOP"), {this, [this] {
                                            // The clock is read at the answer, not when the
                                            // question opens: if the end comes while the player
                                            // hesitates, no stop is sent. The popup closes either
                                            // way.
                                            if (PlayerClock::sharedData()->get_totalsecond() < m_end)
                                                KivoSendDataMercenary::sendDataMercenaryTrainStop(m_key, m_hero);
                                            BackToGamePlay();
                                        }});
}
