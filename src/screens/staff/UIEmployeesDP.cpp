/*
 * Draws the card of one person and carries out what its buttons ask. Whether he is hired is looked
 * up in the clerk inventory each time, and this decides which controls the layout gets: price,
 * lock and hiring for a stranger; level, presents, clothes and work for a clerk. Hiring and
 * presents check the conditions and then open a question, while moves to work or home are sent at
 * once. The screen that holds the card supplies the furniture key and gets the hiring question for
 * its lesson.
 */
#include "screens/staff/UIEmployeesDP.h"

#include <algorithm>

#include "commands/staff/KivoSendDataClerk.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/LevelCapManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/staff/LoveDegreeManager.h"
#include "data/staff/NpcManager.h"
#include "data/staff/NpcWorkSkillDataManager.h"
#include "engine/Widget.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "screens/dialogs/Offers.h"
#include "screens/dialogs/PopupLockNotice.h"
#include "screens/dialogs/PopupXmlTwoButton.h"
#include "screens/staff/DressCharacter.h"
#include "screens/staff/UIDressClerk.h"
#include "screens/staff/UIEmployees.h"
#include "state/Cost.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerMoney.h"
#include "state/quests/QuestBook.h"
#include "state/staff/ClerkInven.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

constexpr int kIdle = 0, kGlad = 100;  // what the figures do

// A row ties a job to the key of its name, its icon and the text size; addJob() searches by job,
// so the order of the rows does not matter.
struct Job {
    int job;
    const char *name, *icon;
    float size;
};
constexpr Job kJobs[] = {{jobCashier, "JOB_CASHIER", "icon_hall_0", 10},
                         {jobVegetable, "JOB_VEGETABLE_2", "icon_display_0", 8},
                         {jobGrain, "JOB_GRAIN", "icon_display_1", 10},
                         {jobBaker, "JOB_BAKER", "icon_corner_3", 10},
                         {jobMeat, "JOB_MEAT", "icon_corner_2", 10},
                         {jobFood, "JOB_FOOD", "icon_corner_4", 10},
                         {jobAquatic, "JOB_AQUATIC", "icon_display_5", 10},
                         {jobFreeze, "JOB_FREEZE_2", "icon_display_7", 8},
                         {jobIndustrial, "JOB_INDUSTRIAL", "icon_subtap_15", 10},
                         {jobFresh, "JOB_FRESH_2", "icon_subtap_14", 8},
                         {jobWaitress, "JOB_WAITRESS", "icon_deco_2", 10}};

// Any cost type but 0 means cash; the amount then comes from the field of that currency, and the
// other is ignored.
Cost priceOf(const NpcData& npc) {
    return npc.costType ? Cost{Currency::cash, npc.costCash} : Cost{Currency::gold, npc.costGold};
}

int ownedGifts(int item) {
    return InventoryItemDataManager::getInstance()->getItemTotalCount(0, item);
}

}  // namespace

UIEmployeesDP::UIEmployeesDP(UIEmployees& screen, const NpcData& npc, bool isSelected)
    : PopupCell(&screen, "UI_Resources_Q/Xml/manage_W1_list.xml"), m_npc(npc), m_isSelected(isSelected) {}

// Null means not hired, and the other methods use it as that test. Nothing is kept here, so a
// check made after a hiring sees the new record.
ClerkData* UIEmployeesDP::clerk() const {
    return ClerkInven::getInstance()->getClerkDataByNpcID(m_npc.npcId);
}

bool UIEmployeesDP::isLocked() const { return !m_npc.canBeHiredAt(PlayerMoney::sharedData()->getM_level()); }

// Somebody not hired counts as level 1, so his skills can be shown before he is taken on.
int UIEmployeesDP::loveLevel() const {
    const ClerkData* hired = clerk();
    return hired ? hired->m_loveLevel : 1;
}

// Asks for a gold price because hire() passes its question to the lesson only when the price is in
// gold.
bool UIEmployeesDP::canBeTaught() const {
    return !clerk() && !isLocked() && m_npc.costGold > 0;
}

// --- What it shows

void UIEmployeesDP::loadSprite() {
    // The base goes first: the lock and the bubble raised below must already exist.
    PopupCell::loadSprite();
    m_figure = make<CkivoCharacter>();
    m_figure->readyToRender(clerk() ? 0 : m_npc.gender, 5, false);
    // A clerk wears what his own record says, so a change of clothes shows here; anybody else
    // wears the clothes of the NPC data.
    m_figure->setSetClothes(clerk() ? DressCharacter::lookOf(*clerk()) : CkivoCharacter::lookOf(m_npc.clothes));
    m_figure->setAnimation(kIdle, -1, CkivoCharacter::kEndless, false, false);
    m_figure->setScale(2);
    put(m_figure.get(), this, points(15, 62), {0, 0});
    // The lock and the bubble must lie over the figure. Either may be missing, as the lock is not
    // created for a hired or unlocked person.
    for (const char* above : {"img_lock", "info_bubble"})
        if (Node* node = element(above)) node->setZ(m_figure->z() + 1);
}

void UIEmployeesDP::createControl(UIResource* r) {
    const ClerkData* hired = clerk();
    // No gold price for the next step means the highest level: the level-up button and the item
    // box are then left out, and max_level takes their place.
    const bool isTop = LoveDegreeManager::getInstance()->getUpgradeGold(loveLevel()) < 1;
    switch (hashStr(r->id.c_str())) {
        case hashStr("img_name"):
            addText(createSprite("img_name"), m_npc.nickname, part(0.5, 0.94), {.size = 14, .maxWidth = 118});
            break;
        case hashStr("img_select"): createSprite("img_select", m_isSelected); break;
        case hashStr("img_lock"):
            if (!hired && isLocked())
                addText(createSprite("img_lock"), MakeStr("Lv.%d", m_npc.levelCap), points(65.5, 104),
                        {.size = 14, .color = {254, 237, 195, 255}});
            break;
        case hashStr("icon_gold"):
            if (!hired && !isLocked()) addPrice();
            break;
        case hashStr("bg_lv"):
            if (hired)
                addText(createSprite("bg_lv"), MakeStr("Lv.%d", hired->m_loveLevel), part(0.5, 0.5),
                        {.size = 10, .color = engine::kWhite});
            break;
        case hashStr("btn_inshop"):
        // Both ids come here, but addWorkButton() creates only the one that fits where the clerk
        // is now.
        case hashStr("btn_wait"): addWorkButton(r, r->id == "btn_inshop"); break;
        case hashStr("btn_employ"):
            // A clerk keeps the button until the top level, for presents; a stranger gets it only
            // once the player's level allows hiring him.
            if (hired ? !isTop : !isLocked())
                if (Node* button = addButton(r, {this, &UIEmployeesDP::onBtnEmploy})) {
                    if (hired) addLevelUp(*button);
                    else
                        addText(button, textOf("DESC_EMPLOYEES_MENT_06"), part(0.5, 0.55),
                                {.size = 13, .maxWidth = 104});
                }
            break;
        case hashStr("mtrl_box"):
            if (hired && !isTop) addLikedItem(r);
            break;
        case hashStr("max_level"):
            if (hired && isTop)
                addText(createSprite("max_level"), textOf("SCRIPT_STR_MAX_LEVEL"), part(0.5, 0.5),
                        {.size = 10, .maxWidth = 106});
            break;
        case hashStr("box_job"): addJob(r); break;
        case hashStr("btn_info"):
            if (NpcWorkSkillDataManager::getInstance()->getSkillListByNpcIdAndLv(m_npc.npcId, loveLevel()).empty())
                break;
            addButton(r, {this, [this] {
                              // Looked up at the touch, so it does not matter whether the layout
                              // lists the bubble before or after this button. A touch while it is
                              // open closes it.
                              Node* bubble = element("info_bubble");
                              if (!bubble) return;
                              if (bubble->isVisible()) return bubble->setVisible(false);
                              showFor(bubble, 5);
                          }});
            break;
        case hashStr("btn_cloth"):
            if (hired) addButton(r, {this, &UIEmployeesDP::onBtnCloth});
            break;
        case hashStr("info_bubble"): addSkills(createSprite("info_bubble", false)); break;
        default: createSprite(r->id.c_str());
    }
}

void UIEmployeesDP::addJob(UIResource* r) {
    Sprite* plate = createSprite(r->id.c_str());
    const auto* job =
        std::find_if(std::begin(kJobs), std::end(kJobs), [&](const Job& one) { return one.job == m_npc.job; });
    // An unknown job still gets a plate, with JOB_UNDEFINED at size 10, but no icon; job then
    // points past the table and must not be read.
    const bool isKnown = job != std::end(kJobs);
    addText(plate, textOf(isKnown ? job->name : "JOB_UNDEFINED"), part(0.6, 0.5),
            {.size = isKnown ? job->size : 10, .maxWidth = 82});
    if (!isKnown) return;
    if (Sprite* icon = addPicture(plate, std::string("UI_Resources_Q/Image_Recipe/") + job->icon, part(0.13, 0.5)))
        icon->setScale(0.5f);
}

void UIEmployeesDP::addPrice() {
    Cost price = priceOf(m_npc);
    const bool isTaught = GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kClerkHire);
    // In the lesson the marked card shows 0, in line with the amount that hire() puts in its
    // question.
    if (isTaught && m_isSelected) price.amount = 0;  // the mentor pays
    addCost(createSprite("icon_gold"), price, part(0.5, 0.5), {.size = 11, .color = {254, 237, 195, 255}});
}

// Right of the thing that he likes, and with the gold that it takes as well.
void UIEmployeesDP::addLevelUp(Node& button) {
    addText(&button, textOf("DESC_LEVELUP"), part(0.72, 0.74), {.size = 11, .maxWidth = 56});
    const Cost cost{Currency::gold, LoveDegreeManager::getInstance()->getUpgradeGold(loveLevel())};
    if (Node* price = addCost(&button, cost, part(0.72, 0.34), {.size = 15})) price->setScale(0.67f);
}

// The item that he likes, in the button that gives it to him, and how many of those are there.
void UIEmployeesDP::addLikedItem(UIResource* r) {
    const RecipeMtrlData* liked = RecipeMtrlManager::getInstance()->getItemByID(m_npc.likedItem);
    // The button must already have been created, so btn_employ has to come before mtrl_box in the
    // layout; without it, or without data for the item, no box is made.
    Node* button = element("btn_employ");
    Sprite* box = liked && button ? createSprite(r->id.c_str()) : nullptr;
    if (!box) return;
    // The box is placed in the card's coordinates but moves into the button, so the button's
    // corner is subtracted: a box at x 80 with the corner at 50 lands at 30.
    const Point inButton{box->position().x - button->box().corner().x, box->position().y - button->box().corner().y};
    // Holds the box while it has no parent; otherwise removing it could free it before the button
    // takes it.
    const Ptr<Node> kept = box;
    box->removeFromParent();
    button->add(box);
    box->setPosition(inButton);
    cKivoIcon* icon = KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", liked->image, {20, 20}, {0.5f, 0.5f});
    put(icon, box, part(0.2, 0.5));
    // With 3 owned and 5 needed the text is "3/5" in red; from 5 on it turns dark brown.
    const int needed = LoveDegreeManager::getInstance()->getMaxPoint(loveLevel()), owned = ownedGifts(m_npc.likedItem);
    addText(box, MakeStr("%d/%d", owned, needed), part(0.68, 0.5),
            {.size = 9, .color = owned < needed ? Color{173, 42, 25, 255} : Color{57, 32, 12, 255}, .maxWidth = 32});
}

// What he does better than others, now and at the next level.
void UIEmployeesDP::addSkills(Node* bubble) {
    if (!bubble) return;
    constexpr double kRow = 0.168;
    const auto* skills = NpcWorkSkillDataManager::getInstance();
    const int level = loveLevel();
    // The count at the present level sets the starting height of both blocks, so the next level's
    // block keeps the same layout even if its own count differs.
    const bool many = skills->getSkillListByNpcIdAndLv(m_npc.npcId, level).size() > 1;
    const float width = bubble->size().width;
    // Heights are fractions of the bubble and fall by 0.168 a row: two skills now stand at 0.863
    // and 0.695, and those of the next level start at 0.408. The name sits 0.1 above its value.
    for (const auto& [shown, top] : {std::pair{level, many ? 0.863 : 0.779}, {level + 1, many ? 0.408 : 0.324}}) {
        double y = top;
        for (const NpcWorkSkillData* skill : skills->getSkillListByNpcIdAndLv(m_npc.npcId, shown)) {
            addText(bubble, MakeStr("Lv.%d %s", shown, skill->abilityName.c_str()), part(0.06, y + 0.1),
                    {.size = 9, .color = {75, 55, 38, 255}, .maxWidth = width * 0.88f, .anchor = {0, 0.5f}});
            addText(bubble, MakeStr("[+%d%%]", skill->value), part(0.94, y),
                    {.size = 9, .color = {17, 107, 5, 255}, .anchor = {1, 0.5f}});
            y -= kRow;
        }
    }
}

void UIEmployeesDP::addWorkButton(UIResource* r, bool inShop) {
    const ClerkData* hired = clerk();
    // Nothing is made for a stranger, nor for the button of the other place.
    if (!hired || hired->m_inShop != inShop) return;
    const bool hasWork = CFurnitureMng::sharedMng()->hasWork(*hired);
    // Whether there is work counts only in the shop; a clerk at home is shown as at home in either
    // case.
    const char* where = !inShop ? "STAFF_AT_HOME" : hasWork ? "STAFF_AT_WORK" : "STAFF_WAITS";
    addButton(r, textOf(where), {this, &UIEmployeesDP::onBtnInShop}, 10);
}

bool UIEmployeesDP::touchEndedWithLocation(Point at) {
    // Before loadSprite() there is no figure, and the touch is left to others; so is one outside
    // the card.
    if (!m_figure || !worldBox().contains(at)) return false;
    m_figure->setAnimation(kIdle, -1, CkivoCharacter::kEndless, false, false);
    return true;
}

void UIEmployeesDP::resultGiftAnimation() {
    constexpr float kSeconds = 3;
    // The screen calls this right after rebuilding its row, when the new card may not have been
    // loaded yet.
    if (!m_figure) loadSprite();
    m_figure->setAnimation(kGlad, -1, 1, false, false);
    // The timer runs on the figure and is bound to it, not to the card. The glad animation plays
    // once, and after three seconds the figure goes back to idling.
    m_figure->once(kSeconds, {m_figure.get(), [figure = m_figure.get()] {
                                  figure->setAnimation(kIdle, -1, CkivoCharacter::kEndless, false, false);
                              }});
}

// --- Hiring, and presents

void UIEmployeesDP::onBtnEmploy() {
    // One button serves both: for a clerk it gives the present, for a stranger it hires. The
    // lesson calls this too, so the lock is checked here again.
    if (clerk()) return onBtnGift();
    if (!isLocked()) hire();
}

// Only asks; the question gets all it needs to hire. Money is checked before the number of places,
// so a player short of both hears about the money. The lesson skips both checks.
void UIEmployeesDP::hire() {
    const GameScene* floor = KivoUtility::getGameScenePtr();
    auto* screen = dynamic_cast<UIEmployees*>(popup());
    if (!floor || !screen) return;
    const bool isTaught = GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kClerkHire);
    const Cost price = priceOf(m_npc);
    if (!isTaught && !price.canPay()) return offerMoney(price.currency);
    const LevelCapData* cap = LevelCapManager::getInstance()->getItemByLevel(PlayerMoney::sharedData()->getM_level());
    // The limit is reached at equality: with 5 clerks and room for 5, nobody more is taken.
    // Without a record for the level the limit is 0.
    if (!isTaught && static_cast<int>(ClerkInven::getInstance()->clerkList().size()) >= (cap ? cap->employees() : 0)) {
        openPopup(new PopupLockNotice(PopupLockNotice::kClerkLimit, 0));
        return;
    }
    const Cost shown{price.currency, isTaught ? 0 : price.amount};  // the mentor pays
    auto* question = openPopup(new PopupXmlTwoButton(PopupXmlTwoButton::kHire, {.text = m_npc.nickname,
                                                                                .price = shown,
                                                                                .id = m_npc.npcId,
                                                                                .index = m_npc.index,
                                                                                .key = screen->getM_targetFurKey()}),
                               {.tag = Tag::question, .z = price.currency == Currency::gold ? Z::screen : Z::popup});
    // Only a question about gold can carry the lesson's steps, which is why canBeTaught() wants a
    // gold price.
    if (price.currency == Currency::gold) screen->initGuideTutorialPopup(question);
}

// Raises the clerk's level for gold and the item he likes. It stops silently for a person without
// a liked item (-1) and while the quest book is on a tutorial.
void UIEmployeesDP::onBtnGift() {
    const ClerkData* hired = clerk();
    if (!hired || m_npc.likedItem == -1 || QuestBook::getInstance()->IsOnTutorial(-1, -1)) return;
    const auto* degrees = LoveDegreeManager::getInstance();
    const int level = hired->m_loveLevel;
    // The level is compared with the number of degrees: with 10 of them, a clerk at level 10 gets
    // the message and one at 9 goes on.
    if (level >= static_cast<int>(degrees->getSortList().size())) return tell(textOf("SCRIPT_STR_MAX_LEVEL"));
    const Cost price{Currency::gold, degrees->getUpgradeGold(level)};
    const bool isShort = ownedGifts(m_npc.likedItem) < degrees->getMaxPoint(level);
    // Too few items comes before too little gold: the gold is checked only if the items suffice,
    // and otherwise the kFewGifts question opens.
    if (!isShort && !price.canPay()) return offerMoney(price.currency);
    openPopup(
        new PopupXmlTwoButton(isShort ? PopupXmlTwoButton::kFewGifts : PopupXmlTwoButton::kClerkLevel,
                              {.text = m_npc.nickname, .price = price, .id = hired->m_clerkId, .index = m_npc.index}),
        {.tag = Tag::question, .z = Z::screen});
}

void UIEmployeesDP::onBtnCloth() {
    const ClerkData* hired = clerk();
    UIBasePopup* const screen = popup();
    if (!hired || !screen || QuestBook::getInstance()->IsOnTutorial(-1, -1)) return;
    openPopup(new UIDressClerk(hired->m_clerkId), {.tag = Tag::dressClerk, .z = Z::hud, .move = tUiMove::fromRight});
    // Comes last, after the wardrobe is open: the card belongs to this screen and should not be
    // used once the screen is left.
    screen->BackToGamePlay();
}

// --- To work, and home again

void UIEmployeesDP::onBtnInShop() {
    if (const ClerkData* hired = clerk()) hired->m_inShop ? putOut(*hired) : putIn(*hired);
}

void UIEmployeesDP::putOut(const ClerkData& hired) {
    // The cast gives null for furniture of another kind, or if he is at none, and he may then go.
    // He is kept only while he is on a making job and his oven has a recipe.
    const auto* oven = dynamic_cast<const CFurnitureMake*>(
        CFurnitureMng::sharedMng()->getFuncFurnitureWithJoinedClerk(hired.m_clerkId));
    if (hired.getM_isMakingJob() && oven && oven->getRcpId() > 0) return tell(textOf("DESC_POPUP_WARN_WORK14"));
    KivoSendDataClerk::callClerkPutOut(hired.m_clerkId);
}

void UIEmployeesDP::putIn(const ClerkData& hired) {
    const auto* screen = dynamic_cast<UIEmployees*>(popup());
    // The screen's key is only a wish, with -1 if there is no such screen. What is sent is the key
    // that postFor() answers, and without a place in the shop nothing is sent.
    const auto post = KivoSendDataClerk::postFor(hired.m_job, screen ? screen->getM_targetFurKey() : -1);
    if (!post.inShop) return tell(textOf("DESC_POPUP_WARN_WORK13"));
    KivoSendDataClerk::callClerkPutIn(hired.m_clerkId, post.key);
}
