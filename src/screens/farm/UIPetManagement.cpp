/*
 * Shows the selected pet and, below it, one page at a time for skills, food or growth. The
 * constructor loads the layout, createControl turns its elements into pictures, buttons and
 * labels, and show() fills them. Training, growing and feeding come back as news that leads to
 * show() again, so pet() looks the record up afresh instead of a pointer to it being kept. onExit
 * compares the selected place with the one noted at the opening to decide whether there is
 * something to save.
 */
#include "screens/farm/UIPetManagement.h"

#include <algorithm>
#include <cmath>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "engine/Random.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/farm/PopupPetGradeUp.h"
#include "screens/farm/PopupPetSkillReset.h"
#include "screens/farm/UIPetManagementDP.h"
#include "state/mercenary/PetDataManager.h"
#include "state/mercenary/PetNews.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"

namespace {

constexpr Color kCocoa{57, 32, 12, 255}, kPale{255, 239, 201, 255};

PetDataManager& pets() { return *PetDataManager::getInstance(); }

}  // namespace

// The selected place is noted before the player can walk to another pet; onExit needs it for its
// comparison. When a pet has grown, show() runs before the popup opens, so the new form already
// stands behind it.
UIPetManagement::UIPetManagement() : m_firstPet(pets().getSelectedPetPosition()) {
    load("UI_Resources_Q/Xml/Bear.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.77, 0.944));
    show();
    news::hear<PetTrained>({this, &UIPetManagement::show});
    news::hear<PetGrownUp>({this, [this] {
                                show();
                                openPopup(new PopupPetGradeUp);
                            }});
    news::hear<PetFed>({this, &UIPetManagement::fed});
    news::hear<PetsChanged>({this, &UIPetManagement::changeDragonSoltState});
}

const UserPetData* UIPetManagement::pet() const { return pets().getSelectedPet(); }

// Null without a selected pet, and callers also check for a grade and kind that have no row.
const PetBasicData* UIPetManagement::form() const {
    const UserPetData* shown = pet();
    return shown ? pets().getPetBasicDataByGrade(shown->grade, shown->kind) : nullptr;
}

// Layout numbers start at 1 and tabs at 0: sub_off_2 gives tab 1, which is tabFood, with the text
// PET_UI_TAB_2. For elements other than the tabs the number is not used.
void UIPetManagement::createControl(UIResource* r) {
    const int tab = r->number() - 1;
    const auto caption = [&](Node* node) {
        addText(node, textOf(MakeStr("PET_UI_TAB_%d", tab + 1)), part(0.5, 0.5),
                {.color = r->name() == "sub_on" ? kCocoa : kPale, .maxWidth = 84});
    };
    switch (hashStr(r->name())) {
        case hashStr("bg"): createSprite(r->id.c_str()); break;
        case hashStr("btn_close"): makeButton(r, {this, &UIPetManagement::BackToGamePlay}, this); break;
        case hashStr("arrow_pre_dragon"): makeButton(r, {this, [this] { walk(-1); }}, this); break;
        case hashStr("arrow_next_dragon"): makeButton(r, {this, &UIPetManagement::onBtnNextDragon}, this); break;
        case hashStr("lock_second_dragon"):
            m_lockLevel = addText(makeButton(r, {this, &UIPetManagement::onBtnDragonLock}, this), "", part(0.5, 0),
                                  {.size = 10, .outline = 1, .outlineColor = engine::kWhite, .anchor = {0.5f, 1}});
            break;
        case hashStr("second_dragon_notice"): createSprite(r->id.c_str(), false); break;
        case hashStr("sub_off"): caption(makeButton(r, {this, [this, tab] { showTab(tab); }}, this)); break;
        case hashStr("sub_on"): caption(createSprite(r->id.c_str())); break;
        case hashStr("pet_dp"):
            m_name = addText(createSprite(r->id.c_str()), "", points(36.5, 224),
                             {.color = kPale, .anchor = {0, 0.5f}, .z = 1});
            break;
        case hashStr("box_skill"):
            m_points = addText(createSprite(r->id.c_str()), "", points(142, 191),
                               {.size = 11.5f, .color = {249, 232, 191, 255}});
            break;
        case hashStr("btn_reset"):
            addButton(r, textOf("PET_SKILL_RESET"), {this, &UIPetManagement::onBtnReset}, 10);
            break;
        case hashStr("gauge_bg"):
        case hashStr("grade_layer"): createSprite(r->id.c_str()); break;
        case hashStr("gauge_sp"): m_exp = Gauge(createSprite(r->id.c_str())); break;
        case hashStr("gauge_nt"): {
            Sprite* plate = createSprite(r->id.c_str());
            m_level = addText(plate, "", part(0.3, 0.5), {.size = 9});
            m_percent = addText(plate, "", part(0.78, 0.5), {.size = 9});
            break;
        }
        default: break;  // the pages take theirs
    }
}

// --- What all tabs show

void UIPetManagement::show() {
    // Without a record or a form nothing is touched and the earlier contents stay. The labels are
    // checked one by one, as each exists only if the layout had its element.
    const UserPetData* shown = pet();
    const PetBasicData* looks = form();
    if (!shown || !looks) return;
    if (m_name) m_name->setText(looks->name);
    if (m_level) m_level->setText(MakeStr("Lv.%d", shown->level));
    if (m_points) m_points->setText(textOf("PET_SKILL_POINT", shown->skillPoint));
    if (auto* badge = element<Sprite>("grade_layer"))
        badge->setPicture(addResourceRoot(MakeStr("UI_Resources_Q/Image_Manage/grade_%d.png", shown->grade)));
    createPet();
    gaugingExp();
    // This builds the page of the open tab anew. On the food tab a meal that was chosen but not
    // fed is dropped with it, because createLevelupLayer clears m_foods.
    showTab(m_tab);
    changeDragonSoltState();
}

// The percentage is cut, not rounded: 150 of 600 shows 25%, and 599 of 600 still shows 99%, so
// 100% appears only when the level is full. A level that needs 0 counts as full, which also avoids
// dividing by zero.
void UIPetManagement::gaugingExp() {
    const UserPetData* shown = pet();
    const PetLvExpData* level =
        shown ? pets().getExpDataByGradeAndLevel(shown->grade, shown->level, shown->kind) : nullptr;
    if (!level) return;
    m_exp.show(shown->exp, level->levelExp);
    const double part = level->levelExp > 0 ? std::min(1., static_cast<double>(shown->exp) / level->levelExp) : 1;
    if (m_percent) m_percent->setText(MakeStr("%d%%", static_cast<int>(100 * part)));
}

// It does one thing or another, as it likes.
void UIPetManagement::createPet() {
    const PetBasicData* looks = form();
    const MonsterData* row = looks ? MonsterDataManager::getInstance()->getItemByID(looks->monster) : nullptr;
    Node* stage = element("pet_dp");
    // Two actions are required because the listener below picks between the first two. The check
    // comes before the old figure is removed, so a failed lookup leaves that one standing.
    if (!row || row->actions.size() < 2 || !stage) return;
    if (m_figure) m_figure->removeFromParent();
    m_figure = make<CkivoCharacter>();
    m_figure->M_creatureId = row->id;
    m_figure->readyToRender(0, row->actions[0], false);
    // A lambda cannot name itself, so it gets itself as the argument again. The end listener
    // copies it together with the actions, and each end of an animation thus starts the next one
    // without needing the data row.
    const auto play = [figure = m_figure.get(), actions = row->actions](const auto& again, int action) -> void {
        figure->setAnimation(action, 1, 0, true, true);
        figure->setEndListener(
            {figure, [=] { again(again, actions[static_cast<size_t>(engine::randomBetween(0, 1))]); }});
    };
    play(play, row->actions[0]);
    m_figure->setScale(1.5f);
    put(m_figure.get(), stage, part(0.355, 0.19), {0.5f, 0});
}

// Of each tab's two pictures just one is visible. The page is not reused but removed and built
// again, so its contents are always made from the current record.
void UIPetManagement::showTab(int tab) {
    if (tab < 0 || tab >= tabCount) return;
    m_tab = tab;
    for (int i = 0; i < tabCount; ++i) {
        if (Node* off = element(MakeStr("sub_off_%d", i + 1))) off->setVisible(i != tab);
        if (Node* on = element(MakeStr("sub_on_%d", i + 1))) on->setVisible(i == tab);
    }
    remove(m_page);
    // Cleared because the skills have no page, and showMeal stops when it finds none.
    m_page = nullptr;
    for (const char* id : {"box_skill", "btn_reset"})
        if (Node* part = element(id)) part->setVisible(tab == tabSkills);
    // Runs for each tab, not just for the skills: on the others it fills the list with nothing and
    // hides it.
    setDPList();
    if (tab == tabSkills) return;
    m_page = make<Node>();
    m_page->setSize(size());
    add(m_page.get(), 1);
    // The skills have returned above, so only food and growth are left to choose from.
    tab == tabFood ? createLevelupLayer() : createGradeUpLayer();
}

void UIPetManagement::setDPList() {
    const UserPetData* shown = pet();
    const auto skills = shown && m_tab == tabSkills ? shown->skills : std::vector<std::pair<int, int>>();
    m_skills = fillList({.cell = {273, 58.5f}, .visible = 3, .at = {318, 35}}, skills,
                        [this](const auto& skill) { return new UIPetManagementDP(this, skill.first, skill.second); });
    m_skills->setVisible(m_tab == tabSkills);
}

void UIPetManagement::onBtnReset() {
    const UserPetData* shown = pet();
    // A skill at level 0 has not been learned. With levels 0, 0 and 2 the popup opens; with zeros
    // alone there is nothing to give back and the tap does nothing.
    const bool hasLearned = shown && std::any_of(shown->skills.begin(), shown->skills.end(),
                                                 [](const auto& skill) { return skill.second != 0; });
    if (hasLearned) openPopup(new PopupPetSkillReset, {.tag = Tag::petSkillReset});
}

// Null when the layout has no such element, so callers check before they hang something on it.
Sprite* UIPetManagement::onPage(const char* id) {
    UIResource* r = resource(id);
    return r ? makeSprite(r, m_page) : nullptr;
}

// An element that the layout lacks gives no button. An empty caption means a button without text,
// and a longer one is held to nine tenths of the button's width.
void UIPetManagement::onPage(const char* id, const char* caption, std::function<void()> tapped) {
    if (!resource(id)) return;
    cUIButtonAction* button = makeButton(id, {m_page.get(), [tapped] { tapped(); }}, m_page);
    if (button && *caption)
        addText(button, textOf(caption), part(0.5, 0.55), {.maxWidth = button->size().width * 0.9f});
}

// --- Open and closed

void UIPetManagement::onEnter() {
    // The map is hidden while this screen covers it. onExit must undo this, or the player would
    // come back to a hidden map.
    KivoUtility::showMapLayer(false);
    UISwallowPopup::onEnter();
}

void UIPetManagement::onExit() {
    KivoUtility::showMapLayer(true);
    // Only the place at the end counts: a walk from 0 to 1 and back to 0 neither creates the pet
    // in the scene again nor saves. If there is no scene, the choice is saved all the same.
    if (pets().getSelectedPetPosition() != m_firstPet) {
        if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->CreatePet();
        pets().saveSelectedPetPosition();
    }
    UISwallowPopup::onExit();
}

// Presses the tab's button as a tap would, so the tour takes the same way as the player. If the
// button is not found, the screen stays on the skills, where it opens.
static Node* openTab(const char* caption) {
    auto* screen = openPopup(new UIPetManagement, {.tag = Tag::pet, .z = Z::screen});
    if (auto* tab = dynamic_cast<KivoSpriteTouch*>(screen->element(caption))) tab->onCallFn();
    return screen;
}
static TourStop skills{"pet", [] { return openTab("sub_off_1"); }};
static TourStop food{"pet eats", [] { return openTab("sub_off_2"); }};
static TourStop growth{"pet grows up", [] { return openTab("sub_off_3"); }};
