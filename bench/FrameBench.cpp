// What a person sees: whole frames with their drawing, in software and on one core.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <ctime>

#include "OpenGame.h"
#include "Stopwatch.h"
#include "core/News.h"
#include "engine/Renderer.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/characters/GCharacterManager.h"
#include "screens/farm/UILaboratory.h"
#include "screens/farm/UIRider.h"
#include "screens/friends/PopupPostBox.h"
#include "screens/friends/UIFriendList.h"
#include "screens/heroes/MercenaryEquipmentLayer.h"
#include "screens/heroes/UIMercenary.h"
#include "screens/market/UICityMerchant.h"
#include "screens/orders/UIFourniture.h"
#include "screens/quests/PannelDWMQuest.h"
#include "screens/recipes/UICraft.h"
#include "state/friends/cFriendManager.h"
#include "state/items/PostDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/Popups.h"

namespace {

// One frame, down to its last pixel; answers its milliseconds.
double showFrame(BenchGame& game) {
    // Wall time, not processor time: whatever the frame waits for counts, too. The step of the
    // game and the drawing are both inside.
    const double start = milliseconds(CLOCK_MONOTONIC);
    game.frames(1);
    engine::renderer().beginFrame();
    engine::runningScene()->visit(engine::renderer(), {});
    engine::renderer().endFrame();
    return milliseconds(CLOCK_MONOTONIC) - start;
}

// The shop with a hundred guests.
void busyShop(benchmark::State& state) {
    // The name of the state counts only for the call that opens the game. openGame keeps one game
    // for the whole process, and later calls get that one whatever they pass.
    BenchGame& game = openGame("grown");
    GCharacterManager& people = *game.floor->getM_charManager();
    for (int frame = 0; frame < 120; ++frame) {  // the last answers of the start may send them home again
        // The limit of 500 tries a frame ends the loop even when the floor takes no more guests.
        for (int i = 0; people.getM_charInstance().size() < 100 && i < 500; ++i) {
            // Walks over a block of 9 by 9 cells and then starts again: i = 10 gives (2, 2), and i
            // = 81 is back at (1, 1). So 500 tries come to each cell about six times.
            const IntPoint cell = KivoUtility::shiftPos(i % 9 + 1, i / 9 % 9 + 1, CIsometricMap::kShopOrigin);
            game.floor->addPlayer(npcGuest, cell.x, cell.y, 0, 0, jobAny, 0, false);
        }
        showFrame(game);
    }
    for (auto _ : state) showFrame(game);
    // Counted after the measurement: if guests have left meanwhile, the run fails instead of
    // reporting a cost that is too low.
    if (people.getM_charInstance().size() < 100) return state.SkipWithError("the shop doesn't hold a hundred people");
    state.counters["people"] = static_cast<double>(people.getM_charInstance().size());
}
BENCHMARK(busyShop)->Unit(benchmark::kMillisecond)->Iterations(300);

// --- Screens

// The longest frame while a screen opens; then it is left open.
template <class Open>
double longestFrame(BenchGame& game, Open open) {
    constexpr int kFrames = 30;
    const double start = milliseconds(CLOCK_MONOTONIC);
    open();
    // Building the screen and its first frame are one wait for the player, so they are added: 40
    // ms for open() and 12 ms for the frame count as 52. The other 29 frames stand alone, and the
    // sleep between them is outside of what showFrame measures.
    double longest = milliseconds(CLOCK_MONOTONIC) - start + showFrame(game);
    for (int i = 1; i < kFrames; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));  // answers come
        longest = std::max(longest, showFrame(game));
    }
    return longest;
}

void closeAll(BenchGame& game) {
    // Only direct children of the floor are looked at, and only popups go; the rest of the shop
    // stays.
    for (const auto& child : game.floor->children())
        if (dynamic_cast<UIBasePopup*>(child.get())) child->removeFromParent();
    // The frame after closing is shown here and its time thrown away, so it isn't charged to the
    // screen that opens next.
    showFrame(game);
}

// Takes the first of the list, which must not be empty: the player's state has to hold a hero that
// this query finds.
int anyHero() { return CMercenaryDataManager::Instance()->getListByGrade(1, 7).front()->localIndex; }

// Functions rather than screens, for the table is initialised before a game is open, and anyHero
// needs the game's data. The place in the table names the counter in tenScreens, so a screen put
// in between renames those after it.
const std::function<void()> kScreens[] = {
    [] { openPopup(new UIFriendList, {.tag = Tag::named, .z = Z::hud}); },
    [] { openPopup(new PopupPostBox, {.tag = Tag::postBox, .z = Z::screen}); },
    [] { openPopup(new UICraft, {.z = Z::panel}); },
    [] { openPopup(new UIFourniture(0, 0), {.tag = Tag::orders, .z = Z::hud}); },
    [] { openPopup(new PannelDWMQuest, {.tag = Tag::missions}); },
    [] { openPopup(new UIMercenary(UIMercenary::kManage), {.tag = Tag::mercenaries}); },
    [] { openPopup(new MercenaryEquipmentLayer(anyHero()), {.tag = Tag::named, .z = Z::inventory}); },
    [] { openPopup(new UILaboratory, {.tag = Tag::laboratory, .z = Z::screen}); },
    [] { openPopup(new UIRider(UIRider::pageMine)); },
    [] { openPopup(new UICityMerchant, {.tag = Tag::cityMerchant, .z = Z::panel}); },
};

// Each for the first time: with pictures that nobody has shown yet.
void tenScreens(benchmark::State& state) {
    BenchGame& game = openGame("grown");
    // These frames aren't timed; what is left over from opening the game doesn't fall on the first
    // screen.
    for (int i = 0; i < 60; ++i) showFrame(game);
    for (auto _ : state) {
        double longest = 0;
        for (size_t i = 0; i < std::size(kScreens); ++i) {
            const double one = longestFrame(game, kScreens[i]);
            state.counters["screen_" + std::to_string(i)] = one;
            longest = std::max(longest, one);
            closeAll(game);
        }
        // Manual time is given in seconds, while frames are measured in milliseconds: 42 ms become
        // 0.042. It is the worst frame of the ten screens, not their sum.
        state.SetIterationTime(longest / 1000);
    }
}
// One iteration only, since a second round would find the pictures loaded.
BENCHMARK(tenScreens)->Unit(benchmark::kMillisecond)->Iterations(1)->UseManualTime();

// What the game holds after half an hour of play, in which all of them were open several times.
void halfAnHour(benchmark::State& state) {
    BenchGame& game = openGame("grown");
    for (auto _ : state)
        for (int minute = 0; minute < 30; ++minute) {
            // Thirty minutes over ten screens open each of them three times: the first one in the
            // minutes 0, 10 and 20.
            kScreens[minute % std::size(kScreens)]();
            for (int second = 0; second < 60; ++second) {
                // 59 steps without drawing and the one inside showFrame make 60 for a second.
                // Drawing once a second still brings the pictures into memory, but keeps the run
                // short.
                game.frames(59);
                showFrame(game);
                // The screen stays for 21 seconds, and the rest of the minute runs without it, so
                // what closing gives back is missing from the result.
                if (second == 20) closeAll(game);
            }
        }
    // The heap of the whole process at the end, not the growth since the game was opened.
    state.counters["megabytes"] = usedMegabytes();
}
BENCHMARK(halfAnHour)->Unit(benchmark::kSecond)->Iterations(1);

// --- Long lists

CellList* listIn(const Node& node) {
    for (const auto& child : node.children()) {
        // Searches depth first. A list with fewer than 500 items is passed over, but its children
        // are still searched. Null means that no long list is on the floor.
        if (auto* list = dynamic_cast<CellList*>(child.get()); list && list->getItemCount() >= 500) return list;
        if (CellList* list = listIn(*child)) return list;
    }
    return nullptr;
}

// Opened for the second time, and then scrolled from row to row: the longest frame of all. Drawing is left out, for it
// costs the same with few rows.
template <class Open>
void longList(benchmark::State& state, BenchGame& game, Open open) {
    // The first opening only warms up what stays loaded; its time is dropped.
    longestFrame(game, open);
    game.answered();
    closeAll(game);
    game.server.setDelay(std::chrono::seconds(20));  // its answers would bring another list
    const auto step = [&game](auto change) {
        // Processor time of this thread alone, so waiting and the work of the server's threads
        // don't count. The frame after the change belongs to it, since work put off by the change
        // is done there.
        const double start = milliseconds(CLOCK_THREAD_CPUTIME_ID);
        change();
        game.frames(1);
        return milliseconds(CLOCK_THREAD_CPUTIME_ID) - start;
    };
    for (auto _ : state) {
        const double opened = step(open);
        // Looked up only after the opening step, for each opening makes a new screen with a new
        // list.
        CellList* list = listIn(*game.floor);
        if (!list) return state.SkipWithError("the list is not there");
        double scrolled = 0;
        for (int row = 0; row < list->rowCount(); ++row)
            scrolled = std::max(scrolled, step([&] { list->setItem(row); }));
        state.counters["opened"] = opened;
        state.counters["scrolled"] = scrolled;
        // The worse of the two is reported, in seconds.
        state.SetIterationTime(std::max(opened, scrolled) / 1000);
    }
}

// Must not fall below the 500 that listIn asks for, or the list isn't found and the benchmark ends
// with an error.
constexpr int kMany = 500;

void manyFriends(benchmark::State& state) {
    BenchGame& game = openGame("grown");
    longList(state, game, [] {
        auto& known = *cFriendManager::getInstance();
        // Runs at each opening and tops the list up from its present length. If the friends of the
        // first opening are still there, nothing is added; if the server's answer has replaced
        // them, the missing ones come back. The numbers follow from i, so those added here differ
        // from each other.
        for (int i = static_cast<int>(known.list(FriendList::friends).size()); i < kMany; ++i) {
            auto one = std::make_shared<tFriendInfo>();
            one->nUserID = 100000 + i;
            one->llMemberNo = one->nUserID;
            one->strMemberNo = std::to_string(one->nUserID);
            one->szNickName = "Friend " + std::to_string(i);
            one->nLevel = i % 99 + 1;
            known.add(FriendList::friends, one);
        }
        openPopup(new UIFriendList, {.tag = Tag::named, .z = Z::hud});
    });
}
BENCHMARK(manyFriends)->Unit(benchmark::kMillisecond)->Iterations(1)->UseManualTime();

void manyPosts(benchmark::State& state) {
    BenchGame& game = openGame("grown");
    std::vector<PostData> posts(kMany);
    for (int i = 0; i < kMany; ++i) {
        posts[i].postId = i + 1;
        posts[i].rewardType = i % 2 ? RewardType::gold : RewardType::hearts;
        posts[i].rewardValue = 10 + i;
        posts[i].title = "Letter " + std::to_string(i);
        posts[i].message = "Thank you for your help";
        posts[i].expiry = "301231235959";
    }
    longList(state, game, [&] {
        openPopup(new PopupPostBox, {.tag = Tag::postBox, .z = Z::screen});
        // Told after the popup is open, so that it is there to hear the news.
        news::tell(PostsArrived{posts});
    });
}
BENCHMARK(manyPosts)->Unit(benchmark::kMillisecond)->Iterations(1)->UseManualTime();

void muchGear(benchmark::State& state) {
    BenchGame& game = openGame("grown");
    auto& gear = *MercenaryEquipmentDataManager::getInstance();
    gear.initMyEquipment();
    game.answered();
    // The same query as in anyHero, so the gear is chosen for the job of the hero whose screen
    // opens.
    const int job = CMercenaryDataManager::Instance()->getListByGrade(1, 7).front()->job;
    const auto kinds = gear.getEquipmentMetaDataList(job, EQUIPMENT_NONE, 0, 0);
    // Without any kinds the modulo below would divide by zero. Then nothing is added, and longList
    // reports the missing list.
    for (int i = 0; i < kMany && !kinds.empty(); ++i)
        gear.addMyEquipmentData({.serial = 100000 + i, .data = kinds[static_cast<size_t>(i) % kinds.size()]});
    longList(state, game, [] {
        openPopup(new MercenaryEquipmentLayer(anyHero()), {.tag = Tag::named, .z = Z::inventory});
    });
}
BENCHMARK(muchGear)->Unit(benchmark::kMillisecond)->Iterations(1)->UseManualTime();

}  // namespace
