/*
 * Shows what repeated draws from one box earn, on two pages that replace each other: the next
 * present with the draws still missing, and the list of all presents. newPage builds the frame of
 * both and gives each a button to the other. The event is looked up afresh each time instead of
 * being kept, so a page shows the state at the moment it was built. News of a draw builds the
 * first page again.
 */
#include "screens/heroes/GachaEventLayer.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/ScrollView.h"
#include "engine/Sprite.h"
#include "state/mercenary/GachaDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"
#include "ui/lists/RewardCell.h"

namespace {

constexpr const char* kFolder = "UI_Resources_Q/Image_Manage/";
constexpr Color kWalnut{100, 63, 32, 255}, kOrange{186, 84, 0, 255};

}  // namespace

GachaEventLayer::GachaEventLayer(UIBasePopup& hub, int box) : m_hub(hub), m_box(box) {
    Sprite* board = addPicture(this, std::string(kFolder) + "bg_gacha3", points(0, 0), {0, 0});
    // The pages take over this size and place their texts by it, so it must be set before the
    // first of them is built.
    if (board) setSize(board->size());
    if (!event() || event()->rewards.empty())
        addText(this, textOf("SCRIPT_MERC_EVENT_NOT_DOING"), part(0.5, 0.5), {.size = 12, .maxWidth = 230});
    else
        viewEventLayer();
    news::hear<HeroesDrawn>({this, &GachaEventLayer::updataData});
}

// May be null when the box has no event. The constructor and updataData test it before they build
// a page, because the pages use it unchecked.
const GachaEvent* GachaEventLayer::event() const { return GachaDataManager::getInstance()->getGachaEventData(m_box); }

// `other` is the caption of the button and `turn` the page it opens, so each view passes what
// belongs to its counterpart. The page before is removed first, which leaves one at a time.
Ptr<Node> GachaEventLayer::newPage(const char* other, void (GachaEventLayer::*turn)()) {
    if (m_page) m_page->removeFromParent();
    m_page = make<Node>();
    m_page->setSize(size());
    add(m_page);
    m_hub.addPictureButton(m_page, std::string(kFolder) + "btn_gacha", textOf(other),
                           points(size().width - 48, size().height - 20), {this, turn});
    addDefaults(m_page);
    return m_page;
}

// From when to when, and what holds for all of them.
void GachaEventLayer::addDefaults(Node* page) {
    const GachaEvent& now = *event();
    // Cuts out two characters, the fifth and sixth or the seventh and eighth. A date too short for
    // that gives an empty text, where substr alone could throw.
    const auto part2 = [](const std::string& date, size_t from) {
        return date.size() >= from + 2 ? date.substr(from, 2) : std::string();
    };
    addText(page,
            textOf("SCRIPT_MERC_EVENT_CALENDAR", part2(now.startDate, 4), part2(now.startDate, 6),
                   part2(now.endDate, 4), part2(now.endDate, 6)),
            points(12, size().height - 20), {.size = 9, .color = kWalnut, .maxWidth = 150, .anchor = {0, 0.5f}});
    addText(page, textOf("SCRIPT_MERC_EVENT_RESET_MENT", now.resetCycle), points(size().width / 2, 28),
            {.size = 9, .color = kWalnut, .maxWidth = 240});
    addText(page, textOf("SCRIPT_MERC_EVENT_POST_MENT"), points(size().width / 2, 15),
            {.size = 9, .color = kWalnut, .maxWidth = 240});
}

void GachaEventLayer::viewEventLayer() {
    const auto page = newPage("SCRIPT_REWRD_TEXT_01", &GachaEventLayer::viewEventRewardLayer);
    const RewardItem* next = GachaDataManager::getInstance()->getCurrentRewardItem(m_box);
    const GachaEvent& now = *event();
    // Without a next present the page keeps its dates, its terms and the button to the list.
    if (!next) return;
    // After the last present the first one comes again, with the next round.
    const int missing = next->count - now.drawCount + (next->count <= now.drawCount ? now.resetCycle : 0);
    addText(page, textOf("SCRIPT_MERC_EVENT_REWARD_MENT"), part(0.5, 0.76), {.size = 12});
    put(makeRewardPicture(next->reward, 40), page.get(), part(0.5, 0.6));
    addText(page, textOf("SCRIPT_MERC_EVENT_REWARD_ITEM_MENT", next->name, next->reward.rewardCount), part(0.5, 0.43),
            {.size = 11, .maxWidth = 230});
    if (missing > 0)
        addText(page, textOf("SCRIPT_MERC_EVENT_REMAIN_COUNT_MENT", missing), part(0.5, 0.31),
                {.size = 13, .color = kOrange, .maxWidth = 230});
}

void GachaEventLayer::viewEventRewardLayer() {
    constexpr float kLine = 22;
    constexpr int kOnce = 1;
    const auto page = newPage("SCRIPT_REWRD_TEXT_02", &GachaEventLayer::viewEventLayer);
    const auto& steps = event()->rewards;
    auto* view =
        put(make<engine::ScrollView>(Size{size().width - 20, size().height - 80}), page.get(), points(10, 42), {0, 0});
    view->setDirection(engine::Direction::vertical);
    // Rows are placed from the top down while y grows upwards: 12 presents make 264, with the
    // first row's middle at 253 and the last at 11.
    view->setContentSize({size().width - 20, kLine * static_cast<float>(steps.size())});
    float y = view->contentSize().height - kLine / 2;
    for (const RewardItem& step : steps) {
        put(makeRewardPicture(step.reward, 20), view->container(), points(16, y));
        // The caption's temporary string lives until the whole call is over, so its c_str() is
        // still valid while MakeStr reads it.
        addText(
            view->container(),
            MakeStr("%s: %s x%d",
                    textOf(step.subject == kOnce ? "SCRIPT_REWRD_TPYE_SINGLE" : "SCRIPT_REWRD_TPYE_REPEAT", step.count)
                        .c_str(),
                    step.name.c_str(), step.reward.rewardCount),
            points(32, y), {.size = 11, .color = kWalnut, .maxWidth = 206, .anchor = {0, 0.5f}});
        y -= kLine;
    }
    view->toTop();
}

void GachaEventLayer::updataData() {
    // Whoever was reading the list is brought back to the first page, where the count has changed.
    // If the event is gone, the page stays as it is.
    if (event() && !event()->rewards.empty()) viewEventLayer();
}
