/*
 * Draws a bubble with something to collect, watches its button for a tap, and turns the server's
 * answer into coins and experience on the floor. The way through is onEnter's timer, collect,
 * askServer, then callBackCollecting from outside, and BackToGamePlay. Three members tie the steps
 * together: m_isTapped blocks a second request, m_request tells whether the first is still under
 * way, and m_isPaid keeps the timer from undoing a collection that was answered. Bubbles over
 * people have no piece of furniture, so they branch off early both when asking and when paying.
 */
#include "map/icons/CIconCollecting.h"

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/Press.h"
#include "core/cKivoIcon.h"
#include "data/InstanceManager.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/FloorCalls.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/CFurnitureSIS.h"
#include "map/furniture/FurnitureSelling.h"
#include "map/icons/CIconFunitureMakeMng.h"
#include "map/icons/CIconFurnitureSISMng.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "map/icons/CIconPlayZoneMng.h"
#include "map/people/BakingManager.h"
#include "map/people/SellingManager.h"
#include "state/player/PlayerVisit.h"
#include "ui/Buttons.h"
#include "ui/dialogs/Notices.h"
#include "ui/uiutil.h"

namespace {

using Type = eICON_COLLECTING_TYPE;
namespace act = engine::act;

// Each floor number adds 81 to the height, so a piece on floor 2 has its bubble and its rewards
// lifted by 162.
constexpr float kStoreyHeight = 81, kFillSeconds = 2;

// Only a shop in the shop looks at the amount: with gold 0 and some experience it gets the
// experience bubble, from gold 1 on the money bubble.
const char* layoutOf(Type type, int gold) {
    switch (type) {
        case Type::standSpecial: return "UI_Resources/collecting_goldbubble.xml";
        case Type::machine: return "UI_Resources/collecting_xp.xml";
        case Type::shopInShop:
            return gold >= 1 ? "UI_Resources/collecting_money.xml" : "UI_Resources/collecting_xp.xml";
        default: return "UI_Resources/collecting_money.xml";
    }
}

}  // namespace

// The layout is chosen once, from the gold known now. A later setRewards changes what drops, not
// the picture.
CIconCollecting::CIconCollecting(Type type, int gold, int exp, Furniture* piece)
    : m_type(type), m_gold(gold), m_exp(exp), m_piece(piece) {
    load(layoutOf(type, gold));
}

// There is no piece here, so updatePosition does nothing and the bubble has to be placed from
// outside. The item is stored ahead of load because addItemPicture reads it. The last argument is
// ignored.
CIconCollecting::CIconCollecting(GCharacter* character, int gold, int exp, int itemKind, int itemId, int)
    : m_type(Type::chain), m_gold(gold), m_exp(exp), m_itemKind(itemKind), m_itemId(itemId), m_character(character) {
    load("UI_Resources/collecting_chain_store.xml");
}

void CIconCollecting::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("img_ani"):
            if (SpriteResource* strip = r->toSpriteResource()) {
                constexpr int kFrames = 12;
                Sprite* shown = KivoUtility::createSpriteAnimation(strip->image, kFrames, 1, 0.1f, -1);
                if (!shown) break;
                shown->setScale(2 / 3.f);
                shown->setAnchor({0, 0});
                shown->setPosition(r->position);
                add(shown);
            }
            break;
        case hashStr("img_progress"):
            // Whether a layout has a ring decides later steps: without one, collect hides the
            // button while it waits and callBackCollecting pays at once.
            m_ring = uiutil::progressTimerWithResource(r);
            if (!m_ring) break;
            m_ring->setAnchor({0.5f, 0.5f});
            m_ring->setKind(engine::ProgressTimer::Kind::radial);
            add(m_ring, 1);
            break;
        case hashStr("img_back"):
        case hashStr("img_gold_bubble"):
        case hashStr("img_chin_bubble"):
            // The three ids play the same part, and m_touch keeps one button: a second one in the
            // same layout would take its place.
            m_touch = createSpriteButton(r->id.c_str());
            if (!m_touch) break;
            m_touch->setSoundOn(false);
            m_touch->setForceTouch();
            if (r->id == "img_back") m_touch->setOpacity(0);  // shows once it was tapped
            if (r->id == "img_chin_bubble") addItemPicture();
            break;
        default: break;
    }
}

// Needs m_touch, so createControl calls it only after its null check.
void CIconCollecting::addItemPicture() {
    // A squash and stretch of 0.55 seconds that ends at scale 1, so the button keeps its proper
    // size afterwards.
    m_touch->run(
        act::sequence({act::scaleTo(0.2f, 0.85f, 1.15f), act::scaleTo(0.2f, 1.1f, 0.9f), act::scaleTo(0.15f, 1)}));

    enum { kRecipe = 6, kSpecialRecipe = 7 };
    std::string folder = "/Icon_Resources/Recipe", file;
    // Kinds 7 and 6 look in their recipe tables; any other kind, the default -1 included, is
    // looked up as a material.
    if (m_itemKind == kSpecialRecipe) {
        if (const auto* row = SpecialRecipeDataManager::getInstance()->getItemById(m_itemId)) file = row->imageName;
    } else if (m_itemKind == kRecipe) {
        if (const auto* row = RecipeManager::getInstance()->getItemByID(m_itemId)) file = row->imageName;
    } else if (const auto* row = RecipeMtrlManager::getInstance()->getItemByID(m_itemId)) {
        folder = "/Icon_Resources/Rmtrl", file = row->image;
    }
    // An id that its table doesn't know leaves the name empty, and the bubble goes without a
    // picture.
    if (file.empty()) return;
    Node* picture = KivoUtility::createDownloadSprite(folder, file, {39.2f, 39.2f}, {0.5f, 0.5f});
    picture->setPosition(m_touch->size().width * 0.5f, m_touch->size().height * 0.53f);
    m_touch->add(picture);
    picture->run(act::forever(act::sequence({act::scaleTo(0.8f, 1.05f), act::scaleTo(0.8f, 0.95f)})));
}

// The button is polled rather than calling back, and the same timer notices when a request has
// ended without an answer.
void CIconCollecting::onEnter() {
    UIBase::onEnter();
    every(0, {this, [this] {
                  // All three conditions count: while the ring fills the request may have expired
                  // already, and m_isPaid then keeps the bubble from being tapped again.
                  if (m_isTapped && !m_isPaid && m_request.expired()) release();  // it was refused
                  if (!m_touch || !m_touch->isTapped()) return;
                  // With the friend list open a tap is dropped, and the button goes back to its
                  // unselected state.
                  if (InstanceManager::getInstance()->getItem("UIFriendList")) return m_touch->setUnselected();
                  if (m_touch->isSelected()) collect();
              }});
}

void CIconCollecting::updatePosition() {
    if (!m_piece || !m_piece->getM_sprite()) return;
    const float lift = kStoreyHeight * static_cast<float>(m_piece->getM_floor());
    setPosition(m_piece->getM_sprite()->position() + Point{-30, 125 + lift - engine::app().windowSize().height});
}

// Showing a bubble again doesn't wake its button while a request is out, since m_isTapped still
// stops the touch.
void CIconCollecting::setVisible(bool visible) {
    UIBase::setVisible(visible);
    if (m_touch) m_touch->setTouchStop(!visible || m_isTapped);
}

// --- Collecting

void CIconCollecting::collect() {
    // Made before askServer so that it is there while the request is sent. Only a weak hold on its
    // press is kept, and the timer in onEnter takes an expired one as a refusal.
    const Press::Handler press;
    // CollectingAll_start comes here too, so a bubble that was tapped already asks nothing twice.
    // When askServer says no, nothing has changed yet and nothing needs undoing.
    if (m_isTapped || !askServer()) return;
    m_request = press.press();
    constexpr int kSound = 30;
    playSound(kSound);
    m_isTapped = true;
    if (!m_touch) return;
    m_touch->setTouchStop(true);
    m_touch->setOpacity(255);
    if (!m_ring) m_touch->setVisible(false);
}

// Undoes what collect did to the button. The touch follows isVisible, so a bubble hidden in the
// meantime doesn't start taking taps.
void CIconCollecting::release() {
    m_isTapped = false;
    if (!m_touch) return;
    m_touch->setUnselected();
    m_touch->setTouchStop(!isVisible());
    m_touch->setVisible(true);
    if (m_ring) m_touch->setOpacity(0);
}

// The result decides whether collect marks the bubble as tapped. People are dealt with first, as
// the checks after them need a piece.
bool CIconCollecting::askServer() {
    const GameScene* floor = KivoUtility::getGameScenePtr();
    if (!floor || isVisiting()) return false;
    if (m_type == Type::chain) {
        // Indexes count from 1 here: 0 stands for no character or no rider, and nothing is sent.
        const int rider = m_character ? m_character->getChainIndex() : 0;
        if (rider > 0) server::takeFromRider(rider);
        return rider > 0;
    }
    if (!m_piece) return false;
    // Except for a shop in the shop, pieces are collected only on the floor in focus. With floor 1
    // in focus, a stand on floor 0 is left as it is, even when everything is collected at once.
    if (m_type != Type::shopInShop && m_piece->getM_floor() != CIsometricMap::sharedMap()->m_focusedFloor) return false;

    switch (m_type) {
        case Type::stand:
        case Type::standSpecial:
            SellingManager::getInstance()->collect_processStand(dynamic_cast<FurnitureSelling*>(m_piece.get()));
            return true;
        case Type::dessert:
        case Type::dessertSpecial:
            SellingManager::getInstance()->collect_processDessert(dynamic_cast<FurnitureSelling*>(m_piece.get()));
            return true;
        case Type::machine: return askForMachine();
        case Type::shopInShop: {
            const auto* shop = dynamic_cast<CFurnitureSIS*>(m_piece.get());
            if (shop) server::takeFromShopInShop(*shop);
            return shop;
        }
        case Type::playZone: {
            const auto* zone = dynamic_cast<CFurniturePlayZone*>(m_piece.get());
            if (zone) server::takeFromPlayZone(*zone);
            return zone;
        }
        default: return false;
    }
}

// Its goods go to a stand, which has to have room for all of them.
bool CIconCollecting::askForMachine() {
    auto* machine = dynamic_cast<FurnitureSelling*>(m_piece.get());
    if (!machine) return false;
    const RecipeData* recipe = RecipeManager::getInstance()->getItemByID(machine->recipeId());
    const auto* work = BakingManager::getInstance();
    // A recipe that isn't found is passed on as kind -1.
    const int stand = work->getStandKindByRecipeKind(recipe ? recipe->kind : -1);
    // Asked twice to pick the right notice: with 0 for whether there is a stand at all, then with
    // the machine's own count for whether the goods fit.
    if (!work->haveEmptyStandFurniture(stand, 0)) {
        tell(textOf("STR_POPUP_ONE_TEXT_NO_EMPTY_STAND"));
        return false;
    }
    if (!work->haveEmptyStandFurniture(stand, machine->getMakeCntForDB())) {
        tell(textOf("STR_POPUP_ONE_TEXT_NO_EMPTY_STAND_CAPA"));
        return false;
    }
    SellingManager::getInstance()->collect_processBaking(machine);
    return true;
}

// m_isPaid is set first, so the timer can't release the bubble during the two seconds of the ring.
// Special stands and people skip the ring even if their layout has one.
void CIconCollecting::callBackCollecting() {
    m_isPaid = true;
    if (m_type == Type::standSpecial || m_type == Type::chain || !m_ring) return BackToGamePlay();
    m_ring->run(act::sequence({act::gauge(kFillSeconds, 0, 100), act::call({this, &CIconCollecting::BackToGamePlay})}));
}

void CIconCollecting::BackToGamePlay() {
    const Ptr<CIconCollecting> held = this;  // its managers let go of it
    if (m_type == Type::chain) return payChain();
    // The members are weak, so the piece is held for the rest of the call. Without it or its
    // sprite there is no place for the rewards, and none drop.
    const Ptr<Furniture> piece = m_piece.get();
    if (!piece || !piece->getM_sprite()) return;
    const Point at =
        piece->getM_sprite()->position() + Point{0, kStoreyHeight * static_cast<float>(piece->getM_floor())};

    // The piece removes the bubble.
    if (auto* selling = dynamic_cast<FurnitureSelling*>(piece.get())) {
        if (m_type == Type::standSpecial) selling->completeCollecting();
        selling->completeCollectingProgress(this);
    } else if (auto* shop = dynamic_cast<CFurnitureSIS*>(piece.get())) {
        shop->completeCollectingProgress(this);
    } else if (auto* zone = dynamic_cast<CFurniturePlayZone*>(piece.get())) {
        zone->completeCollectingProgress(this);
    }
    // The bubble doesn't note which manager it belongs to, so each of the four is asked to let go
    // of it.
    CIconFurnitureStandMng::sharedMng()->removeIconFurnitureStand(this);
    CIconFunitureMakeMng::sharedMng()->removeIconCollecting(this);
    CIconFurnitureSISMng::sharedMng()->removeIconFurnitureSis(this);
    CIconPlayZoneMng::sharedMng()->removeIconCollectPlayZone(this);

    GameScene* floor = KivoUtility::getGameScenePtr();
    auto* effects = EffectManager::sharedMng();
    const bool special = m_type == Type::standSpecial || m_type == Type::dessertSpecial;
    // Gold and experience are set apart so that they don't cover each other. For a stand on floor
    // 1, gold drops at the sprite plus (0, 151) and experience at the sprite plus (-6, 81).
    const Point goldAt = at + (m_type == Type::stand ? Point{0, 70} : Point{6, 0});
    if (m_gold > 0) effects->drop(floor, special ? EffectKind::specialGold : EffectKind::gold, m_gold, goldAt);
    if (m_exp > 0) effects->drop(floor, special ? EffectKind::specialExp : EffectKind::exp, m_exp, at + Point{-6, 0});
}

// Relies on BackToGamePlay holding the bubble, since the character manager drops it before the
// amounts are read.
void CIconCollecting::payChain() {
    const Ptr<GCharacter> character = m_character.get();
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!character || !floor) return;
    constexpr int kThanks = 49;
    // The old balloon goes before the thanks are put up; the other way round, this would take the
    // new one away.
    character->removeStateBalloon();
    floor->AddStateBalloonWithKind(kThanks, character, true, -1, false, 0, -1);
    if (auto* people = floor->getM_charManager()) people->deleteIconCollectChain(this);
    const Point at = character->getM_kivoCharacter()->position();
    auto* effects = EffectManager::sharedMng();
    if (m_gold > 0) effects->addEffectActionGold(floor, m_gold, at + Point{6, 0});
    if (m_exp > 0) effects->addEffectActionExp(floor, m_exp, at + Point{-6, 0});
    removeFromParent();
}
