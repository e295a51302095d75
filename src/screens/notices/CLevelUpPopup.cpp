/*
 * Announces a level on the shop floor, with words for what opens, a row of new recipes and
 * furniture, and requests for the gifts that go with it. The range from m_firstNew to m_level
 * drives all three, so a rise of several levels is covered by one popup. The constructor's order
 * matters: load() creates the balloon and board through createControl(), showNews() measures its
 * text, and showItems() then places the row by the resulting m_newsBelow. close() removes the
 * popup and hands control back through the callback.
 */
#include "screens/notices/CLevelUpPopup.h"

#include <algorithm>

#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/levels/LevelUpMentManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Label.h"
#include "engine/Scene.h"
#include "engine/Widget.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "state/levels/LevelUpManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Tags.h"
#include "ui/TourStop.h"

void CLevelUpPopup::announce(int level, Callback<> closed) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    // Without a floor there is nothing to show the popup on, so the callback runs at once and
    // whatever waits for it goes on.
    if (!floor) return closed();
    constexpr int kFanfare = 152;
    playSound(kFanfare);
    floor->add(make<CLevelUpPopup>(level, std::move(closed)), Z::top);
}

// giftedUntil() gives the last level already dealt with: if it returns 2 for level 5, the popup
// covers 3, 4 and 5. If it returns 5, m_firstNew is 6 and askForGifts() has nothing to do.
CLevelUpPopup::CLevelUpPopup(int level, Callback<> closed)
    : m_level(level), m_firstNew(LevelUpManager::getInstance()->giftedUntil(level) + 1), m_closed(std::move(closed)) {
    constexpr int kStoryFollows = 14;
    // Level 14 is the one level that leaves m_restoreHud false.
    m_restoreHud = level != kStoryFollows;

    const Size window = engine::app().windowSize();
    auto* shade = make<engine::ColorLayer>(Color{0, 0, 0, 150});
    add(shade, -2);
    auto* guard = make<engine::Widget>(window);  // nothing below is tapped
    guard->setTakesTouches(true);
    guard->setPosition(window.width / 2, window.height / 2);
    add(guard, -1);

    // This dancer is added with z -1 and so stands behind the loaded layout; the second, with z 0,
    // is added after the layout.
    addDancer(2300, -1);
    load("UI_Resources_Q/Xml/levelup.xml");
    addDancer(level < 10 ? 2305 : 2310, 0);
    addText(m_balloon, textOf("LEVELUP_MENT"), part(0.5, 0.5), {.size = 11, .color = {64, 40, 16, 255}});
    showNews();
    showItems();
    askForGifts();
}

void CLevelUpPopup::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("sp_balloon"): m_balloon = createSprite("sp_balloon"); break;
        case hashStr("sp_bg"): m_board = createSprite("sp_bg"); break;
        case hashStr("sp_title"):
            addText(createSprite("sp_title"), textOf("LEVELUP_TITLE", m_level), part(0.5, 0.58),
                    {.size = 17, .color = {255, 243, 220, 255}});
            break;
        case hashStr("btn_ok"): addButton(r, textOf("SCRIPT_STR_CONFIRM"), {this, &CLevelUpPopup::close}); break;
        default: break;
    }
}

void CLevelUpPopup::addDancer(int action, int z) {
    // The sign of z also chooses the side and the setSetFurs() value: the dancer behind goes to
    // 115, the other to 440.
    auto* dancer = make<CkivoCharacter>();
    dancer->readyToRender(0, action, true);
    dancer->setSetFurs(z < 0 ? 5 : 3);
    dancer->setAnimation(action, 0, CkivoCharacter::kEndless, false, true);
    dancer->setAnchor({0, 0});
    dancer->setPosition(z < 0 ? points(115, 30).at : points(440, 30).at);
    dancer->setScale(1.6f);
    add(dancer, z);
}

std::vector<CLevelUpPopup::Item> CLevelUpPopup::newItems() const {
    // When the level was dealt with before, m_firstNew lies above m_level; the min() still lets
    // the popup show the level itself.
    const int first = std::min(m_firstNew, m_level);
    std::vector<Item> items;
    // Recipes of all levels come before any furniture and are not limited; those whose lv is not 1
    // are skipped.
    for (int level = first; level <= m_level; ++level)
        for (const RecipeData* recipe : RecipeManager::getInstance()->getListByLevel(level))
            if (recipe->lv == 1)
                items.push_back({"/Icon_Resources/Recipe", "New Recipe", recipe->imageName, recipe->name});
    constexpr size_t kMixedRow = 5;  // a row of recipes alone may be longer
    for (int level = first; level <= m_level; ++level)
        for (const FurnitureData* piece : FurnituresManager::getInstance()->getListByLevel(level, true)) {
            // Furniture fills only what room the recipes leave. Three recipes allow two pieces;
            // five or more allow none.
            if (items.size() >= kMixedRow) return items;
            items.push_back({"/Icon_Resources/Furniture", "New Furniture",
                             "FurnitureIcon" + std::to_string(piece->imageNum) + ".png", piece->name});
        }
    return items;
}

// What opens now has no picture, so it is said in words: a line for each level.
void CLevelUpPopup::showNews() {
    std::string news;
    for (int level = std::min(m_firstNew, m_level); level <= m_level; ++level)
        if (const LevelUpMentData* said = LevelUpMentManager::getInstance()->getItemByID(level))
            news += (news.empty() ? "" : "\n") + said->ment1 + (level == m_level ? " " + said->ment2 : "");
    constexpr float kTwoLines = 30, kRoom = 46;
    Label* label = !m_board
                       ? nullptr
                       : addText(m_board, news, part(0.5, 0.815),
                                 {.size = 12, .color = {196, 78, 50, 255}, .box = {m_board->size().width - 60, 0}});
    // m_newsBelow stays 0 here, and the items keep their usual place.
    if (!label || news.empty()) return;
    const float height = label->size().height;
    // Text higher than 46 is shrunk to fit, never enlarged. A height of 60 gives a scale of 0.77
    // and m_newsBelow = 46 - 30 = 16: the label shifts by 8, half of that, and the items by the
    // full 16. Up to 30 nothing moves.
    label->setScale(std::min(1.0f, kRoom / height));
    m_newsBelow = std::max(0.0f, std::min(height, kRoom) - kTwoLines);
    label->setPosition(label->position() - Point{0, m_newsBelow / 2});
}

void CLevelUpPopup::showItems() {
    namespace act = engine::act;
    if (!m_board) return;
    const auto items = newItems();
    constexpr float kGap = 8;
    float x = 0;
    for (size_t i = 0; i < items.size(); ++i) {
        // Anchored at its left edge, so x below is where a slot begins.
        Sprite* slot = addPicture(m_board, "UI_Resources_Q/Image_Levelup/bg_item.png", points(0, 0), {0, 0.5f});
        if (!slot) return;
        const Size size = slot->size();
        // The start can be worked out only once a slot's width is known. On a board 400 wide,
        // three slots of 80 take 240 plus two gaps of 8, so the first begins at (400 - 256) / 2 =
        // 72 and the next at 160.
        if (i == 0) {
            const float count = static_cast<float>(items.size());
            x = (m_board->size().width - size.width * count - kGap * (count - 1)) / 2;
        }
        slot->setPosition(x, m_board->size().height * 0.49f - m_newsBelow);
        x += size.width + kGap;
        // Without an icon the slot still appears, with its caption and name.
        if (Node* icon = KivoUtility::createDownloadSprite(items[i].folder, items[i].picture, {70, 70}, {0.5f, 0.5f})) {
            icon->setPosition(size.width / 2, size.height * 0.6f);
            icon->setPassesOpacity(true);
            slot->add(icon);
        }
        addText(slot, items[i].caption, points(44.25, 11.25), {.size = 7, .color = {254, 237, 194, 255}});
        addText(slot, items[i].name, part(0.5, -0.11),
                {.size = 10, .color = {64, 40, 16, 255}, .maxWidth = size.width + kGap - 2});
        // Lets the slot's opacity carry over to what it holds; otherwise picture and texts would
        // show before the slot fades in.
        slot->setPassesOpacity(true);
        slot->setOpacity(0);
        // Slots appear half a second apart: the first after 1 second, the third after 2.
        slot->run(act::sequence({act::delay(1 + static_cast<float>(i) * 0.5f), act::fadeIn(0.3f)}));
    }
}

// What the new level brings besides.
void CLevelUpPopup::askForGifts() const {
    // Uses m_firstNew without the min(), unlike the lists, so a level already dealt with is not
    // asked for again. A rise from 5 to 9 sends the item request twice, for 6 and 7, and the
    // equipment request once.
    for (int level = m_firstNew; level <= m_level; ++level) {
        if (level == 6 || level == 7) KivoSendDataItem::callInventoryItemGet(6, 1, 1);
        if (level == 9) KivoSendDataItem::callEquipmentGet(53, 0, false, 0);
        if (level == 11) KivoSendDataMercenary::sendDataMercenaryInvenList(-1);
    }
}

void CLevelUpPopup::close() {
    // The callback is moved to a local first, because removing the popup may destroy it along with
    // its members. Emptying m_closed also keeps a second close() from running the callback again.
    const auto closed = std::exchange(m_closed, {});
    removeFromParent();
    closed();
}

static CLevelUpPopup* onTour(int level) {
    auto* popup = make<CLevelUpPopup>(level, Callback<>{});
    KivoUtility::addToGameScene(popup, Z::top, Node::kNoTag);
    return popup;
}
// Level 5 lies below 6, the first level for which askForGifts() sends anything, so the tour
// requests no gifts.
static TourStop one{"level up", [] { return onTour(5); }, 3};
static TourStop several{"several levels up", [] {
                            LevelUpManager& gifts = *LevelUpManager::getInstance();
                            const int before = gifts.giftedUntil(0);
                            gifts.forget();
                            // Makes the popup start from level 3 and so show three levels at once;
                            // the earlier value is handed back after the popup is built, since the
                            // constructor itself calls giftedUntil().
                            gifts.giftedUntil(2);
                            CLevelUpPopup* popup = onTour(5);
                            gifts.giftedUntil(before);
                            return popup;
                        }, 4};
