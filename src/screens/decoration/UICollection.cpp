/*
 * Leafs through the player's recipe sets: a wheel picks one, and its page shows the members in a
 * ring with the state of the reward. The constructor loads the layout, adds a layer for dishes and
 * one for names, and then fills both through init. Each change of page runs through loadDPLayer,
 * which refills the layers and sets m_set, m_members and m_owned; the button handlers read these
 * later. A new sort order or a reward received makes the list and the wheel anew.
 */
#include "screens/decoration/UICollection.h"

#include <algorithm>

#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Action.h"
#include "map/GameScene.h"
#include "screens/decoration/PopupCollection.h"
#include "screens/decoration/UICollectionDP.h"
#include "screens/staff/PopupTrainingQustion.h"
#include "state/recipes/NGameData.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/lists/cUIPickerScroll.h"

namespace act = engine::act;

namespace {

// Where the members of a page stand, in a ring around the reward.
constexpr Point kPlaces[] = {{270, 200}, {210, 90}, {360, 60}, {500, 90}, {440, 200}};
// Both are added to a place of the ring: the first member's dish goes to 230, 160 and its name to
// 230, 220.
constexpr Point kDish{-40, -40}, kName{-40, 20};

}  // namespace

void UICollection::open(int set) {
    openPopup(new UICollection(set), {.tag = Tag::named, .z = Z::hud, .move = tUiMove::fromLeft});
}

UICollection::UICollection(int set) {
    RecipeSetInven::getInstance()->init();
    load("UI_Resources_brask/Xml/Collection.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
    // Both layers must exist before init, since loadDPLayer empties and fills them. The names have
    // a layer of their own, so that one call hides them all.
    m_page = put(make<Node>(), this, points(0, 0), {0, 0}, 421);
    m_names = put(make<Node>(), this, points(0, 0), {0, 0}, 422);
    m_names->setVisible(false);
    init();
    // init has already shown the first page, which stays when this set isn't in the list.
    showSet(set);
    news::hear<RecipeSetRewarded>({this, &UICollection::complete});
}

void UICollection::createControl(UIResource* r) {
    // The layout counts the members from 1, m_members from 0. Only the two bg_dp buttons use the
    // slot.
    const auto slot = static_cast<size_t>(r->number() - 1);
    switch (hashStr(r->name())) {
        case hashStr("btn_close"): makeButton(r, {this, [this] { slideOut(tUiMove::toLeft); }}, this); break;
        case hashStr("btn_question"): {
            constexpr int kHelp = 19;
            makeButton(r, {this, [] { openPopup(new PopupTrainingQustion(kHelp), {.tag = Tag::question}); }}, this);
            break;
        }
        case hashStr("btn_sort"):
            addMenu(r,
                    {textOf("DESC_COLLECTION_SORT00"), textOf("DESC_COLLECTION_SORT01"),
                     textOf("DESC_COLLECTION_SORT02"), textOf("DESC_COLLECTION_SORT03")},
                    {this, [this](int order) {
                         // The order must be stored before init, which sorts by it. The book then
                         // opens at the first page of the new order, not at the set that was in
                         // sight.
                         m_order = order;
                         init();
                     }});
            break;
        case hashStr("bg_ribbon"):
            m_name = addText(createSprite("bg_ribbon"), "", part(0.5, 0.6),
                             {.size = 13, .color = {70, 43, 27, 255}, .maxWidth = 170});
            break;
        case hashStr("bg_comment"):
            addText(createSprite("bg_comment"), textOf("SCRIPT_COLLECTION_COMMENT"), part(0.5, 0.5), {.maxWidth = 240});
            break;
        case hashStr("spEffect"):                  // one turns, the other blinks
            if (Sprite* glow = makeSprite(r, this))
                glow->run(act::forever(r->number() == 1 ? act::rotateBy(2, 360)
                                                        : act::sequence({act::fadeOut(0.5f), act::fadeIn(0.5f)})));
            break;
        case hashStr("btn_reward_view"):
        case hashStr("btn_reward_receive"): makeButton(r, {this, &UICollection::onBtnReward}, this); break;
        case hashStr("btn_visible_name_on"):
        case hashStr("btn_visible_name_off"): makeButton(r, {this, &UICollection::onBtnTextVisible}, this); break;
        case hashStr("bg_dp_learn"):
        case hashStr("bg_dp_lvup"): makeButton(r, {this, [this, slot] { onBtnMenuAction(slot); }}, this); break;
        default: createSprite(r->id.c_str());
    }
    // These depend on the page, so they start hidden and showReward or addMember brings back those
    // that apply. This has to follow the switch, as the nodes don't exist before it. The names
    // start hidden too, hence btn_visible_name_on.
    if (r->name() == "bg_dp_learn" || r->name() == "bg_dp_lvup" || r->id == "btn_visible_name_on" ||
        r->name().starts_with("btn_reward"))
        setShown(r->id.c_str(), false);
}

void UICollection::setShown(const char* id, bool shown) {
    // An element that the layout lacks is passed over, so callers needn't check for it.
    if (Node* node = element(id)) node->setVisible(shown);
}

// --- The wheel

void UICollection::init() {
    m_sets = RecipeSetInven::getInstance()->getSortedListCollection(m_order);
    InitPickerView();
    loadDPLayer(0);
}

void UICollection::InitPickerView() {
    if (m_picker) m_picker->removeFromParent();
    // With no sets there is no new wheel, and showSet relies on null here to tell.
    m_picker = nullptr;
    if (m_sets.empty()) return;
    std::vector<Ptr<cUIScrollitem>> entries;
    for (size_t i = 0; i < m_sets.size(); ++i) {
        const auto entry = Ptr<cUIScrollitem>::adopt(new CStorePicker(m_sets[i]));
        // The index stays right because the wheel is rebuilt whenever m_sets is: init does both.
        entry->setCommand({this, [this, i] { loadDPLayer(static_cast<int>(i)); }});
        entries.push_back(entry);
    }
    m_picker = put(make<cUIPickerScroll>(ListLook{.cell = {110, 55}, .visible = 4, .extra = 50}), this, points(5, 20),
                   {0, 0}, 1);
    m_picker->setItems(entries);
}

void UICollection::showSet(int set) {
    const auto found = std::ranges::find(m_sets, set, &InvenRecipeSetInfo::setNum);
    if (found == m_sets.end() || !m_picker) return;
    const auto index = static_cast<int>(found - m_sets.begin());
    // The wheel and the page are set separately, so both must get the same index.
    m_picker->setItem(index);
    loadDPLayer(index);
}

// --- A page

void UICollection::loadDPLayer(int index) {
    // An index outside the list, as 0 is in an empty one, leaves the page, m_set and m_owned as
    // they were.
    const InvenRecipeSetInfo* shown = at(m_sets, index);
    if (!shown) return;
    const RecipeSetData& set = *shown->setData;
    const auto* recipes = RecipeManager::getInstance();
    m_set = set.setNum;
    m_page->removeChildren();
    m_names->removeChildren();
    if (m_name) m_name->setText(set.name);
    for (size_t slot = 0; slot < m_members.size(); ++slot)
        addMember(slot, recipes->getItemByID(shown->members[slot].recipeNum, set.isOfGroups));
    // Counted over all recipes of the set, not over the five slots, because it is compared with
    // elementNum. It has to be done before showReward, which reads m_owned.
    m_owned = static_cast<int>(std::ranges::count_if(set.recipes, [&](int recipe) {
        return RecipeManager::getRecipeState(recipes->getItemByID(recipe, set.isOfGroups)) == RecipeManager::kOwned;
    }));
    showReward(set);
    RecipeSetInven::getInstance()->newCheckCompleted(m_set);  // the list keeps its mark until it is made anew
}

void UICollection::addMember(size_t slot, const RecipeData* recipe) {
    constexpr int kLegend = 4;                   // the reward of another set: it can't be learned
    const auto state = RecipeManager::getRecipeState(recipe);
    const std::string number = std::to_string(slot + 1);
    // An empty slot is written as 0 before the return below, else the recipe of the page before
    // would linger in it.
    m_members[slot] = recipe ? recipe->recipeNum : 0;
    // A recipe has one state, so at most one of the two buttons shows in a slot.
    setShown(("bg_dp_learn_" + number).c_str(), state == RecipeManager::kToAcquire && recipe->lv != kLegend);
    setShown(("bg_dp_lvup_" + number).c_str(), state == RecipeManager::kLocked);
    if (!recipe) return;
    m_page->add(make<UICollectionDP>(*recipe, kPlaces[slot] + kDish));
    m_names->add(make<UICollectionNameDP>(*recipe, kPlaces[slot] + kName));
}

void UICollection::showReward(const RecipeSetData& set) {
    if (set.rewardType == RecipeSetData::kFurniture || set.rewardType == RecipeSetData::kRecipe) {
        setShown("background", set.rewardType == RecipeSetData::kRecipe);
        setShown("background_legend", set.rewardType == RecipeSetData::kFurniture);
    }
    // A reward taken outranks the count. With 5 elements, 4 owned gives the view button and 5 the
    // receive button; once it is taken, only the complete mark stays.
    const bool isTaken = NGameData::getInstance()->isRewarded(set.setNum), isWhole = m_owned >= set.elementNum;
    setShown("btn_reward_view", !isTaken && !isWhole);
    setShown("btn_reward_receive", !isTaken && isWhole);
    setShown("btn_reward_complete", isTaken);
    setShown("question_recipe_icon", false);
    const Node* mark = element("btn_reward_complete");
    // The picture goes on m_page, so the next loadDPLayer clears it away with the dishes. It is
    // centred on the mark, 24 points above its top edge.
    if (isTaken && mark) addSetReward(m_page, set, 56, points(mark->box().middle().x, mark->box().top() + 24));
}

// It leads to where the recipe can be had.
void UICollection::onBtnMenuAction(size_t slot) {
    const int* recipe = at(m_members, slot);
    GameScene* floor = KivoUtility::getGameScenePtr();
    // Without a game floor nothing happens and the book stays open, so this comes before the
    // slide.
    if (!recipe || !floor) return;
    slideOut(tUiMove::toLeft);
    floor->onStartRecipe(true, *recipe, 0, false);
}

void UICollection::onBtnTextVisible() {
    m_names->setVisible(!m_names->isVisible());
    setShown("btn_visible_name_on", m_names->isVisible());
    setShown("btn_visible_name_off", !m_names->isVisible());
}

void UICollection::onBtnReward() {
    const RecipeSetData* set = RecipeSetManager::getInstance()->getItemByID(m_set);
    // Both reward buttons lead here; the flag repeats the test of showReward and tells the popup
    // whether the set is whole.
    if (set) openPopup(new PopupCollection(*set, m_owned >= set->elementNum));
}

void UICollection::complete() {
    // Kept aside because init shows the first page and so overwrites m_set. If set 7 was in sight,
    // m_set may be 3 after init, and showSet(7) leads back.
    const int set = m_set;
    init();
    showSet(set);
}

static TourStop stop{"recipe sets", [] { return openPopup(new UICollection(-1), {.tag = Tag::named, .z = Z::hud}); }};
