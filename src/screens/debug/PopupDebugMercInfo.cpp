/*
 * Lets a tester browse heroes and monsters with their animations, and look up a hero on the server
 * with his gear. Browsing is local: buttons change filters and indexes, and `refresh` draws the
 * figures anew from them. A search takes another path: it sends two requests, and the news
 * HeroInspected and GearChanged lead to `printMercInfo`, which lists what is known by then. The
 * pieces are looked up in the shared equipment data, which the search may fill with another
 * player's gear; hence the destructor marks it as changed.
 */
#include "screens/debug/PopupDebugMercInfo.h"

#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "engine/Sprite.h"
#include "engine/Value.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/heroes/Creature.h"
#include "screens/heroes/Mercenary.h"
#include "state/mercenary/GearNews.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/player/PlayerLogin.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

// The index is the motion that `actionOf` looks up: first the hero's `animations`, then his
// `idleAnimations`, so the idle names must stay last.
constexpr const char* kHeroMotions[] = {"대기", "공격",   "피격", "죽어감", "승리",  "이동",
                                        "스킬", "마무리", "빈사", "유휴1",  "유휴2", "유휴3"};
// In the order of a monster's `actions`.
constexpr const char* kMonsterMotions[] = {"대기", "공격", "피격", "죽어감", "사망", "빈사", "스킬"};
// Index for a hero's `properties` and for the element filter alike; the length of the table also
// limits the filter.
constexpr const char* kElements[] = {"None", "물", "불", "숲", "암", "빛"};
constexpr const char* kGrades[] = {"ALL", "D", "C", "B", "A", "S", "SS"};
constexpr const char* kJobs[] = {"ALL", "탐험가", "수집가", "예술가", "사업가"};
constexpr const char* kAwakenings[] = {"각성 - 전부", "각성 - 가능", "각성 - 불가"};
constexpr float kRow = 27.5f;
constexpr TextLook kWhite{.size = 12, .color = {255, 255, 255, 255}, .outline = 1, .outlineColor = {0, 0, 0, 255}};

// The size is deduced from the table of names, so a name added there widens the range by itself:
// twelve names allow 0 to 11.
template <size_t count>
void step(int& value, int by, const char* const (&)[count]) {
    value = std::clamp(value + by, 0, static_cast<int>(count) - 1);
}

const std::vector<MonsterData>& monsters() { return MonsterDataManager::getInstance()->getList(); }

int actionOf(const sMERCENARY& hero, int motion) {
    const int* action = at(hero.animations, motion);
    // A motion beyond the first table counts on in the second, from `kAnimations`.
    if (!action) action = at(hero.idleAnimations, motion - sMERCENARY::kAnimations);
    // -1 means that the hero has no such motion; `drawMerc` then sets no animation.
    return action ? *action : -1;
}

}  // namespace

// The search starts with the player's own id until another is typed.
PopupDebugMercInfo::PopupDebugMercInfo() : m_userId(PlayerLogin::sharedData()->userID()) {
    KivoSoundManager::getInstance()->StopSoundBGM();
    addPicture(this, "UI_Resources_Q/Image_Dummy/ground", points(0, 0), {0, 0});
    // The same layout as the panel for items uses; controls in it that `createControl` does not
    // name are passed over.
    load("UI_Resources_brask/Xml/debug_item.xml");
    const auto addLine = [this](double x, double y) { return addText(this, "", points(x, y), kWhite); };
    m_heroPlace = addLine(425, 18.5);
    m_heroMotionText = addLine(425, 53.5);
    m_heroText = addLine(384, 90);
    m_monsterPlace = addLine(175, 18.5);
    m_monsterText = addLine(175, 88.5);
    m_monsterMotionText = addLine(175, 53.5);
    // Only the serial numbers of the gear arrive here. They are kept because the pieces themselves
    // may come later, with GearChanged, and the list is then printed again.
    news::hear<HeroInspected>({this, [this](const HeroInspected& told) {
                                   m_values = told.values;
                                   m_gear = told.gear;
                                   printMercInfo();
                               }});
    news::hear<GearChanged>({this, &PopupDebugMercInfo::printMercInfo});
    // After the texts, which the drawing functions use without a test.
    refresh();
}

PopupDebugMercInfo::~PopupDebugMercInfo() {
    // Starts again the music that the constructor stopped.
    KivoSoundManager::getInstance()->PlaySoundBGM_Game();
    MercenaryEquipmentDataManager::getInstance()->setDataChanged(true);  // it may hold somebody else's
}

void PopupDebugMercInfo::createControl(UIResource* r) {
    constexpr int kTen = 10, kLongestNumber = 10;
    const int i = r->number();
    const auto browseHeroes = [&](const char* caption, int by) {
        addControl(r, caption, [this, by] {
            // The list is counted at the press, under the filters of that moment. The inner `max`
            // keeps the upper limit at 0 for an empty list, since `clamp` needs limits in order.
            m_hero = std::clamp(m_hero + by, 0, std::max(0, static_cast<int>(heroes().size()) - 1));
        });
    };
    const auto browseMonsters = [&](const char* caption, int by) {
        addControl(r, caption, [this, by] {
            m_monster = std::clamp(m_monster + by, 0, std::max(0, static_cast<int>(monsters().size()) - 1));
        });
    };
    // Whole ids come first, for controls that are told apart by words such as move_l and move_ll.
    // What is not found here goes on to the second switch, which takes the name without its
    // number.
    switch (hashStr(r->id)) {
        case hashStr("edit_gameid"):
            // What is typed goes to `editChanged`, which stores the number of this box as the
            // user's id and that of the other as the hero's index.
            createEditBox("edit_gameid", this, 10, {42, 21, 10, 255}, kLongestNumber, "input user gameid");
            return;
        case hashStr("edit_mercidx"):
            createEditBox("edit_mercidx", this, 10, {42, 21, 10, 255}, kLongestNumber, "input merc local index");
            return;
        case hashStr("find_0"): addControl(r, translated("검색"), [this] { onBtnFind(); }, {25, 300}); return;
        case hashStr("find_1"): addControl(r, translated("장비"), [this] { onBtnEquipGet(); }, {100, 300}); return;
        case hashStr("btn_no"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); return;
        case hashStr("move_l"): return browseHeroes("<", -1);
        case hashStr("move_ll"): return browseHeroes("<<", -kTen);
        case hashStr("move_r"): return browseHeroes(">", 1);
        case hashStr("move_rr"): return browseHeroes(">>", kTen);
        case hashStr("m_move_l"): return browseMonsters("<", -1);
        case hashStr("m_move_ll"): return browseMonsters("<<", -kTen);
        case hashStr("m_move_r"): return browseMonsters(">", 1);
        case hashStr("m_move_rr"): return browseMonsters(">>", kTen);
        case hashStr("motion_move_l"): return addControl(r, "<", [this] { step(m_heroMotion, -1, kHeroMotions); });
        case hashStr("motion_move_r"): return addControl(r, ">", [this] { step(m_heroMotion, 1, kHeroMotions); });
        case hashStr("ani_move_l"): return addControl(r, "<", [this] { step(m_monsterMotion, -1, kMonsterMotions); });
        case hashStr("ani_move_r"): return addControl(r, ">", [this] { step(m_monsterMotion, 1, kMonsterMotions); });
        // Matched by its whole id, so other buttons of the ekind group are not made here.
        case hashStr("ekind_0"):
            return addControl(r, translated(kAwakenings[0]), [this] {
                // Goes round the three states, 0, 1, 2 and 0 again. The caption shows the state,
                // so it must be changed with it.
                m_awakening = (m_awakening + 1) % static_cast<int>(std::size(kAwakenings));
                m_hero = 0;
                if (auto* button = element<cUIButton>("ekind_0"))
                    button->setLabelString(translated(kAwakenings[m_awakening]));
            }, {525, 135});
        default: break;
    }
    switch (hashStr(r->name())) {
        case hashStr("rank"): if (at(kGrades, i)) addChoice(r, kGrades[i], m_grade, 600); return;
        case hashStr("job"): if (at(kJobs, i)) addChoice(r, translated(kJobs[i]), m_job, 525); return;
        case hashStr("enchant_lv"):
            return addControl(r, i == 0 ? "+" : "-",
                              [this, by = i == 0 ? 1 : -1] {
                                  // `exchange` hands back the old element, so that a press at
                                  // either end, where the clamp changes nothing, does not lose the
                                  // place in the list.
                                  const int before = std::exchange(
                                      m_element,
                                      std::clamp(m_element + by, 0, static_cast<int>(std::size(kElements)) - 1));
                                  if (m_element != before) m_hero = 0;
                              },
                              {600, i == 0 ? 107.5f : 52.5f});
        default: return;
    }
}

void PopupDebugMercInfo::addChoice(UIResource* r, const std::string& caption, int& chosen, float x) {
    addControl(r, caption, [this, &chosen, i = r->number()] {
        // Must be tested before the assignment. Pressing the button already chosen keeps the hero
        // on display; another choice means another list, which starts at 0.
        if (chosen != i) m_hero = 0;
        chosen = i;
    }, {x, 300 - kRow * static_cast<float>(r->number())});
}

void PopupDebugMercInfo::refresh() {
    mark("rank_%d", 0, static_cast<int>(std::size(kGrades)), m_grade);
    mark("job_%d", 0, static_cast<int>(std::size(kJobs)), m_job);
    // The icon is made anew on each refresh, so the old one has to go first. Element 0 has no
    // icon.
    if (m_elementIcon) m_elementIcon->removeFromParent();
    m_elementIcon = m_element > 0 ? addPicture(this, MakeStr("UI_Resources_brask/Image_World/element_%d", m_element),
                                               points(600, 80))
                                  : nullptr;
    drawMerc();
    drawMonster();
}

MercenaryList PopupDebugMercInfo::heroes() const {
    // Built anew at each call, so `m_hero` means something only under the filters that were set
    // with it.
    return CMercenaryDataManager::Instance()->getMercenaryListFromPlist(m_grade, m_job, m_element, m_awakening);
}

void PopupDebugMercInfo::drawMerc() {
    // Taken away before the early return, so that a filter without heroes leaves no figure behind.
    if (m_heroFigure) m_heroFigure->removeFromParent();
    m_heroFigure = nullptr;
    const auto all = heroes();
    m_heroPlace->setText(MakeStr("%d/%d", m_hero, all.size()));
    const sMERCENARY* hero = at(all, m_hero);
    m_heroText->setText("");
    if (!hero) return;
    const int action = actionOf(*hero, m_heroMotion);
    m_heroMotionText->setText(MakeStr("[ANI_ID : %d] %s", action, translated(kHeroMotions[m_heroMotion])));
    // An element outside the table is shown as a question mark instead of being read past its end.
    const char* element = at(kElements, hero->properties);
    m_heroText->setText(translated("[용병번호 : %d] [%s등급] [%s속성] [%s] : %s", hero->NO, hero->getNameOfGrade(),
                                   element ? translated(element) : "?", hero->getNameOfJob(), hero->nickname));
    auto* figure = put(make<Mercenary>(*hero), this, part(0.6, 0.45));
    figure->setScale(2.5f);
    figure->setTakesTouches(false);
    // Without an action the figure stays as it was made.
    if (action >= 0) figure->figure()->setAnimation(action, 1, CkivoCharacter::kEndless, false, true);
    m_heroFigure = figure;
}

void PopupDebugMercInfo::drawMonster() {
    if (m_monsterFigure) m_monsterFigure->removeFromParent();
    m_monsterFigure = nullptr;
    m_monsterPlace->setText(MakeStr("%d/%d", m_monster, monsters().size()));
    m_monsterMotionText->setText("[" + translated(kMonsterMotions[m_monsterMotion]) + "]");
    const MonsterData* monster = at(monsters(), m_monster);
    m_monsterText->setText(monster ? MakeStr("[ID:%d] %s", monster->id, monster->name) : "");
    // Null for a missing monster as well as for a motion that he lacks. In the second case his
    // name is still shown, but no figure.
    const int* action = monster ? at(monster->actions, m_monsterMotion) : nullptr;
    if (!action) return;
    CkivoCharacter* figure = makeCreature(*monster);
    figure->setAnimation(*action, 1, CkivoCharacter::kEndless, false, false);
    figure->setScale(2);
    m_monsterFigure = put(figure, this, part(0.2, 0.28), {0.5f, 0});
}

// --- Of the server's heroes

void PopupDebugMercInfo::editChanged(engine::EditBox* box, const std::string& text) {
    (box == element("edit_gameid") ? m_userId : m_localIndex) = engine::toInt(text);
}

void PopupDebugMercInfo::onBtnFind() {
    // Without a hero's index neither request is sent, not even the one for the gear, which needs
    // only the user's id.
    if (m_localIndex <= 0) return;
    KivoSendDataMercenary::sendDataGetMercInfo(m_localIndex);
    KivoSendDataItem::callEquipmentList(m_userId);
}

void PopupDebugMercInfo::printMercInfo() {
    // This runs for each piece of news, so the old lines must go first or the new ones would be
    // written over them.
    for (const auto& line : m_lines) line->removeFromParent();
    m_lines.clear();
    const auto add = [this](const std::string& text, float y) {
        TextLook look = kWhite;
        look.anchor = {0, 0.5f};
        m_lines.emplace_back(addText(this, text, points(40, y), look));
    };
    const auto& [id, level, first, second, third] = m_values;
    // If the tables have no hero of this id, only his line is missing; the gear is still listed.
    if (const sMERCENARY* hero = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(id))
        add(MakeStr("[%d]Lv.%d %s [%d,%d,%d]", id, level, hero->nickname, first, second, third), 275);
    float y = 250;
    // A serial number that the equipment data does not know, or not yet, is passed over.
    for (const int serial : m_gear)
        if (const auto* piece = MercenaryEquipmentDataManager::getInstance()->getMyEquipmentData(serial);
            piece && piece->data->id >= 0) {
            add(MakeStr("[%d] +%d %s", piece->data->id, piece->enchant, piece->data->name), y);
            // Moves down only after a line is written, so pieces passed over leave no gap: the
            // lines stand at 250, 237, 224 and so on.
            y -= 13;
        }
}

void PopupDebugMercInfo::onBtnEquipGet() {
    // Asks for one new piece for each that `printMercInfo` would list, under the same test, with
    // the same id and enchantment. Each is a request of its own.
    for (const int serial : m_gear)
        if (const auto* piece = MercenaryEquipmentDataManager::getInstance()->getMyEquipmentData(serial);
            piece && piece->data->id >= 0)
            KivoSendDataItem::callEquipmentGet(piece->data->id, 0, false, piece->enchant);
}

static TourStop stop{"heroes for testers",
                     [] { return openPopup(new PopupDebugMercInfo, {.tag = Tag::named, .z = Z::screen}); }};
