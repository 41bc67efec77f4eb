/*
 * Runs a Window on SDL's offscreen driver and puts events into SDL's queue by hand. handleEvents()
 * takes them from there and passes them to the engine, and step() then runs the frame that
 * delivers them to the Pad or to the fixture, which is itself the text receiver. The window is
 * created before events are added, and the receiver is unfocused before the fixture goes.
 */
#include "Engine/Host/Desktop/Window.h"

#include "Engine/Director/Director.h"
#include "Engine/Input/TextInput.h"
#include "Engine/Input/Touch.h"
#include "Engine/Nodes/Layer.h"
#include "Engine/Nodes/SceneNode.h"
#include "Support/Stage/StageTest.h"

#include <SDL.h>
#include <cstdlib>
#include <cstring>

using namespace qelvo::engine;

namespace {

struct WindowTest : StageTest, TextReceiver {
    // SDL reads this variable when its video part starts, so it is set before a test creates its
    // Window.
    WindowTest() { setenv("SDL_VIDEODRIVER", "offscreen", 1); }

    void insertText(std::string_view text) override { typed += text; }
    // Takes off one byte, so the character before a backspace has to be ASCII; half of an ñ would
    // remain otherwise.
    void deleteBackward() override { typed.pop_back(); }
    void returnPressed() override { typed += '!'; }

    std::string typed;
};

struct Pad : Layer {
    bool init() override {
        setTouchEnabled(true);
        setTouchMode(TouchMode::oneByOne);
        return Layer::init();
    }
    bool onTouchBegan(Touch& touch) override {
        touched = touch.getLocation();
        // Starts the list anew for each press, so the moves of one gesture do not run into the
        // next.
        moves.clear();
        return true;
    }
    void onTouchMoved(Touch& touch) override { moves.push_back(touch.getDelta().x); }

    Point touched;
    std::vector<float> moves;
};

/// An event of the left button. SDL_PushEvent would put the present time on it.
void add_mouse(Uint32 type, int x, Uint32 millis) {
    SDL_Event event{};
    event.type = type;
    event.common.timestamp = millis;
    // SDL_Event is a union whose motion and button members lay out their fields differently, so
    // the position goes into the member that fits the type.
    if (type == SDL_MOUSEMOTION) {
        event.motion.state = SDL_BUTTON_LMASK;
        event.motion.x = x;
    } else {
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = x;
    }
    SDL_PeepEvents(&event, 1, SDL_ADDEVENT, 0, 0);
}

SDL_Event key(SDL_Keycode code) {
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = code;
    return event;
}

TEST_F(WindowTest, hands_the_mouse_typed_text_and_its_closing_to_the_engine) {
    const auto window = Window::create("Test", 1136, 640);
    ASSERT_TRUE(window);
    EXPECT_EQ(window->getFrameSize(), (Size{1136, 640}));
    auto* pad = create<Pad>();
    scene->addChild(pad);
    Director::instance().textInput().focus(this);
    EXPECT_TRUE(window->handleEvents());

    SDL_Event press{};
    press.type = SDL_MOUSEBUTTONDOWN;
    press.button.button = SDL_BUTTON_LEFT;
    press.button.x = 100;
    press.button.y = 40;
    SDL_Event text{};
    text.type = SDL_TEXTINPUT;
    std::strcpy(text.text.text, "añb");
    SDL_Event backspace = key(SDLK_BACKSPACE), enter = key(SDLK_RETURN);
    for (SDL_Event* event : {&press, &text, &backspace, &enter})
        SDL_PushEvent(event);
    EXPECT_TRUE(window->handleEvents());
    step();
    // SDL counts y from the top, the engine from the bottom: 640 - 40 = 600.
    EXPECT_EQ(pad->touched, (Point{100, 600}));
    // The backspace takes the b from añb, then the return key adds the exclamation mark.
    EXPECT_EQ(typed, "añ!");
    Director::instance().textInput().unfocus(this);

    SDL_Event quit{};
    quit.type = SDL_QUIT;
    SDL_PushEvent(&quit);
    EXPECT_FALSE(window->handleEvents());
    window->swap();
}

TEST_F(WindowTest, a_mouse_that_rests_before_it_lets_go_throws_nothing) {
    const auto window = Window::create("Test", 1136, 640);
    ASSERT_TRUE(window);
    auto* pad = create<Pad>();
    scene->addChild(pad);
    const auto moves = [&](int way, Uint32 rest) {
        add_mouse(SDL_MOUSEBUTTONDOWN, 100, 1000);
        if (way != 0)
            add_mouse(SDL_MOUSEMOTION, 100 + way, 1010);
        add_mouse(SDL_MOUSEBUTTONUP, 100 + way, 1010 + rest);
        window->handleEvents();
        step();
        return pad->moves;
    };

    EXPECT_EQ(moves(50, 20), (std::vector<float>{50}));
    // The button goes up at 1210, 200 ms after the move at 1010, and two moves without distance
    // come before the end. In the case above it goes up at 1030, after 20 ms, and there are none.
    EXPECT_EQ(moves(50, 200), (std::vector<float>{50, 0, 0}));
    EXPECT_EQ(moves(0, 200), std::vector<float>{}) << "a long tap stays a tap";
}

TEST_F(WindowTest, the_picture_follows_its_size) {
    const auto window = Window::create("Test", 1136, 640);
    ASSERT_TRUE(window);
    // Reaches the SDL window behind the Window through the GL context that is current after its
    // creation.
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 568, 400);
    EXPECT_TRUE(window->handleEvents());
    EXPECT_EQ(Director::instance().getFrameSize(), (Size{568, 400}));
}

} // namespace
