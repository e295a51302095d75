#include "ui/tutorial/TutorialNpcTalkBox.h"

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/TutorialDataManager.h"
#include "data/staff/NpcManager.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "map/animation/CkivoCharacter.h"
#include "scene/Tour.h"
#include "state/KivoGameData.h"
#include "state/KivoRuleData.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"

namespace act = engine::act;

TutorialNpcTalkBox::TutorialNpcTalkBox(int row, int part, Callback<> closed) : m_closed(std::move(closed)) {
    const TutorialData* lines = TutorialDataManager::getInstance()->getItemByIdx(row);
    if (lines && part >= 0 && part < 10) {
        m_text = lines->ment[static_cast<size_t>(part)];
        m_voice = lines->ment_voice[static_cast<size_t>(part)];
    }
    KivoGameData::sharedData()->setGuideTutorialBlock(true);
    auto* area = make<engine::Widget>(engine::app().windowSize());
    area->setAnchor({0, 0});
    area->setTakesTouches(true);
    area->onClick({this, &TutorialNpcTalkBox::tapped});
    add(area, -1);
    load("UI_Resources_Q/Xml/quest_dialogue.xml");
    showMentor();
    addText(element("_sub_dialog"), m_text, points(112, 50),
            {.color = {106, 54, 27, 255}, .alignX = engine::AlignX::left, .anchor = {0, 0.5f}});
}

void TutorialNpcTalkBox::createControl(UIResource* r) {
    Sprite* made = createSprite(r->id.c_str());
    if (!made || r->id != "_btn_arrow") return;
    made->setOpacity(0);
}

void TutorialNpcTalkBox::showMentor() {
    constexpr int kMentor = 1, kSpeaks = 2570;
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    auto* mentor = make<CkivoCharacter>();
    mentor->readyToRender(0, kSpeaks, true);
    mentor->setAnchor({0, 0});
    if (rules.getIsIllustUse()) {
        mentor->setPosition(rules.getIllustPosInfo());
        mentor->setScale(rules.getIllustScaleInfo());
    } else {
        const NpcData* npc = NpcManager::getInstance()->getItemByNpcID(kMentor);
        const auto& c = npc ? npc->clothes : NpcData{}.clothes;
        if (npc)
            mentor->setSetClothes(c[0], c[1], c[2], c[3], c[4], c[5], c[6], c[7]);
        else
            mentor->setSetClothes(2, 2, 0, 2, 2, 2, 0, 1);
        mentor->setPosition(7.5f, 2);
        mentor->setScale(2.3f);
    }
    add(mentor);
    addText(element("_sub_back"), textOf("NPC_NAME_AIKE"), part(0.5, 0.5),
            {.size = 16, .color = {202, 119, 29, 255}, .outline = 2, .outlineColor = {253, 246, 232, 255}});
}

void TutorialNpcTalkBox::onEnter() {
    UIBase::onEnter();
    playVoice(m_voice);
    constexpr float kReadFor = 0.5f;  // so that no line is tapped away unread
    once(kReadFor, {this, [this] {
                        m_isTouchable = true;
                        if (Node* arrow = element("_btn_arrow"))
                            arrow->run(act::forever(act::sequence({act::fadeIn(0.1f), act::delay(0.6f), act::fadeOut(0.1f),
                                                                   act::delay(0.6f)})));
                    }});
}

void TutorialNpcTalkBox::playVoice(const std::string& file) {
    if (file.empty()) return;
    KivoSoundManager::getInstance()->PlaySoundEffec(KivoUtility::getResourceFilePath("/Sound/Voice", file));
    KivoSoundManager::getInstance()->setBGMVolume(0.5f);
}

void TutorialNpcTalkBox::tapped() {
    if (m_isTouchable) close();
}

void TutorialNpcTalkBox::close() {
    KivoSoundManager::getInstance()->StopAllSoundEffects();
    KivoSoundManager::getInstance()->setBGMVolume(1);
    const auto closed = std::exchange(m_closed, {});
    removeFromParent();
    closed();
}

static TourStop stop{"mentor", [] {
                         auto* box = make<TutorialNpcTalkBox>(1, 0, Callback<>{});
                         KivoUtility::addToGameScene(box, Z::top, Node::kNoTag);
                         return box;
                     }};
