/*
 * Shows the story of one place and a numbered list of its dungeons in a popup laid out by an XML
 * file. createControl() builds the elements by id, and the one called "bg" gets the texts from
 * addStory(). The close button and a touch on the left half of the window both end in
 * BackToGamePlay().
 */
#include "screens/dungeons/UIStageInfoLayer.h"

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "engine/Touch.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/tutorial/GuideTutorialManager.h"

// The place is kept by reference, so it must outlive the popup. m_stage is set before load(), as
// createControl() reads it.
UIStageInfoLayer::UIStageInfoLayer(const _StageMapData& stage) : m_stage(stage) {
    setSize(engine::app().windowSize());
    load("UI_Resources_brask/Xml/worldmap_new_info.xml");
}

void UIStageInfoLayer::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_close"):
            // During the battle zone lesson the button is not made at all.
            if (!GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kBattleZone))
                makeButton(r, {this, &UIStageInfoLayer::BackToGamePlay}, this);
            break;
        case hashStr("bg"): addStory(createSprite("bg")); break;
        case hashStr("title_bg"):
            addText(createSprite("title_bg"), m_stage.name, part(0.5, 0.5),
                    {.size = 15, .color = engine::kWhite, .maxWidth = 180});
            break;
        default: createSprite(r->id.c_str());
    }
}

void UIStageInfoLayer::addStory(Node* panel) {
    if (!panel) return;
    const float width = panel->size().width;
    const TextLook title{.size = 12, .color = {238, 217, 154, 255}};
    const TextLook story{.size = 12,
                         .color = engine::kWhite,
                         .box = {width * 0.9f, 0},
                         .alignX = engine::AlignX::left,
                         .anchor = {0, 0.5f}};
    std::string dungeons;
    int number = 0;
    for (const DungeonData* one : WorldMapDataManager::getInstance()->getDungeonDatas(
             m_stage.id, WorldMapDataManager::getInstance()->getDiffcultByStage(m_stage.id))) {
        // The break goes before each entry but the first, so two dungeons give "1. a\n2. b" with
        // no empty line at the end.
        if (number > 0) dungeons += "\n";
        dungeons += MakeStr("%d. %s", ++number, one->description);
    }
    addText(panel, textOf("WORLDMAP_STAGE_INFO_DESC_TITLE"), points(width / 2, 343.75), title);
    addText(panel, m_stage.description, points(19.5, 246.75), story);
    addText(panel, textOf("WORLDMAP_STAGE_INFO_DUNGEON_INFO_TITLE"), points(width / 2, 141.75), title);
    addText(panel, dungeons, points(19.5, 66.75), story);
}

void UIStageInfoLayer::onTouchEnded(Touch& touch) {
    UISwallowPopup::onTouchEnded(touch);
    // The layer is as large as the window: at a width of 640, x = 319 closes it and x = 320 does
    // not.
    if (touch.point.x < size().width / 2) BackToGamePlay();
}

static TourStop stop{"place of the world map", []() -> Node* {
                         // Looked up when the stop is opened, not when this static object is
                         // built.
                         const _StageMapData* stage = WorldMapDataManager::getInstance()->getStageMapDataByID(0);
                         return stage ? openPopup(new UIStageInfoLayer(*stage), {.z = Z::screen}) : nullptr;
                     }};
