/*
 * Draws the contents of one step's box from an XML layout and hands nothing out itself. The step
 * given to the constructor is the key by which addRewards finds its row in DWMQuestManager, and a
 * step without a row leaves the box empty. Each reward of the row becomes a glow that carries its
 * icon and amount. The figure beside them comes from a random order story, and both buttons merely
 * close the popup.
 */
#include "screens/quests/PopupNewDailyStepReward.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/orders/FournitureStoryDataManager.h"
#include "engine/Sprite.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/RewardPostData.h"
#include "state/quests/DWMQuestManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

constexpr Color kBrown{119, 96, 67, 255};

const char* iconOf(RewardType type) {
    switch (type) {
        case RewardType::gold: return "UI_Resources_Q/Image_Drop/coin_drop";
        case RewardType::exp: return "UI_Resources_Q/Image_Drop/exp_drop";
        default: return rewardPicture(type, RewardPicture::large);
    }
}

}  // namespace

PopupNewDailyStepReward::PopupNewDailyStepReward(int step) : m_step(step) {
    load("UI_Resources_Q/Xml/order_popup1.xml");
}

// Ids are hashed so that a switch can tell them apart; two case labels with the same hash would
// not compile. An id without a case still gets its plain sprite.
void PopupNewDailyStepReward::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("reward_get"):
            addButton(r, textOf("SCRIPT_STR_CONFIRM"), {this, [this] { BackToGamePlay(); }});
            break;
        case hashStr("btn_no"): addButton(r, "NO", {this, [this] { BackToGamePlay(); }}); break;
        case hashStr("bubble_ment"):
            addText(createSprite(r->id.c_str()), textOf("GET_DWM_REWARD"), part(0.5, 0.52),
                    {.size = 11, .color = kBrown, .maxWidth = 190});
            break;
        case hashStr("box_reward"): addRewards(createSprite(r->id.c_str())); break;
        case hashStr("character_layer"): addPerson(createSprite(r->id.c_str())); break;
        default: createSprite(r->id.c_str());
    }
}

void PopupNewDailyStepReward::addRewards(Node* box) {
    constexpr float kApart = 60;
    const NewDailyQuestStepRwdData* row = DWMQuestManager::getInstance()->getNewDailyQuestStepRwdDataByStep(m_step);
    if (!row || !box) return;
    // Centres the row: the first glow stands half a step left of the middle for each further
    // reward. Three rewards in a box 200 wide start at 100 - 30 * 2 = 40 and go on at 100 and 160.
    float x = box->size().width / 2 - kApart / 2 * (static_cast<float>(row->rewards.size()) - 1);
    for (const NewDailyQuestStepReward& reward : row->rewards) {
        Sprite* glow = addPicture(box, "UI_Resources_Q/Image_Order/bg_reward_glow", points(x, box->size().height / 2));
        x += kApart;
        addIcon(glow, reward, part(0.5, 0.55), 35);
        addText(glow, MakeStr("x %d", reward.amount), part(0.5, 0.02), {.color = kBrown, .anchor = {0.5f, 0}});
    }
}

void PopupNewDailyStepReward::addIcon(Node* parent, const NewDailyQuestStepReward& reward, Place place, float size) {
    if (const char* name = iconOf(RewardType{reward.type})) {
        Sprite* icon = addPicture(parent, name, place);
        // Shrinks but never enlarges: for a size of 35, a picture 70 high is halved and one 20
        // high stays as it is.
        if (icon) icon->setScale(std::min(1.f, size / icon->size().height));
    }
    // Items have a picture of their own, found by item type and number and fitted into a square of
    // the given size.
    if (RewardType{reward.type} != RewardType::item) return;
    const std::string file = InventoryItemDataManager::getFileNameString(reward.itemType, reward.item);
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", file, {size, size}, {0.5f, 0.5f}), parent, place);
}

void PopupNewDailyStepReward::addPerson(Node* place) {
    const FournitureStoryData* story = FournitureStoryDataManager::getInstance()->getRandomStory();
    if (!story || !place) return;
    const Size size = place->size();
    put(KivoUtility::createDownloadSprite("/Icon_Resources/order", story->image,
                                          {size.width * 0.85f, size.height * 0.85f}, {0.5f, 0.5f}),
        place, part(0.5, 0.5));
}

static TourStop stop{"points of the day in a box", [] { return openPopup(new PopupNewDailyStepReward(1)); }};
