#include "engine/App.h"

#define SDL_MAIN_HANDLED
#include <SDL.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <clocale>
#include <cmath>
#include <string_view>
#include <thread>

#include "engine/ActionRunner.h"
#include "engine/Audio.h"
#include "engine/Card.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Label.h"
#include "engine/Log.h"
#include "engine/Renderer.h"
#include "engine/Scene.h"
#include "engine/Settings.h"
#include "engine/TouchDispatcher.h"
#include "engine/Widget.h"

namespace engine {
namespace {

using SteadyClock = std::chrono::steady_clock;

constexpr float kLongestFrame = 0.1f;  // seconds; else a frame that loads a screen would swallow its opening animation
constexpr float kSlowestFrame = 1;     // of a machine that needs as long for each
constexpr auto kRest = std::chrono::milliseconds(50);  // between two looks for events in the background
constexpr SDL_FingerID kNobody = -1;
constexpr int kTitleBar = 40;  // parts of the screen that a window's frame may take above it

struct Input {
    enum class Kind { down, move, up, cancelAll, pinch, wheel } kind;
    int finger = 0;
    Point at{};
    float amount = 1;  // a pinch's factor, a wheel's notches
};

// Where no display answers, SDL draws into nothing unless it was asked for another way.
bool hasDisplay() {
    const char* driver = SDL_GetCurrentVideoDriver();
    if (!driver) return false;  // and SDL tells why
    if (SDL_GetHint(SDL_HINT_VIDEODRIVER) || std::string_view(driver) != "offscreen") return true;
    SDL_SetError("no display answers");
    return false;
}

// On a desktop its driver has a place here. Without one, OpenGL would load 60 MB to draw more slowly than a painter.
bool mayHaveCard() {
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (driver != "x11" && driver != "wayland") return true;
    return std::ranges::any_of(std::array{"/dev/dri", "/dev/nvidiactl", "/dev/dxg"},
                               [](const char* place) { return access(place, F_OK) == 0; });
}

// Else the keys at its edges, and its title, may lie outside.
bool fitsScreen(int width, int height) {
    SDL_Rect screen;
    return SDL_GetDisplayUsableBounds(0, &screen) != 0 || (width <= screen.w && height + kTitleBar <= screen.h);
}

void tellAll(const std::vector<Callback<>>& listeners) {
    for (const Callback<>& listener : std::vector(listeners)) listener();
}

}  // namespace

struct App::State {
    AppSettings settings;
    bool started = false, ending = false, paused = false;

    SDL_Window* window = nullptr;
    SDL_Renderer* card = nullptr;
    std::unique_ptr<Renderer> renderer;  // of the window

    Ptr<Scene> scene, nextScene;

    float interval = kFrame;
    bool timeKnown = false;  // false: the next measured step counts as one frame
    SteadyClock::time_point lastStep;
    float lastFrame = 0;  // measured seconds
    float ratedTime = 0, rate = 0;
    int ratedFrames = 0;
    Ptr<Label> rateLabel;

    std::vector<Input> input;
    std::vector<SDL_FingerID> fingers;  // of a touch screen; their places are the numbers that nodes see
    bool typing = false;
    bool keepsShape = false;

    std::vector<Callback<>> onStart, onBackground, onForeground, onEnd;
    std::vector<CallbackTo<bool>> onBackKey;

    void openWindow() {
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // all is flat
        window = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                  settings.width, settings.height, SDL_WINDOW_RESIZABLE);
        if (!window) return;
        // Not as a flag above: Wayland ends a game whose first picture has another size than it asks for.
        if (!fitsScreen(settings.width, settings.height)) SDL_MaximizeWindow(window);
        // Below that nobody could read a word.
        SDL_SetWindowMinimumSize(window, static_cast<int>(kDesignSize.width), static_cast<int>(kDesignSize.height));
        if (!settings.icon.empty()) showIcon();
    }
    void showIcon() const {
        Pixels icon = readPicture(settings.icon);
        if (icon.empty()) return;
        SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.bytes.data(), icon.width, icon.height, 32,
                                                                  icon.width * 4, SDL_PIXELFORMAT_RGBA32);
        SDL_SetWindowIcon(window, surface);
        SDL_FreeSurface(surface);
    }
    // What the window is drawn with; null without a window.
    std::unique_ptr<Card> openCard() {
        if (!window) openWindow();
        if (!window) return nullptr;
        if (mayHaveCard()) {
            card = SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC);
            const bool isNamed = SDL_GetHint(SDL_HINT_RENDER_DRIVER);  // then it may be slow
            if (auto graphics = graphicsCard(card, isNamed)) return graphics;
            if (card) SDL_DestroyRenderer(std::exchange(card, nullptr));
            SDL_DestroyWindow(window);  // it was made for OpenGL
            openWindow();
        }
        // OpenGL would only be a detour, but Wayland takes pictures in no other way.
        const bool isWayland = std::string_view(SDL_GetCurrentVideoDriver()) == "wayland";
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, isWayland ? "1" : "0");
        // Screens of 256 colours, and of more than a painter knows, would stay black.
        return window && SDL_GetWindowSurface(window) ? painter(window, settings.width, settings.height) : nullptr;
    }
    // The system has taken all that the card held, as phones do in the background. Pictures come back as they are
    // drawn.
    void reopenCard() {
        if (!card) return;  // a painter has its own memory
        renderer.reset();
        SDL_DestroyRenderer(std::exchange(card, nullptr));
        std::unique_ptr<Card> next = openCard();
        if (!next) return app().end();
        renderer = std::make_unique<Renderer>(std::move(next));
        renderer->keepShape(keepsShape);
    }

    void countFrame(float seconds) {
        ++ratedFrames;
        ratedTime += seconds;
        if (ratedTime < 1) return;
        rate = static_cast<float>(ratedFrames) / ratedTime;
        ratedTime = 0;
        ratedFrames = 0;
    }
};

App& app() {
    static App app;
    return app;
}

App::State& App::state() const {
    static auto* state = new State;
    return *state;
}

// --- Start and end

bool App::start(const AppSettings& settings) {
    State& s = state();
    if (s.started) return true;
    s.settings = settings;
    if (!settings.writablePath.empty()) {
        files::makeFolder(settings.writablePath);
        files::setWritablePath(settings.writablePath);
    }
    files::setSearchPaths(settings.searchPaths);
    if (!settings.sound) SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    if (settings.window) {
        SDL_SetMainReady();
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        std::unique_ptr<Card> card = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 && hasDisplay() ? s.openCard() : nullptr;
        if (!card) {
            tell(std::string("App: no window can be opened: ") + SDL_GetError());
            close();
            return false;
        }
        s.renderer = std::make_unique<Renderer>(std::move(card));
        SDL_StopTextInput();
    } else {
        Renderer::setMemorySize(settings.width, settings.height);
    }
    // A host takes over its computer's customs, but files, servers and texts know no "1,5".
    std::setlocale(LC_NUMERIC, "C");
    s.started = true;
    s.ending = s.paused = s.timeKnown = false;
    tellAll(s.onStart);
    return true;
}

bool App::started() const {
    return state().started;
}

void App::end() {
    state().ending = true;
}

bool App::ending() const {
    return state().ending;
}

void App::finish() {
    State& s = state();
    tellAll(s.onEnd);
    s.nextScene = nullptr;
    leaveScene();
    drainAutoreleased();
    s.rateLabel = nullptr;
    settings::writeNow();
    audio::stop();
    close();
    s.started = false;
}

void App::close() {
    State& s = state();
    s.renderer.reset();
    if (s.card) SDL_DestroyRenderer(std::exchange(s.card, nullptr));
    if (s.window) SDL_DestroyWindow(std::exchange(s.window, nullptr));
    if (s.settings.window) SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// --- The loop

void App::step() {
    State& s = state();
    const auto now = SteadyClock::now();
    const float passed = s.timeKnown ? std::chrono::duration<float>(now - s.lastStep).count() : kFrame;
    // A slow machine is as long at every frame, and its time goes on as everywhere.
    const float longest = std::clamp(std::exchange(s.lastFrame, passed), kLongestFrame, kSlowestFrame);
    s.lastStep = now;
    s.timeKnown = true;
    step(std::min(passed, longest));
}

void App::step(float seconds) {
    State& s = state();
    if (s.window) readWindow();
    if (!s.paused && !s.ending) {
        advanceClock(seconds);
        scheduler().beginFrame();
        touches().passFrame(seconds);
        bringTouches();
        scheduler().step(seconds);
        actions().step(seconds);
        audio::step();
        if (s.window) drawFrame();
        drainAutoreleased();
        changeScene();
        s.countFrame(seconds);
    }
    settings::endFrame();
    if (s.ending && s.started) finish();
}

void App::loop() {
    State& s = state();
    while (s.started && !s.ending) {
        const auto next = SteadyClock::now() + std::chrono::duration<float>(s.interval);
        step();
        if (s.paused)
            std::this_thread::sleep_for(kRest);
        else
            std::this_thread::sleep_until(next);
    }
}

void App::setFrameInterval(float seconds) {
    state().interval = std::max(0.0f, seconds);
}

float App::frameRate() const {
    return state().rate;
}

void App::showFrameRate(bool on) {
    State& s = state();
    if (!on) {
        s.rateLabel = nullptr;
    } else if (!s.rateLabel) {
        s.rateLabel = make<Label>();
        s.rateLabel->setAnchor({0, 0});
        s.rateLabel->setPosition(4, 2);
    }
}

void App::keepShape(bool on) {
    state().keepsShape = on;
    if (Renderer* renderer = this->renderer()) renderer->keepShape(on);
}

bool App::keepsShape() const {
    return state().keepsShape;
}

// --- Scenes

Scene* runningScene() {
    return app().state().scene;
}

void replaceScene(Scene* scene) {
    if (scene) app().state().nextScene = scene;
}

void App::leaveScene() {
    State& s = state();
    if (!s.scene) return;
    // Null already while the scene leaves, so that what it ends finds no stage to build on.
    const Ptr<Scene> old = std::exchange(s.scene, nullptr);
    old->onExit();
    old->endTimersAndActions();
}

void App::changeScene() {
    State& s = state();
    if (!s.nextScene) return;
    const Ptr<Scene> next = std::exchange(s.nextScene, nullptr);
    leaveScene();
    drainAutoreleased();
    s.scene = next;
    next->onEnter();
    s.timeKnown = false;
}

// --- Drawing

Renderer* App::renderer() {
    return state().started ? &engine::renderer() : nullptr;
}

void App::drawScene(Renderer& renderer) {
    State& s = state();
    if (const Ptr<Scene> scene = s.scene) scene->visit(renderer, {});
    if (!s.rateLabel) return;
    s.rateLabel->setText(std::to_string(std::lround(s.rate)));
    s.rateLabel->visit(renderer, {});
}

bool App::savePicture(const std::string& path) {
    Renderer* renderer = this->renderer();
    if (!renderer) return false;
    renderer->beginFrame();
    drawScene(*renderer);
    renderer->flush();
    const Pixels pixels = renderer->readPixels();
    renderer->endFrame();
    return writePicture(path, pixels);
}

// --- Input

void App::touchDown(Point at, int finger) {
    state().input.push_back({Input::Kind::down, finger, at});
}

void App::touchMove(Point to, int finger) {
    state().input.push_back({Input::Kind::move, finger, to});
}

void App::touchUp(int finger) {
    state().input.push_back({Input::Kind::up, finger});
}

void App::touchCancel() {
    state().input.push_back({Input::Kind::cancelAll});
}

void App::pinch(Point around, float factor) {
    state().input.push_back({Input::Kind::pinch, 0, around, factor});
}

void App::wheel(Point at, float notches) {
    state().input.push_back({Input::Kind::wheel, 0, at, notches});
}

void App::tap(Point at) {
    touchDown(at);
    step(kFrame);
    touchUp();
    step(kFrame);
}

void App::type(const std::string& text) {
    if (EditBox* box = EditBox::withKeyboard()) box->typed(text);
}

void App::pressBack() {
    if (EditBox* box = EditBox::withKeyboard()) return box->closeKeyboard();
    const std::vector<CallbackTo<bool>> listeners = state().onBackKey;
    for (auto listener = listeners.rbegin(); listener != listeners.rend(); ++listener)
        if ((*listener)()) return;
}

// Neighbouring events of one kind go out together, so that both fingers of a pinch do; of a finger's moves the last one
// counts. A slow frame has several taps: each is answered before the next one, as it would be in a frame of its own. Of
// fingers that lift together the second one waits for the next frame: the first may have opened a window under it.
void App::bringTouches() {
    const std::vector<Input> input = std::exchange(state().input, {});
    bool isCovered = false;  // by what nobody has seen yet: the next taps were not meant for it
    for (size_t i = 0; i < input.size();) {
        const Input::Kind kind = input[i].kind;
        if (kind == Input::Kind::down && isCovered) {
            ++i;
            continue;
        }
        if (kind == Input::Kind::up) {
            const int finger = input[i++].finger;
            const auto next = std::find_if(input.begin() + static_cast<ptrdiff_t>(i), input.end(), [](const Input& one) {
                return one.kind == Input::Kind::down || one.kind == Input::Kind::up;
            });
            const bool isLast = isCovered || next == input.end();
            const Weak<Node> front = isLast ? nullptr : touches().frontmost(next->at);
            touches().ended(finger);
            if (isLast) continue;
            if (next->kind == Input::Kind::up) {
                std::vector<Input>& later = state().input;
                later.insert(later.begin(), input.begin() + static_cast<ptrdiff_t>(i), input.end());
                return;
            }
            scheduler().step(0);
            scheduler().beginFrame();
            isCovered = front.get() != touches().frontmost(next->at);
            continue;
        }
        if (kind == Input::Kind::cancelAll) {
            touches().cancelAll();
            ++i;
            continue;
        }
        if (kind == Input::Kind::pinch) {
            touches().pinch(input[i].at, input[i].amount);
            ++i;
            continue;
        }
        if (kind == Input::Kind::wheel) {
            touches().wheel(input[i].at, input[i].amount);
            ++i;
            continue;
        }
        std::vector<TouchDispatcher::Finger> fingers;
        std::vector<int> ids;
        for (; i < input.size() && input[i].kind == kind; ++i) {
            const auto same = std::find(ids.begin(), ids.end(), input[i].finger);
            if (same == ids.end()) {
                ids.push_back(input[i].finger);
                fingers.push_back({input[i].finger, input[i].at});
            } else {
                fingers[static_cast<size_t>(same - ids.begin())].at = input[i].at;
            }
        }
        if (kind == Input::Kind::down) {
            EditBox* const box = EditBox::withKeyboard();
            if (box && !box->hit(fingers[0].at)) box->closeKeyboard();
            touches().began(fingers);
        }
        if (kind == Input::Kind::move) touches().moved(fingers);
    }
}

// --- The window

void App::readWindow() {
    State& s = state();
    const bool typing = EditBox::withKeyboard();
    if (typing != s.typing) typing ? SDL_StartTextInput() : SDL_StopTextInput();
    s.typing = typing;
    for (SDL_Event event; SDL_PollEvent(&event);) hear(event);
}

void App::hear(const SDL_Event& event) {
    State& s = state();
    const auto inPoints = [](float x, float y) {  // from parts of the window, seen from its upper-left corner
        const Rect shown = engine::renderer().shownPart();
        return Point{(x - shown.x) / shown.width * kDesignSize.width,
                     (1 - y - shown.y) / shown.height * kDesignSize.height};
    };
    const auto inWindow = [&](int x, int y) {
        int width = 1, height = 1;
        SDL_GetWindowSize(s.window, &width, &height);
        return inPoints(static_cast<float>(x) / static_cast<float>(width),
                        static_cast<float>(y) / static_cast<float>(height));
    };
    const auto onScreen = [&] { return inPoints(event.tfinger.x, event.tfinger.y); };
    // A touch may leave the picture, but not begin in the border around it. One of less than a pixel counts as picture.
    const auto touchPicture = [this](Point at, int finger) {
        constexpr float kPixel = 1;  // points
        if (Rect(-kPixel, -kPixel, kDesignSize.width + 2 * kPixel, kDesignSize.height + 2 * kPixel).contains(at))
            touchDown(at, finger);
    };
    // The mouse is finger 0, those of a touch screen count from 1; the next one takes the number of one that has left.
    const auto finger = [&](bool leaves = false) {
        auto place = std::ranges::find(s.fingers, event.tfinger.fingerId);
        if (place == s.fingers.end()) place = std::ranges::find(s.fingers, kNobody);
        if (place == s.fingers.end()) place = s.fingers.insert(place, kNobody);
        *place = leaves ? kNobody : event.tfinger.fingerId;
        return static_cast<int>(place - s.fingers.begin()) + 1;
    };
    switch (event.type) {
        case SDL_QUIT:
            end();
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) touchPicture(inWindow(event.button.x, event.button.y), 0);
            break;
        case SDL_MOUSEMOTION:
            if (event.motion.state & SDL_BUTTON_LMASK) touchMove(inWindow(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) touchUp();
            break;
        case SDL_MOUSEWHEEL: {
            int x = 0, y = 0;
            SDL_GetMouseState(&x, &y);
            if (event.wheel.y != 0) wheel(inWindow(x, y), static_cast<float>(event.wheel.y));
            break;
        }
        case SDL_FINGERDOWN:
            touchPicture(onScreen(), finger());
            break;
        case SDL_FINGERMOTION:
            touchMove(onScreen(), finger());
            break;
        case SDL_FINGERUP:
            touchUp(finger(true));
            break;
        case SDL_TEXTINPUT:
            type(event.text.text);
            break;
        case SDL_KEYDOWN:
            if (event.key.keysym.sym == SDLK_BACKSPACE) type("\b");
            if (event.key.keysym.sym == SDLK_RETURN || event.key.keysym.sym == SDLK_KP_ENTER) type("\n");
            if (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK)
                if (!event.key.repeat) pressBack();
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) pause();
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) resume();
            if (event.window.event == SDL_WINDOWEVENT_MAXIMIZED) resume();
            break;
        case SDL_RENDER_TARGETS_RESET:
        case SDL_RENDER_DEVICE_RESET:
            s.reopenCard();
            break;
        default:
            break;
    }
}

void App::drawFrame() {
    Renderer* renderer = this->renderer();
    if (!renderer) return;
    renderer->beginFrame();
    drawScene(*renderer);
    renderer->endFrame();
}

// --- The events of its life

void App::pause() {
    State& s = state();
    if (s.paused || !s.started) return;
    touches().cancelAll();
    s.input.clear();
    s.paused = true;
    tellAll(s.onBackground);
    settings::writeNow();  // a phone may end what lies in the background
}

void App::resume() {
    State& s = state();
    if (!s.paused) return;
    s.paused = s.timeKnown = false;
    tellAll(s.onForeground);
}

bool App::paused() const {
    return state().paused;
}

void App::onStart(Callback<> listener) {
    state().onStart.push_back(std::move(listener));
}

void App::onBackground(Callback<> listener) {
    state().onBackground.push_back(std::move(listener));
}

void App::onForeground(Callback<> listener) {
    state().onForeground.push_back(std::move(listener));
}

void App::onBackKey(CallbackTo<bool> listener) {
    state().onBackKey.push_back(std::move(listener));
}

void App::onEnd(Callback<> listener) {
    state().onEnd.push_back(std::move(listener));
}

}  // namespace engine
