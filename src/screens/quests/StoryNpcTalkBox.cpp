/*
 * Plays stories as a chain of talk boxes, one box for each line told. A box shows its line as it
 * is built and takes the screen's touches through StoryDataManager; when read, it removes itself
 * and either shows the next line or ends the story and calls the closing callback, which is handed
 * on from box to box. The place, picture and tune of the line before are remembered in
 * StoryDataManager, so that a new box can tell what has changed and fade between the two. Stories
 * of events use a simpler box with neither pictures nor sounds.
 */
#include "screens/quests/StoryNpcTalkBox.h"

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "core/cKivoSprite.h"
#include "data/InstanceManager.h"
#include "data/staff/CostumeDataManager.h"
#include "data/staff/NpcManager.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Widget.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/hud/UIMain.h"
#include "state/KivoRuleData.h"
#include "ui/BackKey.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace act = engine::act;

namespace {

enum Speaker { person = 0, monster = 1 };  // any other: nobody is seen
constexpr const char *kPlaces = "/Story/Background", *kPictures = "/Story/Popup_Image";

StoryDataManager& stories() {
    return *StoryDataManager::getInstance();
}

// Returns null for an empty file name, which callers take as "no picture".
Sprite* addStoryPicture(Node* parent, const char* folder, const std::string& file, float scale) {
    if (file.empty()) return nullptr;
    Sprite* picture = KivoUtility::initKivoSpriteDown(KivoUtility::getResourceFilePath(folder, file));
    if (picture) picture->setScale(scale);
    return put(picture, parent, part(0.5, 0.5));
}

// What the line before has shown goes slowly.
void fadeAway(Node* parent, const char* folder, const std::string& file, float scale) {
    // The box that showed the old picture is already gone, so the picture is put up once more in
    // the new box just to fade out there.
    if (Sprite* old = addStoryPicture(parent, folder, file, scale)) old->run(act::fadeOut(0.3f));
}

Node* addMonster(TalkBox* box, const StoryMentData& line, Point at, float scale) {
    auto* figure = make<CkivoCharacter>();
    figure->M_creatureId = line.npc_no;
    figure->readyToRender(0, line.ANI_npc, false);
    figure->setScale(scale);
    // The sign is the reverse of addIllustration's, where a figure on the right gets -1.
    figure->setFlipCharacter(line.Direction == 1 ? 1 : -1);
    return put(figure, box, {at}, {0, 0});
}

// The tune of the place, when the story had one of its own, or silence.
void giveBackTune() {
    auto* sounds = KivoSoundManager::getInstance();
    // Music that something other than the story has started is left playing.
    if (sounds->getBgmNumber() == KivoSoundManager::kStory) {
        if (InstanceManager::getInstance()->getItem("UIWorldMapLayer"))
            sounds->PlaySoundBGM_WorldMap();
        else
            sounds->PlaySoundBGM_Game();
    }
    stories().setBGM("");
}

// Children are shown over the touches that the story takes.
void addSkip(TalkBox* box, UIResource* r, Callback<> skipped) {
    // The button goes straight to read, while touches elsewhere go to tapped. Either way read
    // moves on by one line, so this button doesn't skip the rest of the story.
    if (cUIButton* button = box->createSpriteButton(r->id.c_str()))
        button->setTapHandler({box, [skipped] { skipped(); }});
}

// Also when its screen closes under it: whatever takes the touches meanwhile would take them for ever.
void fallSilent() {
    stories().offPreventNode();
    stories().setIsStory(false);
}

}  // namespace

void StoryNpcTalkBox::onExit() {
    TalkBox::onExit();
    fallSilent();
}

// Without a parent no box is made, and closed isn't called either.
void StoryNpcTalkBox::show(const StoryMentData& line, Node* parent, int z, Callback<> closed) {
    if (parent) parent->add(make<StoryNpcTalkBox>(line, std::move(closed)), z);
}

// The order matters: place and picture are added before the layout is loaded, so that the dialogue
// lies over them, and addSpeaker fills in the name before speak uses it. The touches are taken
// last, when the box is ready to answer them.
StoryNpcTalkBox::StoryNpcTalkBox(const StoryMentData& line, Callback<> closed)
    : TalkBox(line.Direction == 1), m_told(line), m_closed(std::move(closed)) {
    setTag(Tag::story);
    setSize(engine::app().windowSize());
    stories().setIsStory(true);
    // Once per story, with its first line.
    if (line.sequence_no == 1) stories().loadResources();
    showPicture(showPlace());
    playSounds();
    load("UI_Resources_Q/Xml/quest_dialogue.xml");
    std::string name;
    Node* speaker = addSpeaker(name);
    speak(speaker, name, line.npc_ment);
    stories().setPreventNode({this, &StoryNpcTalkBox::tapped});
}

void StoryNpcTalkBox::createControl(UIResource* r) {
    if (r->id == "btn_skip")
        addSkip(this, r, {this, &StoryNpcTalkBox::read});
    else
        TalkBox::createControl(r);
}

// Draws the background and returns how many seconds the popup picture should wait for it. An
// unchanged place appears at once and gives 0, a new one fades in and gives 1.
float StoryNpcTalkBox::showPlace() {
    constexpr float kSeconds = 1;
    // A copy, because the next call overwrites the remembered name.
    const std::string before = stories().getBackground();
    stories().setBackground(m_told.Background);
    if (m_told.Background.empty()) {
        fadeAway(this, kPlaces, before, 1);
        return 0;
    }
    const bool isNew = m_told.Background != before;
    // The old place lies fully visible under the new one, so the shop doesn't shine through during
    // the fade.
    if (isNew) addStoryPicture(this, kPlaces, before, 1);
    Sprite* place = addStoryPicture(this, kPlaces, m_told.Background, 1);
    // A place whose picture can't be made is replaced by a dark sheet.
    if (!place) place = addPicture(this, "UI_Resources_Q/Image_Dummy/black_60", part(0.5, 0.5));
    if (!place || !isNew) return 0;
    place->setOpacity(0);
    place->run(act::fadeIn(kSeconds));
    return kSeconds;
}

void StoryNpcTalkBox::showPicture(float after) {
    constexpr float kScale = 6;
    const std::string before = stories().getPopupImg();
    stories().setPopupImg(m_told.Popup_Image);
    Sprite* picture = addStoryPicture(this, kPictures, m_told.Popup_Image, kScale);
    // The same picture as before has just been drawn again for this box and needs no fade.
    if (m_told.Popup_Image == before) return;
    fadeAway(this, kPictures, before, kScale);
    if (!picture) return;
    picture->setOpacity(0);
    // With a new place the picture starts after 1 second and is complete at 1.3; otherwise it
    // takes 0.3.
    picture->run(act::sequence({act::delay(after), act::fadeIn(0.3f)}));
}

void StoryNpcTalkBox::playSounds() {
    auto* sounds = KivoSoundManager::getInstance();
    // A tune that stays the same is left alone and plays on across the lines instead of starting
    // over with each box.
    if (m_told.BGM != stories().getBGM()) {
        if (m_told.BGM.empty())
            sounds->StopSoundBGM();
        else
            sounds->PlaySoundBGM(KivoUtility::getResourceFilePath("/Sound/BGM", m_told.BGM), true);
        stories().setBGM(m_told.BGM);
    }
    if (!m_told.Voice.empty()) sounds->PlayVoiceSound(KivoUtility::getResourceFilePath("/Sound/Voice", m_told.Voice));
}

// Returns the figure that speaks and writes its name into the argument. For a line without a
// visible speaker it returns null and leaves the name as it was.
Node* StoryNpcTalkBox::addSpeaker(std::string& name) {
    if (m_told.monster == monster) {
        name = m_told.npc_name;
        return addMonster(this, m_told, m_isRight ? Point{571.5f, 90} : Point{66, 121}, 1.3f);
    }
    if (m_told.monster != person) return nullptr;
    if (KivoRuleData::sharedData()->getIsIllustUse()) return addIllustration(name);
    const NpcData* npc = NpcManager::getInstance()->getItemByNpcID(m_told.npc_no);
    // An unknown person still appears, in the plain look and without a name.
    if (npc) name = npc->nickname;
    auto* figure = make<CkivoCharacter>();
    figure->readyToRender(0, m_told.ANI_npc, false);
    figure->setSetClothes(npc ? CkivoCharacter::lookOf(npc->clothes) : CkivoCharacter::kPlainLook);
    addPerson(figure, 2.3f);
    return figure;
}

// Shows a person as a drawn figure or as a still picture, depending on the action's number. A
// figure needs no costume data and merely stays nameless without it, whereas a picture can't be
// found then and null is returned.
Node* StoryNpcTalkBox::addIllustration(std::string& name) {
    constexpr int kFirstDrawn = 2390;  // actions from here on are drawn figures
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    const DisplayCostumeData* person = CostumeDataManager::getInstance()->getItemByNpcId(m_told.npc_no);
    if (person) name = person->name;
    const Point at = rules.getIllustPosInfo(), anchor{m_isRight ? 1.f : 0.f, 0};
    // The mirror image of the left place: in a window 800 wide, an x of 60 becomes 740, and the
    // anchor changes to the right edge with it.
    const float right = engine::app().windowSize().width - at.x;
    if (m_told.ANI_npc >= kFirstDrawn) {
        auto* figure = make<CkivoCharacter>();
        figure->readyToRender(0, m_told.ANI_npc, false);
        figure->setScale(rules.getIllustScaleInfo());
        figure->setFlipCharacter(m_isRight ? -1 : 1);
        return put(figure, this, points(m_isRight ? right - 15 : at.x, at.y), anchor);
    }
    if (!person) return nullptr;
    cKivoIcon* picture = KivoUtility::createDownloadSprite("/UI_Resources/story_image", person->illustration,
                                                           cKivoIcon::kOwnSize, anchor);
    picture->setScale(rules.getIllustScaleInfo());
    // Mirrored after setScale, which would otherwise overwrite the negative sign.
    if (m_isRight) picture->setScaleX(-picture->scaleX());
    return put(picture, this, points(m_isRight ? right : at.x, at.y), anchor);
}

void StoryNpcTalkBox::read() {
    KivoSoundManager::getInstance()->StopAllSoundEffects();
    // Fetched before the box leaves its parent, as the next box goes to the same one.
    Node* parent = this->parent();
    const int next = stories().getSequence() + 1;
    // Keeps the box alive after its removal, since m_closed is still needed below.
    const Ptr<Node> alive(this);
    // The old box has to go before the next is made: its onExit gives the touches back and would
    // otherwise take them from the new box.
    removeFromParent();
    if (const StoryMentData* line = stories().getStoryMentItemBySequence(next)) {
        stories().setSequence(next);
        // The callback is passed on and not called, so it runs once, after the last line.
        return show(*line, parent, Z::hud, m_closed);
    }
    endStep();
}

void StoryNpcTalkBox::endStep() {
    giveBackTune();  // before what follows brings another one
    stories().nextStep();
    stories().offPreventNode();
    stories().setIsStory(false);  // before what follows, or the day's bonus would open under the next story
    m_closed();
    // The next story or, after the last one, the day's bonus: quests wait for it.
    const GameScene* floor = KivoUtility::getGameScenePtr();
    // Asked after m_closed, which may have started another story; in that case the quests go on
    // waiting.
    const bool isFree = !stories().getIsStory() && !GuideTutorialManager::getInstance()->getIsRun();
    if (UIMain* hud = KivoUtility::getUIMain(); hud && isFree && floor->getLayerMap()->isVisible())
        hud->initGuideStory(0);
}

// --- Stories of events

void EventStoryNpcTalkBox::onExit() {
    TalkBox::onExit();
    fallSilent();
}

void EventStoryNpcTalkBox::show(const EventStoryMentData& line, Node* parent, int z, Callback<> closed) {
    if (parent) parent->add(make<EventStoryNpcTalkBox>(line, std::move(closed)), z);
}

// Needs no place, picture or tune, so nothing has to be compared with the line before.
EventStoryNpcTalkBox::EventStoryNpcTalkBox(const EventStoryMentData& line, Callback<> closed)
    : TalkBox(line.Direction == 1), m_told(line), m_closed(std::move(closed)) {
    constexpr float kPerLetter = 0.05f;
    setTag(Tag::story);
    setSize(engine::app().windowSize());
    stories().setIsStory(true);
    stories().initData();
    load("UI_Resources_brask/Xml/quest_talk.xml");
    Node* speaker = nullptr;
    if (line.monster == monster) speaker = addMonster(this, line, {m_isRight ? 550.f : 67.5f, 22.5f}, 0.8f);
    if (line.monster == person) {
        auto* figure = make<CkivoCharacter>();
        figure->readyToRender(0, line.ANI_npc, false);
        figure->setSetClothes(CkivoCharacter::lookOf(line.npc_no));
        addPerson(figure, 2.8f);
        speaker = figure;
    }
    // Without a visible speaker the name is left out too, even if the line has one.
    speak(speaker, speaker ? line.npc_name : "", line.npc_ment, kPerLetter);
    stories().setPreventNode({this, &EventStoryNpcTalkBox::tapped});
}

void EventStoryNpcTalkBox::createControl(UIResource* r) {
    if (r->id == "btn_skip")
        addSkip(this, r, {this, &EventStoryNpcTalkBox::read});
    else
        TalkBox::createControl(r);
}

// Follows the same order as the read above, but at the end no step is advanced and no tune given
// back.
void EventStoryNpcTalkBox::read() {
    Node* parent = this->parent();
    const Ptr<Node> alive(this);
    removeFromParent();
    if (const auto* next =
            stories().getEventStoryMentItem(m_told.ep_no, m_told.story_no, stories().getEventSequence() + 1))
        return show(*next, parent, Z::hud, m_closed);
    stories().offPreventNode();
    stories().setIsStory(false);  // before what follows, or the day's bonus would open under the next story
    m_closed();
}

// --- The screen's touches meanwhile

void StoryDataManager::setPreventNode(Callback<> tapped) {
    // All boxes share one widget over the whole screen. It is made at the first call, and later
    // calls just give it the handler of the newest box. Without a floor nothing takes the touches.
    Node* const scene = KivoUtility::floorNode();
    if (!scene) return;
    if (!m_preventWidget) {
        m_preventWidget = make<engine::Widget>(engine::app().windowSize());
        m_preventWidget->setAnchor({0, 0});
        m_preventWidget->setName(kWayOut);  // of a line: whoever taps on and on reads on
        m_preventWidget->setTakesTouches(true);
    }
    m_preventWidget->onClick({scene, [tapped] { tapped(); }});
    m_preventWidget->setVisible(true);
    // The scene may have been replaced since the last story, and then the widget has to move to
    // the new one.
    if (m_preventWidget->parent() == scene) return;
    m_preventWidget->removeFromParent();
    scene->add(m_preventWidget, Z::top);
}

// Starts with the first line of the first story. As show returns nothing, the new box is looked up
// on the floor afterwards.
static TourStop stop{"story", []() -> Node* {
                         const StoryMentData* line = stories().getStoryMentItem(1, 1);
                         GameScene* floor = KivoUtility::getGameScenePtr();
                         if (!line || !floor) return nullptr;
                         StoryNpcTalkBox::show(*line, floor, Z::hud, {});
                         return findOnFloor<StoryNpcTalkBox>();
                     }};
