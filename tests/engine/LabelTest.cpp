/*
 * Draws labels into small pictures and measures the ink, so that sizes, line breaks, alignment,
 * scripts and colors are checked on what is really seen. `written` makes a label and draws it, and
 * `inked` finds the rectangle its letters cover. Labels count in points from the lower-left
 * corner, pictures in pixels from the upper-left one, with two pixels to a point; many expected
 * numbers are doubled for this reason. Where a font decides the size, tests compare two pictures
 * or measure a word first instead of naming a number.
 */
#include "engine/Label.h"
#include "engine/Log.h"
#include "engine/Pictures.h"
#include "engine/RightToLeft.h"
#include "engine/Utf8.h"

using namespace engine;

namespace {

// The part of a picture that differs from black, in pixels from the upper-left corner.
Rect inked(const Pixels& pixels) {
    // Starts with the edges the wrong way round, so that any pixel moves them. Without ink they
    // stay so and the width is negative: -200 for a picture 200 wide.
    int left = pixels.width, right = -1, top = pixels.height, bottom = -1;
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x)
            if (!near(pixels.at(x, y), kBlack, 40)) {
                left = std::min(left, x);
                right = std::max(right, x);
                top = std::min(top, y);
                bottom = std::max(bottom, y);
            }
    return {static_cast<float>(left), static_cast<float>(top), static_cast<float>(right - left + 1),
            static_cast<float>(bottom - top + 1)};
}

// The usual place is the middle of the picture, which is 100 by 50 points or 200 by 100 pixels.
Pixels written(const std::string& text, const TextStyle& style, Point at = {50, 25}) {
    auto* label = make<Label>(text, style);
    label->setPosition(at);
    return drawn(label, 100, 50);
}

}  // namespace

TEST(Label, KnowsItsSizeAtOnce) {
    Label label("Bread");
    const Size first = label.size();
    EXPECT_GT(first.width, 20);
    label.setText("Bread and butter");
    EXPECT_GT(label.size().width, 2 * first.width);
    label.setText("Bread");
    label.setFontSize(14.5f);
    EXPECT_GT(label.size().width, first.width);
    label.setFontSize(14);
    label.setSpacing(-2);  // picture pixels, between five letters
    // Four gaps lose two pixels each, which is four points in all.
    EXPECT_EQ(label.size().width, first.width - 4);
    label.setLineHeight(40);
    label.setText("a\nb\nc");
    // Three lines of 40 pixels are 120 pixels, or 60 points.
    EXPECT_EQ(label.size().height, 60);
    EXPECT_EQ(label.lineCount(), 3);
    // A height of 0 leaves the height to the text; only the width is then fixed.
    label.setBox({80, 0});
    EXPECT_EQ(label.size(), (Size{80, 60}));
    label.setBox({80, 90});
    EXPECT_EQ(label.size(), (Size{80, 90}));
    EXPECT_EQ(label.box(), Rect(-40, -45, 80, 90));
    EXPECT_EQ(Label("").size().width, 0);
}

TEST(Label, BreaksLinesBetweenWordsAndWholeCharacters) {
    const auto lines = [](const std::string& text, float width) {
        return Label(text, {.size = 10, .box = {width, 0}}).lineCount();
    };
    // Measured instead of written down, so that the test holds for another font too.
    const float word = Label("bread", {.size = 10}).size().width;
    EXPECT_EQ(lines("bread bread bread", word * 3.5f), 1);
    EXPECT_EQ(lines("bread bread bread", word + 1), 3);
    // The blanks before the break make no line of their own, but the empty line counts.
    EXPECT_EQ(lines("bread  \n\nbread", word + 1), 3);
    EXPECT_EQ(lines("breadbreadbread", word + 1), 3);
    const float letter = Label("빵", {.size = 10}).size().width;
    EXPECT_EQ(lines("빵빵빵빵", letter * 2), 2);
    // A line takes at least one letter, however narrow the box; otherwise the breaking would never
    // end.
    EXPECT_EQ(lines("빵빵", 0.1f), 2);
    EXPECT_EQ(lines("\xEB\xB9 \xFF", 100), 1);  // a cut letter, a broken byte
}

TEST(Label, AlignsInItsBox) {
    const float size = inked(written("l", {.size = 10})).height;
    const struct {
        AlignX x;
        AlignY y;
        float left, top;
    } cases[] = {{AlignX::left, AlignY::top, 0, 0},
                 {AlignX::middle, AlignY::middle, 0.5f, 0.5f},
                 {AlignX::right, AlignY::bottom, 1, 1}};
    for (const auto& c : cases) {
        const Rect ink = inked(written("l", {.size = 10, .box = {100, 50}, .alignX = c.x, .alignY = c.y}));
        // The letter's middle is expected about 4 pixels from the left or right edge, or at 100
        // between them; for the height the places are 12, 50 and 88.
        EXPECT_NEAR(ink.middle().x, 4 + c.left * 192, 5);
        EXPECT_NEAR(ink.middle().y, 12 + c.top * 76, 6);
        EXPECT_EQ(ink.height, size);
    }
}

TEST(Label, GetsSmallerUntilItsBoxHoldsIt) {
    TextStyle style{.size = 12, .box = {90, 30}, .fits = true};
    const float usual = inked(written("bread", style)).height;
    std::string notice, story;
    // The notice has 136 letters and the story 13,600; both must shrink to the 60 pixels that a
    // box of 30 points has.
    for (int i = 0; i < 8; ++i) notice += "bread and butter ";
    for (int i = 0; i < 100; ++i) story += notice;
    for (const std::string& text : {notice, story}) EXPECT_LE(inked(written(text, style)).height, 60);
    // A text that fits already keeps its size.
    EXPECT_EQ(inked(written("bread", style)).height, usual);
    style.fits = false;
    EXPECT_GT(inked(written(notice, style)).height, 60);
}

TEST(Label, WritesEveryLetterThatTheGameUses) {
    // The complaint about the missing font is expected, so it is kept in the log without being
    // printed.
    printLog(false);
    for (const char* letter : {"A", "é", "한", "뷁", "▶", "※", "★"}) {
        const Rect ink = inked(written(letter, {.font = "nowhere.ttf", .size = 20}));
        EXPECT_GT(ink.width * ink.height, 100) << letter;
    }
    EXPECT_TRUE(logHas("nowhere.ttf"));
    EXPECT_LE(inked(written(" ", {})).width, 0);
}

// A letter that no font has is drawn as a box.
TEST(Label, WritesNamesFromManyCountries) {
    const TextStyle style{.size = 20};
    const auto picture = [&](char32_t letter) {
        std::string text;
        addLetter(text, letter);
        return written(text, style);
    };
    // U+E000 is for private use and has no letter of its own, so its picture shows the box that
    // stands for a missing one. A letter below passes if it has ink and looks different.
    const Pixels box = picture(0xE000);
    ASSERT_GT(inked(box).width, 5);
    const std::pair<const char*, std::u32string_view> names[] = {
        {"Polish", U"ąćęłńóśźżĄĆĘŁŃÓŚŹŻ"},
        {"Czech", U"áčďéěíňóřšťúůýžÁČĎÉĚÍŇÓŘŠŤÚŮÝŽ"},
        {"Turkish", U"çğıöşüâîûÇĞİÖŞÜÂÎÛ"},
        {"Hungarian", U"áéíóöőúüűÁÉÍÓÖŐÚÜŰ"},
        {"Romanian", U"ăâîșțşţĂÂÎȘȚŞŢ"},
        {"Ukrainian", U"абвгґдеєжзиіїйклмнопрстуфхцчшщьюяҐЄЖІЇЙЩ"},
        {"Greek", U"αβγδεζηθικλμνξοπρσςτυφχψωάέήίϊΐόύϋΰώΆΈΉΊΌΎΏ"},
        {"Hebrew", U"אבגדהוזחטיךכלםמןנסעףפץצקרשת"},
        {"Arabic", U"بتثجحخدذرزسشصضطظعغفقكلمنهوي"},
        {"Urdu, Kurdish and Uyghur", U"ٹڈڑےہ\uFBA8\uFBA9\uFBAFڕڵێۆېۈۋە"},
        {"Thai", U"กขคงจฉชซญดตถทนบปผพฟมยรลวศษสหอฮ"},
        {"Chinese", U"面包店欢迎你们我的"},
        {"Japanese", U"パンやさんへようこそ漢字"},
        {"emoji", U"🍞🥐🎂😀🤣👍❤"},
        {"Vietnamese",
         U"àáảãạăằắẳẵặâầấẩẫậèéẻẽẹêềếểễệìíỉĩịòóỏõọôồốổỗộơờớởỡợùúủũụưừứửữựỳýỷỹỵđ"
         U"ÀÁẢÃẠĂẰẮẲẴẶÂẦẤẨẪẬÈÉẺẼẸÊỀẾỂỄỆÌÍỈĨỊÒÓỎÕỌÔỒỐỔỖỘƠỜỚỞỠỢÙÚỦŨỤƯỪỨỬỮỰỲÝỶỸỴĐ"}};
    for (const auto& [language, letters] : names)
        for (const char32_t letter : letters) {
            const Pixels shown = picture(letter);
            EXPECT_GT(inked(shown).height, 5) << language << ", " << std::hex << static_cast<uint32_t>(letter);
            EXPECT_NE(shown.bytes, box.bytes) << language << ", " << std::hex << static_cast<uint32_t>(letter);
        }
}

TEST(Label, WritesABackslashAsOne) {
    // Some Korean fonts show a won sign in place of the backslash.
    EXPECT_NE(written("\\", {.size = 20}).bytes, written("₩", {.size = 20}).bytes);
}

TEST(Label, WritesHebrewFromRightToLeft) {
    const TextStyle style{.size = 20, .box = {90, 45}};
    const Pixels word = written("a ון ש", style), turned = written("a ש", style);
    const Rect start = inked(turned);
    // The Hebrew words run from right to left, so the last one typed stands next to the "a". Up to
    // its end the picture must equal that of the shorter text, and the other word follows further
    // right.
    for (int x = 0; x < static_cast<int>(start.x + start.width); ++x)
        for (int y = 0; y < word.height; ++y) ASSERT_EQ(word.at(x, y), turned.at(x, y)) << x << ", " << y;
    EXPECT_GT(inked(word).width, start.width + 20);

    const TextStyle narrow{.size = 10, .box = {30, 0}};  // the first words come first, each line by itself
    // A break made by the box must look the same as one typed at that place.
    EXPECT_EQ(written("שלום אבגד", narrow).bytes, written("שלום\nאבגד", narrow).bytes);
}

TEST(Label, JoinsArabicLettersAndLeavesNumbersAsTheyRead) {
    // On the right stand the signs in the order they are drawn, beginning at the left edge. In the
    // first pair the last letter typed comes first, in its closing form, and the first one comes
    // last, in its opening form. Numbers keep the order of their digits, and brackets are swapped
    // so that they still enclose their words.
    const std::pair<std::u32string, std::u32string> cases[] = {
        {U"محمد", U"\uFEAA\uFEE4\uFEA4\uFEE3"},                // each letter but the last reaches for the next
        {U"دار", U"\uFEAD\uFE8D\uFEA9"},                       // and none of these
        {U"سلام", U"\uFEE1\uFEFC\uFEB3"},                      // two are one sign
        {U"پنیر", U"\uFEAE\uFBFF\uFEE8\uFB58"},                // Persian
        {U"ٹھیک", U"\uFB8F\uFBFF\uFBAD\uFB68"},                // Urdu
        {U"گۆڤار", U"\uFEAD\uFE8E\uFB6C\uFBDA\uFB94"},         // Kurdish
        {U"ئۇيغۇر", U"\uFEAD\uFBD8\uFED0\uFEF3\uFBD8\uFE8B"},  // Uyghur
        {U"حَد", U"\uFEAA\u064E\uFEA3"},                        // a vowel is drawn from where its letter begins
        {U"דר 12/20", U"12/20 רד"},
        {U"دار 03-12", U"03-12 \uFEAD\uFE8D\uFEA9"},
        {U"دار 50%", U"50% \uFEAD\uFE8D\uFEA9"},
        {U"אב 12.50 גד", U"דג 12.50 בא"},
        {U"אב (גד) 7", U"7 (דג) בא"},
        {U"אב (גד) 🍞 [x]", U"(דג) בא 🍞 [x]"},
        {U"Ana אב, Bo", U"Ana בא, Bo"},
        {U"Ana (3/4) – 빵!", U"Ana (3/4) – 빵!"},
        {U"\uFFFDאב\uFFFD", U"\uFFFDבא\uFFFD"},         // broken bytes
        {U"Ana\u202E has won!", U"Ana\u202E has won!"},  // nobody's name turns the words after it
        {U"Ana\u202B has won!", U"Ana\u202B has won!"},
        {U"Ana\u2067 has won!", U"Ana\u2067 has won!"},
        {U"\u2068אב 7 has won 3/4!", U"\u20687 בא has won 3/4!"}};
    for (const auto& [typed, seen] : cases) {
        std::u32string line = typed;
        arrangeRightToLeft(line);
        EXPECT_EQ(line, seen);
    }
}

TEST(Label, KeepsItsPlaceInALargerWindow) {
    // The window now has three pixels to a point instead of two, hence the factor of 1.5.
    Renderer::setMemorySize(1920, 1080);
    const TextStyle style{.size = 20, .outline = 1, .box = {90, 0}, .alignX = AlignX::right};
    const Rect usual = inked(written("Bread 빵", style));  // in a picture 50 points high
    Label label("Bread 빵", style);
    label.setPosition(50, 25);
    renderer().beginFrame();
    label.visit(renderer(), {});
    const Rect large = inked(renderer().readPixels());
    EXPECT_NEAR(large.x, usual.x * 1.5f, 2);
    EXPECT_NEAR(large.right(), usual.right() * 1.5f, 2);
    // The place is kept from the bottom edge: ink that began at 40 in the picture 100 high was 60
    // above the bottom, now 90, and begins at 990.
    EXPECT_NEAR(large.y, 1080 - (100 - usual.y) * 1.5f, 2);
    EXPECT_NEAR(large.height, usual.height * 1.5f, 2);
}

TEST(Label, HasAnOutlineAndAShadow) {
    const Rect bare = inked(written("I", {.size = 20}));
    const Rect outlined = inked(written("I", {.size = 20, .outline = 2, .outlineColor = kRed}));
    // Two points of outline are four pixels on either side.
    EXPECT_NEAR(outlined.width, bare.width + 8, 1);
    EXPECT_NEAR(outlined.height, bare.height + 8, 1);
    EXPECT_NEAR(outlined.middle().x, bare.middle().x, 1);
    EXPECT_NEAR(outlined.middle().y, bare.middle().y, 1);
    const Rect shaded = inked(written("I", {.size = 20, .shadow = {10, -3}, .shadowColor = kBlue}));
    EXPECT_EQ(shaded.right(), bare.right() + 20);
    EXPECT_EQ(shaded.top(), bare.top() + 6);  // towards the bottom of the picture
}

TEST(Label, MultipliesTheColorOfItsTextWithItsOwn) {
    auto* label = make<Label>("■", TextStyle{.size = 40, .color = {200, 100, 255, 255}});
    label->setPosition(20, 20);
    label->setColor({128, 255, 0});
    // Each channel is multiplied as a part of 255: 200 with 128 gives 100, 100 with 255 stays, and
    // 255 with 0 gives 0.
    EXPECT_TRUE(near(drawn(label, 40, 40).at(40, 44), {100, 100, 0, 255}));
    label->setTextColor({255, 255, 255, 128});
    label->setOpacity(128);
    // The alpha of the text and the opacity of the label multiply as well, to about a quarter:
    // over black, 128 becomes 32 and 255 becomes 64.
    EXPECT_TRUE(near(drawn(label, 40, 40).at(40, 44), {32, 64, 0, 255}));
}

TEST(Label, SharesItsLettersWithAllOthers) {
    auto* story = make<Node>();
    for (int i = 0; i < 100; ++i)
        story->add(make<Label>(std::string(1, static_cast<char>('a' + i % 26)),
                               TextStyle{.size = 10.0f + static_cast<float>(i % 3), .outline = i % 2 ? 1.0f : 0.0f}));
    // The first round puts the letters into the shared picture; only the second is counted.
    // Letters, sizes and outlines vary, yet all must be drawn with one call.
    story->visit(renderer(), {});
    renderer().beginFrame();
    story->visit(renderer(), {});
    renderer().endFrame();
    EXPECT_EQ(renderer().drawCalls(), 1);
}

// More letters than the shared pictures hold at a time: the oldest make room for others, and come back.
TEST(Label, FindsItsLettersAgainAfterManyOthers) {
    const TextStyle style{.size = 20};
    const Pixels first = written("빵", style);
    // Held by a Ptr because it has to outlive its first drawing: an existing label must find its
    // letter again, not just a new one.
    const Ptr<Label> kept = make<Label>("집", style);
    const Pixels second = drawn(kept, 20, 20);
    for (int i = 0; i < 600; ++i) {
        // Korean syllables from U+AC00 on, put together as three bytes: the first becomes EA B0
        // 80. Neither of the two letters compared is among these 600, so nothing refreshes them on
        // the way.
        const int letter = 0xAC00 + i;
        Label(std::string{static_cast<char>(0xE0 | letter >> 12), static_cast<char>(0x80 | (letter >> 6 & 63)),
                          static_cast<char>(0x80 | (letter & 63))},
              {.size = 60})
            .size();
    }
    EXPECT_EQ(written("빵", style).bytes, first.bytes);
    EXPECT_EQ(drawn(kept, 20, 20).bytes, second.bytes);
}

TEST(StripLabel, ShowsItsNumbersFromAStrip) {
    // Ten cells of 4 by 4 pixels, of which only the one for 7 is red.
    writePicture("digits.png", painted(40, 4, [](int x, int) { return x / 4 == 7 ? kRed : kGreen; }));
    auto* label = make<StripLabel>("17x", "digits.png", 4, 4);
    EXPECT_EQ(label->size(), (Size{6, 2}));
    label->setAnchor({0, 0});
    const Pixels shown = drawn(label, 6, 2);
    EXPECT_TRUE(near(shown.at(1, 1), kGreen));
    EXPECT_TRUE(near(shown.at(5, 1), kRed));
    // The "x" has no cell in the strip: it takes its room but shows nothing.
    EXPECT_TRUE(near(shown.at(9, 1), kBlack));
    EXPECT_EQ(StripLabel("1", "nowhere", 0, 0).size(), Size{});
}

TEST(RichText, StandsOnOneLine) {
    writePicture("coin.png", plain(40, 80, kRed));
    auto* text = make<RichText>();
    text->addText("Costs ", {});
    text->addPicture("coin");
    text->addText("12", {});
    const float width = Label("Costs ").size().width + Label("12").size().width;
    // The coin of 40 by 80 pixels is 20 by 40 points; it is the highest part and so sets the
    // height of the line.
    EXPECT_EQ(text->size(), (Size{width + 20, 40}));
    EXPECT_EQ(text->childAt(1)->box().x, text->childAt(0)->box().right());
    // Texts are centered on the height of the line, here 40.
    EXPECT_EQ(text->childAt(2)->box().middle().y, 20);
    text->clear();
    EXPECT_EQ(text->size(), Size{});
}
