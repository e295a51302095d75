/*
 * Puts a figure beside the words of a quest talk, and also serves as a notice that some kind of
 * furniture is lacking. The furniture kind given to the constructor decides between the two, and
 * isAboutQuest answers for it from then on. A quest talk takes its figure, name and line from
 * speaker() and leaves touches to the base class; a notice looks its text up in kLacks and goes
 * away at the first touch.
 */
#include "screens/quests/CPannelQuestNpcTalk.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoSprite.h"
#include "data/StringDefineDataManager.h"
#include "engine/App.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Value.h"
#include "ui/Tags.h"
#include "ui/TourStop.h"
#include "ui/uiutil.h"

namespace {

constexpr int kLastPage = 3;

// Both ends of the range belong to it, so the table relies on the order of the values in
// FurnitureKind: a kind inserted between first and last joins that row.
struct Lack {
    int first, last;  // FurnitureKind
    const char *what, *advice;
};
constexpr Lack kLacks[] = {
    {kindVegetables, kindFresh, "STR_FURLACK_PRODUCT_00", "STR_FURLACK_PRODUCT_01"},
    {kindVegetablesDisplay, kindFreshDisplay, "STR_FURLACK_SHOWCASE_00", "STR_FURLACK_SHOWCASE_01"},
    {kindStorage, kindLastStorage, "STR_FURLACK_COLDSTORAGE_00", "STR_FURLACK_COLDSTORAGE_01"},
    {kindTable, kindTable, "STR_FURLACK_TABLE_00", "STR_FURLACK_TABLE_01"},
    {kindChair, kindChair, "STR_FURLACK_CHAIR_00", "STR_FURLACK_CHAIR_01"}};

// The first matching row wins. A kind outside all the ranges gives an empty text.
std::string lackOf(int furniture) {
    for (const Lack& one : kLacks)
        if (furniture >= one.first && furniture <= one.last)
            return textOf(one.what) + "\n" + textOf(one.advice);
    return {};
}

}  // namespace

// The layout follows the page argument even for a notice, while the base class is then told
// kLastPage. A notice made with the default page therefore uses the layout of page 0.
CPannelQuestNpcTalk::CPannelQuestNpcTalk(int line, int furniture, int page)
    : UIQuestNpcTalk(line, furniture == kindNone ? page : kLastPage,
                     page == 0 ? "UI_Resources_brask/Xml/quest_talk_L.xml" : "UI_Resources_Q/Xml/quest_dialogue.xml"),
      m_furniture(furniture) {
    constexpr float kPerLetter = 0.01f;
    constexpr int kLastFace = 5;
    // A notice has no speaker's name, so the name plate is hidden as well.
    if (!isAboutQuest()) {
        speak(addFace(engine::randomBetween(0, kLastFace)), "", lackOf(furniture));
        if (Node* name = element("_sub_back")) name->setVisible(false);
    } else if (const QuestMentData::Speaker* one = speaker()) {
        speak(addFace(engine::toInt(one->npc)), one->name, one->line, kPerLetter);
    }
}

// He looks out from behind the box.
Node* CPannelQuestNpcTalk::addFace(int figure) {
    // On the right, the anchor set below puts the figure's right edge on the window's edge. The
    // height is a share of the window: 480 high gives 183.
    const Size window = engine::app().windowSize();
    cKivoSprite* face = uiutil::getKivospriteCharacterAnimation(
        figure, {m_isRight ? window.width : 0, window.height * 0.38125f}, !m_isRight);
    if (!face) {
        engine::log(MakeStr("npcNum %d", figure));
        return nullptr;
    }
    if (m_isRight) face->setAnchor({1, 0.5f});
    add(face, -1);
    return face;
}

void CPannelQuestNpcTalk::onTouchEnded(Touch& touch) {
    if (isAboutQuest()) return UIQuestNpcTalk::onTouchEnded(touch);
    removeFromParent();
}

static TourStop talk{"quest talk", [] {
                         auto* talk = make<CPannelQuestNpcTalk>(questbook::kMainLine);
                         KivoUtility::addToGameScene(talk, Z::hud, Tag::quest);
                         return talk;
                     }, 2};
static TourStop lack{"missing furniture", [] {
                         auto* notice = make<CPannelQuestNpcTalk>(0, kindTable);
                         KivoUtility::addToGameScene(notice, Z::hud, Tag::quest);
                         return notice;
                     }, 2};
