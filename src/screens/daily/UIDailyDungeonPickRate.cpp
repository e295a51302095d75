/*
 * Shows facts about the chosen daily dungeon in one of three states: the heroes ranked by rate for
 * a stage, or a downloaded picture of the prizes or of the buffs. A choice of dungeon goes through
 * onBtnDP to updateSubScroll, which draws the right side; in kPicks the stage menu leads there as
 * well. Rates not yet at hand are requested, and DailyPicksKnown then leads back to the same
 * method. The selected group and stage together decide what is drawn and which news matters.
 */
#include "screens/daily/UIDailyDungeonPickRate.h"

#include <algorithm>

#include "commands/dungeons/KivoSendDataEventDungeon.h"
#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "screens/daily/UIDailyDungeonDP.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/DungeonNews.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/SortButton.h"

namespace {

DungeonDataManager& dungeons() { return *DungeonDataManager::getInstance(); }

// One who wins there, and how often.
class UIDailyDungeonPickRateSubDP : public PopupCell {
public:
    static constexpr Size kCell{269.5f, 45};
    UIDailyDungeonPickRateSubDP(UIBasePopup* window, const MercPickRate& pick, float topRate, int rank)
        : PopupCell(window, "UI_Resources_Q/Xml/dailydungeon2_list.xml"),
          m_pick(pick),
          m_topRate(topRate),
          m_rank(rank),
          m_hero(CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByGroupNumber(pick.no)) {}

    void createControl(UIResource* r) override {
        constexpr int kMedals = 3;
        switch (hashStr(r->name())) {
            case hashStr("bg"): showHero(createSprite("bg")); break;
            case hashStr("g_sp"): {
                Gauge gauge(createSprite("g_sp"));
                // The bar is measured against the first row's rate: with 40 on top, a rate of 10
                // fills 10 of 40. The maximum is at least 1, so a top rate of 0.5 shows 0.5 of 1
                // and a zero maximum is never passed on.
                gauge.show(m_topRate > 0 ? m_pick.rate : 0, std::max(m_topRate, 1.0f));
                break;
            }
            case hashStr("rank"):
                // Of the numbered rank pictures in the layout, only the one with this row's rank
                // is made.
                if (r->number() == m_rank) createSprite(r->id.c_str());
                break;
            default: createSprite(r->id.c_str());
        }
        // From rank 4 on the place is written as a number. The test for "bg" keeps it from being
        // written again for the other controls.
        if (r->id == "bg" && m_rank > kMedals) addText(this, std::to_string(m_rank), points(22, 22), {.size = 16});
    }

private:
    void showHero(Sprite* row) {
        constexpr Size kFace{37.7f, 37.7f};
        addText(row, MakeStr("%.2f%%", static_cast<double>(m_pick.rate)), points(222, 12),
                {.size = 10, .color = {117, 76, 36, 255}, .anchor = {0, 0.5f}});
        // An unknown hero still gets a row with its rate, but no face, sign or name.
        if (!m_hero) return;
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Mercenary_thumb", m_hero->thumb, kFace, {0.5f, 0.5f}),
            row, part(0.234, 0.5));
        if (Sprite* sign = addPicture(row, MakeStr("UI_Resources_Q/Image_Manage/element_%02d", m_hero->properties),
                                      points(97, 30)))
            sign->setScale(0.7f);
        addText(row, m_hero->nickname, points(108, 30), {.size = 12, .maxWidth = 150, .anchor = {0, 0.5f}});
    }

    // Held by value, because the picks handed in are elements of a vector local to
    // updateSubScroll.
    const MercPickRate m_pick;
    const float m_topRate;
    const int m_rank;
    const sMERCENARY* const m_hero;               // may be missing
};

}  // namespace

// The buffs belong to no tab, so they pass kNoTab; they share the prizes' layout, and
// createControl leaves its tabs out.
UIDailyDungeonPickRate::UIDailyDungeonPickRate(POPUPSTATE state)
    : DailyDungeonWindow(state == kPicks ? kPickRates : state == kPrizes ? kRewards : kNoTab), m_state(state) {
    load(state == kPicks ? "UI_Resources_Q/Xml/dailydungeon2.xml" : "UI_Resources_Q/Xml/dailydungeon3.xml");
    setScroll();
    chooseFirst(dungeons().getDoingDungeonGroup());
    // If the dungeon in play is not in the list, the group is still -1 and the first row is taken.
    // With an empty list nothing is chosen.
    if (UIDailyDungeonPickRateDP* first = m_selectedGroup < 0 ? row(0) : nullptr) onBtnDP(first);
    news::hear<DailyPicksKnown>({this, [this](const DailyPicksKnown& picks) {
                                     // The player may have moved on before the rates come, so news
                                     // about another group or stage does not redraw the list.
                                     if (picks.group == m_selectedGroup && picks.stage == m_selectedStage)
                                         updateSubScroll();
                                 }});
}

void UIDailyDungeonPickRate::open(POPUPSTATE state) {
    // The buffs go under the same tag as the picks; the tour stops below look them up by it.
    openPopup(new UIDailyDungeonPickRate(state),
              {.tag = state == kPrizes ? Tag::pickReward : Tag::pickRate, .z = Z::screen});
}

void UIDailyDungeonPickRate::createControl(UIResource* r) {
    if (r->id == "lv_0") return;                  // the stages' menu, once a dungeon is chosen
    // Kept because drawRewardInfoImg hangs its picture on this frame.
    if (r->id == "detail") m_detailFrame = createSprite("detail");
    else if (m_state != kBuffs || hashStr(r->name()) != hashStr("tab")) DailyDungeonWindow::createControl(r);
}

UIDailyDungeonPickRateDP* UIDailyDungeonPickRate::makeRow(const EventDungeonMetaData& dungeon) {
    return new UIDailyDungeonPickRateDP(this, dungeon);
}

void UIDailyDungeonPickRate::onBtnDP(UIDailyDungeonPickRateDP* row) {
    if (!choose(row->group())) return;
    // Must run before the redraw: it puts the stage back to 0, and otherwise the new dungeon would
    // be asked for the old one's stage.
    if (m_state == kPicks) setDropBtn();
    updateSubScroll();
}

void UIDailyDungeonPickRate::setDropBtn() {
    m_selectedStage = 0;
    if (m_stages) std::exchange(m_stages, nullptr)->removeFromParent();
    std::vector<std::string> titles;
    // The menu hands back a position, which is used as the stage number, so the stages have to
    // come in order from 0. Titles count from 1: stage 0 is shown as 1.
    for (const EventDungeonMetaData* stage : dungeons().getEventDungeonListByGroup(m_selectedGroup))
        titles.push_back(stage->kind == EventDungeonMetaData::kDaily || stage->dungeonDesc.empty()
                             ? textOf("SCRIPT_DAILY_DUNGEON_02", stage->stage + 1)
                             : stage->dungeonDesc);
    // The menu takes only its position from "lv_0", which createControl left undrawn.
    UIResource place(UIResource::sprite);
    place.position = getPositionControl("lv_0");
    m_stages = addMenu(&place, titles, {this, [this](int stage) {
                                            m_selectedStage = stage;
                                            updateSubScroll();
                                        }});
}

// --- The right side

void UIDailyDungeonPickRate::updateSubScroll() {
    if (m_state != kPicks) return drawRewardInfoImg();
    const MercPickDataList* known = dungeons().getMercPickData(m_selectedGroup, m_selectedStage);
    // Until the rates arrive the list is filled with nothing, which also clears the picks of the
    // former choice.
    if (!known) KivoSendDataEventDungeon::callEventDungeonMercRank(m_selectedGroup, m_selectedStage);
    const std::vector<MercPickRate> picks = known ? known->rates : std::vector<MercPickRate>();
    // The first pick's rate is the measure for all bars, so the picks are expected with the
    // highest first. front() is read only while making a row, hence never for an empty list. The
    // picks are captured by reference, so the rows have to be made before this method returns.
    // Ranks count from 1.
    fillList({.cell = UIDailyDungeonPickRateSubDP::kCell, .visible = 3, .at = {226, 24}, .extra = 49}, picks,
             [&, rank = 0](const MercPickRate& pick) mutable {
                 return new UIDailyDungeonPickRateSubDP(this, pick, picks.front().rate, ++rank);
             });
}

void UIDailyDungeonPickRate::drawRewardInfoImg() {
    constexpr Size kSize{269.5f, 151.5f};
    // The old picture is taken off first, or the pictures would pile up on the frame with each
    // choice.
    if (m_rewardImage) std::exchange(m_rewardImage, nullptr)->removeFromParent();
    const char* name = m_state == kBuffs ? "buff_list_%d.png" : "reward_list_%d.png";
    // The group picks the file: group 7 shows reward_list_7.png among the prizes and
    // buff_list_7.png among the buffs.
    m_rewardImage = put(KivoUtility::createDownloadSprite("/Icon_Resources/Image_UI_Collection",
                                                          MakeStr(name, m_selectedGroup), kSize, {0, 0}),
                        m_detailFrame.get(), points(3.5, 4.5), {0, 0});
}

static TourStop stops[]{{"who wins in daily dungeons", []() -> Node* {
                             UIDailyDungeonPickRate::open(UIDailyDungeonPickRate::kPicks);
                             return findOnFloor<UIDailyDungeonPickRate>(Tag::pickRate);
                         }},
                        {"finds of daily dungeons", []() -> Node* {
                             UIDailyDungeonPickRate::open(UIDailyDungeonPickRate::kPrizes);
                             return findOnFloor<UIDailyDungeonPickRate>(Tag::pickReward);
                         }},
                        {"stronger in daily dungeons", []() -> Node* {
                             UIDailyDungeonPickRate::open(UIDailyDungeonPickRate::kBuffs);
                             return findOnFloor<UIDailyDungeonPickRate>(Tag::pickRate);
                         }}};
