// The first lessons of the story: what has to be there for each, what the mentor says, and the arrow that points at
// what to touch.
#include <algorithm>
#include <iterator>

#include "core/KivoUtilityScene.h"
#include "data/furniture/FurnitureKind.h"
#include "data/quests/QuestCodes.h"
#include "data/quests/QuestKind.h"
#include "data/quests/TutorialDataManager.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/KivoSpriteMap.h"
#include "map/effects/UIArrowAni.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/people/SellingManager.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/quests/UITutorialGuide.h"
#include "screens/recipes/UIRecipePannel.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/quests/QuestBook.h"
#include "state/recipes/RecipeInven.h"
#include "state/staff/ClerkInven.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Tags.h"
#include "ui/UIBasePopup.h"

using namespace questbook;

namespace {

// --- What has to be there

struct Lesson {
    // A plain function pointer, so the lambdas in the table can't capture anything and must fetch
    // their managers themselves.
    bool (*isDone)();
    // The kind and target are what gets reported to the quest, which may differ from what isDone
    // looks at: an oven of another model passes the check and is still counted as kOven.
    int kind, target;        // what it counts as; target 0: the quest's own
};

// The flour is compared with the total in stock, so what the player had before the lesson counts
// towards the 40 too.
constexpr int kFlourNeeded = 40, kJoon = 2, kRolls = 501, kOven = 12003, kStand = 22006;
constexpr int kOvens = 13;   // the oven's kind of furniture; any other one will do as well

// The row of story n is kLessons[n - 1]. Every story up to kTutorials needs a row, because a
// missing one would have a null isDone, which isCompleteTutorial calls without a check.
const Lesson kLessons[kTutorials] = {
    {[] { return InventoryItemDataManager::getInstance()->getItemTotalCount(0, kFirstMaterial) >= kFlourNeeded; },
     questOrderMaterial, kFirstMaterial},
    {[] { return SellingManager::getInstance()->selling_isReaminBread(); }, questMake, 0},
    {[] { return ClerkInven::getInstance()->getClerkDataByNpcID(kJoon) != nullptr; }, questHire, kJoon},
    {[] { return RecipeInven::getInstance()->getMyMaximumLevelById(kRolls) > 0; }, questLearn, kRolls},
    {[] { return CFurnitureMng::sharedMng()->getAnyFurnitureWithKind(kOvens) != nullptr; }, questFurniture, kOven},
    {[] { return CFurnitureMng::sharedMng()->getCountFurniture(kStand) > 0; }, questFurniture, kStand},
};

// --- What must be on the screen for a step of a lesson

enum class When { always, inShop, recipeBook, recipeBookOrShop, menuClosed, decoShop, question };

// Tells whether the part of the screen that a row is meant for is there at this moment. A missing
// floor or HUD counts as no for the cases that need one.
bool isNow(When when) {
    const Node* floor = KivoUtility::floorNode();
    const GameSceneUI* hud = KivoUtility::getGameSceneUI();
    // No open popup is taken to mean that the shop itself is on view.
    const bool isBookOpen = findOnFloor<UIRecipePannel>(), isShopShown = UIBasePopup::popupCount == 0;
    constexpr int kDecoShop = 11;
    switch (when) {
        case When::always: return true;
        case When::inShop: return isShopShown;
        case When::recipeBook: return isBookOpen;
        case When::recipeBookOrShop: return isBookOpen || isShopShown;
        case When::menuClosed: return hud && !hud->isMenuOpen();
        case When::decoShop: return floor && floor->child(kDecoShop);
        case When::question: return floor && floor->child(Tag::question);
    }
    return false;
}

// --- The arrow

constexpr int kAnyMode = -1;
constexpr int kUp = UIArrowAni::up, kDown = UIArrowAni::down;

// A place in the scene's coordinates for one step of a story. The mode narrows a row to one value
// of m_arrow_mode, and kAnyMode fits them all.
struct Arrow {
    int story, step;
    Point at;
    int direction = kDown;
    int mode = kAnyMode;
    When when = When::always;
};

// The first row that fits story, step and mode wins, so a row for one mode must stand before the
// general one of the same step. In step 5 of story 3, mode 0 gives {325, 35} and mode 1 falls
// through to {625, 234}. Step 0 of story 2 and step 5 of stories 5 and 6 have no row, as
// SetArrowPosition works out their places from furniture.
const Arrow kArrows[] = {
    {1, 0, {549, -45}},
    {1, 2, {82.5f, 125}},
    {1, 3, {440, 175}},
    {1, 4, {440, 175}},
    {1, 5, {285, 15}},
    {1, 6, {627, 233.5f}, kUp},

    {2, 1, {94, -41}, kDown, 0, When::recipeBook},
    {2, 1, {160, 110}, kDown, 1, When::recipeBook},
    {2, 2, {94, -41}, kDown, 0, When::recipeBook},
    {2, 2, {160, 110}, kDown, 1, When::recipeBook},

    {3, 0, {607.5f, -45}},
    {3, 1, {232, -45}},
    {3, 2, {91, -35}},
    {3, 3, {91, -35}},
    {3, 4, {282.5f, 14}},
    {3, 5, {325, 35}, kDown, 0},
    {3, 5, {625, 234}, kUp},
    {3, 6, {325, 35}, kDown, 0},
    {3, 6, {625, 234}, kUp},

    {4, 0, {607.5f, -45}},
    {4, 1, {402, -45}},
    {4, 2, {92, -43}},
    {4, 3, {282, 15}},
    {4, 4, {322, 10}},
    {4, 5, {625, 233.5f}, kUp},

    {5, 0, {607.5f, -45}},
    {5, 1, {118, -45}},
    {5, 2, {51, 200}, kUp, kAnyMode, When::menuClosed},
    {5, 3, {176, 165.5f}, kUp, kAnyMode, When::menuClosed},
    {5, 4, {87.5f, 55}, kDown, kAnyMode, When::decoShop},
    {5, 6, {283, 15}, kDown, kAnyMode, When::question},
    {5, 7, {607.5f, -46.5f}},

    {6, 0, {607.5f, -45}},
    {6, 1, {117, -45}},
    {6, 2, {131, 198.5f}, kUp, kAnyMode, When::menuClosed},
    {6, 3, {176, 197.5f}, kDown, kAnyMode, When::menuClosed},
    {6, 4, {87.5f, 55}, kDown, kAnyMode, When::decoShop},
    {6, 6, {283, 15}, kDown, kAnyMode, When::question},
    {6, 7, {607.5f, -46.5f}},
};

// --- The mentor

constexpr int kSaysNothing = -1;
// Compared with the argument of SetTutorialGuide: goOnTeaching passes true, while OpenQuestMenu
// passes false.
enum class Touched { no, yes, either };
enum class Then { nothing, arrow, noArrow };

// One step of the mentor's part. The text is an index into the lesson's ment, and kSaysNothing
// leaves the mentor out, so that such a row serves just for its arrow.
struct Speech {
    int story, step;
    Touched touched;
    int text;                // of the lesson's lines
    UITutorialGuide::At at = UITutorialGuide::top;
    UITutorialGuide::Face face = UITutorialGuide::left;
    Then then = Then::nothing;
    When when = When::always;
};

// Finds what belongs to a step, or null when there is no row or its screen isn't there yet. Story
// 1, step 1 is marked "no": reaching it through goOnTeaching finds nothing, and its line comes
// with a later call that passes false.
const Speech* speechFor(int story, int step, bool touched) {
    using enum Touched;
    using enum Then;
    using Guide = UITutorialGuide;
    constexpr auto kTop = Guide::top, kBottom = Guide::bottom;
    constexpr auto kLeft = Guide::left, kRight = Guide::right;
    // Static, because the caller gets a pointer into this table and uses it after the function has
    // returned.
    static constexpr Speech kSpeeches[] = {
        {1, 0, either, 0, kBottom, kLeft, arrow},
        {1, 1, no, 1, kBottom, kLeft},
        {1, 2, yes, 2, kBottom, kLeft, arrow},
        {1, 3, no, 3, kBottom, kLeft, arrow},

        {2, 0, either, 0, kBottom, kLeft, arrow},
        {2, 1, no, 1, kBottom, kRight, arrow, When::recipeBook},
        {2, 2, no, 2, kBottom, kRight, nothing, When::recipeBook},
        {2, 3, no, 3, kBottom, kRight, nothing, When::recipeBookOrShop},

        {3, 0, either, kSaysNothing, kTop, kLeft, arrow},
        {3, 2, no, 0, kTop, kLeft, noArrow},
        {3, 3, either, kSaysNothing, kTop, kLeft, arrow},
        {3, 5, no, 1, kTop, kLeft, arrow},
        {3, 6, yes, kSaysNothing, kTop, kLeft, arrow},

        {4, 0, no, 0, kTop, kLeft, arrow},
        {4, 1, no, 1, kTop, kRight},
        {4, 2, yes, kSaysNothing, kTop, kLeft, arrow, When::recipeBook},
        {4, 3, no, kSaysNothing, kTop, kLeft, arrow, When::recipeBook},
        {4, 4, no, kSaysNothing, kTop, kLeft, arrow, When::recipeBook},
        {4, 5, no, 2, kBottom, kLeft, arrow, When::recipeBook},

        {5, 0, no, 0, kTop, kLeft, arrow},
        {5, 1, no, kSaysNothing, kTop, kLeft, arrow, When::inShop},
        {5, 2, no, 1, kTop, kRight, arrow, When::inShop},
        {5, 3, no, kSaysNothing, kTop, kLeft, arrow, When::decoShop},
        {5, 4, no, kSaysNothing, kTop, kLeft, arrow, When::decoShop},
        {5, 5, no, kSaysNothing, kTop, kLeft, arrow, When::decoShop},
        {5, 6, no, kSaysNothing, kTop, kLeft, arrow},
        {5, 7, no, 2, kTop, kLeft, arrow},

        {6, 0, no, 0, kTop, kLeft, arrow},
        {6, 1, no, kSaysNothing, kTop, kLeft, arrow, When::inShop},
        {6, 2, no, 1, kTop, kLeft, arrow, When::inShop},
        {6, 3, no, kSaysNothing, kTop, kLeft, arrow, When::decoShop},
        {6, 4, no, kSaysNothing, kTop, kLeft, arrow, When::decoShop},
        {6, 5, no, kSaysNothing, kTop, kLeft, arrow, When::decoShop},
        {6, 6, no, kSaysNothing, kTop, kLeft, arrow},
        {6, 7, no, 2, kTop, kLeft, arrow},
    };
    const auto* found = std::find_if(std::begin(kSpeeches), std::end(kSpeeches), [&](const Speech& one) {
        return one.story == story && one.step == step && (one.touched == either || (one.touched == yes) == touched);
    });
    // The screen is checked after the row is chosen, so a row that has to wait doesn't make way
    // for another one.
    return found != std::end(kSpeeches) && isNow(found->when) ? found : nullptr;
}

}  // namespace

// More than a question: when the lesson's condition holds, it also counts 1 towards the current
// main quest. The story's range is tested before it is used as an index. A lesson with target 0
// takes the target of the quest's first objective, which therefore must exist.
bool QuestBook::isCompleteTutorial(int story) {
    const QuestData* quest = get_cur_quest(kMainLine);
    if (!quest || story < 1 || story > kTutorials || !kLessons[story - 1].isDone()) return false;
    const Lesson& lesson = kLessons[story - 1];
    Change_Quest_Value(lesson.kind, lesson.target ? lesson.target : quest->objectives[0].target, 1);
    return true;
}

// --- The arrow

void QuestBook::pointAt(Point at, int direction, bool onMap) {
    // One below the mentor's 452, so that the mentor comes out on top where both hang on the
    // scene.
    constexpr int kZ = 451;
    GameScene* const scene = KivoUtility::getGameScenePtr();
    Node* const parent = !scene ? nullptr : onMap ? scene->getLayerMap() : scene;
    if (!parent) return;
    if (!m_arrow) m_arrow = make<UIArrowAni>();
    // One arrow serves both the map layer and the scene. It changes parents when the next target
    // is on the other one, and the place is then read in the new parent's coordinates.
    if (m_arrow->parent() != parent) {
        m_arrow->removeFromParent();
        parent->add(m_arrow, kZ, Tag::mentorArrow);
    }
    m_arrow->setMoveAni(direction, at, {0, 0});
}

// On the map, so that it stays with the piece.
void QuestBook::pointAtFurniture(int kind, Point beside, int direction) {
    const GameScene* const scene = KivoUtility::getGameScenePtr();
    Furniture* const piece = CFurnitureMng::sharedMng()->getAnyFurnitureWithKind(kind);
    if (!scene || !scene->getLayerMap() || !piece || !piece->getM_sprite()) return;
    // The piece's world position is turned into the layer's own coordinates first, so the offset
    // counts in the layer's units.
    const Point inWorld = CIsometricMap::sharedMap()->GetRealPositionWithMapObject(piece->getM_sprite());
    pointAt(scene->getLayerMap()->fromWorld(inWorld) + beside, direction, true);
}

// Chooses the arrow's place in three ways: beside a piece on the map, beside the piece being
// placed, or from kArrows. Where nothing fits, it returns without touching the arrow, so an
// earlier one stays until HideArrowPositon.
void QuestBook::SetArrowPosition() {
    const QuestStateData& main = *line(kMainLine);
    GameScene* const scene = KivoUtility::getGameScenePtr();
    GameSceneUI* const hud = KivoUtility::getGameSceneUI();
    if (!scene || !hud || !main.counts() || !IsTutorialQuest()) return;
    // With the quest done, there is nothing left to point at unless an arrow mode is still set.
    if (main.quest->isDone() && m_arrow_mode == 0) return;

    enum { kBake = 2, kPlaceOven = 5, kPlaceStand = 6 };
    constexpr int kConfirms = 5;   // the new piece is where it belongs
    const bool isDecorating = main.story == kPlaceOven || main.story == kPlaceStand;
    if (m_guide_step == 0 && main.story == kBake) return pointAtFurniture(kindGrain, {-13, -32}, kUp);
    if (m_guide_step == kConfirms && isDecorating) {
        const GameSceneDeco* deco = scene->getM_gameDeco();
        const Furniture* piece = deco ? deco->selected() : nullptr;
        if (!piece || !piece->getM_sprite()) return;
        // Here the arrow hangs on the scene and not on the map layer, so it takes the piece's
        // place as it is at this call and doesn't follow later moves of the map.
        pointAt(CIsometricMap::sharedMap()->GetRealPositionWithMapObject(piece->getM_sprite()) + Point{97, -45}, kDown,
                false);
        return scene->setM_isTutorialMode(true);
    }
    const auto* found = std::find_if(std::begin(kArrows), std::end(kArrows), [&](const Arrow& one) {
        return one.story == main.story && one.step == m_guide_step &&
               (one.mode == kAnyMode || one.mode == m_arrow_mode);
    });
    if (found == std::end(kArrows) || !isNow(found->when)) return;
    if (m_guide_step == 0) hud->showMainUI();
    // Ends the tutorial mode that the confirming step above has switched on.
    if (found->when == When::question) scene->setM_isTutorialMode(false);
    pointAt(found->at, found->direction, false);
}

// The arrow is only detached and stays in m_arrow; pointAt sees that its parent differs and adds
// it again.
void QuestBook::HideArrowPositon() {
    if (m_arrow) m_arrow->removeFromParent();
}

// Skips the checks of SetArrowPosition, so it works without a tutorial quest or a guide step.
void QuestBook::SetArrowPositionFromOutside() { pointAtFurniture(kindStorage, {5, -15}, kDown); }

// --- The mentor

void QuestBook::SetTutorialGuide(bool touched) {
    constexpr int kZ = 452;
    const QuestStateData& main = *line(kMainLine);
    GameScene* const scene = KivoUtility::getGameScenePtr();
    // While the mentor is still visible nothing changes, neither the text nor the arrow.
    // HideTutorialGuide has to come first if the next line is to appear.
    if (!scene || !main.quest || !main.isShown || !IsTutorialQuest() || isTutorialGuideVisible()) return;
    const Speech* speech = speechFor(main.story, m_guide_step, touched);
    // The step isn't moved on here, so a row whose screen isn't open yet can still be found by a
    // later call.
    if (!speech) return;
    if (speech->text != kSaysNothing) {
        const TutorialData* lesson = TutorialDataManager::getInstance()->getItemByStoryNo(main.story);
        if (!lesson) return;
        if (!m_guide) m_guide = make<UITutorialGuide>();
        if (!m_guide->parent()) scene->add(m_guide, kZ, Tag::mentor);
        m_guide->setSpriteWithText(lesson->ment[static_cast<size_t>(speech->text)], speech->at, speech->face);
        m_guide->setVisible(true);
    }
    // SetArrowPosition makes its own checks and may still show no arrow for a row that asks for
    // one.
    if (speech->then == Then::arrow) SetArrowPosition();
    if (speech->then == Then::noArrow) HideArrowPositon();
}

// The step goes up even if SetTutorialGuide then finds nothing to say or the mentor is still
// visible.
void QuestBook::goOnTeaching() {
    ++m_guide_step;
    SetTutorialGuide(true);
}

// Step and mode go back to 0 together, since both select the row in kArrows; a leftover value
// would start the next lesson in the middle.
void QuestBook::stopTeaching() {
    HideArrowPositon();
    HideTutorialGuide();
    m_guide_step = m_arrow_mode = 0;
}

// The guide leaves the scene but is kept in m_guide for the next line. The check also covers a
// guide that was never made.
void QuestBook::HideTutorialGuide() {
    if (!isTutorialGuideVisible()) return;
    m_guide->setVisible(false);
    m_guide->removeFromParent();
}

bool QuestBook::isTutorialGuideVisible() const { return m_guide && m_guide->parent() && m_guide->isVisible(); }
