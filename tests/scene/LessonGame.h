// The game with the mentor's lessons: a test does what she asks for, step by step.
#pragma once

#include "core/KivoUtilityScene.h"
#include "engine/Scene.h"
#include "engine/Widget.h"
#include "scene/DemoGame.h"
#include "screens/hud/UIMain.h"
#include "state/player/PlayerNotes.h"
#include "ui/tutorial/GuideTutorialManager.h"

class LessonGame : public DemoGame {
protected:
    using DemoGame::DemoGame;

    // What she says or points at now; null while she is silent.
    static GuideTutorial::StepObject* findStep(const Node* node) {
        for (const auto& child : node->children()) {
            if (auto* step = dynamic_cast<GuideTutorial::StepObject*>(child.get())) return step;
            if (auto* step = findStep(child)) return step;
        }
        return nullptr;
    }

    // Begins the lesson that comes after the player's progress. Answers the steps that were shown, "1 2 3 ".
    std::string follow(int progress, int lastStep) {
        const auto* tutorial = GuideTutorialManager::getInstance();
        PlayerNotes::sharedData()->setGuideTutorialStep(progress);
        server.player()->tutorial = progress;  // it gives presents only to learners
        KivoUtility::getUIMain()->initGuideTutorial();
        std::string steps;
        for (int step = 0; step != lastStep;) {
            Ptr<GuideTutorial::StepObject> shown;
            const auto comes = [&] {
                if (const Label* chest = read("Tap the screen to go on")) engine::app().tap(chest->worldBox().middle());
                return shown = findStep(engine::runningScene());
            };
            if (!until(comes)) return steps + "and then nothing";
            frames(200);  // some arrows take their time
            if (findStep(engine::runningScene()) != shown) continue;  // she had nothing to say
            step = tutorial->getStep();
            steps += std::to_string(step) + " ";
            for (const auto& child : shown->children()) {
                const bool isTouched = dynamic_cast<engine::Widget*>(child.get());
                EXPECT_TRUE(!isTouched || Rect(0, 0, 640, 360).contains(child->worldBox().middle())) << steps;
            }
            shown->onComplete();
        }
        return steps;
    }
};
