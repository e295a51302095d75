/*
 * Shows the recipes by which several heroes are fused into a new one, and the state of the one
 * selected. A tap in the list goes to setSelectedMercID(), which draws the result, the places for
 * those needed, the skills and the button anew. Who has been put in is kept by MercenaryMixManager
 * per recipe and slot, so the drawing and the checks before fusing read the same state.
 * PopupMixReg is opened to fill a place, and HeroesChanged redraws the selected recipe.
 */
#include "screens/growth/MercenaryMix.h"

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "data/mercenary/MercenarySkillDataManager.h"
#include "engine/Sprite.h"
#include "screens/dialogs/Offers.h"
#include "screens/growth/PopupMixReg.h"
#include "screens/growth/UIMercenaryMixInfo.h"
#include "screens/heroes/GachaAnimation.h"
#include "screens/heroes/HeroCard.h"
#include "screens/heroes/UIMercenary.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryMixManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/Shield.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/PopupCell.h"

namespace {

constexpr const char* kFolder = "UI_Resources_Q/Image_Manage/";
constexpr Color kGreen{17, 107, 5, 255};
constexpr int kPale = 90;

const sMERCENARY* rowOf(int npcId) { return CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(npcId); }

// One owned hero who passes PopupMixReg's own test is enough; those owned but unfit don't count.
bool hasFor(const MercMixInfo::Need& need) {
    for (const sMERCENARY* one : CMercenaryDataManager::Instance()->getListByID(need.npcId))
        if (PopupMixReg::fits(*one, need.level)) return true;
    return false;
}

}  // namespace

MercenaryMix::MercenaryMix(UIMercenary& hub) : m_hub(hub) {
    setSize(hub.size());
    addHelp();
    hub.addPictureButton(this, std::string(kFolder) + "btn_gacha", textOf("SCRIPT_MERC_MIX_TREE"), points(234, 262),
                         {this, [] {
                              // A second tap while the tree is open doesn't open another.
                              if (!findOnFloor<UIMercenaryMixInfo>())
                                  openPopup(new UIMercenaryMixInfo, {.tag = Tag::fusionTree});
                          }});
    const auto& recipes = MercenaryMixManager::getInstance()->getList();
    setDPList();
    // With no recipes this passes -1, and the panel stays empty as soon as a lookup finds nothing.
    setSelectedMercID(recipes.empty() ? -1 : recipes.front().result);
    KivoSendDataMercenary::sendDataMercMixList();
    // m_target is passed back in, so the player's selection survives the redraw.
    news::hear<HeroesChanged>({this, [this] { setSelectedMercID(m_target); }});
    // The news brings only an id, so the hero comes from the table; an id that isn't there shows
    // no animation.
    news::hear<HeroFused>({this, [](const HeroFused& one) {
                               if (const sMERCENARY* hero = rowOf(one.npcId))
                                   openPopup(new GachaAnimation({*hero}), {.tag = Tag::named});
                           }});
}

void MercenaryMix::addHelp() {
    Sprite* help = addPicture(this, std::string(kFolder) + "food_help", points(312, 252), {1, 1}, 10);
    addText(help, textOf("SCRIPT_MERC_MIX_HELP"), part(0.5, 0.5), {.size = 10, .box = {196, 0}});
    // Hidden until the question mark is tapped, which turns it on and off.
    if (help) help->setVisible(false);
    closeByTouch(help);
    m_hub.addPictureButton(this, "UI_Resources_Q/Image_Recipe/btn_question", "", points(324, 262),
                           {this, [help] {
                                if (help) help->setVisible(!help->isVisible());
                            }});
}

void MercenaryMix::setDPList() {
    m_hub.fillList({.cell = {66, 65}, .visible = 3, .at = {345, 22}, .tab = this, .lines = 4, .extra = 50},
                   MercenaryMixManager::getInstance()->getList(), [this](const MercMixInfo& recipe) {
                       return new UIMercenaryMixInfoDP(&m_hub, recipe.result, {this, &MercenaryMix::setSelectedMercID});
                   });
}

// All that belongs to the selection hangs on m_shown, so removing that one node clears the old
// drawing. m_skill is opened on the page itself and has to be closed separately.
void MercenaryMix::setSelectedMercID(int npcId) {
    m_target = npcId;
    m_skill.close();
    if (m_shown) m_shown->removeFromParent();
    m_shown = make<Node>();
    m_shown->setSize(size());
    add(m_shown);
    const sMERCENARY* hero = rowOf(npcId);
    const MercMixInfo* recipe = MercenaryMixManager::getInstance()->getMtrlMercByID(npcId);
    // m_target is already set by now, so a later redraw tries the same id again.
    if (!hero || !recipe) return;
    // A copy, so that the card can show him at level 1 while the table's row stays as it is.
    sMERCENARY fresh = *hero;
    fresh.level = 1;
    put(make<HeroCard>(fresh), m_shown.get(), points(28, 33), {0, 0});
    for (int slot = 0; slot < static_cast<int>(recipe->needs.size()); ++slot) showPlace(*recipe, slot);
    for (size_t slot = 0; slot <= sMERCENARY::kActive2; ++slot) showSkill(*hero, slot);
    // This only affects the button's looks; onBtnMix() checks both again and tells what is
    // lacking.
    const bool isReady = hasAll(*recipe) && Cost{Currency::gold, recipe->gold}.canPay();
    auto* fuse = m_hub.addPictureButton(m_shown, "UI_Resources_Q/Image_Common/btn_orange_2", "", points(234, 50),
                                        {this, &MercenaryMix::onBtnMix});
    addText(fuse, textOf("SCRIPT_MERC_MIX_FUSE"), part(0.27, 0.57), {.size = 12, .maxWidth = 50});
    addPrice(fuse, kDrawGold, recipe->gold, part(0.7, 0.57), {.size = 12});
    if (fuse) fuse->setLooksOff(!isReady);
}

// A touch tells what it does.
void MercenaryMix::showSkill(const sMERCENARY& hero, size_t slot) {
    constexpr float kIcon = 32;
    const MercSkill* skill = MercenarySkillDataManager::getInstance()->getSkill(hero.skills[slot].skillId);
    if (!skill) return;
    // Each skill sits 42 below the one before: slot 0 at 218, slot 1 at 176. The id is captured by
    // value for the later tap.
    Node* place = m_hub.addPictureButton(m_shown, std::string(kFolder) + "skill_place", "",
                                         points(324, 218 - 42 * static_cast<double>(slot)),
                                         {this, [this, id = skill->id] { m_skill.toggle(this, id, points(68, 72)); }});
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Skill", skill->icon, {kIcon, kIcon}, {0.5f, 0.5f}), place,
        part(0.5, 0.5));
}

// Whom the recipe needs there: he is in already, could be put in, isn't ready for it, or is missing.
void MercenaryMix::showPlace(const MercMixInfo& recipe, int slot) {
    const MercMixInfo::Need& need = recipe.needs[static_cast<size_t>(slot)];
    const sMERCENARY* hero = rowOf(need.npcId);
    if (!hero) return;
    const bool isIn = MercenaryMixManager::getInstance()->getMixMtrlInput(recipe.number, slot);
    // Two columns and two rows: even slots left, odd ones right, the first two above. Slot 3 lands
    // at 272, 122.
    const Point at{slot % 2 ? 272.f : 196.f, slot < 2 ? 204.f : 122.f};
    Node* place = m_hub.addPictureButton(m_shown, std::string(kFolder) + "face_place", "", points(at.x, at.y),
                                         {this, [this, slot] { onBtnMerc(slot); }});
    if (!place) return;
    Node* face = put(make<HeroFace>(*hero), place, part(0.5, 0.5));
    // Green means he is in or could be put in. The face turns pale only if nobody with that id is
    // owned, so one who is owned but not ready keeps a full face under a dark text.
    const bool isPossible = isIn || hasFor(need);
    if (!isIn && CMercenaryDataManager::Instance()->getListByID(need.npcId).empty()) face->setOpacity(kPale);
    if (isIn) addPicture(place, std::string(kFolder) + "face_in", part(0.85, 0.15), {0.5f, 0.5f}, 1);
    const auto* level = MercenaryAbilityManager::getInstance()->getMercenaryData(hero->job, hero->grade, need.level);
    // A level row with less than 1 exp counts as the last level. Any other level, or one without a
    // row, is shown as its number, such as Lv.30.
    const std::string needed = level && level->exp < 1 ? "Lv.Max" : MakeStr("Lv.%d", need.level);
    addText(m_shown, isIn ? textOf("SCRIPT_MERC_MIX_IN") : needed, points(at.x, at.y - 39),
            {.size = 10, .color = isPossible ? kGreen : Color{57, 32, 12, 255}, .maxWidth = 70});
}

bool MercenaryMix::hasAll(const MercMixInfo& recipe) {
    // A need whose hero isn't in the table is passed over. showPlace() draws no place for him, so
    // he could never be put in and would block the recipe for good.
    for (int slot = 0; slot < static_cast<int>(recipe.needs.size()); ++slot)
        if (rowOf(recipe.needs[static_cast<size_t>(slot)].npcId) &&
            !MercenaryMixManager::getInstance()->getMixMtrlInput(recipe.number, slot))
            return false;
    return true;
}

void MercenaryMix::onBtnMerc(int slot) {
    const auto* recipes = MercenaryMixManager::getInstance();
    const MercMixInfo* recipe = recipes->getMtrlMercByID(m_target);
    // A place that is already filled doesn't react to a tap.
    if (recipe && !recipes->getMixMtrlInput(recipe->number, slot))
        openPopup(new PopupMixReg(recipe->number, recipe->needs[static_cast<size_t>(slot)]), {.tag = Tag::fusionPick});
}

void MercenaryMix::onBtnMix() {
    const MercMixInfo* recipe = MercenaryMixManager::getInstance()->getMtrlMercByID(m_target);
    if (!recipe) return;
    // Missing heroes are told of before missing gold, so the offer of gold comes only when gold is
    // all that is lacking.
    if (!hasAll(*recipe)) return tell(textOf("SCRIPT_MERC_MIX_HELP"));
    if (!Cost{Currency::gold, recipe->gold}.canPay()) return offerMoney(Currency::gold);
    // Only the recipe's number is sent; the fused hero is shown once HeroFused arrives.
    KivoSendDataMercenary::sendDataMercMixLaunch(recipe->number);
}
