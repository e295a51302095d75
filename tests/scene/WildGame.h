// A game under the fingers of somebody who taps, drags and types whatever comes under them.
#pragma once

#include <cstdlib>
#include <typeinfo>
#include <vector>

#include "Chance.h"
#include "engine/Widget.h"
#include "map/KivoUtilityMap.h"
#include "map/farm/CFurnitureField.h"
#include "map/furniture/CFurnitureMng.h"
#include "scene/DemoGame.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/farm/UIFarm.h"
#include "screens/hud/UIMain.h"
#include "state/player/PlayerVisit.h"
#include "tests/ui/Shown.h"
#include "ui/LoadingLayer.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"
#include "scene/WayOut.h"

class WildGame : public DemoGame {
protected:
    explicit WildGame(const std::string& state) : DemoGame(builtWorld(), state) {}

    static bool isButton(const Node& node) {
        if (const auto* widget = dynamic_cast<const engine::Widget*>(&node)) return widget->takesTouches();
        return dynamic_cast<const KivoSpriteTouch*>(&node);
    }
    // What he can reach, from back to front.
    static void collect(Node& node, std::vector<Ptr<Node>>& buttons) {
        if (!node.isVisible()) return;
        if (dynamic_cast<UISwallowPopup*>(&node)) buttons.clear();
        const Point middle = node.worldBox().middle();
        if (isButton(node) && Rect({}, engine::app().windowSize()).contains(middle)) buttons.emplace_back(&node);
        node.drawingOrder();  // sorts what is not sorted yet
        for (size_t i = 0; i < node.childCount(); ++i) collect(*node.childAt(i), buttons);
    }
    static std::vector<Ptr<Node>> buttons() {
        std::vector<Ptr<Node>> found;
        if (Node* scene = engine::runningScene()) collect(*scene, found);
        return found;
    }

    Point anywhere() { return {static_cast<float>(chance.below(640)), static_cast<float>(chance.below(360))}; }

    void tapSomething() {
        const auto all = buttons();
        if (all.empty()) return engine::app().tap(anywhere());
        engine::app().tap(all[static_cast<size_t>(chance.below(static_cast<int>(all.size())))]->worldBox().middle());
    }

    void typeSomething() {
        constexpr const char* kWords[] = {"Zoe 7\n", "\b€🍞'\"%s%n{}", "\n", "7\n", "-1\n", "99999999999999999999\n",
                                          "a much longer word than anybody would ever want to read on a sign\n"};
        app().type(kWords[chance.below(static_cast<int>(std::size(kWords)))]);
    }

    // The machine is slow for a while, or busy for up to a minute; what he does meanwhile comes all at once.
    void stutter() {
        if (chance.one(2)) return frames(chance.below(50), 0.2f);
        for (int taps = chance.below(4); taps > 0; --taps) app().touchDown(anywhere()), app().touchUp();
        engine::advanceClock(chance.below(60));
        frames(1, 0.1f);
    }

    void act() {
        engine::App& app = engine::app();
        if (engine::EditBox::withKeyboard() && !chance.one(4)) typeSomething();
        switch (chance.below(24)) {
            case 0: app.pinch(anywhere(), chance.one(2) ? 0.8f : 1.25f); break;
            case 1: app.pressBack(); break;
            case 2: play(chance.below(300)); break;
            case 3: app.pause(), app.resume(); break;
            case 4:
            case 5:
            case 6: {
                app.touchDown(anywhere());
                for (int moves = chance.below(6); moves >= 0; --moves) {
                    play(1);
                    app.touchMove(anywhere());
                }
                play(1 + chance.below(60));  // some things want to be held
                app.touchUp();
                break;
            }
            case 7:
            case 8:
            case 9:
            case 10:
            case 11: app.tap(anywhere()); break;
            default: tapSomething(); break;
        }
        if (chance.one(20)) stutter();
        play(1 + chance.below(20));
    }

    void drag(Point from, Point to) {
        constexpr int kMoves = 8;
        app().touchDown(from);
        for (int i = 1; i <= kMoves; ++i) {
            play(1);
            app().touchMove(from + (to - from) * (static_cast<float>(i) / kMoves));
        }
        play(12);  // it doesn't fly on
        app().touchUp();
        play(10);
    }

    // Sows what the first lesson on the farm is about; false while it isn't shown.
    bool sowFirstField() {
        const Label* crop = read("120s");
        const auto* field = CFurnitureMng::sharedMng()->first<CFurnitureField>([](const auto&) { return true; });
        if (!crop || !field) return false;
        drag(crop->parent()->worldBox().middle(), KivoUtility::getRectInMap(field->getM_sprite(), 0, 0).middle());
        return true;
    }

    // Does what the mentor asks for; false while she is silent.
    bool follow() {
        constexpr float kWholeWindow = 640;
        if (const auto steps = ::shown<GuideTutorial::StepObject>(engine::runningScene()); !steps.empty()) {
            const Node* target = steps.back();  // she speaks, or an arrow points at something
            for (const auto& part : steps.back()->children())
                if (dynamic_cast<engine::Widget*>(part.get()) && part->size().width < kWholeWindow) target = part.get();
            app().tap(target->worldBox().middle());
            return true;
        }
        return GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kFarm) && findOnFloor<UIFarm>() &&
               sowFirstField();
    }

    bool isHome() const {
        const GameScene* shop = KivoUtility::getGameScenePtr();
        const GameSceneUI* hud = shop ? shop->getGameUI() : nullptr;
        return hud && shop->getGameState() == GameScene::kPlaying && UIBasePopup::popupCount == 0 && hud->getUIMain() &&
               hud->getUIMain()->isShown() && !isVisiting();
    }

    // By the keys that close things, and now and then by any other.
    void leaveAll() {
        constexpr int kPatience = 400;
        for (int i = 0; i < kPatience && !isHome(); ++i) {
            if (!KivoUtility::getGameScenePtr()) return goIn();
            until([] {  // the way to a friend takes real time
                const GameSceneUI* hud = KivoUtility::getGameSceneUI();
                return !hud || !hud->isLoading();
            });
            if (chance.one(2) && follow()) {  // a screen may lie over what she points at
                play(20);
                continue;
            }
            if (chance.one(4) || !tapWayOut()) chance.one(3) ? app().tap(anywhere()) : tapSomething();
            play(40);
        }
        ASSERT_TRUE(isHome()) << where();
    }
    static engine::App& app() { return engine::app(); }

    // For whoever has to find out why he is stuck there; PICTURE=FILE keeps what he sees, too.
    std::string where() const {
        if (const char* picture = std::getenv("PICTURE")) app().savePicture(picture);
        std::string text = "in ";
        if (const Node* popup = frontScreen()) text += typeid(*popup).name();
        if (!::shown<LoadingLayer>(engine::runningScene()).empty()) text += ", which waits for an answer";
        for (const Label* label : texts()) text += " | " + label->text();
        return text;
    }

    Chance chance;
};
