// At the last level of its grade a pet can grow into its next form.
#include "commands/farm/KivoSendDataPet.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "engine/Widget.h"
#include "map/GameScene.h"
#include "screens/dialogs/Offers.h"
#include "screens/farm/UIPetManagement.h"
#include "screens/hud/GameSceneUI.h"
#include "state/Cost.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/PetDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr Color kDark{50, 30, 14, 255}, kBrown{75, 55, 38, 255}, kLacks{173, 42, 25, 255};

PetDataManager& pets() { return *PetDataManager::getInstance(); }

int owned(int type, int item) { return InventoryItemDataManager::getInstance()->getItemTotalCount(type, item); }

// The first material of which there is too little; null when all are there.
const PetUpgradeItemInfo* missingFor(const PetUpgradeData& step) {
    // An entry with a count of 0 or less asks for nothing and is never missing; addMaterial gives
    // it no box either.
    return firstOf(step.materials, [](const PetUpgradeItemInfo& one) {
        return one.count > 0 && owned(one.type, one.itemId) < one.count;
    });
}

}  // namespace

// Builds the page from the step that belongs to the present grade; without one it stays empty. The
// parts are made before the texts and pictures that hang on them, because element() must find
// them.
void UIPetManagement::createGradeUpLayer() {
    const UserPetData* shown = pet();
    const PetUpgradeData* step = shown ? pets().getPetUpgradeData(shown->grade) : nullptr;
    if (!step) return;
    Sprite* box = onPage("box_evolution");
    // A pet that cannot grow further gets the box and a notice, and none of the materials or the
    // button.
    if (!pets().canRankUp(shown->grade, shown->kind)) {
        addText(m_page, textOf("CANT_EVOLUTION"), points(451.75, 167),
                {.size = 16, .color = kDark, .box = {250, 0}, .z = 1});
        return;
    }
    addText(box, KivoUtility::getPriceString(step->upgradeGold), points(199, 62),
            {.color = kDark, .anchor = {0, 0.5f}});
    for (const char* id : {"skill_box", "line_dot", "icon_gold", "next_arrow"}) onPage(id);
    addForm("prevGrade", shown->grade);
    // The next form is simply one grade higher: a pet of grade 3 shows 3 and 4, and the skill
    // picture is that of 4.
    addForm("nextGrade", shown->grade + 1);
    Node* skill = element("skill_box");
    if (Sprite* picture = addPicture(
            skill, MakeStr("UI_Resources_brask/Image_Dragon/Dragon_skill_%d", shown->grade + 1), part(0.5, 0.5)))
        picture->setScale(0.35f);
    addText(skill, pets().getNextRankSkillName(), part(0.5, -0.25), {.size = 10, .color = kDark, .maxWidth = 84});
    for (int i = 0; i < static_cast<int>(step->materials.size()); ++i) addMaterial(i);
    // Only the first lacking material in the list's order is named, even if several are short.
    // Once that one is gathered, the next takes its place when the page is built again.
    const PetUpgradeItemInfo* lacking = missingFor(*step);
    if (const RecipeMtrlData* missing =
            lacking ? RecipeMtrlManager::getInstance()->getItemByID(lacking->itemId) : nullptr) {
        const DungeonData* place = RecipeMtrlManager::getInstance()->getDropDungeon(missing->mtrlNum);
        addText(
            m_page, textOf("MATERIAL_MISSING", missing->name, place ? place->name : ""), points(324, 76),
            {.size = 9, .color = kLacks, .box = {158, 0}, .alignX = engine::AlignX::left, .anchor = {0, 0.5f}, .z = 1});
    }

    onPage("btn_upgrade", "GOLD_EVOLUTION", [this] { onBtnUpgrade(); });
    // The button only looks off. It can still be tapped, and onBtnUpgrade then tells about the
    // level or offers gold.
    if (auto* button = element<cUIButton>("btn_upgrade")) button->setLooksOff(!checkCanUpgrade());
}

// Needs a selected pet, which createGradeUpLayer has checked. The frame is made only when the
// monster's row is found, so a form without data leaves no empty frame.
void UIPetManagement::addForm(const char* id, int grade) {
    const PetBasicData* looks = pets().getPetBasicDataByGrade(grade, pet()->kind);
    const MonsterData* row = looks ? MonsterDataManager::getInstance()->getItemByID(looks->monster) : nullptr;
    Sprite* frame = row ? onPage(id) : nullptr;
    if (!frame) return;
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Monster", row->thumb, {61.5f, 61}, {0.5f, 0.5f}), frame,
        part(0.5, 0.5));
    if (Sprite* badge = addPicture(frame, MakeStr("UI_Resources_Q/Image_Manage/grade_%d", grade), part(0.2, 0.85)))
        badge->setScale(0.6f);
}

// A tap tells where it is found, and leads there.
void UIPetManagement::addMaterial(int place) {
    // Called only for a pet with an upgrade step and for a place within its materials. Places
    // start at 0 and boxes at 1, so place 0 goes into item_box_1.
    const PetUpgradeItemInfo& needed = pets().getPetUpgradeData(pet()->grade)->materials[static_cast<size_t>(place)];
    const RecipeMtrlData* material = RecipeMtrlManager::getInstance()->getItemByID(needed.itemId);
    const std::string id = MakeStr("item_box_%d", place + 1);
    if (needed.count <= 0 || !material) return;
    // The hint is looked up by name at the tap, because it is made further down, after the button.
    // A second tap on the same box hides it again.
    onPage(id.c_str(), "", [this, id] {
        Node* box = element(id);
        Node* way = box ? box->child("way") : nullptr;
        if (way && way->isVisible()) return way->setVisible(false);
        showFor(way);
    });
    Node* box = element(id);
    if (!box) return;
    const Size size{box->size().width * 0.85f, box->size().height * 0.85f};
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", material->image, size, {0.5f, 0.5f}), box,
        part(0.5, 0.5));
    addText(box, MakeStr("%d/%d", owned(0, needed.itemId), needed.count), part(0.95, 0.1),
            {.size = 9,
             .color = owned(0, needed.itemId) < needed.count ? kLacks : kDark,
             .outline = 1,
             .outlineColor = engine::kWhite,
             .anchor = {1, 0.5f},
             .z = 1});

    Sprite* way = addPicture(box, "UI_Resources_Q/Image_bear/icon_shortcut3", part(0.5, 0.8), {0.5f, 0}, 5);
    if (!way) return;
    way->setName("way");
    way->setVisible(false);
    // Earlier boxes lie higher, so that an open hint is not covered by the boxes after it: with
    // three materials they get 5, 4 and 3.
    box->setZ(2 + static_cast<int>(pets().getPetUpgradeData(pet()->grade)->materials.size()) - place);
    constexpr Color kDifficulties[] = {{17, 107, 5, 255}, {173, 98, 0, 255}, {173, 42, 25, 255}};
    const DungeonData* dungeon = RecipeMtrlManager::getInstance()->getDropDungeon(material->mtrlNum);
    const int difficulty = RecipeMtrlManager::getInstance()->getDropDungeonDifficulty(material->mtrlNum);
    // Difficulties start at 1, so 1 takes the first colour. Where no colour is found, the line
    // below falls back to brown.
    const Color* color = at(kDifficulties, difficulty - 1);
    const auto line = [way](const std::string& text, double y, float size, Color ink) {
        addText(way, text, halved(19, y), {.size = size, .color = ink, .maxWidth = 96, .anchor = {0, 0.5f}});
    };
    line(material->name, 78.5, 10.5f, kBrown);
    line(RecipeMtrlManager::getDifficultyString(difficulty), 54, 10.5f, color ? *color : kBrown);
    // A material that no dungeon drops leaves this line blank.
    line(dungeon ? DungeonDataManager::getInstance()->getDropStageName(*dungeon, true) : "", 29.5, 8, kBrown);
    engine::Button* go =
        put(KivoUtility::buttonWithFile("UI_Resources_Q/Image_Common/arrow_right4"), way, part(0.88, 0.75));
    if (go)
        go->onClick({this, [this, dungeon] {
                         // The screen closes before the hud moves to the stage. With no dungeon
                         // known, the tap just closes the screen.
                         GameSceneUI* hud = KivoUtility::getGameSceneUI();
                         BackToGamePlay();
                         if (hud && dungeon) hud->WorldMapToStatge(dungeon);
                     }});
}

// Answers without telling the player anything: the last level of the grade, all materials and the
// gold are needed together. The page uses it for the button's look, and onBtnUpgrade as the last
// gate before the request.
bool UIPetManagement::checkCanUpgrade() const {
    const UserPetData* shown = pet();
    const PetUpgradeData* step = shown ? pets().getPetUpgradeData(shown->grade) : nullptr;
    if (!step || shown->level < pets().getMaxLevelByGrade(shown->grade)) return false;
    return !missingFor(*step) && Cost{Currency::gold, step->upgradeGold}.canPay();
}

void UIPetManagement::onBtnUpgrade() {
    const UserPetData* shown = pet();
    const PetUpgradeData* step = shown ? pets().getPetUpgradeData(shown->grade) : nullptr;
    if (!step) return;
    const int last = pets().getMaxLevelByGrade(shown->grade);
    // If the grade ends at level 20, a pet at 19 is told that it needs 20, and one at 20 goes on
    // to the price.
    if (shown->level < last) return tell(textOf("NEED_LEVEL_TO_EVOLUTION", last));
    const Cost price{Currency::gold, step->upgradeGold};
    if (!price.canPay()) return offerMoney(price.currency, {this, [this] { BackToGamePlay(); }});
    // Lacking materials stop the tap here without a message, as the page already names the first
    // of them. The pet does not change yet; the news PetGrownUp refreshes the screen and opens the
    // popup.
    if (checkCanUpgrade()) KivoSendDataPet::callPetRankUp(shown->localIndex);
}
