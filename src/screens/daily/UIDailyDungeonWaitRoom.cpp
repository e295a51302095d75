/*
 * Lets the player put a deck together against the enemies of one stage, and sends it off. The
 * constructor takes over last time's heroes who are still fit to go and fills the enemies from the
 * row before the layout is loaded, because the panels built from it read them. When the deck's
 * power is counted, each hero is weighed against the enemy in the same place. A contest adds rules
 * of its own: heroes who are stronger there and conditions that bar others. onBtnStart clears the
 * kept battle, sends the heroes and closes the room.
 */
#include "screens/daily/UIDailyDungeonWaitRoom.h"

#include <algorithm>

#include "commands/dungeons/KivoSendDataEventDungeon.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/CSynastryDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "engine/Sprite.h"
#include "screens/arena/UIArenaWaitRoomDP.h"
#include "screens/battle/FighterFace.h"
#include "screens/daily/UIDailyDungeon.h"
#include "screens/daily/UIDailyDungeonStage.h"
#include "screens/heroes/UIMercenary.h"
#include "state/KivoRuleData.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

using Row = EventDungeonMetaData;

namespace {

constexpr Color kBrown{73, 49, 28, 255}, kGold{251, 162, 7, 255}, kRim{71, 48, 28, 255};
constexpr Point kPowerAt{278.5f, 135.75f};

CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }

// An unknown stage gives an empty row, static because a reference to it is handed out, so m_row
// can be used without a null test.
const Row& rowOf(int group, int stage) {
    static const Row none;
    const Row* row = DungeonDataManager::getInstance()->getEventDungeonData(group, stage);
    return row ? *row : none;
}

// lastDeck and mayGo share this test, so a remembered hero meets the same conditions as one chosen
// now.
bool isReady(const Row& row, const sMERCENARY& hero) {
    return hero.isArranged && !hero.isWorking && !MercenaryRentalManager::getInstance()->isLent(hero.localIndex) &&
           UIDailyDungeonWaitRoom::isEventGoMerc(row, hero);
}

// Those of the last time who can go again.
std::vector<int> lastDeck(const Row& row) {
    std::vector<int> deck = DungeonDataManager::getInstance()->getMyEventDungeonDeck(row.group, row.stage);
    // Unfit heroes are blanked and not erased: setBattlePoint pairs places by index, and erasing
    // one would move the rest in front of other enemies.
    for (int& one : deck) {
        const sMERCENARY* hero = one < 1 ? nullptr : heroes().getMyMercenaryDataByLocalIdx(one);
        if (!hero || !isReady(row, *hero)) one = DeckRoom::kNobody;
    }
    return deck;
}

}  // namespace

// --- Its rules

bool UIDailyDungeonWaitRoom::isEventGoMerc(const Row& row, const sMERCENARY& hero) {
    // The order gives the values of BlockCondition::type from 0 to 4, and kSigns in
    // createBlcokConditionIcon is indexed by the same values; change them together.
    enum { kEverybody, kElement, kJob, kGrade, kGradeToo };
    if (row.kind != EventDungeonMetaData::kContest) return true;
    // One matching condition is enough to bar a hero. A condition for everybody ends the search
    // with a yes, so those after it no longer count, and an unknown type bars nobody.
    for (const BlockCondition& block : row.blockConditions) switch (block.type) {
            case kEverybody: return true;
            case kElement:
                if (hero.properties == block.value) return false;
                break;
            case kJob:
                if (hero.job == block.value) return false;
                break;
            case kGrade:
            case kGradeToo:
                if (hero.grade == block.value) return false;
                break;
            default: break;
        }
    return true;
}

bool UIDailyDungeonWaitRoom::isBuffMerc(const Row& row, const sMERCENARY& hero) {
    return row.kind == EventDungeonMetaData::kContest &&
           std::find(row.buffNpc.begin(), row.buffNpc.end(), hero.npc_id) != row.buffNpc.end();
}

// Has the same form as the rate in the battle's rules, but starts from a percentage. A value of 30
// with a daily rate of 0.1 and an event rate of 0.05 grows from 0.3 to 0.45 and gives 1.45 for a
// favoured hero; -30 gives 0.55, and 0 stays at 1.
double UIDailyDungeonWaitRoom::getElementRate(const Row& row, const sMERCENARY& hero, int enemy) {
    const auto* rules = KivoRuleData::sharedData();
    double influence = CSynastryDataManager::Instance()->getValueByElement(enemy, hero.properties) / 100.0;
    const auto strengthen = [&](const std::string& rate) {
        // Negative rates count as 0, so strengthening cannot weaken an influence or turn its sign.
        const double more = std::max(0.0, static_cast<double>(engine::toFloat(rate)));
        if (influence != 0) influence += influence > 0 ? more : -more;
    };
    strengthen(rules->getDailyAmplification());
    if (isBuffMerc(row, hero)) strengthen(rules->getEventAmplification());
    return 1 + influence;
}

// At most one of the two pointers is set, depending on the row's kind; an empty place has element
// and power 0.
int UIDailyDungeonWaitRoom::Enemy::element() const { return monster ? monster->element : hero ? hero->properties : 0; }
int UIDailyDungeonWaitRoom::Enemy::power() const {
    return monster ? monster->stats.of(RATE_BATTLE_POINT) : hero ? hero->stats.of(RATE_BATTLE_POINT) : 0;
}

// --- What it shows

UIDailyDungeonWaitRoom::UIDailyDungeonWaitRoom(int group, int stage)
    : DeckRoom(lastDeck(rowOf(group, stage))), m_row(rowOf(group, stage)) {
    // Bounded by both lists: surplus ids in the row are ignored, and places without an id stay
    // empty.
    for (size_t i = 0; i < std::min(m_row.monsters.size(), m_enemies.size()); ++i) {
        const int id = m_row.monsters[i];
        if (m_row.kind == Row::kDaily) m_enemies[i].monster = MonsterDataManager::getInstance()->getItemByID(id);
        else m_enemies[i].hero = heroes().getMercenaryDataFromPlistByIdx(id);
    }
    show("UI_Resources_Q/Xml/PvP_daily.xml");
    m_missing = addText(this, WorldMapDataManager::getInstance()->whyNotAll(), points(20, 17),
                        {.size = 9, .color = kBrown, .maxWidth = 440, .anchor = {0, 0.5f}});
    // The signs of a contest are skipped in createControl and made below, so a daily dungeon does
    // not show them.
    if (m_row.kind != EventDungeonMetaData::kContest) return;
    createBuffMerc();
    createBlcokConditionIcon();
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Image_UI_Collection", m_row.rewardImage, {114, 27}, {0, 0}),
        this, points(244, 308), {0, 0});
}

UIDailyDungeonWaitRoom* UIDailyDungeonWaitRoom::open(int group, int stage) {
    if (findOnFloor<UIDailyDungeonWaitRoom>()) return nullptr;
    return openPopup(new UIDailyDungeonWaitRoom(group, stage), {.tag = Tag::dailyWaitRoom, .z = Z::screen});
}

void UIDailyDungeonWaitRoom::createControl(UIResource* r) {
    constexpr int kRoster = 1;
    switch (hashStr(r->name())) {
        case hashStr("layer_bg"):
            for (const char* ground : {"layer_bg", "power_0", "power_1"}) createSprite(ground);
            addPanel();
            break;
        case hashStr("power"): break;
        case hashStr("enemy"): addEnemy(r); break;
        case hashStr("btn_close"): makeButton(r, {this, &UIDailyDungeonWaitRoom::BackToGamePlay}, this); break;
        case hashStr("btn_go"):
            addButton(r, textOf("SCRIPT_DAILY_DUNGEON_06"), {this, &UIDailyDungeonWaitRoom::onBtnStart});
            break;
        case hashStr("btn_back"):
            addButton(r, textOf("SCRIPT_STR_DO_BACK"), {this, &UIDailyDungeonWaitRoom::onBtnBack});
            break;
        case hashStr("btn_manage"):
            makeButton(r, {this, [] {
                               if (!findOnFloor<UIMercenary>())
                                   openPopup(new UIMercenary(kRoster),
                                             {.tag = Tag::mercenaries, .z = Z::battle, .move = tUiMove::fromLeft});
                           }}, this);
            break;
        case hashStr("buff"):
        case hashStr("buff_text"):
        case hashStr("buff_bg"):
        case hashStr("block_text"):
        case hashStr("block_bg"): break;             // only in a contest
        default: DeckRoom::createControl(r);
    }
}

void UIDailyDungeonWaitRoom::addPanel() {
    int power = 0;
    for (const Enemy& enemy : m_enemies) power += enemy.power();
    const TextLook gold{.size = 12, .color = kGold, .outline = 1, .outlineColor = kRim, .anchor = {1, 0.5f}};
    // Both labels start at the same right edge. setBattlePoint fills them and moves this one aside
    // for the other.
    m_deckPowerLabel = addText(this, "", points(kPowerAt.x, kPowerAt.y), gold);
    m_influenceLabel = addText(this, "-", points(kPowerAt.x, kPowerAt.y), gold);
    addText(this, textOf("ARENA_BATTLE_POWER", KivoUtility::getPriceString(power)), points(323.5, 135.75),
            {.size = 12, .color = kGold, .outline = 1, .outlineColor = kRim, .anchor = {0, 0.5f}});
    addText(this, m_row.dungeonName, points(16, 292),
            {.size = 14, .color = kBrown, .maxWidth = 300, .anchor = {0, 0.5f}});
    addText(this, textOf("SCRIPT_DAILY_DUNGEON_02", m_row.stage + 1), points(562, 292),
            {.size = 14, .color = kBrown, .anchor = {1, 0.5f}});
}

// A contest keeps the faces of the others for the fight.
void UIDailyDungeonWaitRoom::addEnemy(UIResource* r) {
    const Enemy* enemy = at(m_enemies, r->number());
    if (!enemy || (!enemy->monster && !enemy->hero)) return void(makeSprite(r, this));
    // A contest hero is shown at the row's soldierLevel, the level it also gets in
    // UIDailyDungeonStage::addFighters.
    auto* face =
        make<FighterFace>(FighterFace::Words{.name = enemy->monster ? enemy->monster->name : enemy->hero->nickname,
                                             .level = enemy->monster ? enemy->monster->level : m_row.soldierLevel,
                                             .power = enemy->power(),
                                             .hasSkills = true});
    if (enemy->monster) face->show(*enemy->monster);
    else
        face->showTaste(enemy->element());
    DeckRoom::addEnemy(r, face);
}

// What their tastes add or take away stands beside the sum.
void UIDailyDungeonWaitRoom::setBattlePoint() {
    if (m_missing) m_missing->setText(WorldMapDataManager::getInstance()->whyNotAll());
    if (!m_deckPowerLabel || !m_influenceLabel) return;
    int raw = 0, adjusted = 0;
    for (int place = 0; place < kPlaces; ++place) {
        const auto i = static_cast<size_t>(place);
        const int power = powerOf(place), enemy = m_enemies[i].element();
        raw += power;
        const sMERCENARY* hero = power < 1 ? nullptr : heroes().getMyMercenaryDataByLocalIdx(deck()[i]);
        // Cut to a whole number hero by hero. Power 1000 at a rate of 1.5 adds 1000 to raw and
        // 1500 to adjusted, and the label beside the sum then reads +500.
        if (hero && (m_enemies[i].monster || m_enemies[i].hero))
            adjusted += static_cast<int>(getElementRate(m_row, *hero, enemy) * power);
    }
    m_deckPowerLabel->setText(textOf("ARENA_BATTLE_POWER", KivoUtility::getPriceString(adjusted)));
    m_influenceLabel->setVisible(adjusted != raw);
    const bool gains = adjusted > raw;
    m_influenceLabel->setText(gains ? translated("(속성영향+%d)", adjusted - raw)
                                    : translated("(속성영향-%d)", raw - adjusted));
    m_influenceLabel->setTextColor(gains ? Color{130, 230, 90, 255} : Color{255, 130, 110, 255});
    // Measured after setText, since the width follows the text. A width of 60 moves the sum from
    // 278.5 to 215.5; with no difference it stays where it is.
    const float room = adjusted == raw ? 0 : m_influenceLabel->size().width + 3;
    m_deckPowerLabel->setPosition(kPowerAt.x - room, kPowerAt.y);
}

bool UIDailyDungeonWaitRoom::mayGo(const sMERCENARY& hero) const { return isReady(m_row, hero); }

MercenaryList UIDailyDungeonWaitRoom::candidates(int order) const {
    return heroes().getInvenListForDaily(deck(), order);
}

// A cell may carry both marks. The lock stands for a contest's conditions alone, not for heroes
// who are working or lent.
UIArenaWaitRoomDP* UIDailyDungeonWaitRoom::makeCell(int localIndex) {
    auto* cell = new UIDailyDungeonWaitRoomDP(this, localIndex);
    const sMERCENARY* hero = heroes().getMyMercenaryDataByLocalIdx(localIndex);
    if (hero && isBuffMerc(m_row, *hero)) cell->onBuffIcon();
    if (hero && !isEventGoMerc(m_row, *hero)) cell->onLockIcon();
    return cell;
}

// --- Of a contest: who is stronger there, and who may not go

void UIDailyDungeonWaitRoom::createBuffMerc() {
    std::vector<int> shown;                           // sMERCENARY::NO
    for (int id : m_row.buffNpc) {
        const sMERCENARY* hero = heroes().getMercenaryDataFromPlistByIdx(id);
        // Several ids can share one NO; such a hero is shown once.
        if (!hero || std::find(shown.begin(), shown.end(), hero->NO) != shown.end()) continue;
        // The count of heroes shown so far is the number of the next frame: the first gets
        // buff_bg_0. Once the layout has no further frame, the rest are passed over.
        Sprite* place = createSprite(MakeStr("buff_bg_%d", static_cast<int>(shown.size())));
        if (!place) continue;
        if (shown.empty())
            addText(createSprite("buff_text"), textOf("EVENT_DUNGEON_STRONG"), part(0.5, 0.5), {.size = 9});
        shown.push_back(hero->NO);
        const Size size{place->size().width * 0.9f, place->size().height * 0.9f};
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Mercenary_thumb", hero->thumb, size, {0.5f, 0.5f}),
            place, part(0.5, 0.5));
    }
}

void UIDailyDungeonWaitRoom::createBlcokConditionIcon() {
    constexpr const char* kSigns[] = {"", "element_%02d", "job_icon_%d", "grade_%d", "grade_%d"};
    for (int i = 0; const BlockCondition& block : m_row.blockConditions) {
        // i moves on only for types above 0, which leaves no gaps: types 0, 1 and 3 take no frame,
        // block_bg_0 and block_bg_1. After the first frame i is 1, and that brings the heading.
        Sprite* place = block.type > 0 ? createSprite(MakeStr("block_bg_%d", i++)) : nullptr;
        if (!place) continue;
        if (i == 1) addText(createSprite("block_text"), textOf("EVENT_DUNGEON_BLOCKED"), part(0.5, 0.5), {.size = 9});
        // A type beyond the table keeps its frame without a sign. Type 1 with value 3 gives
        // element_03.
        if (const char* sign = at(kSigns, block.type))
            addPicture(place, std::string("UI_Resources_Q/Image_Manage/") + MakeStr(sign, block.value), part(0.5, 0.5))
                ->setScale(0.9f);
    }
}

// --- What the player does

void UIDailyDungeonWaitRoom::onBtnStart() {
    if (isEmpty() || m_row.group < 0) return tell(textOf("ARENA_MERC_NEED_WARRING"));
    // Must come before the heroes are sent, or the new run could pick up the blows of an earlier
    // one kept under the same name.
    UIDailyDungeonStage::forgetLast({m_row.group, m_row.stage, {}, {}});
    std::vector<int> numbers, enemies;
    // Runs in step with deck(), one number for each place, while enemies leaves out empty places
    // and so may be shorter.
    for (int hero : deck()) numbers.push_back(heroes().getGroupNumberByLocalIndex(hero));
    for (const Enemy& enemy : m_enemies)
        if (enemy.monster || enemy.hero) enemies.push_back(enemy.monster ? enemy.monster->id : enemy.hero->npc_id);
    KivoSendDataEventDungeon::callEventDungeonGo(m_row.group, m_row.stage, deck(), -1, enemies, numbers);
    BackToGamePlay();
}

void UIDailyDungeonWaitRoom::onBtnBack() {
    UIDailyDungeon::open();
    BackToGamePlay();
}

// A stop yields null when a waiting room is already open.
static TourStop stops[]{{"daily dungeon waiting room", []() -> Node* { return UIDailyDungeonWaitRoom::open(2, 1); }},
                        {"waiting room of a contest", []() -> Node* { return UIDailyDungeonWaitRoom::open(6, 1); }}};
