/*
 * Shows one stage in the dungeon list and leads the player into it. createControl picks the
 * elements that fit the stage's state, and the button carries either a price in energy or the
 * countdown of a run under way. A press goes through onBtnGo, then buyVisit where visits are
 * counted, then stageApCheckAndGo, and ends in createWaitRoomUI; the checks on the way may stop it
 * with a message or an offer. Nothing is paid here: the steps only compare what the player has.
 */
#include "screens/daily/UIDailyDungeonStageDP.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "map/GameScene.h"
#include "screens/daily/UIDailyDungeon.h"
#include "screens/daily/UIDailyDungeonStage.h"
#include "screens/daily/UIDailyDungeonWaitRoom.h"
#include "screens/dialogs/Offers.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/Cost.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/MadeInCode.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr Color kPale{249, 232, 191, 255}, kRim{96, 57, 19, 255};
constexpr int kTickets = 1;                       // EventDungeonMetaData::kind: so many visits a day

DungeonDataManager& dungeons() { return *DungeonDataManager::getInstance(); }

}  // namespace

// Both arguments are kept by reference, so the window and the table row must outlive the cell.
UIDailyDungeonStageDP::UIDailyDungeonStageDP(UIDailyDungeon* window, const EventDungeonMetaData& stage)
    : PopupCell(window, "UI_Resources_Q/Xml/dailydungeon1_list.xml"), m_window(*window), m_data(stage) {}

const MyEventDungeonData* UIDailyDungeonStageDP::run() const {
    return dungeons().getEveDungeonPrgress(m_data.group, m_data.stage);
}

void UIDailyDungeonStageDP::createControl(UIResource* r) {
    const bool isOpen = dungeons().getMyEventDungeonData(m_data.group, m_data.stage);
    const bool isCleared = dungeons().isCleaared(m_data.group, m_data.stage);
    const auto addWhen = [&](bool fits) {
        if (fits) createSprite(r->id.c_str());
    };
    switch (hashStr(r->id.c_str())) {
        case hashStr("bg"): addTitle(createSprite("bg")); break;
        case hashStr("btn"):
            if (isOpen) addGoButton(r);
            break;
        case hashStr("icon_ready"): addWhen(isOpen && !isCleared); break;
        case hashStr("icon_cleared"): addWhen(isCleared); break;
        default: addWhen(!isOpen);                // its locks
    }
}

void UIDailyDungeonStageDP::removeSprites() {
    // The countdown writes into m_timeLabel, so it stops before the label goes.
    m_left.stop();
    m_goButton = nullptr;
    m_timeLabel = nullptr;
    PopupCell::removeSprites();
}

void UIDailyDungeonStageDP::addTitle(Node* panel) {
    constexpr Size kPicture{50.5f, 50.5f};
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Image_UI_Collection",
                                          MakeStr("bg_dungeon%d_%d.png", m_data.group, m_data.stage), kPicture, {0, 0}),
        panel, points(2, 1.5), {0, 0});
    // Stages count from 0, so stage 1 is shown as 2.
    std::string title = textOf("SCRIPT_DAILY_DUNGEON_02", m_data.stage + 1);
    if (m_data.kind != EventDungeonMetaData::kDaily) title = m_data.dungeonDesc.empty() ? "Easy" : m_data.dungeonDesc;
    addText(panel, title, points(58, 26.5), {.size = 12, .maxWidth = 130, .anchor = {0, 0.5f}});
    if (const int level = enemyLevel(); level > 0)
        addText(panel, MakeStr("Lv.%d", level), part(0.02, 0.8),
                {.size = 10, .color = kPale, .outline = 1, .outlineColor = kRim, .anchor = {0, 0.5f}, .z = 1});
}

// Daily monsters have levels of their own, and the mean is rounded down: 10, 11 and 13 give 34 / 3
// = 11. An empty list gives 0, which avoids the division and makes addTitle leave out the label.
int UIDailyDungeonStageDP::enemyLevel() const {
    if (m_data.kind != EventDungeonMetaData::kDaily) return m_data.soldierLevel;
    int sum = 0;
    for (int id : m_data.monsters)
        if (const MonsterData* monster = MonsterDataManager::getInstance()->getItemByID(id)) sum += monster->level;
    return m_data.monsters.empty() ? 0 : sum / static_cast<int>(m_data.monsters.size());
}

void UIDailyDungeonStageDP::addGoButton(UIResource* r) {
    m_goButton = addButton(r, {this, &UIDailyDungeonStageDP::onBtnGo});
    // The label starts empty and must exist before the countdown runs, because timeTick fills it.
    // The end is the same sum that UIDailyDungeonStage uses for a resumed run, so both show the
    // same time.
    if (const MyEventDungeonData* known = run()) {
        m_timeLabel = addText(m_goButton, "", part(0.5, 0.5), {.size = 10, .maxWidth = 66});
        m_left.run(this, known->startTime + dungeons().getDailyDungeonBattleSec(), &UIDailyDungeonStageDP::timeTick);
        return;
    }
    addPicture(m_goButton, "UI_Resources_Q/Image_Common/icon_ap_1", part(0.35, 0.55));
    addText(m_goButton, std::to_string(m_data.ap), part(0.65, 0.55), {.size = 13});
}

void UIDailyDungeonStageDP::timeTick(int64_t left) {
    if (m_timeLabel)
        m_timeLabel->setText(left < 1 ? textOf("SCRIPT_DAILY_DUNGEON_03")
                                      : textOf("SCRIPT_DAILY_DUNGEON_04") + "\n" + KivoUtility::shortClockText(left));
}

// --- The way into it

void UIDailyDungeonStageDP::onBtnGo() {
    if (!dungeons().isCanGoEventDungeon(m_data.group, m_data.stage)) return tell(textOf("SCRIPT_DAILY_DUNGEON_05"));
    // Comes before the visit and energy checks, so heroes already on their way can be rejoined
    // without being charged again.
    if (run()) return createWaitRoomUI();
    if (m_data.kind != kTickets) return stageApCheckAndGo();
    buyVisit();
}

// The first visits of a day are free, some more cost gems. The server takes them when the heroes go.
void UIDailyDungeonStageDP::buyVisit() {
    const auto* rules = KivoRuleData::sharedData();
    const int visits = std::max(0, dungeons().getEventDungeonClearCount(m_data.group)),
              most = rules->getEventDungeonBuy();
    // With 3 free visits, 2 for sale and prices of 10 and 20, the fourth visit costs 10 and the
    // fifth 20; after five visits bought is 2 and the sixth is refused.
    const int bought = std::max(0, visits - rules->getEventDungeonTicket());
    const std::vector<int> prices = rules->getEventDungeonCash();
    const int* price = at(prices, bought);
    // Tested before the price, since a free visit must not fail because the price list is empty.
    if (visits < rules->getEventDungeonTicket()) return stageApCheckAndGo();
    if (bought >= most || !price) return tell(textOf("EVENT_DUNGEON_TODAYALLBUY"));
    // The price is copied out of the local list, as the answer comes after this method has
    // returned.
    const Cost cost{Currency::cash, *price};
    ask(textOf("EVENT_DUNGEON_TICKATBUYTEXT", most - bought, most), {this, [this, cost] {
            if (cost.canPay()) return stageApCheckAndGo();
            offerMoney(cost.currency, {&m_window, &UIDailyDungeon::BackToGamePlay});
        }})->setCostBar(cost);
}

void UIDailyDungeonStageDP::stageApCheckAndGo() {
    if (m_data.ap <= PlayerMoney::sharedData()->getM_AP()) return createWaitRoomUI();
    using Shop = CPannelAddCashGoldNew;
    // The answer belongs to the window and captures just its pointer, so it does not reach back
    // into this cell.
    ask(textOf("NEED_AP_GO_SHOP"), {&m_window, [window = &m_window] {
            if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->onStartAddCashGold(Shop::kEnergy);
            window->BackToGamePlay();
        }});
}

void UIDailyDungeonStageDP::createWaitRoomUI() {
    // Heroes under way go back to their battle with the deck they left with; only otherwise is a
    // new one chosen.
    if (const MyEventDungeonData* known = run())
        UIDailyDungeonStage::open(
            {m_data.group, m_data.stage, {known->deck.begin(), known->deck.end()}, m_data.monsters}, true);
    else
        UIDailyDungeonWaitRoom::open(m_data.group, m_data.stage);
    m_window.BackToGamePlay();
}
