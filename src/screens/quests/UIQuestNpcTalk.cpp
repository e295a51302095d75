/*
 * Plays a quest's talk as a chain of boxes, one for each page. Each box finds its speaker in the
 * quest book by line and page, and when it has been read it removes itself and puts the next one
 * under the same parent. After the last page the book opens the quest itself.
 */
#include "screens/quests/UIQuestNpcTalk.h"

#include "core/KivoStringUtils.h"
#include "core/KivoUtility.h"
#include "core/Order.h"
#include "engine/TouchDispatcher.h"
#include "map/animation/CkivoCharacter.h"
#include "state/RWSocialUserData.h"
#include "state/quests/QuestBook.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Popups.h"

namespace {

constexpr int kPages = 4;

std::string addressed(std::string text) {
    return KivoStringUtils::replaceAll(text, "user", RWSocialUserData::sharedRWSocialUserData()->getNickname());
}

// Which mark a line of quests has; 0: none.
int markOf(int line) {
    return line < 1 || line > 20 ? 0 : line <= 3 ? line : line <= 18 ? 4 : line - 13;
}

}  // namespace

// Odd pages are on the right. A derived class's overrides aren't reached by virtual calls during
// this constructor, so load works with the createControl of this class.
UIQuestNpcTalk::UIQuestNpcTalk(int line, int page, const char* layout)
    : TalkBox(page % 2 == 1), m_questLine(line), m_page(page) {
    m_hurriedFor = 0.5f;
    setTag(Tag::quest);
    load(layout);
}

UIQuestNpcTalk::UIQuestNpcTalk(int line, int page)
    : UIQuestNpcTalk(line, page, "UI_Resources_Q/Xml/quest_dialogue.xml") {
    constexpr float kPerLetter = 0.05f;
    const QuestMentData::Speaker* one = speaker();
    if (!one) return;
    auto* figure = make<CkivoCharacter>();
    figure->readyToRender(0, one->action, false);
    figure->setSetClothes(CkivoCharacter::lookOf(engine::toInt(one->npc)));
    addPerson(figure, 2.1f);
    speak(figure, addressed(one->name), addressed(one->line), kPerLetter);
}

const QuestMentData::Speaker* UIQuestNpcTalk::speaker() const {
    const QuestStateData* state = QuestBook::getInstance()->line(m_questLine);
    return state ? at(state->talk.speakers, m_page) : nullptr;
}

void UIQuestNpcTalk::createControl(UIResource* r) {
    if (r->id.starts_with("type_")) {
        if (r->id == "type_" + std::to_string(markOf(m_questLine)) + (m_isRight ? "_r" : "_l"))
            createSprite(r->id.c_str());
        return;
    }
    TalkBox::createControl(r);
}

void UIQuestNpcTalk::onEnter() {
    TalkBox::onEnter();
    KivoUtility::addTouchListener(this, true);
    // Ends touches already under way, so a finger that is still down from before doesn't count for
    // this box.
    engine::touches().cancelAll();
}

void UIQuestNpcTalk::read() {
    Node* parent = this->parent();
    // Removal may drop the last other reference, yet the members are still needed below. The
    // parent is fetched beforehand because it is gone after the removal.
    const Ptr<Node> alive(this);
    removeFromParent();
    if (m_page + 1 < kPages) {
        if (parent) parent->add(pageAfter(), Z::hud);
    } else if (m_questLine > 0) {
        QuestBook::getInstance()->OpenQuestMenu(m_questLine);
    }
}
