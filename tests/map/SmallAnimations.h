// Animation tables of a test's own, in place of the package's.
#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "data/effects/CanimationId.h"
#include "engine/App.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Texture.h"
#include "map/animation/AnimationRecords.h"

// A test fills the tables with strip(), layer(), frame() and animation(), then calls write(),
// which saves them as files and loads the list of ids. Records refer to each other by index, so
// the layers of a frame and the frames of an animation must be added in order.
class SmallAnimations : public testing::Test {
protected:
    SmallAnimations() {
        engine::printLog(false);
        engine::app().start({.window = false, .sound = false});
    }

    // A strip of pictures, 20 × 40.
    static _TEXTUREINFO strip(int kind, int type, std::vector<int> linked = {}) {
        _TEXTUREINFO strip{};
        strip.kind = kind;
        strip.type = type;
        strip.width = 20;
        strip.height = 40;
        // -1 stands for none, since 0 is a valid index. The given links take the front of the
        // array and must not be more than it holds, because std::copy does not check.
        strip.firstOffset = -1;
        std::fill(std::begin(strip.linked), std::end(strip.linked), -1);
        std::copy(linked.begin(), linked.end(), strip.linked);
        return strip;
    }
    static _ANIDATA_LAYER layer(int kind, int frame, float x, float y, float rotation = 0) {
        _ANIDATA_LAYER layer{};
        layer.kind = kind;
        layer.frame = frame;
        layer.rotation = rotation;
        layer.x = x;
        layer.y = y;
        // The record starts as all zeros, and a scale of 0 would leave nothing to see.
        layer.scaleX = layer.scaleY = layer.flip = 1;
        layer.opacity = 100;
        return layer;
    }

    // Adds a frame; an animation takes all frames added since the last one. Its action has the same number.
    void frame(std::vector<_ANIDATA_LAYER> with) {
        // Both ends are inclusive: with 3 layers present, a frame of 2 more covers 3 to 4.
        const int first = static_cast<int>(layers.size());
        layers.insert(layers.end(), with.begin(), with.end());
        frames.push_back({0, first, static_cast<int>(layers.size()) - 1});
    }
    void animation() {
        // Starts after the last frame of the animation before: if that ended at 2 and there are
        // now 5 frames, this one covers 3 to 4.
        const int first = animations.empty() ? 0 : animations.back().lastFrame + 1;
        animations.push_back({0, first, static_cast<int>(frames.size()) - 1});
    }

    void write() {
        save("ANIMATION_DATA_CAT.kivo", animations);
        save("FRAMEDATA_CAT.kivo", frames);
        save("ANIDATA_LAYER_CAT.kivo", layers);
        save("OFFSET_CAT.kivo", offsets);
        save("TEXTUREINFO_CAT.kivo", strips);
        save("FURINFO_CAT.kivo", furs);
        write("TEXTURENAME_CAT.kivo", names);
        std::string ids;
        for (size_t i = 0; i < animations.size(); ++i) ids += (i ? "," : "") + std::to_string(i);
        // The list of ids is itself a text inside the JSON: three animations give "[ 0,1,2]".
        write("animationId.json", "{\"ani_id\":[\"[ " + ids + "]\"]}");
        // Opaque white, 4 bytes for each pixel, and wide enough for ten pictures of a strip.
        engine::Pixels picture{200, 40, std::vector<uint8_t>(200 * 40 * 4, 255)};
        engine::files::makeFolder("Images");
        ASSERT_TRUE(engine::writePicture(engine::files::writablePath() + "Images/body.png", picture));
        // Has to come last, after animationId.json has been written.
        CanimationId::sharedCanimationId()->loadJson();
    }

    std::vector<_ANIMATION_DATA> animations;
    std::vector<_FRAMEDATA> frames;
    std::vector<_ANIDATA_LAYER> layers;
    std::vector<_OFFSET> offsets;
    std::vector<_TEXTUREINFO> strips;
    std::vector<_FURINFO> furs;
    std::string names = "body\n";

    // A failed ASSERT leaves only this function; the caller goes on with its next file.
    static void write(const std::string& file, std::string_view bytes) {
        ASSERT_TRUE(engine::files::write("EN/Kivodata/" + file, bytes)) << file;
    }

private:
    // Copies the records as they lie in memory, so they must be plain data without pointers.
    template <class Record>
    static void save(const std::string& file, const std::vector<Record>& records) {
        write(file, {reinterpret_cast<const char*>(records.data()), records.size() * sizeof(Record)});
    }
};
