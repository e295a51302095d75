/*
 * Decides which play zones carry an icon, and turns taps, news and the server's answers into
 * changes of those icons. initCareState makes icons from the training requests. On a visit, a
 * finished gauge sends a care command, and callBackCare takes its answer; in the player's own shop
 * a tapped profile asks for the reward, and callBackReward removes the entry and the icon. m_icons
 * holds what is on screen, m_entries the thanks still waiting, and m_showsProfiles a choice that
 * stays until it is changed or forget resets it.
 */
#include "screens/friends/CareManager.h"

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "map/CIsometricMap.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "commands/friends/KivoSendDataCare.h"
#include "state/RWSocialUserData.h"
#include "map/GameScene.h"
#include "core/KivoUtilityScene.h"
#include "map/effects/EffectManager.h"
#include "map/effects/Sparks.h"
#include "screens/staff/PopupAlbaState.h"
#include "state/friends/cFriendManager.h"
#include "state/items/TrainingInven.h"
#include "state/player/PlayerGuests.h"
#include "state/player/PlayerVisit.h"
#include "ui/MadeInCode.h"
#include "ui/dialogs/Notices.h"
#include "ui/Popups.h"

namespace {

using State = eICON_CARE_STATE;

std::vector<CFurniturePlayZone*> playZones() {
    return CFurnitureMng::sharedMng()->all<CFurniturePlayZone>([](const auto& one) { return one.isMainFurniture(); });
}

void drop(const Furniture& piece, const CareGain& gain) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    const Node* sprite = piece.getM_sprite();
    if (!floor || !sprite) return;
    const Point at{sprite->position().x + 6, sprite->position().y};
    if (gain.kind == CareGain::kGold) EffectManager::sharedMng()->addEffectActionGold(floor, gain.value, at);
    // A material below 1 is passed on as 1.
    if (gain.kind == CareGain::kMaterial)
        EffectManager::sharedMng()->addEffectActionMakeMtrl(floor, std::max(1, gain.material), at);
}

}  // namespace

CareManager::CareManager() {
    news::hear<HelpOffered>(
        [](const HelpOffered& offered) { getInstance()->helpOffered(offered.furniture, offered.isTaken); });
    // showCareFunc skips a zone that has an icon, so the old icons must go first, or they would
    // keep showing the former state.
    news::hear<HelpChanged>([](const HelpChanged&) {
        getInstance()->removeAllCareIcon();
        getInstance()->initCareState();
    });
}

void CareManager::forget() {
    removeAllCareIcon();
    m_entries.clear();
    m_showsProfiles = true;
}

// --- The icons

void CareManager::initCareState() {
    for (CFurniturePlayZone* zone : playZones()) showCareFunc(*zone);
    // Comes after the loop, so that new icons too obey the focused floor and the choice about
    // profiles.
    showIcons(true);
}

void CareManager::showCareFunc(CFurniturePlayZone& zone) {
    // This check lets initCareState run again and again without doubling icons.
    if (getCareIconWithFurnitureId(zone.getM_objectID())) return;
    TrainingInven& help = *TrainingInven::getInstance();
    const bool isVisited = isVisiting();
    // Requests are found by the key for the database, icons by the object id; the two must not be
    // mixed up.
    const auto* request = isVisited ? help.getNotCompleteFriendReceiveRequest(zone.getKeyForDB())
                                    : help.getNotCompleteReceiveRequest(zone.getKeyForDB());
    if (request) {
        // A request in any other state leaves the zone without an icon: the offer to help below
        // needs a visit and no open request at all.
        if (request->state == TrainingRequest::kRequested) addCareIcon(zone, State::request, request->workerNo);
        if (request->state == TrainingRequest::kWorking) addCareIcon(zone, State::profile, request->workerNo);
    } else if (isVisited && help.canAlba && zone.IsCanAlba() && PlayerGuests::sharedData()->getAlbaCount() > 0) {
        addCareIcon(zone, State::wait, RWSocialUserData::ownMember());
    }
}

void CareManager::addCareIcon(Furniture& piece, State state, int64_t member) {
    auto icon = make<CIconCare>();
    icon->setIconSpriteWithType(state, piece.getKind(), &piece, member);
    m_icons.emplace_back(icon);
}

void CareManager::removeAllCareIcon() {
    // An icon can outlive its place in the list, as it does in callBackReward, so its sprite is
    // cleared here and not left to the destructor.
    for (const auto& icon : m_icons) icon->ClearSprite();
    m_icons.clear();
}

void CareManager::removeCareIcon(const CIconCare* icon) {
    std::erase_if(m_icons, [icon](const auto& one) {
        if (one.get() == icon) one->ClearSprite();
        return one.get() == icon;
    });
}

void CareManager::removeCareIconWithState(State state) {
    std::erase_if(m_icons, [state](const auto& one) {
        if (one->state() == state) one->ClearSprite();
        return one->state() == state;
    });
}

CIconCare* CareManager::getCareIconAtIndex(int index) const { return at(m_icons, index); }

CIconCare* CareManager::getCareIconWithFurnitureId(int furniture) const {
    return firstOf(m_icons, [=](const CIconCare& one) {
        return one.m_furniture && one.m_furniture->getM_objectID() == furniture;
    });
}

void CareManager::setShowAllCareIconByFloor(int floor) {
    for (const auto& icon : m_icons) {
        // An icon whose furniture is gone counts as being on whichever floor is asked for. For
        // floor 1, an icon on floor 2 is hidden, and one on floor 1 shows unless it is a profile
        // and profiles are switched off.
        const bool isHere = !icon->m_furniture || icon->m_furniture->getM_floor() == floor;
        icon->setShow(isHere && (m_showsProfiles || icon->state() != State::profile));
    }
}

void CareManager::showIcons(bool visible) {
    constexpr int kNowhere = -100;
    // Hiding uses the same filter with a floor of -100, so m_showsProfiles stays as it was and a
    // later call with true brings back the right icons.
    setShowAllCareIconByFloor(visible ? CIsometricMap::sharedMap()->m_focusedFloor : kNowhere);
}

void CareManager::setVisibleProfileBalloon(bool visible) {
    m_showsProfiles = visible;
    showIcons(true);
}

void CareManager::showProfiles(bool show, Node* on, Node* off) {
    // Must be worked out before setVisibleProfileBalloon stores show; afterwards the two would be
    // equal and the caption would never appear.
    const bool isNew = show != m_showsProfiles;
    setVisibleProfileBalloon(show);
    if (on) on->setVisible(!show);
    if (off) off->setVisible(show);
    // The caption hangs on the button that has just become visible: with show true, that is off.
    Node* button = show ? off : on;
    if (!button || !isNew) return;
    namespace act = engine::act;
    const bool isAnybody = firstOf(m_icons, [](const CIconCare& one) { return one.state() == State::profile; });
    addText(button, textOf(!isAnybody ? "HELPERS_NONE" : show ? "HELPERS_SHOWN" : "HELPERS_HIDDEN"), part(0.5, 1.15),
            {.size = 11, .color = engine::kWhite, .outline = 1, .z = 1})
        ->run(act::sequence({act::delay(3), act::removeSelf()}));
}

// --- The player's finger

bool CareManager::onTouchCareIcon(CIconCare* icon) {
    constexpr int kSound = 30;
    Furniture* piece = icon->m_furniture;
    const bool isOwn = icon->member() == RWSocialUserData::ownMember();
    // On a visit the tap ends here whatever the icon's state, so the rest of the method is for the
    // player's own shop.
    if (isVisiting()) {
        if (icon->state() == State::wait) {
            playSound(kSound);
            icon->chagneIconSpriteWithState(State::help);
        } else if (icon->state() == State::request && isOwn) {
            tell(textOf("POPUP_ALBA_NOT_ACCEPT_YET"));
        } else if (!isOwn) {
            icon->getFriendProfile();
        }
        return true;
    }
    if (auto* zone = dynamic_cast<CFurniturePlayZone*>(piece); zone && icon->state() == State::request) {
        // A second tap finds the popup on the floor and opens no other, yet still counts as
        // handled.
        if (!findOnFloor<PopupAlbaState>()) openPopup(new PopupAlbaState(zone), {.tag = Tag::playZone});
        return true;
    }
    // A profile leads to a reward if its member is among the entries from setCareData. Without a
    // match the method returns false and the icon stays as it is.
    const auto* entry = firstOf(m_entries, [icon](const CareData& one) { return one.member == icon->member(); });
    if (!piece || !entry || icon->state() != State::profile) return false;
    // Out of sight while the answer is awaited, but still in m_icons, where callBackReward looks
    // for it.
    icon->setShow(false);
    KivoSendDataCare::callRewardCare(entry->id, KivoSendDataCare::kPiece, piece->getM_objectID(), entry->index);
    return true;
}

void CareManager::onCompleteCareIconProgress(CIconCare* icon) {
    const Furniture* piece = icon->m_furniture;
    // Only a gauge that has run on a visit, over furniture that still exists, may send the
    // command.
    if (!isVisiting() || icon->state() != State::gauging || !piece) return;
    KivoSendDataCare::callSaveCare(
        piece->getKind() == kindStorage ? KivoSendDataCare::kStorage : KivoSendDataCare::kPiece,
        piece->getM_objectID());
}

// --- What the server says

void CareManager::setCareData(std::vector<CareData> entries) {
    // The entries are replaced as a whole, while initCareState merely adds the icons that are
    // lacking.
    m_entries = std::move(entries);
    initCareState();
}

void CareManager::callBackCare(int furniture, const CareGain& gain) {
    // The host can't be cared for again, so the remaining offers in the wait state are removed
    // below, even if no icon is found for this furniture.
    if (tFriendInfo* host = cFriendManager::getInstance()->host())
        host->bCanCare = false;
    // Taken as a Ptr before the removal, so that the icon is still alive below even if it was one
    // of those in the wait state.
    const Ptr<CIconCare> icon = getCareIconWithFurnitureId(furniture);
    removeCareIconWithState(State::wait);
    if (!icon || !icon->m_furniture) return;
    icon->chagneIconSpriteWithState(State::profile);
    drop(*icon->m_furniture, gain);
}

void CareManager::callBackReward(int care, int furniture, int place, const CareGain& gain) {
    if (care < 1 || furniture < 1) return;
    // Both numbers have to match. With entries of id 7 at index 0 and id 7 at index 1, an answer
    // for care 7 and place 1 removes the second and leaves the first.
    std::erase_if(m_entries, [=](const CareData& one) { return one.id == care && one.index == place; });
    // The Ptr keeps the icon alive after removeCareIcon has dropped it from the list, as its
    // furniture is read once more for the effect.
    const Ptr<CIconCare> icon = getCareIconWithFurnitureId(furniture);
    if (!icon) return;
    removeCareIcon(icon);
    if (icon->m_furniture) drop(*icon->m_furniture, gain);
}

// The player has offered a part-timer, or another one was there before.
void CareManager::helpOffered(int key, bool isTaken) {
    // The offers go in both cases; a request icon follows only if the help was taken.
    removeCareIconWithState(State::wait);
    if (!isTaken) return;
    for (CFurniturePlayZone* zone : playZones()) {
        // The key is the one for the database, so the zones are searched here and
        // getCareIconWithFurnitureId would not do.
        if (zone->getKeyForDB() != key) continue;
        addCareIcon(*zone, State::request, RWSocialUserData::ownMember());
        showSparks(*zone);
    }
}
