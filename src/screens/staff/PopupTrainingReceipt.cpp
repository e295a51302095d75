/*
 * Reports finished help between friends, with the friend's photo, a text and one reward, and
 * settles it on confirmation. Two constructors take the two kinds of record; each stores the
 * matching command in m_confirmed and hands name and rewards to build(). From there on both cases
 * run through the same code.
 */
#include "screens/staff/PopupTrainingReceipt.h"

#include "commands/staff/KivoSendDataTraining.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"

// The record is captured by value, so the command can still be sent when the caller's record is
// gone. The same holds for the constructor below.
PopupTrainingReceipt::PopupTrainingReceipt(const InvenSendRequestTrainingInfo& sent)
    : m_member(sent.memberNo), m_confirmed({this, [sent] { KivoSendDataTraining::callDataTrainingGreceipt(sent); }}) {
    build(sent.nickname, sent.firstReward, sent.secondReward);
}

PopupTrainingReceipt::PopupTrainingReceipt(const InvenReceiveRequestTrainingInfo& received)
    : m_member(received.workerNo),
      m_confirmed({this, [received] { KivoSendDataTraining::callDataTrainingComplete(received); }}) {
    build(received.workerText, received.firstReward, received.secondReward);
}

// An empty name selects a text that does without one.
void PopupTrainingReceipt::build(const std::string& name, int gold, int exp) {
    constexpr Color kBrown{92, 49, 20, 255};
    load("UI_Resources_brask/Xml/alba_pop3.xml");
    addText(this, name.empty() ? textOf("DESC_TRAINING_POPUP_MENT_02") : textOf("DESC_TRAINING_POPUP_MENT_03", name),
            part(0.5, 0.42), {.size = 12, .color = kBrown, .maxWidth = 260});
    // Experience where there is some, else gold.
    Sprite* mark = createSprite(exp > 0 ? "sp_xp" : "sp_gold");
    // The same test picks the mark and the number, so they cannot disagree. Gold 320 with no
    // experience shows sp_gold and 320; gold 320 with experience 50 shows sp_xp and 50, and the
    // gold is not mentioned.
    addText(mark, KivoUtility::getPriceString(exp > 0 ? exp : gold), part(0.62, 0.5),
            {.size = 12, .color = {255, 255, 255, 255}});
}

void PopupTrainingReceipt::createControl(UIResource* r) {
    constexpr Color kBlue{14, 122, 203, 255};
    // build() draws just one of these two after loading; drawing them here as well would show both
    // marks.
    if (r->id == "sp_xp" || r->id == "sp_gold") return;
    if (r->id == "btn_yes")
        return void(addButton(r, textOf("DESC_CONFIRM"), {this, [this] {
                                                              // The command goes out before the popup closes,
                                                              // because m_confirmed belongs to the popup.
                                                              m_confirmed();
                                                              BackToGamePlay();
                                                          }}));
    Sprite* sprite = createSprite(r->id.c_str());
    if (r->id == "sp_bubble")
        addText(sprite, textOf("DESC_TRAINING_POPUP_MENT_01"), part(0.5, 0.56),
                {.size = 11, .color = kBlue, .maxWidth = 130});
    if (r->id == "sp_photo")
        put(UserPhotoManager::getInstance()->getUserPhoto(m_member, 50, false), sprite, part(0.5, 0.5));
}

static TourStop stop{"help is over", [] {
                         InvenReceiveRequestTrainingInfo done;
                         done.workerNo = 2001;
                         done.workerText = "Bora";
                         done.firstReward = 320;
                         return openPopup(new PopupTrainingReceipt(done));
                     }};
