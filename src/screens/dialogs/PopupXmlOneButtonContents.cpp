// What the notices show besides their lines: rewards, people, prices.
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/quests/QuestData.h"
#include "data/quests/TutorialDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/staff/NpcManager.h"
#include "data/staff/NpcWorkSkillDataManager.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/effects/CPopupEffectSprite.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "state/KivoRuleData.h"
#include "state/RWSocialUserData.h"
#include "state/items/RecipeMtrlInven.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerStock.h"
#include "state/quests/QuestBook.h"
#include "state/staff/ClerkInven.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Portrait.h"
#include "ui/UserPhotoManager.h"
#include "ui/dialogs/FurnitureIcon.h"
#include "ui/dialogs/NoticeColors.h"
#include "ui/dialogs/Speaker.h"

using namespace notices;

namespace {

// Fills a notice with what goes beyond its plain lines: the story, rewards, portraits, photos,
// levels and prices. The methods take numbers from m_values, look up the matching rows in the data
// managers, and place pictures and texts by fractions of an element of the layout, mostly
// "sub_pop". What the button handlers rewrite later is kept in members, such as the first of
// m_lines and m_photo. Not all of it is drawing: addReward() also pays the player, and
// waitForStore() takes the button away for a while.
constexpr const char *kCash = "UI_Resources_Q/Image_Common/icon_cash_1",
                     *kGold = "UI_Resources_Q/Image_Common/icon_gold_1",
                     *kClock = "UI_Resources_Q/Image_Common/icon_clock2",
                     *kExp = "UI_Resources_Q/Image_Common/icon_exp_1",
                     *kHeart = "UI_Resources_Q/Image_Drop/icon_pbox_heart";
constexpr int kRewardSound = 5, kLevelUpSound = 29;

// The result can be null, and the callers test it before they read from it.
const QuestData* questOf(int64_t line) { return QuestBook::getInstance()->get_cur_quest(static_cast<int>(line)); }

// The light behind a reward.
void addLight(Node* popup) {
    auto* light = make<CPopupEffectSprite>();
    light->CreateBgSprite();
    if (light->sprite()) light->sprite()->setPosition(part(0.5, 0.5).in(*popup));
    popup->add(light, -1);
}

// Puts a square icon with its centre at the given place. A missing parent is accepted, so that
// callers can pass the result of element() unchecked; null comes back then.
cKivoIcon* addDownloaded(Node* parent, const char* folder, const std::string& file, float size, Place place) {
    if (!parent) return nullptr;
    cKivoIcon* icon = KivoUtility::createDownloadSprite(folder, file, {size, size}, {0.5f, 0.5f});
    icon->setPosition(place.in(*parent));
    parent->add(icon, 1);
    return icon;
}

// Does nothing without a row, which lets addSevenDays() pass on its lookup as it is.
void addFurniture(Node* parent, const FurnitureData* row, float height, Place place) {
    if (row) addFurnitureIcon(parent, row->imageNum, row->frames, row->frameTime, height, place);
}

}  // namespace

// --- Quests

void PopupXmlOneButton::addStory() {
    // At this pace a story of 50 letters takes 4 seconds, unless a tap cuts it short.
    constexpr float kSecondsPerLetter = 0.08f;
    const QuestData* quest = questOf(m_values.value);
    const TutorialData* row =
        quest ? TutorialDataManager::getInstance()->getItemByStoryNo(quest->s_story_num) : nullptr;
    const bool done = QuestBook::getInstance()->IsQuestOK(static_cast<int>(m_values.value));
    // Without a row for the quest's story the caller's own text is told. Otherwise a fulfilled
    // quest gets its closing words and an open one its opening words, by the same IsQuestOK() test
    // with which tellStory() picks the next state.
    m_story = !row ? m_values.text : done ? row->comp_ment : row->start_ment;
    // The line starts empty and has to be the first of m_lines, as tellStory() writes the full
    // text into the front one.
    m_lines.push_back(addLine("", 0.6, 9, m_color));
    typeText(m_lines.front(), m_story, kSecondsPerLetter, {this, &PopupXmlOneButton::typed});
}

// It stays for a moment before a tap goes on.
void PopupXmlOneButton::typed() {
    // Reached when the last letter is written or when tellStory() cuts the typing short. This flag
    // is set at once, so that the next tap no longer rewrites the text; m_storyRead follows only
    // after the pause.
    m_storyTyped = true;
    once(0.8f, {this, [this] { m_storyRead = true; }}, "read");
}

void PopupXmlOneButton::addQuestTitle() {
    const QuestData* quest = questOf(m_values.value);
    // If the line has no quest at the moment, the text given by the caller stands in for the
    // title.
    m_lines.push_back(addLine(quest ? quest->s_title : m_values.text, 0.6, 14, m_color));
}

void PopupXmlOneButton::addQuestReward() {
    enum Reward { kDancer = 1, kSinger = 2, kFurniture = 3, kRecipe = 4, kHearts = 5, kGems = 6 };
    playSound(kRewardSound);
    QuestBook::getInstance()->HideArrowPositon();
    Node* const board = element("sub_pop");
    const QuestData* quest = questOf(m_values.value);
    // The pointer serves as a yes or no: without a quest the frames are hidden. This comes before
    // the return below, so that no empty frames are left standing.
    for (const char* frame : {"layer_npc", "layer_ment", "sp_reward"})
        if (Node* node = element(frame)) node->setVisible(quest);
    if (!board || !quest) return;
    addLight(this);
    auto* window = make<Node>();  // before the frames that the layout has
    window->setSize(board->size());
    // Both corners are in world coordinates, so their difference is the board's place inside the
    // notice. A board at (120, 80) in a notice at (100, 50) gives (20, 30), and the new window
    // covers the board exactly.
    window->setPosition(board->worldBox().corner() - worldBox().corner());
    add(window, 1);
    addText(window, quest->s_title, part(0.5, 0.9),
            {.size = 16, .color = engine::kWhite, .outline = 1, .maxWidth = window->size().width * 0.9f});
    addPortrait(*quest);
    // Each line of the speech has its own label, 15.25 below the one before. In a frame 100 high
    // they stand at 76, 60.75 and 45.5. The left anchor makes them begin at the same edge.
    if (Node* speech = element("layer_ment"))
        for (size_t i = 0; i < quest->s_rwd_ment.size(); ++i)
            addText(speech, quest->s_rwd_ment[i],
                    points(speech->size().width * 0.1, speech->size().height * 0.76 - 15.25 * static_cast<double>(i)),
                    {.color = {119, 96, 67, 255}, .anchor = {0, 0.5f}});

    const Place place = part(0.5, 0.42);
    // The type picks what stands in the middle of the window. Furniture and recipes are looked up
    // by s_reward_value, and an unknown recipe leaves the place empty.
    switch (quest->s_sent_reward_type) {
        case kDancer:
        case kSinger: {
            auto* figure = make<CkivoCharacter>();
            figure->readyToRender(0, quest->s_sent_reward_type == kDancer ? 1315 : 1320, false);
            figure->setPosition(part(0.43, 0.4).in(*window));
            window->add(figure, 1);
            break;
        }
        case kFurniture:
            addFurniture(window, FurnituresManager::getInstance()->getItemByID(quest->s_reward_value), 66, place);
            break;
        case kRecipe:
            if (const RecipeData* recipe = RecipeManager::getInstance()->getItemByID(quest->s_reward_value))
                addText(window, recipe->name, place);
            break;
        case kHearts: addPicture(window, kHeart, place, {0.5f, 0.5f}, 1); break;
        case kGems: addPicture(window, kCash, place, {0.5f, 0.5f}, 1); break;
    }
    if (quest->s_reward_type != kFurniture && quest->s_reward_type != kRecipe)
        addText(window, KivoUtility::getPriceString(quest->s_sent_reward_value), part(0.5, 0.33), {.size = 18, .z = 1});
}

// Who hands over the reward.
void PopupXmlOneButton::addPortrait(const QuestData& quest) {
    Node* frame = element("layer_npc");
    if (!frame) return;
    // The frame turns transparent and serves as the place for the portrait. The leading :: in the
    // next call is needed: inside the class the plain name finds this method, which hides the free
    // function.
    frame->setOpacity(0);
    ::addPortrait(frame, quest.s_rwd_npc, false);
    // The negative height puts the name just outside the frame, under its lower edge.
    addText(frame, quest.s_rwd_npc_name, points(frame->size().width / 2, -10),
            {.size = 11, .color = engine::kBlack, .outline = 2, .outlineColor = engine::kWhite, .z = 1});
}

// --- Rewards

void PopupXmlOneButton::addAmount(const std::string& picture, int64_t amount) {
    // The picture is centred at 0.38 and the number begins at 0.45 with its left edge, so a longer
    // amount grows away from the picture. An amount of 300 reads "+ 300".
    Node* window = element("sub_pop");
    addPicture(window, picture, part(0.38, 0.45), {0.5f, 0.5f}, 1);
    addText(window, MakeStr("+ %d", amount), part(0.45, 0.45),
            {.size = 25, .color = kGreen, .anchor = {0, 0.5f}, .z = 1});
}

// The player has it as soon as he sees it.
void PopupXmlOneButton::addReward() {
    // The first four are the kinds that m_values.value can hold. kClockMaterial is not a kind but
    // the number under which clocks are added to the stock.
    enum { kGems = 1, kMaterial = 2, kClocks = 3, kCoins = 4, kClockMaterial = 1 };
    PlayerMoney& player = *PlayerMoney::sharedData();
    const int amount = m_values.value3;
    // The payment is made while the notice is being built, so this must run only once per notice,
    // or the player is paid again. A value outside the four kinds pays and shows nothing.
    switch (m_values.value) {
        case kGems: player.addCash(amount); return addAmount(kCash, amount);
        case kClocks: PlayerStock::sharedData()->addM_MTRL(kClockMaterial, amount); return addAmount(kClock, amount);
        case kCoins: player.addGold(amount); return addAmount(kGold, amount);
        case kMaterial:
            // The material is handed out only if its row is known. Its icon is a downloaded one,
            // so addAmount() gets no picture name and the icon is put at the same spot afterwards.
            if (const RecipeMtrlData* row = RecipeMtrlManager::getInstance()->getItemByID(m_values.value2)) {
                RecipeMtrlInven::getInstance()->add(m_values.value2, amount);
                addAmount("", amount);
                addDownloaded(element("sub_pop"), "/Icon_Resources/Rmtrl", row->image, 40, part(0.38, 0.45));
            }
    }
}

// Shows the amount without paying it, unlike addReward(). Here m_values.value is the amount itself
// and not a kind.
void PopupXmlOneButton::addFriendReward() { addAmount(kCash, m_values.value); }

void PopupXmlOneButton::addRewardIcon() {
    // These numbers are not those of addReward(): coins are 5 here and 4 there, materials 3 here
    // and 2 there. The kind comes from value4, while value2 is an id or, for coins and experience,
    // an amount. Nothing is credited here.
    enum Reward { kFurniture = 1, kBoxItem = 2, kMaterial = 3, kNothing = 4, kCoins = 5, kExperience = 6, kRecipe = 7 };
    playSound(kRewardSound);
    addLight(this);
    Node* window = element("sub_pop");
    const Place place = part(0.5, 0.45);
    // Stays empty for an unknown id and for kNothing; the line at the end is added all the same,
    // only blank.
    std::string name;
    switch (m_values.value4) {
        case kFurniture:
            if (const FurnitureData* row = FurnituresManager::getInstance()->getItemByID(m_values.value2)) {
                name = row->name;
                addFurniture(window, row, 50, place);
            }
            break;
        // Nothing is looked up for this one: the caller supplies the name, and no picture is
        // drawn.
        case kBoxItem: name = m_values.text; break;
        case kMaterial:
            if (const RecipeMtrlData* row = RecipeMtrlManager::getInstance()->getItemByID(m_values.value2)) {
                name = row->name;
                addDownloaded(window, "/Icon_Resources/Rmtrl", row->image, 50, place);
            }
            break;
        case kRecipe:
            if (const RecipeData* row = RecipeManager::getInstance()->getItemByID(m_values.value2)) {
                name = row->name;
                addDownloaded(window, "/Icon_Resources/Recipe", row->imageName, 50, place);
            }
            break;
        case kCoins:
            // The amount becomes part of the name, so that the line at the end shows it.
            name = textOf("DESC_POPUP_XML_ONE_MENT_20", m_values.value2);
            addPicture(window, kGold, place, {0.5f, 0.5f}, 1);
            break;
        case kExperience:
            name = textOf("DESC_POPUP_XML_ONE_MENT_21", m_values.value2);
            addPicture(window, kExp, place, {0.5f, 0.5f}, 1);
            break;
        // These three lines take the place of a picture and a name.
        case kNothing:
            addLine(textOf("DESC_POPUP_XML_ONE_MENT_27"), 0.55, 11, kWine);
            addLine(textOf("DESC_POPUP_XML_ONE_MENT_28"), 0.47, 9, kBrown);
            addLine(textOf("DESC_POPUP_XML_ONE_MENT_28-1"), 0.41, 9, kBrown);
            break;
    }
    m_lines.push_back(addLine(name, 0.68, 13, m_color));
}

void PopupXmlOneButton::addSevenDays() {
    // The value counts from 1 and the rewards from 0: value 1 asks for entry 0, value 7 for entry
    // 6.
    const int reward = KivoRuleData::sharedData()->getM_dailyEvent_reward(static_cast<int>(m_values.value) - 1);
    const FurnitureData* row = FurnituresManager::getInstance()->getItemByID(reward);
    // If the reward has no furniture row, no icon is drawn and the text beside it reads "+0".
    addFurniture(element("sub_pop"), row, 50, part(0.5, 0.36));
    addText(element("sub_pop"), MakeStr("+%d", row ? row->popPoints : 0), part(0.64, 0.36),
            {.size = 10, .color = m_color, .z = 1});
}

// --- People

void PopupXmlOneButton::addPhoto() {
    showPhoto(RWSocialUserData::ownMember());
}

// Between the lines and the button, in place of the one before.
void PopupXmlOneButton::showPhoto(int64_t member) {
    constexpr int kSize = 50;
    // The old photo has to go before the pointer is overwritten, or it would stay on the notice
    // with nothing left to reach it by. The notices of thanks come through here once for each
    // gift.
    remove(m_photo);
    m_photo = UserPhotoManager::getInstance()->getUserPhoto(member, kSize, true);
    // With no photo to show, m_photo stays null and the notice has only its lines.
    if (!m_photo) return;
    // The photo is placed by its left edge, so its width is taken off before halving: in a notice
    // 300 wide, (300 - 50) / 2 = 125.
    m_photo->setPosition((size().width - kSize) / 2, size().height * 0.335f);
    add(m_photo, 1);
}

void PopupXmlOneButton::addGiver() {
    enum Face { kPostman = 101, kFriend = 104 };
    // Every kind other than kGiftReceived gets the friend's face.
    addSpeaker(this, m_kind == kGiftReceived ? kPostman : kFriend);
}

void PopupXmlOneButton::addRecommender() {
    addText(element("sub_pop"), textOf("STR_RECOMMEND_16"), part(0.5, 0.46), {.size = 12, .color = kGreen, .z = 1});
}

void PopupXmlOneButton::addClerkLevel() {
    // Sound and light come before the lookup, so they appear even if the clerk is not found; the
    // texts below need both clerk and window.
    playSound(kLevelUpSound);
    addLight(this);
    Node* window = element("sub_pop");
    const ClerkData* clerk = ClerkInven::getInstance()->getClerkDataByClerkID(static_cast<int>(m_values.value));
    if (!window || !clerk) return;
    const NpcData* npc = NpcManager::getInstance()->getItemByNpcID(clerk->m_npcId);
    // The name from the NPC's row goes first; the clerk's own nickname fills in if there is no
    // such row.
    addText(window, textOf("SCRIPT_STR_LEVEL_UP", npc ? npc->nickname : clerk->m_nickname), part(0.5, 0.685),
            {.size = 20, .maxWidth = window->size().width * 0.9f, .z = 1});
    // The clerk already has the new level when the notice is built, so the old one is reckoned
    // back: level 5 shows 4 ▶ 5.
    addText(window, std::to_string(clerk->m_loveLevel - 1), part(0.44, 0.54), {.size = 14, .z = 1});
    addText(window, "▶", part(0.5, 0.54), {.size = 14, .z = 1});
    addText(window, std::to_string(clerk->m_loveLevel), part(0.56, 0.54),
            {.size = 14, .color = {26, 178, 6, 255}, .z = 1});

    // Asks for the skills that belong to the new level; with none, the loop below adds no rows.
    const auto skills =
        NpcWorkSkillDataManager::getInstance()->getSkillListByNpcIdAndLv(clerk->m_npcId, clerk->m_loveLevel);
    // A single skill stands at 0.427. With two, the first moves up to 0.445 and the second goes to
    // 0.391, which the loop sets after its first round.
    double height = skills.size() > 1 ? 0.445 : 0.427;
    for (const NpcWorkSkillData* skill : skills) {
        // Rich text allows two colours in one row, brown for the name and green for the gain. The
        // doubled percent sign prints one, so a value of 5 gives " [+5%]".
        auto* row = make<engine::RichText>();
        row->addText(skill->name, {.color = kBrown});
        row->addText(MakeStr(" [+%d%%]", skill->value), {.color = {26, 178, 6, 255}});
        row->setPosition(part(0.5, height).in(*window));
        window->add(row, 1);
        height = 0.391;
    }
}

// --- The shop

void PopupXmlOneButton::addExtension() {
    // One test chooses both the heading and the picture, so the two agree; any area other than the
    // shop gets the second pair.
    const bool shop = PlayerFloors::sharedData()->getM_mapArea() == CIsometricMap::kShop;
    addLine(textOf(shop ? "SCRIPT_SHOPDECO_EXTEND6" : "SCRIPT_SHOPDECO_EXTEND7"), 0.84, 13, kBrown);
    // The size is written from value3 and value4: 12 and 14 give "[ 12 x 14 ]".
    addLine(MakeStr("[ %d x %d ]", m_values.value3, m_values.value4), 0.38, 11, kBrown);
    addPicture(element("dummy"),
               shop ? "UI_Resources_Q/Image_Common/icon_expension2" : "UI_Resources_Q/Image_Common/icon_expension1",
               part(0.5, 0.5));
}

void PopupXmlOneButton::addBoxContents() {
    // The inner text is fetched first and filled into the outer one next to the number. The item's
    // name goes into the line below.
    addLine(textOf("LUCKYBOX_DECO_01", m_values.value, textOf("SCRIPT_STR_GOODS_1")), 0.84, 16, kBrown);
    addLine(textOf("LUCKYBOX_DECO_02", m_values.text), 0.61, 12, kBrown);
    addLine(textOf("LUCKYBOX_DECO_03"), 0.4, 8, {116, 93, 67, 255});
    addLine(textOf("LUCKYBOX_DECO_04"), 0.34, 8, {192, 0, 0, 255});
}

// The store's answer closes the notice. Should none come, the player is not locked in.
void PopupXmlOneButton::waitForStore() {
    constexpr float kPatience = 60;
    // The button has to exist before this is called. Without one there is nothing to hide, and no
    // timer is started.
    if (!m_ok) return;
    m_ok->setVisible(false);
    // After 60 seconds the button is back, and the player can close the notice himself. The
    // callback uses m_ok without a test because the check above has already passed.
    once(kPatience, {this, [this] { m_ok->setVisible(true); }}, "patience");
}
