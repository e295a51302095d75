#include "screens/games/QuizGame.h"

#include <algorithm>

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/NpcKinds.h"
#include "data/StringDefineDataManager.h"
#include "data/games/TalkDataManager.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/ShopFloor.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"

namespace {

constexpr Color kWords{80, 29, 3, 255};
constexpr int kHands = 15;                         // the part that holds goods
constexpr float kTick = 0.1f;
enum Sound { kThinks = 39, kChooses = 42, kLikesIt = 43 };

// The cashier, or another clerk where she is the one who asks.
const GCharacter* hostFor(const GCharacter* asker) {
    const GCharacterManager* people = shopfloor::characters();
    for (const int job : {jobCashier, jobBaker, jobFood, jobFreeze})
        if (const GCharacter* one = people ? people->GetClerkCharacter(job) : nullptr; one && one != asker) return one;
    return nullptr;
}

}  // namespace

QuizGame::QuizGame(const Look& look, GCharacter* asker, const Question& question) : m_look(look), m_question(question) {
    load(look.layout);
    showAnswers();
    if (m_btnAction) m_btnAction->setEnable(false);    // until an answer is chosen
    say(m_askerBubble, m_askerWords, question.text);
    m_host = addFigure(hostFor(asker), look.host, -1);
    m_asker = addFigure(asker, look.asker, 1);
}

void QuizGame::onExit() {
    KivoUtility::removeDownloadCallBack(this);
    UISwallowPopup::onExit();
}

void QuizGame::createControl(UIResource* r) {
    const int number = r->number() - 1;
    const bool isChoice = number >= 0 && number < kChoices;
    const auto hidden = [&] {
        Sprite* made = createSprite(r->id.c_str(), false);
        if (made) made->setZ(3);
        return made;
    };
    switch (hashStr(r->name())) {
        case hashStr("btn_choose"):
        case hashStr("btn_choice"):
            if (isChoice)
                m_choices[static_cast<size_t>(number)] =
                    makeButton(r, {this, [this, number] { onBtnChoose(number); }}, this);
            break;
        case hashStr("line_choose"):
        case hashStr("line_choice"):
            if (isChoice) m_marks[static_cast<size_t>(number)] = hidden();
            break;
        case hashStr("btn_action"):
            m_btnAction = makeButton(r, {this, &QuizGame::onBtnAction}, this);
            m_caption = addText(m_btnAction, textOf(m_look.action), part(0.5, 0.55), {.size = 12});
            break;
        case hashStr("btn_x"):                     // whoever gets no answer goes on with what he did
            m_leave = makeButton(r, {this, [this] { BackToGamePlay(); }}, this);
            break;
        case hashStr("sp_gauge_bg"): m_gaugeBack = hidden(); break;
        case hashStr("sp_gauge"):
            m_gauge = hidden();
            if (m_gauge) m_gaugeSize = m_gauge->size();
            break;
        case hashStr("sp_bubble_clerk"):
        case hashStr("sp_bubble_user"): m_hostBubble = hidden(); break;
        case hashStr("sp_bubble_guest"):
        case hashStr("sp_bubble_npc"): m_askerBubble = hidden(); break;
        case hashStr("sp_bubble_ment"):
        case hashStr("sp_bubble_sampling"): m_waitBubble = hidden(); break;
        case hashStr("sp_table"):
            if (number != 1) break;                // the one in the middle is used
            m_table = createSprite(r->id.c_str());
            if (m_table) m_table->setZ(3);
            break;
        default: createSprite(r->id.c_str()); break;
    }
}

CkivoCharacter* QuizGame::addFigure(const GCharacter* person, Point at, int direction) {
    if (!person || !person->getM_kivoCharacter()) return nullptr;
    auto* figure = make<CkivoCharacter>();
    figure->readyToRender(person->getM_kivoCharacter()->getSex(), 0, false);
    figure->setSetClothes(person->getM_kivoCharacter()->getClothesCore());
    figure->setAnimation(0, direction, CkivoCharacter::kEndless, false, false);
    figure->setScale(1.6f);
    return put(figure, this, points(at.x, at.y), {0.5f, 0.5f}, 2);
}

std::array<std::string, 3> QuizGame::reactionsIn(const TalkResultData& row) {
    const auto lines = [](const std::array<std::string, 2>& two) { return two[0] + "\n" + two[1]; };
    return {lines(row.good), lines(row.soso), lines(row.bad)};
}

void QuizGame::showAnswers() {
    for (size_t i = m_grades.size() - 1; i > 0; --i)
        std::swap(m_grades[i], m_grades[static_cast<size_t>(engine::randomBetween(0, static_cast<int>(i)))]);
    for (size_t i = 0; i < m_choices.size(); ++i) {
        cUIButtonAction* button = m_choices[i];
        if (!button) continue;
        const Answer& answer = answerOf(static_cast<int>(i));
        if (answer.picture.empty())
            addText(button, answer.name, part(0.5, 0.55), {.size = 10, .maxWidth = button->size().width - 12});
        else
            put(KivoUtility::createDownloadSprite("/Icon_Resources/Recipe", answer.picture, {42, 42}, {0.5f, 0.5f}),
                button, part(0.5, 0.55));
    }
}

// One speaks at a time.
void QuizGame::say(Node* bubble, Ptr<Label>& label, const std::string& text) {
    hideBubbles();
    if (!bubble) return;
    bubble->setVisible(true);
    if (!label)
        label =
            addText(bubble, "", part(0.5, 0.56), {.size = 10, .color = kWords, .box = {bubble->size().width - 16, 0}});
    label->setText(text);
}

void QuizGame::hideBubbles() {
    for (const Ptr<Node>& one : {m_hostBubble, m_askerBubble, m_waitBubble})
        if (one) one->setVisible(false);
}

// --- The answer

void QuizGame::onBtnChoose(int button) {
    constexpr int kOffers = 210;
    if (m_time > 0 || m_result != kNone) return;
    playSound(kChooses);
    m_chosen = button;
    if (m_btnAction) m_btnAction->setEnable(true);
    for (size_t i = 0; i < m_marks.size(); ++i)
        if (m_marks[i]) m_marks[i]->setVisible(static_cast<int>(i) == button);
    const Answer& answer = answerOf(button);
    say(m_hostBubble, m_hostWords, textOf(m_look.invites, answer.name));
    if (answer.parts < 0) return;
    if (m_tray) m_tray->removeFromParent();
    m_tray = nullptr;
    if (!m_host) return;
    m_host->setClothesWithSubParts(kHands, answer.parts);
    m_host->setEndListener({this, [this, answer](Node*) {
                                m_host->setAnimation(0, -1, CkivoCharacter::kEndless, false, false);
                                putOnTable(answer);
                            }});
    m_host->setAnimation(kOffers, -1, 0, false, false);
}

void QuizGame::putOnTable(const Answer& answer) {
    if (m_tray || !m_table) return;
    m_tray = put(KivoUtility::createDownloadSprite("/Icon_Resources/Recipe", answer.picture, {40, 40}, {0.5f, 0.5f}),
                 m_table.get(), part(0.5, 0.85));
}

void QuizGame::onBtnAction() {
    if (m_chosen < 0 || m_time > 0 || m_result != kNone) return;
    playSound(kThinks);
    say(m_waitBubble, m_waitWords, textOf(m_look.thinks));
    for (const Ptr<Node>& one : {m_gaugeBack, Ptr<Node>(m_gauge)})
        if (one) one->setVisible(true);
    m_btnAction->setTouchStop(true);
    if (m_leave) m_leave->setVisible(false);
    if (const int parts = answerOf(m_chosen).parts; m_asker && parts >= 0)
        m_asker->setClothesWithSubParts(kHands, parts);
    m_time = kTick;
    if (m_gauge) m_gauge->setCrop({0, 0, 0, m_gaugeSize.height});
    every(kTick, {this, &QuizGame::gaugeTick}, "gauge");
}

void QuizGame::gaugeTick() {
    m_time += kTick;
    if (m_gauge)
        m_gauge->setCrop({0, 0, m_gaugeSize.width * std::min(1.0f, m_time / m_look.seconds), m_gaugeSize.height});
    if (m_time <= m_look.seconds) return;
    stopTimer("gauge");
    m_result = static_cast<Grade>(gradeOf(m_chosen));
    setResultSprite();
}

// --- How he likes it

void QuizGame::setResultSprite() {
    const size_t grade = static_cast<size_t>(m_result - 1);
    for (const Ptr<Node>& one : {m_gaugeBack, Ptr<Node>(m_gauge)})
        if (one) one->setVisible(false);
    playSound(kLikesIt + int{m_result} - 1);
    say(m_askerBubble, m_askerWords, m_question.reactions[grade]);
    if (m_host) m_host->setAnimation(m_look.hostActs[grade], -1, CkivoCharacter::kEndless, false, false);
    if (m_asker) m_asker->setAnimation(m_look.askerActs[grade], 1, CkivoCharacter::kEndless, false, false);
    if (m_result != kSoso) addMood(m_result == kGood);
    m_caption->setText(textOf("DESC_CONFIRM"));
    m_btnAction->setTapHandler({this, [this] { BackToGamePlay(); }});
    m_btnAction->setTouchStop(false);
    answered(m_result);
}

void QuizGame::addMood(bool isGood) {
    constexpr const char* kFolder = "UI_Resources/Image_Share_Sub/";
    const Point at = m_look.asker + Point{44, 54};
    Sprite* ground = addPicture(this, std::string(kFolder) + (isGood ? "lightFlow" : "drakCloud"), points(at.x, at.y),
                                {0.5f, 0.5f}, 1);
    if (ground && isGood) ground->run(engine::act::forever(engine::act::rotateBy(2, 360)));
    Sprite* sign = addStrip(this, std::string(kFolder) + (isGood ? "StarFlash_ani" : "gloom_ani"),
                            {.columns = isGood ? 8 : 6}, points(at.x, at.y));
    if (sign) sign->setZ(3);
}
