/*
 * Leads the game through its start scenes and then through the chosen screens, one small step per
 * frame. update() first counts m_scene through tour::kStart, then m_stop through the stops, while
 * m_screen holds the screen now open; m_waited is the time spent in the present step. A failure is
 * logged and counted, and the tour goes on to the next. At the end the game closes or
 * ScriptedPlayer takes over.
 */
#include "scene/Tour.h"

#include <algorithm>
#include <fstream>
#include <vector>

#include "core/KivoUtilityScene.h"
#include "engine/App.h"
#include "engine/Log.h"
#include "engine/Scene.h"
#include "engine/Scheduler.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/characters/GCharacterManager.h"
#include "network/KivoSendData.h"
#include "scene/FaintTexts.h"
#include "scene/ScriptedPlayer.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/hud/UIMain.h"
#include "screens/notices/GameSceneNotice.h"
#include "state/player/PlayerFloors.h"
#include "ui/TourStop.h"
#include "ui/UIBasePopup.h"

namespace {

constexpr float kPatience = 60;  // seconds for a scene to come
constexpr float kTapEvery = 1;   // seconds; some scenes wait for a tap

std::vector<TourStop*>& allStops() {
    // Made at its first use: the stops of other source files are constructed in no fixed order
    // before the program starts, and an ordinary global list might not exist yet.
    static auto* stops = new std::vector<TourStop*>;
    return *stops;
}

std::string oneLine(std::string words) {
    std::ranges::replace(words, '\n', ' ');
    return words;
}

class Tour : public Ref {
public:
    explicit Tour(const tour::Settings& settings) : m_settings(settings) {
        if (!settings.screens) return;
        for (TourStop* stop : allStops())
            if (isWanted(stop->name)) m_stops.push_back(stop);
        // The order of registration depends on how the program was linked; sorting makes each tour
        // run alike.
        std::sort(m_stops.begin(), m_stops.end(),
                  [](const TourStop* a, const TourStop* b) { return a->name < b->name; });
        // A filter that fits neither a stop nor a start scene would give a tour without pictures,
        // so it counts as a failure and ends the game.
        if (!m_stops.empty() || std::ranges::any_of(tour::kStart, [this](auto& s) { return isWanted(s.name); })) return;
        fail("no screen", "has \"" + settings.names + "\" in its name");
        engine::app().end();
    }

    int failures() const { return m_failures; }

    void update(float seconds) {
        m_waited += seconds;
        if (m_scene < std::size(tour::kStart)) return waitForScene(tour::kStart[m_scene]);
        if (m_screen) return lookAt(*m_stops[m_stop]);
        // Asked only before the first screen, and for 60 seconds at most.
        const bool isComing = m_stop == 0 && KivoSendData::isOpen("");  // what the shop has asked for at its start
        if (isComing && m_waited < kPatience) return;
        if (m_stop < m_stops.size()) return open(*m_stops[m_stop]);
        engine::scheduler().stopEveryFrame(this);
        m_settings.screens ? engine::app().end() : ScriptedPlayer::start();
    }

private:
    void waitForScene(const tour::StartScene& next) {
        const Scene* scene = engine::runningScene();
        const Node* layer = scene ? scene->child(next.tag) : nullptr;
        // The loading screen and the shop floor have the same layer tag, 101. The floor counts as
        // here only when the child that covers it has gone.
        const bool here = layer && (next.cover == Node::kNoTag || !layer->child(next.cover));
        // Until the scene comes, m_waited measures patience; from its coming on, the time to its
        // picture.
        if (here && !m_here) m_waited = 0;
        auto* asked = engine::EditBox::withKeyboard();  // who is new is asked for his name
        // Typed only into an empty field, else the name would be added again in every frame.
        if (asked && !here && asked->text().empty()) asked->typed("Robin\n");
        m_here = here;
        if (here && m_waited >= next.seconds && !(isWanted(next.name) && waitsForGuests())) {
            savePicture(next.name);
            nextScene();
        } else if (!here && m_waited > kPatience) {
            fail(next.name, "did not come");
            nextScene();
        } else if (!here && m_waited - m_tapped >= kTapEvery) {
            // Remembers at which m_waited the last tap fell, so the taps come a second apart.
            m_tapped = m_waited;
            const Size window = engine::app().windowSize();
            engine::app().touchDown({window.width / 2, window.height / 2});
            engine::app().touchUp();
        }
    }

    // A shop opens empty.
    bool waitsForGuests() const {
        constexpr int kSome = 4;
        const GameScene* shop = m_settings.screens ? KivoUtility::getGameScenePtr() : nullptr;
        // Only the last start scene, the shop floor, waits for guests, and no longer than 60
        // seconds.
        if (!shop || !m_here || m_scene + 1 < std::size(tour::kStart) || m_waited > kPatience) return false;
        // Done in each frame of the wait, so that what opens meanwhile does not stay in the
        // picture.
        if (shop->getGameState() == GameScene::kPlaying) clearFloor();
        return shop->getM_charManager()->getGuestCntInFloor(0) < kSome;
    }

    void nextScene() {
        ++m_scene;
        m_here = false;
        m_waited = m_tapped = 0;
    }

    static const Node* shopFloor() { return engine::runningScene()->child(std::rbegin(tour::kStart)->tag); }

    // What has opened by itself, like the board of those who come every day, would cover all that follows.
    static void clearFloor() {
        const Node* floor = shopFloor();
        // Collected first, because removing a popup changes the list of children being walked; the
        // Ptr keeps each alive until its turn.
        std::vector<Ptr<UIBasePopup>> popups;
        for (size_t i = 0; floor && i < floor->childCount(); ++i)
            if (auto* popup = dynamic_cast<UIBasePopup*>(floor->childAt(i))) popups.emplace_back(popup);
        for (const auto& popup : popups) popup->removeFromParent();
        GameScene* shop = KivoUtility::getGameScenePtr();
        if (shop && shop->getM_gameDeco()) shop->getM_gameDeco()->exitDecoMode();  // the furniture shop leads there
        KivoUtility::ShowMainUI();  // some leave it hidden for the next one
        UIMain* hud = KivoUtility::getUIMain();  // some screens lead to the farm
        if (hud && PlayerFloors::sharedData()->getM_mapArea() == CIsometricMap::kFarm) hud->onBtnAreaChange();
    }

    void open(const TourStop& stop) {
        m_waited = 0;
        clearFloor();
        // The floor is cleared before this, so what the stop opens is not removed with the rest.
        m_screen = shopFloor() ? stop.open() : nullptr;
        if (m_screen) return;
        fail(stop.name, "could not be opened");
        ++m_stop;
    }

    void lookAt(const TourStop& stop) {
        if (m_waited < stop.seconds) return;
        // m_screen keeps the node alive even if it has closed itself, so it can still be asked.
        if (m_screen->isRunning())
            savePicture(stop.name);
        else
            fail(stop.name, "left the stage by itself");
        m_screen->removeFromParent();
        m_screen = nullptr;
        ++m_stop;
    }

    // An empty filter fits every name, since find() then gives 0.
    bool isWanted(std::string_view name) const { return name.find(m_settings.names) != name.npos; }

    void savePicture(std::string name) {
        if (!isWanted(name)) return;
        // "shop floor" becomes "shop-floor.png". The filter is asked before this, as it is
        // compared with the name that has spaces.
        std::replace(name.begin(), name.end(), ' ', '-');
        const std::string path = m_settings.pictures + "/" + name + ".png";
        if (!engine::app().savePicture(path)) return fail(name, "has no picture: " + path + " cannot be written");
        engine::tell("tour: " + path);
        // One row per text, with tabs between the columns; this is why oneLine() takes out line
        // breaks. std::endl writes each row out at once.
        for (const FaintText& text : faintTexts())
            m_faint << name << '\t' << oneLine(text.words) << '\t' << text.contrast << std::endl;
    }

    void fail(const std::string& name, const std::string& why) {
        ++m_failures;
        engine::tell("tour: FAILED: " + name + " " + why);
    }

    tour::Settings m_settings;
    std::vector<TourStop*> m_stops;
    size_t m_scene = 0, m_stop = 0;
    bool m_here = false;
    // Has to stand below m_settings: members are built in the order of their declaration, and this
    // one reads the folder from there.
    std::ofstream m_faint{m_settings.pictures + "/faint-texts.txt"};
    Ptr<Node> m_screen;
    float m_waited = 0, m_tapped = 0;
    int m_failures = 0;
};

Ptr<Tour>& running() {
    // Kept after the last screen, so that tour::failures() can still be asked.
    static auto* tour = new Ptr<Tour>;
    return *tour;
}

}  // namespace

TourStop::TourStop(std::string name, std::function<Node*()> open, float seconds)
    : name(std::move(name)), open(std::move(open)), seconds(seconds) {
    // The list keeps the address of this object, so a stop has to stay in its place as long as a
    // tour may use it.
    allStops().push_back(this);
}

void tour::start(const Settings& settings) {
    GameSceneNotice::notAgainToday();  // it would cover the shop floor
    running() = make<Tour>(settings);
    engine::scheduler().everyFrame({running().get(), &Tour::update});
}

int tour::failures() { return running() ? running()->failures() : 0; }
