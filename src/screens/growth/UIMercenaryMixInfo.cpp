/*
 * Shows the fusions as a grid of results and, for the one picked, a tree of the heroes that go
 * into it. A touched cell hands its npc id to createTreeBox, which throws the old tree away and
 * draws a new one from the recipes of MercenaryMixManager. Each face in the tree is a button that
 * opens the hero's entry in the dictionary.
 */
#include "screens/growth/UIMercenaryMixInfo.h"

#include "core/KivoUtility.h"
#include "engine/App.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "screens/heroes/HeroCard.h"
#include "screens/heroes/PopupDictionaryMercInfo.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryMixManager.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

constexpr const char* kPlace = "UI_Resources_Q/Image_Manage/face_place";

// May be null, so callers test it before they use the row.
const sMERCENARY* rowOf(int npcId) { return CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(npcId); }

}  // namespace

void UIMercenaryMixInfoDP::loadSprite() {
    setSize(HeroFace::kSize);
    if (const sMERCENARY* hero = rowOf(m_npcId)) put(make<HeroFace>(*hero), this, points(0, 0), {0, 0});
}

// A touch that ends outside the cell is passed over and reported as not handled.
bool UIMercenaryMixInfoDP::touchEndedWithLocation(Point at) {
    if (!KivoUtility::PtInRectToSpace(this, at)) return false;
    m_chosen(m_npcId);
    return true;
}

UIMercenaryMixInfo::UIMercenaryMixInfo() {
    load("UI_Resources_brask/Xml/Manage_complex_popup2.xml");
    const auto& recipes = MercenaryMixManager::getInstance()->getList();
    fillList({.cell = {66, 66}, .visible = 3, .at = {20, 22}, .extra = 34}, recipes, [this](const MercMixInfo& recipe) {
        return new UIMercenaryMixInfoDP(this, recipe.result, {this, &UIMercenaryMixInfo::createTreeBox});
    });
    // The tree opens on the first recipe. Without recipes it gets -1, the same id that stands for
    // an absent parent below.
    createTreeBox(recipes.empty() ? -1 : recipes.front().result);
}

void UIMercenaryMixInfo::createControl(UIResource* r) {
    if (r->id == "btn_close") makeButton(r, {this, &UIMercenaryMixInfo::BackToGamePlay}, this);
    else createSprite(r->id.c_str());
}

// Three generations.
void UIMercenaryMixInfo::createTreeBox(int target) {
    constexpr float kFirst = 148, kApart = 122, kSmall = 0.62f;
    const auto* recipes = MercenaryMixManager::getInstance();
    // Everything drawn below hangs on m_tree, so removing this one node clears the former tree,
    // branches and names included.
    if (m_tree) m_tree->removeFromParent();
    m_tree = make<Node>();
    m_tree->setSize(size());
    add(m_tree);
    static constexpr Color kBranch{166, 124, 82, 255};
    const auto branch = [this](float x, float y, Size size) {
        put(make<engine::ColorLayer>(kBranch, size), m_tree.get(), points(x, y), {0, 0});
    };
    // The middle of four columns: 148 + 1.5 × 122 = 331. The crossbar runs from 147 to 515, which
    // takes in the 2 wide stems over the first and last columns at 148 and 514.
    const float middle = kFirst + 1.5f * kApart;
    branch(middle - 1, 176, {2, 14});
    branch(kFirst - 1, 176, {3 * kApart + 2, 2});
    createMercBtn(target, {middle, 218}, 1);
    if (const sMERCENARY* hero = rowOf(target))
        addText(m_tree.get(), hero->nickname, points(middle + 38, 218), {.size = 14, .anchor = {0, 0.5f}});
    const MercMixInfo* recipe = recipes->getMtrlMercByID(target);
    for (size_t i = 0; i < 4; ++i) {
        const float x = kFirst + kApart * static_cast<float>(i);
        // The four places are drawn even if the target has no recipe; an id without a row leaves
        // its place without face and name.
        const int parent = recipe ? recipe->needs[i].npcId : -1;
        branch(x - 1, 166, {2, 10});
        createMercBtn(parent, {x, 142}, 0.85f);
        if (const sMERCENARY* hero = rowOf(parent)) addText(m_tree.get(), hero->nickname, points(x, 110), {.size = 9});
        // A parent that is no fusion itself has no recipe here, and its column ends with it.
        const MercMixInfo* theirs = recipes->getMtrlMercByID(parent);
        for (size_t j = 0; theirs && j < 4; ++j)
            if (theirs->needs[j].npcId > 0)
                createMercBtn(theirs->needs[j].npcId, {x + (j % 2 ? 21.f : -21.f), j < 2 ? 86.f : 44.f}, kSmall);
    }
}

void UIMercenaryMixInfo::createMercBtn(int npcId, Point at, float scale) {
    const sMERCENARY* hero = rowOf(npcId);
    // The button is made for an unknown hero too, but pressing it then does nothing.
    Node* place = addPictureButton(m_tree, kPlace, "", points(at.x, at.y), {this, [hero] {
        if (hero) openPopup(new PopupDictionaryMercInfo(*hero), {.tag = Tag::dialog});
    }});
    if (!place) return;
    place->setScale(scale);
    if (hero) put(make<HeroFace>(*hero), place, part(0.5, 0.5));
}

static TourStop stop{"tree of fusions", [] { return openPopup(new UIMercenaryMixInfo, {.tag = Tag::fusionTree}); }};
