/*
 * Draws a fighter's HP bar and keeps the number behind it. Level, element, HP, side and grade have
 * to be set before build, which reads them to choose the label, the gauge picture and the place,
 * and then hangs the bar on the fighter. Later changes go through clampHp, which bounds the HP and
 * turns it into the gauge's percentage. Without a gauge those changes are ignored.
 */
#include "screens/battle/BattleHpBar.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/heroes/Mercenary.h"
#include "ui/MadeInCode.h"
#include "ui/MultiColorLabelLayer.h"

namespace {

constexpr Size kSize{66.5f, 20};
constexpr Point kOverFriend{30, 62}, kOverEnemy{19, 212};
constexpr float kLowest = 100;     // of an enemy's bar
constexpr float kRunSeconds = 1.5f;
constexpr Color kText{255, 255, 250, 255}, kGradeText{255, 255, 33, 255}, kOutline{26, 15, 3, 128};

// An enemy is the figure itself, a hero holds his. Where no figure is found the place is
// kOverFriend, and for an enemy its y of 62 is below kLowest, so he ends up with kOverEnemy.
Point placeOver(const Node* fighter, bool isEnemy) {
    const auto* hero = dynamic_cast<const Mercenary*>(fighter);
    const auto* figure = isEnemy ? dynamic_cast<const CkivoCharacter*>(fighter) : hero ? hero->figure() : nullptr;
    const Point at = figure ? figure->getM_hpBarPos() : kOverFriend;
    return isEnemy && at.y < kLowest ? kOverEnemy : at;
}

}  // namespace

BattleHpBar* BattleHpBar::setHpBarInfo(int level, int element, int hp, bool isEnemy) {
    m_level = level;
    m_element = element;
    m_maxHp = m_hp = hp;
    m_isEnemy = isEnemy;
    return this;
}

BattleHpBar* BattleHpBar::setGrade(int grade) {
    m_grade = grade;
    return this;
}

BattleHpBar* BattleHpBar::build(Node* fighter, int z) {
    setSize(kSize);
    setAnchor({0.5f, 0.5f});
    addPicture(this, "UI_Resources_Q/Image_World/gauge_bg_gray.png", points(0, 0), {0, 0});
    if (m_grade != 0) {
        constexpr int kFontSize = 9, kOutlineSize = 2;
        auto* line = make<MultiColorLabelLayer>();
        line->AddColorString(textOf("NAME_WITH_TIER", KivoUtility::getConvertGrade(m_grade)), kGradeText, kFontSize)
            ->enableOutline(kOutline, kOutlineSize);
        line->AddColorString(MakeStr(" Lv.%d", m_level), kText, kFontSize)
            ->enableOutline(kOutline, kOutlineSize);
        line->resizingLayer();
        line->setAnchor({0.5f, 0.5f});
        line->setPosition(part(0.42, 0.71).in(*this));
        add(line);
    } else {
        addText(this, MakeStr("Lv.%d", m_level), part(0.5, 0.66),
                {.size = 9, .color = kText, .outline = 2, .outlineColor = kOutline});
    }
    m_gauge = KivoUtility::progressWithFile(MakeStr("UI_Resources_Q/Image_World/gauge_sp_%d.png", m_element));
    if (m_gauge) {
        m_gauge->setAnchor({0, 0});
        m_gauge->setMidpoint({0, 0});
        m_gauge->setPercentage(100);
        add(m_gauge);
    }
    // Undoes the fighter's own scale: at 2 the bar gets 0.5 and looks as large as over the others.
    // The scale must not be 0, and later changes to it are not followed.
    setScale(1 / fighter->scale());
    setPosition(placeOver(fighter, m_isEnemy));
    setTag(kTag);
    setZ(z);
    fighter->add(this);
    return this;
}

// Takes the HP into its bounds, and tells how full the bar is.
float BattleHpBar::clampHp() {
    // Whoever gets past both checks has an HP from 1 to m_maxHp, so the division never meets a
    // zero. 30 of 120 gives 25.
    if (m_hp < 1) return m_hp = 0, 0;
    if (m_hp > m_maxHp) return m_hp = m_maxHp, 100;
    return static_cast<float>(m_hp) * 100 / static_cast<float>(m_maxHp);
}

void BattleHpBar::addDamageToHpBar(int damage) {
    if (!m_gauge) return;
    m_hp -= damage;
    // Starts from what the gauge shows now, so a hit during an earlier run goes on from there.
    // Damage beyond the rest is forgotten: 50 less 80 is kept as 0, and healing 20 then gives 20.
    m_gauge->run(engine::act::gauge(kRunSeconds, m_gauge->percentage(), clampHp()));
}

void BattleHpBar::setHpBar(int hp) {
    if (!m_gauge) return;
    m_hp = hp;
    m_gauge->setPercentage(clampHp());
}
