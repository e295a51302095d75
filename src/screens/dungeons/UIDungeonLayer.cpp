/*
 * Builds the lobby of a dungeon according to a status taken once on construction. A closed dungeon
 * lists its entry conditions, an idle one gets the deck and the attack button if the stage is
 * free, and one under attack opens its battle on entering. The constructor loads the layout first,
 * because initAttack then looks up elements that createControl has left out. Closing goes through
 * the open list before it reaches the owner's callback.
 */
#include "screens/dungeons/UIDungeonLayer.h"

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "engine/Touch.h"
#include "screens/dungeons/CBattleInfoLayer.h"
#include "screens/dungeons/DungeonRewardItemListLayer.h"
#include "screens/dungeons/UIMapDungeonNode.h"
#include "state/PlayerNews.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "state/player/PlayerMoney.h"
#include "state/quests/QuestBook.h"
#include "state/recipes/RecipeInven.h"
#include "ui/Buttons.h"
#include "ui/LoadingLayer.h"
#include "ui/MadeInCode.h"
#include "ui/Shield.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr Color kMissing{190, 50, 30, 255};

struct Condition {
    const char* icon;
    std::string text;
    bool isMet;
};

// Gathers what the dungeon asks for, met or not, so the player sees all of it. A negative level,
// quest line or recipe means that there is no such condition; a level of 0 is still listed.
std::vector<Condition> conditionsOf(const DungeonData& dungeon) {
    const auto [line, quest] = dungeon.openQuest;
    const auto [recipe, level] = dungeon.openRecipe;
    std::vector<Condition> all;
    if (dungeon.level >= 0)
        all.push_back({"icon_level", textOf("WORLDMAP_DUNGEON_ENTRY_CONDITIONS_LEVEL", dungeon.level),
                       PlayerMoney::sharedData()->getM_level() >= dungeon.level});
    if (line >= 0)
        all.push_back({"icon_quest",
                       textOf("WORLDMAP_DUNGEON_ENTRY_CONDITIONS_QUEST",
                              QuestBook::getInstance()->getQuestStoryTitle(line, quest)),
                       QuestBook::getInstance()->IsQuestEnd(line, quest)});
    if (recipe >= 0) {
        const RecipeData* row = RecipeManager::getInstance()->getItemByID(recipe);
        const InvenRecipeInfo* own = RecipeInven::getInstance()->getRecipe(recipe);
        // An unknown recipe gets a general word for its text. The condition is met only if the
        // player owns the recipe and has it at the needed level or above.
        all.push_back(
            {"icon_recipe",
             row ? textOf("WORLDMAP_DUNGEON_ENTRY_CONDITIONS_RECIPE", row->name, level) : translated("레시피"),
             own && own->level >= level});
    }
    const auto* map = WorldMapDataManager::getInstance();
    // A dungeon without a known predecessor gets no such line. Otherwise one clear of the
    // predecessor is enough.
    if (const DungeonData* before = map->getDungeonData(dungeon.preDungeon)) {
        const std::string difficulty = WorldMapDataManager::nameOfDiffcult(before->difficulty);
        all.push_back(
            {"icon_word",
             textOf("WORLDMAP_DUNGEON_ENTRY_CONDITIONS_DUNGEON_CLEAR", before->name + " (" + difficulty + ")"),
             map->getOpenDungeonData(before->id).clearCount > 0});
    }
    return all;
}

// The map shows those who are out only at the difficulty at which they went.
std::string whereOthersAre(const DungeonData& here) {
    const auto* map = WorldMapDataManager::getInstance();
    // Looks through the stage for an attack at another difficulty and names the first it finds. If
    // there is none, the text says only that the heroes are busy.
    for (const DungeonData* one : map->getDungeonDatas(here.stage, 0))
        if (one->difficulty != here.difficulty && map->isDungeonAttackProgress(one->id))
            return textOf("WORLDMAP_DUNGEON_BUSY_AT", WorldMapDataManager::nameOfDiffcult(one->difficulty));
    return textOf("WORLDMAP_DUNGEON_BUSY");
}

}  // namespace

// The stage and the dungeon are kept as references, so both must outlive the layer. m_status and
// m_canGo are const and set before the body runs, as the steps below and createControl depend on
// them.
UIDungeonLayer::UIDungeonLayer(const _StageMapData& stage, const DungeonData& dungeon, Callback<> close)
    : m_stage(stage),
      m_dungeon(dungeon),
      m_status(statusOf(dungeon)),
      m_canGo(WorldMapDataManager::getInstance()->isCanGo(stage.id)),
      m_close(std::move(close)) {
    load("UI_Resources_Q/Xml/worldmap2.xml");
    setSize(engine::app().windowSize());
    m_rewardList = make<DungeonRewardItemListLayer>(dungeon);
    m_rewardList->setPosition(427, 224);
    add(m_rewardList);
    m_battleInfo = make<CBattleInfoLayer>(dungeon, m_status != DungeonStatus::closed);
    m_battleInfo->setPosition(8, 232);
    add(m_battleInfo, kBattleInfo);
    // An attacked dungeon whose stage is not free matches none of these branches and gets no text
    // here: onEnter opens its battle.
    if (m_status == DungeonStatus::closed)
        initEntryConditions();
    else if (m_canGo)
        initAttack();
    else if (m_status == DungeonStatus::idle)
        addText(this, whereOthersAre(dungeon), points(531, 120), {.size = 12, .box = {190, 0}});
    deckChanged();
    news::hear<ActionPointsBought>({this, &UIDungeonLayer::updataSweepLabel});
    // Only the list of borrowed heroes is filled anew when heroes change; another open list stays
    // as it is.
    news::hear<HeroesChanged>({this, [this] {
                                   if (m_list && m_list->kind() == UIDungeonMercenaryListLayer::kFriends) fillHeroes();
                               }});
}

UIDungeonLayer::~UIDungeonLayer() = default;

void UIDungeonLayer::createControl(UIResource* r) {
    // Sweeping needs the feature switched on, an idle dungeon and a free stage. Whether the
    // dungeon was ever cleared only decides between the live button and the dimmed one.
    const bool canSweep = CommonDataManager::getInstance()->getUseSweep() && m_status == DungeonStatus::idle && m_canGo;
    const bool isCleared = WorldMapDataManager::getInstance()->getOpenDungeonData(m_dungeon.id).clearCount > 0;
    // Case labels must be constants and differ from each other, so two names with the same hash
    // would not compile.
    switch (hashStr(r->name())) {
        case hashStr("panel"): shield(createSprite("panel")); break;
        case hashStr("btn_close"): makeButton(r, {this, &UIDungeonLayer::close}, this); break;
        case hashStr("sweep_icon"):
            // Without sweeping neither icon nor label is made and m_spLabel stays empty, while
            // ActionPointsBought still calls updataSweepLabel.
            if (!canSweep) break;
            m_spLabel = addText(createSprite("sweep_icon"), "", part(0.68, 0.5), {.size = 11});
            updataSweepLabel();
            break;
        case hashStr("btn_sweep"):
            // The element's number is also the count of runs handed to onBtnSweep. Number 1 gets
            // the text for one run, any other the text for ten. sweep_off takes the opposite case
            // of isCleared, so the two never show together.
            if (canSweep && isCleared)
                addButton(r, textOf(r->number() == 1 ? "SCRIPT_SWEEP_ONE" : "SCRIPT_SWEEP_TEN"),
                          {this, [this, runs = r->number()] { onBtnSweep(runs); }}, 11);
            break;
        case hashStr("sweep_off"):
            if (canSweep && !isCleared)
                addText(createSprite(r->id.c_str()), textOf(r->number() == 1 ? "SCRIPT_SWEEP_ONE" : "SCRIPT_SWEEP_TEN"),
                        part(0.5, 0.55), {.size = 11, .color = {255, 243, 220, 255}});
            break;
        // Built with the deck.
        case hashStr("my_mercenary"):
        // These must not fall through to default, which would draw them at once. initAttack makes
        // btn_attack and pn_time itself, and only for a dungeon that can be attacked.
        case hashStr("friend_mercenary"):
        case hashStr("bg_dragon_on"):
        case hashStr("btn_attack"):
        case hashStr("pn_time"): break;
        default: createSprite(r->id.c_str());
    }
}

void UIDungeonLayer::initEntryConditions() {
    double y = 190;
    addText(this, textOf("WORLDMAP_DUNGEON_CLOSED"), points(531, y), {.size = 13});
    for (const Condition& one : conditionsOf(m_dungeon)) {
        // Each condition stands 34 below the one before: the title is at 190, the first line at
        // 156 and a fourth at 54.
        y -= 34;
        addPicture(this, std::string("WorldMap/Image_fight/") + one.icon, points(444, y));
        addText(
            this, one.text, points(460, y),
            {.size = 11, .color = one.isMet ? Color{57, 32, 12, 255} : kMissing, .maxWidth = 166, .anchor = {0, 0.5f}});
    }
}

void UIDungeonLayer::initAttack() {
    // The constructor also comes here for a dungeon under attack. It gets no deck, so m_deckSlots
    // stays empty and initGuideTutorial stops early.
    if (m_status != DungeonStatus::idle) return;
    if (UIResource* r = resource("pn_time")) {
        Node* box = makeSprite(r, this);
        addText(box, textOf("SCRIPT_MY_BATTLE_POINT"), part(0.5, 0.84), {.size = 9, .maxWidth = 56});
        m_battlePointLabel = addText(box, "", part(0.5, 0.62), {.size = 14});
        m_bonusLabel = addText(box, "", part(0.5, 0.38), {.size = 10});
        m_bonusReason = addText(box, textOf("DUNGEON_BONUS_REASON"), part(0.5, 0.18), {.size = 9, .maxWidth = 56});
    }
    if (UIResource* r = resource("btn_attack")) {
        m_btnAttack = makeButton(r,
                                 {this,
                                  [this] {
                                      // Deck(4, -1) in parentheses is four places with nobody in
                                      // them; braces would make a deck of the two numbers 4 and
                                      // -1. The pet is asked for separately through pet(), so it
                                      // is not part of this comparison.
                                      if (deck() == Deck(kFriendSlot + 1, -1))
                                          return tell(textOf("WORLDMAP_DUNGEON_NEED_MERCENARY"));
                                      attackDungeon();
                                  }},
                                 this);
        addText(m_btnAttack, textOf("WORLDMAP_DUNGEON_TITLE_ATTACK"), part(0.4, 0.55), {.size = 13, .maxWidth = 66});
        addPicture(m_btnAttack, "UI_Resources_Q/Image_Common/icon_ap", part(0.74, 0.56));
        addText(m_btnAttack, std::to_string(m_dungeon.itemCount), part(0.89, 0.55), {.size = 13});
    }
    // The places must exist before the heroes of the last visit can be put into them.
    initDeck();
    addMercenaryToDeckByHistory();
}

void UIDungeonLayer::onEnter() {
    UIBasePopup::onEnter();
    initGuideTutorial();
    if (m_status == DungeonStatus::attacked)
        showAttackLayer(WorldMapDataManager::getInstance()->getDungeonAttackData(m_dungeon.id));
}

void UIDungeonLayer::initGuideTutorial() {
    using Step = GuideTutorial::BattleZoneStep;
    auto* tutorial = GuideTutorialManager::getInstance();
    // Without a deck there is no place to point at, and front() on an empty vector is undefined.
    if (m_deckSlots.empty()) return;
    tutorial->setObject(Step::chooseSlot,
                        {GuideTutorial::boxOf(m_deckSlots.front()), {this, [this] { clickMyMercenarySlot(0); }}});
    tutorial->setObject(Step::setOut, {GuideTutorial::boxOf(m_btnAttack), {this, &UIDungeonLayer::attackDungeon}});
    tutorial->resume();
}

void UIDungeonLayer::close() {
    // The first call closes an open list and leaves the lobby standing. Only when no list was open
    // is the owner told to close.
    if (!closeList()) m_close();
}

void UIDungeonLayer::touchBackground(const Touch& touch) {
    // Only touches in the left half count. At a width of 960, x = 479 closes and x = 480 does not.
    if (touch.point.x < size().width / 2) close();
}
