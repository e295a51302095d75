/*
 * Fills one place of the laboratory, either with a note that it is empty or with the running
 * research and its remaining time. The constructor reads the research and starts the countdown,
 * which calls timeTick; at zero that reports the end through the callback, and the owner puts new
 * places in.
 */
#include "screens/farm/UILaboratorySlot.h"

#include <algorithm>

#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "state/items/LaboratoryManager.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"

namespace {

constexpr Color kNote{120, 84, 60, 255};

}  // namespace

// The research is read only here and no pointer to it is kept, so it may be gone afterwards. An
// empty place starts no countdown and never calls the callback.
UILaboratorySlot::UILaboratorySlot(const DoingResearch* research, Callback<> ended)
    : m_isBusy(research != nullptr), m_ended(std::move(ended)) {
    load("UI_Resources_Q/Xml/lab_slot.xml");
    Node* place = element("bg");
    if (!place) return;
    if (!research) {
        addText(place, textOf("SCRIPT_RESEARCH_ORDER_08"), part(0.5, 0.5), {.size = 9, .color = kNote});
        return;
    }
    // A number without a row leaves out the texts and the picture, but the place stays busy and
    // its time still runs.
    if (const ResearchData* row = LaboratoryManager::getInstance()->getResearchDataByNumber(research->number)) {
        std::string words = row->disc;
        std::ranges::replace(words, '\n', ' ');
        addText(place, row->name, part(0.25, 0.74),
                {.color = {96, 57, 19, 255}, .maxWidth = place->size().width * 0.5f, .anchor = {0, 0.5f}});
        addText(place, words, part(0.25, 0.34),
                {.size = 9, .color = kNote, .box = {place->size().width * 0.5f, 0}, .alignX = engine::AlignX::left,
                 .anchor = {0, 0.5f}});
        put(KivoUtility::createDownloadSprite("/Icon_Resources/order", row->thumb, {36, 36}, {0.5f, 0.5f}),
            element("dummy"), part(0.5, 0.5));
    }
    m_time = addText(place, "", part(0.88, 0.5), {.size = 8, .color = kNote, .maxWidth = place->size().width * 0.2f});
    m_countdown.run(this, research->endTime, &UILaboratorySlot::timeTick);
}

void UILaboratorySlot::createControl(UIResource* r) { createSprite(r->id.c_str()); }

bool UILaboratorySlot::isAt(Point at) {
    return KivoUtility::PtInRectToSpace(element("bg"), at, true);
}

// Seconds appear only below one day, and hours only when they are not 0. 93784 seconds give 1 day,
// 2 hours and 3 minutes; 3725 give 1 hour, 2 minutes and 5 seconds.
void UILaboratorySlot::timeTick(int64_t left) {
    constexpr int kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;
    std::string text = translated("남은 시간") + "\n";
    if (left >= kDay) text += translated("%d일", left / kDay) + " ";
    if (left / kHour % 24 > 0) text += translated("%d시", left / kHour % 24) + " ";
    text += translated("%d분", left / kMinute % 60);
    if (left < kDay) text += " " + translated("%d초", left % kMinute);
    if (m_time) m_time->setText(text);
    // The callback replaces this place, so it runs after timeTick has returned, from a copy that
    // does not depend on the member.
    if (left == 0) once(0, {this, [ended = m_ended] { ended(); }});  // it is replaced by an empty one
}
