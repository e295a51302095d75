// The whole game in the demo world, without a window: from the logo to the shop floor.
#pragma once

#include <algorithm>
#include <chrono>
#include <cmath>
#include <filesystem>
#include <thread>

#include "Patience.h"
#include "World.h"
#include "core/KivoUtilityScene.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Label.h"
#include "engine/Stage.h"
#include "entry/GameApplication.h"
#include "map/GameScene.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "network/KivoSendData.h"
#include "network/Request.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/notices/GameSceneNotice.h"
#include "server/Clock.h"
#include "server/DemoServer.h"
#include "state/KivoRuleData.h"
#include "state/RWSocialUserData.h"
#include "state/player/PlayerFloors.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Tags.h"
#include "ui/UIBasePopup.h"

extern "C" void Java_com_kivokivo_zunaEN_JNIGqtMgr_JNI_1removeKey(void* java, void* self);

class DemoGame : public Stage {
protected:
    // The player may begin as another one: see server/PlayerStates.h.
    explicit DemoGame(const std::filesystem::path& world = builtWorld(), const std::string& state = "")
        : server{{.world = world,
                  .state = state,
                  .texts = std::filesystem::current_path() / "texts/EN/UI_Resources_Q/Xml/StringDefineEN.xml",
                  .clock = engine::nowSeconds}} {
        engine::files::addSearchPath(std::filesystem::current_path() / "texts");
        engine::files::addSearchPath(builtWorld() / "package");
        GameSceneNotice::notAgainToday();
    }

    // Plays on until then, and while the network needs time; false when it takes too long.
    template <class Reached>
    bool until(Reached reached) {
        return waitUntil(reached, [this] { play(1); });
    }

    // The host signs him out, and his finger is still tapping.
    void signOut() {
        Java_com_kivokivo_zunaEN_JNIGqtMgr_JNI_1removeKey(nullptr, nullptr);
        engine::app().tap({320, 180});
        ASSERT_FALSE(GameScene::sInstance);
    }

    // So many frames. The server answers by the real clock: on a busy machine it would seem to keep silent.
    void play(int count) {
        constexpr int kFrame = 16;
        for (int i = 0, wait = 1; i < count; ++i) {
            frames(1);
            wait = KivoSendData::isOpen("") ? std::min(2 * wait, kFrame) : 1;
            if (wait > 1) std::this_thread::sleep_for(std::chrono::milliseconds(wait));
        }
    }

    // Plays until all that was asked so far is answered: requests go out one after another.
    bool answered() {
        bool done = false;
        Request last("rdate", Procedure::user);
        last.then({floor, [&] { done = true; }});
        last.send();
        return until([&] { return done; });
    }
    // Plays until nothing is out, with all that answers have asked for in turn.
    bool settled() {
        return answered() && until([] { return !KivoSendData::isOpen(""); });
    }
    // While a request is out, the floor takes no touch.
    bool isFree() {
        return answered() && until([this] { return !floor->isNetworkLocked(); });
    }

    // A new player chooses to be a guest, and the host confirms it.
    void logIn() {
        ASSERT_TRUE(until([] { return KivoUtility::getMenuScene() != nullptr; }));
        if (RWSocialUserData::GetSocialGuestID().empty())
            VXRManagerAndroid::getInstance()->setLoginStep(VXRManager::kGuestLogin);
    }

    // Starts the game and goes in.
    void enterShop() {
        GameApplication::getInstance()->start();
        goIn();
    }

    // From the logo or the title.
    void goIn() {
        logIn();
        reachFloor();
    }
    void reachFloor() {
        GameSceneNotice::notAgainToday();  // midnight may have passed since the game began
        const auto isAt = [](int state) {
            return [state] {
                const GameScene* floor = KivoUtility::getGameScenePtr();
                return floor && floor->getGameState() == state;
            };
        };
        ASSERT_TRUE(until(isAt(GameScene::kMapReady)));
        if (!m_meetsAnybody) keepOthersAway();
        ASSERT_TRUE(until([&] {
            const bool isPlaying = isAt(GameScene::kPlaying)();
            if (!isPlaying) engine::app().tap({320, 180});
            return isPlaying;
        }));
        ASSERT_TRUE(until([] { return KivoUtility::getGameScenePtr()->m_clerksCreated; }));
        const PlayerFloors& player = *PlayerFloors::sharedData();  // he goes nowhere before the upper floors have come
        const std::vector<int>& floors = player.openFloors;
        ASSERT_TRUE(until([&] { return floors.empty() || floors.back() == 0 || player.getLastFloorCallBack(); }));
        floor = KivoUtility::getGameScenePtr();
        const auto isDrawn = [this](int number) { return floor->getM_extraFloorDownCnt(number) <= 0; };
        ASSERT_TRUE(until([&] { return std::all_of(floors.begin(), floors.end(), isDrawn); }));
        floor->getGameUI()->removeFairySecretShop();  // it would come by chance, and get in the way of taps
        ASSERT_TRUE(answered());  // else time that a test lets fly by would count as time away
    }

    // Who comes by chance and wants something would take taps, and pay: those with riddles and favours, clerks who want
    // to be liked, the thief, the messenger, and the crow that litters. Whoever tests one of them sets his rule once the
    // floor is reached; a test of whatever may happen meets them all.
    static void keepOthersAway() {
        KivoRuleData& rules = *KivoRuleData::sharedData();
        rules.m_chance_accident = rules.m_intruder_rate = 0;
        rules.m_love_chance[1] = -1;
        rules.m_trashAtHome = {};
        rules.set_iDrag_Accident_Chance(0);
        rules.setconfuseFightRate(-1);
        GameScene* shop = KivoUtility::getGameScenePtr();
        const auto sendMessengerAway = [shop] {
            const GCharacterManager* people = shop->getM_charManager();
            if (!people || !people->isCreateGcharac(npcCritic)) return;
            for (const auto& one : people->getM_charInstance())
                if (one->getM_npcType() == npcCritic) shop->deletePlayer(one->getM_charIndex());
        };
        shop->every(1, {shop, sendMessengerAway}, "nobody else");
    }
    void meetAnybody() { m_meetsAnybody = true; }

    // --- The player's finger

    // What he can read, from back to front: nothing under a dialog, or scrolled out of its list.
    static std::vector<Label*> texts() {
        std::vector<Label*> found;
        if (Node* scene = engine::runningScene()) collectTexts(scene, found);
        return found;
    }
    // The first place where this is written, from above and from the left; null when he can't read it.
    static Label* read(const std::string& text) {
        const auto isBefore = [](const Label* a, const Label* b) {
            const Point left = a->worldBox().middle(), right = b->worldBox().middle();
            return std::abs(left.y - right.y) > 1 ? left.y > right.y : left.x < right.x;
        };
        Label* first = nullptr;
        for (Label* label : texts())
            if (label->text() == text && (!first || isBefore(label, first))) first = label;
        return first;
    }
    // Taps what he reads.
    void tap(const std::string& text) {
        const auto all = [] {
            std::string all;
            for (const Label* label : texts()) all += label->text() + " | ";
            return all;
        };
        ASSERT_TRUE(until([&] { return read(text); })) << text << " is not among: " << all();
        ASSERT_TRUE(press([&] { return read(text); })) << text << " has gone; there are: " << all();
    }
    void tap(const Node* node) {
        ASSERT_TRUE(node);
        const Ptr<Node> kept(const_cast<Node*>(node));
        // An answer may take it away: where it was, something else would be hit.
        press([&] { return node->isRunning() ? node : nullptr; });
    }

    // Taps there as soon as the floor takes taps.
    void tapAt(Point at) {
        until([] {
            const GameScene* shown = KivoUtility::getGameScenePtr();  // none in a fight
            return !shown || !shown->isNetworkLocked();
        });
        engine::app().tap(at);
    }

    // The game and its server go by the frames, so that a slow machine changes nothing. It is always the same Thursday
    // evening: a week, or a day, begins and ends otherwise.
    struct FrameClock {
        FrameClock() { engine::setClock(1798150500); }
        ~FrameClock() { engine::useSystemClock(); }
    } clock;
    DemoServer server;
    GameScene* floor = nullptr;

private:
    bool m_meetsAnybody = false;

    static void collectTexts(Node* node, std::vector<Label*>& found) {
        if (!node->isVisible()) return;
        if (dynamic_cast<UISwallowPopup*>(node)) found.clear();
        if (auto* label = dynamic_cast<Label*>(node); label && canBeTouched(*label)) found.push_back(label);
        node->drawingOrder();  // sorts what is not sorted yet
        for (const auto& child : node->children()) collectTexts(child, found);
    }
    static bool canBeTouched(const Node& node) {
        const Point middle = node.worldBox().middle();
        for (const Node* parent = node.parent(); parent; parent = parent->parent())
            if (!parent->letsTouchesIn(middle)) return false;
        return Rect({}, engine::app().windowSize()).contains(middle);
    }
    // Presses what `find` finds, as soon as it stands still and a finger reaches it; false when it has gone meanwhile.
    template <class Find>
    bool press(Find find) {
        constexpr int kSlide = 40;
        Ptr<Node> node;
        int still = 0, waited = 0;  // an answer may bring it anew, and it slides in again
        until([&] {
            auto* found = const_cast<Node*>(static_cast<const Node*>(find()));
            still = found == node.get() ? still + 1 : 0;
            node = found;
            GameScene* shown = KivoUtility::getGameScenePtr();  // none in a fight
            const bool blinks = ++waited > 5 * kSlide && found;
            return (still >= kSlide || blinks) &&
                   !(found && shown && (shown->isNetworkLocked() || isUnderBanner(*shown, *found)));
        });
        if (!node) return false;
        engine::app().tap(node->worldBox().middle());
        frames(40);
        return true;
    }
    // The banner comes with an answer, at any time, and takes the taps on what it covers.
    static bool isUnderBanner(const GameScene& shown, const Node& node) {
        const Point at = node.worldBox().middle();
        const Node* banner = shown.child(Tag::topNotice);
        return banner && std::ranges::any_of(banner->children(), [&](const auto& picture) {
                   return KivoUtility::PtInRectToSpace(picture.get(), at, true);
               });
    }
};
