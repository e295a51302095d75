/*
 * Shows a person and a monster side by side and lets a tester steer one of them at a time. Buttons
 * only change numbers held in the panel; `refresh`, which follows each press, puts them on the
 * figure that `m_who` names. Animation, angle, size and clothes are shared by both figures, while
 * each keeps its own place. The figure not being steered stays as it was last drawn. The map is
 * hidden for as long as the panel is on the scene.
 */
#include "screens/debug/PopupAnimationView.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

constexpr Color kWhite{255, 255, 255, 255};
// The column of part i stands at x 300 + 50 * i, for its buttons and its box alike; part 2 is at
// 400.
constexpr float kClothesX = 300, kClothesApart = 50;

struct Step {
    const char* button;
    int by;
    float y;
};
// The heights leave 280 free between +1 and -1, where `addClothes` puts the box with the number.
constexpr Step kClothesSteps[] = {{"btn_clo_ppp", 100, 340}, {"btn_clo_pp", 10, 320},  {"btn_clo_p", 1, 300},
                                  {"btn_clo_m", -1, 260},    {"btn_clo_mm", -10, 240}, {"btn_clo_mmm", -100, 220}};
// In the order of `m_parts` and `m_clothes`, since `refresh` uses one index for all three; each
// caption needs its %d.
constexpr const char* kClothes[] = {"눈:%d", "머리:%d", "모자:%d", "상의:%d", "하의:%d", "신발:%d", "안경:%d"};

}  // namespace

PopupAnimationView::PopupAnimationView() {
    // Both figures must exist before `refresh`, which uses the chosen one without a test.
    for (const Who who : {kPerson, kMonster}) {
        auto& figure = m_figures[who] = make<CkivoCharacter>();
        figure->readyToRender(0, m_action, false);
        figure->setPosition(m_places[who]);
        figure->setVisible(who == kPerson);
        add(figure.get());
    }
    load("UI_Resources_Q/Xml/ani_view.xml");
    // Reaches this class's own `refresh` because its constructor is already running; in the
    // constructor of DebugPanel the function would still be pure.
    refresh();
}

void PopupAnimationView::createControl(UIResource* r) {
    constexpr int kSteps[] = {200, 50, 5};
    constexpr const char* kWeapons[] = {"탐험", "수집", "예술", "사업"};
    constexpr int kWeaponCount = std::size(kWeapons);
    constexpr const char* kWays[] = {"상", "하", "좌", "우"};
    // In the order of `kWays`: up, down, left, right.
    constexpr Point kMoves[] = {{0, 5}, {0, -5}, {-5, 0}, {5, 0}};
    constexpr int kAngles = 5;
    // Numbers in the layout begin with 1. A 0 would wrap round to the largest size_t and so fail
    // the range tests below.
    const auto i = static_cast<size_t>(r->number() - 1);
    // The six clothes buttons differ only in step and height, so a table serves them. `by` is
    // copied into the press because `step` is gone when the button is used.
    for (const Step& step : kClothesSteps)
        if (r->name() == std::string(step.button) && i < m_parts.size())
            return addControl(r, MakeStr("%+d", step.by), [this, i, by = step.by] { m_clothes[i] += by; },
                              {kClothesX + kClothesApart * static_cast<float>(i), step.y});
    switch (hashStr(r->name())) {
        case hashStr("btn_ang"):
            // The angle is an offset that `refresh` adds to the animation's number: 2235 at angle
            // 3 plays 2238. `mark` is given the index from 0, though the buttons are numbered from
            // 1.
            return addControl(r, translated("각:%d", static_cast<int>(i)),
                              [this, i] { mark("btn_ang_%d", 1, kAngles, m_angle = static_cast<int>(i)); },
                              {34 + 50 * static_cast<float>(i), 315});
        case hashStr("btn_p"):
            if (i < std::size(kSteps))
                addControl(r, MakeStr("+%d", kSteps[i]), [this, by = kSteps[i]] { m_action += by; });
            return;
        case hashStr("btn_m"):
            if (i < std::size(kSteps))
                addControl(r, MakeStr("-%d", kSteps[i]), [this, by = kSteps[i]] { m_action -= by; });
            return;
        case hashStr("btn_r"):
            // Button 1 counts up, another number counts down.
            return addControl(r, MakeStr("rcp:%d", r->number()), [this, i] { m_recipe += i == 0 ? 1 : -1; });
        case hashStr("btn_size"):
            return addControl(r, i == 0 ? "Small" : "Big", [this, i] { m_scale += i == 0 ? -0.5f : 0.5f; });
        case hashStr("btn_w"):
            if (i < std::size(kWeapons))
                addControl(r, translated(kWeapons[i]), [this, weapon = static_cast<int>(i)] {
                    // Pressing the chosen weapon again takes the choice back: -1 matches no
                    // button, so `mark` paints all of them yellow.
                    m_weapon = m_weapon == weapon ? -1 : weapon;
                    mark("btn_w_%d", 1, kWeaponCount, m_weapon);
                });
            return;
        case hashStr("btn_dir"):
            // Moves only the place of the steered figure; `refresh` then puts the figure there.
            if (i < std::size(kWays))
                addControl(r, translated(kWays[i]), [this, by = kMoves[i]] { m_places[m_who] = m_places[m_who] + by; });
            return;
        case hashStr("btn_toggle"):
            // The first toggle shows or hides the monster, whichever figure is steered. The button
            // is looked up by its id at the press, to change its caption.
            if (i == 0)
                return addControl(r, translated("몬스터_off"), [this, id = r->id] {
                    const bool isShown = !m_figures[kMonster]->isVisible();
                    m_figures[kMonster]->setVisible(isShown);
                    if (auto* button = element<cUIButton>(id))
                        button->setLabelString(translated(isShown ? "몬스터_on" : "몬스터_off"));
                });
            // The other toggle hands the controls over. The `refresh` after it at once gives the
            // newly steered figure the current animation, size and clothes.
            return addControl(r, translated("캐릭터"), [this, id = r->id] {
                m_who = m_who == kPerson ? kMonster : kPerson;
                if (auto* button = element<cUIButton>(id))
                    button->setLabelString(translated(m_who == kPerson ? "캐릭터" : "몬스터"));
            });
        case hashStr("box_clo"): return addClothes(r, i);
        case hashStr("ani_box"):
            m_actionLabel = addText(createSprite(r->id.c_str()), "", part(0.5, 0.5), {.color = kWhite});
            return;
        case hashStr("sp_recipe"):
            m_recipeLabel = addText(createSprite(r->id.c_str()), "", part(0.5, 0.5), {.color = kWhite});
            return;
        // Neither this button nor the one that closes the panel goes through `addControl`, so both
        // stay visible when the controls are hidden; otherwise nothing could bring them back.
        case hashStr("btn_hide"): addButton(r, "Hide", {this, &PopupAnimationView::onBtnHide}); return;
        case hashStr("btn_no"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); return;
        default: return;
    }
}

void PopupAnimationView::addClothes(UIResource* r, size_t part) {
    constexpr float kY = 280;
    // A part without a label of its own gets no sprite either, since the range is tested first.
    Sprite* box = part < m_parts.size() ? createSprite(r->id.c_str()) : nullptr;
    if (!box) return;
    box->setAnchor({0.5f, 0.5f});
    box->setPosition({kClothesX + kClothesApart * static_cast<float>(part), kY});
    // The parameter `part` hides the function of that name, hence the `::`.
    m_parts[part] = addText(box, "", ::part(0.5, 0.5), {.size = 10, .color = kWhite, .maxWidth = 46});
    // Not a button, but listed with the controls so that `onBtnHide` hides it with them.
    m_controls.push_back(box);
}

void PopupAnimationView::refresh() {
    CkivoCharacter& figure = *m_figures[m_who];
    figure.setScale(m_scale);
    figure.setPosition(m_places[m_who]);
    figure.setAnimation(m_action + m_angle, 1, CkivoCharacter::kEndless, false, false);
    figure.setFlipCharacter(m_who == kMonster ? 1.f : -1.f);
    figure.setSetClothes(m_clothes);
    // The labels exist only if the layout has their boxes, so each is tested.
    if (m_actionLabel) m_actionLabel->setText(std::to_string(m_action));
    if (m_recipeLabel) m_recipeLabel->setText(MakeStr("rId:%d", m_recipe));
    for (size_t i = 0; i < m_parts.size(); ++i)
        if (m_parts[i]) m_parts[i]->setText(translated(kClothes[i], m_clothes[i]));
}

void PopupAnimationView::onBtnHide() {
    m_isHidden = !m_isHidden;
    // Acts on all controls alike, so the flag and their visibility stay in step.
    for (Node* control : m_controls) control->setVisible(!m_isHidden);
}

void PopupAnimationView::onEnter() {
    // Undone in `onExit`; the two must stay a pair, or the map would stay hidden after the panel
    // has closed.
    KivoUtility::showMapLayer(false);
    UISwallowPopup::onEnter();
}

void PopupAnimationView::onExit() {
    KivoUtility::showMapLayer(true);
    UISwallowPopup::onExit();
}

static TourStop stop{"animations",
                     [] { return openPopup(new PopupAnimationView, {.tag = Tag::named, .z = Z::screen}); }};
