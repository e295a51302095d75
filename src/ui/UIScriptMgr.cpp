/*
 * Turns the XML of a screen layout into records that UI code looks up by id. UIScriptMgr looks in
 * its map first; on a miss it reads the bytes, has pugixml parse them and makes a sprite or label
 * record for each element under the scene node. The container owns the records and its index by id
 * only points at them, so a pointer from find lasts as long as the container. Font sizes, strokes,
 * kerning and the canvas are halved on the way in, while positions go through
 * convertFromRetinaDisplay.
 */
#include "ui/UIScriptMgr.h"

#include <charconv>
#include <pugixml.hpp>

#include "core/Format.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Value.h"
#include "ui/DisplayUtil.h"

namespace {

// Stands for an absent attribute and for one that does not parse, so a real -100000 would count as
// missing too.
constexpr float kMissing = -100000;  // a number that the file does not give
constexpr const char* kDigits = "0123456789";

// An absent attribute reads as empty text, which from_chars refuses. The whole text must be used
// up: "12.5" gives 12.5, but "12px" stops at the p and counts as missing.
float number(const pugi::xml_node& element, const char* name) {
    const std::string_view text = element.attribute(name).value();
    float value = kMissing;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() ? value : kMissing;
}

// Takes whole numbers only: "1280.5" leaves a rest behind and yields the fallback.
int canvas(const pugi::xml_node& scene, const char* name, int otherwise) {
    const std::string_view text = scene.attribute(name).value();
    int value = otherwise;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() ? value : otherwise;
}

Color color(const pugi::xml_node& element, const char* name) {
    const std::string_view text = element.attribute(name).value();
    return text.empty() ? Color{0, 0, 0, 0} : getColorFromHex(text);
}

// Both coordinates are needed. If one is missing, the log names the element and the position keeps
// its default.
void readPosition(UIResource& record, const pugi::xml_node& element, const char* x, const char* y) {
    const float left = number(element, x), height = number(element, y);
    if (left == kMissing || height == kMissing)
        engine::log(MakeStr("UI xml: \"%s\" has no number %s or %s", element.attribute("id").value(), x, y));
    else
        record.position = util::convertFromRetinaDisplay(left, height);
}

// With labelsOnly the type attribute is not looked at, and every element is read as a label.
std::unique_ptr<UIResource> readElement(const pugi::xml_node& element, bool labelsOnly) {
    if (!labelsOnly && std::string_view(element.attribute("type").value()) != "label") {
        auto sprite = std::make_unique<SpriteResource>();
        readPosition(*sprite, element, "openglX", "openglY");
        sprite->image = util::replacePath(element.attribute("img").value());
        return sprite;
    }
    auto label = std::make_unique<LabelResource>();
    readPosition(*label, element, "x", "y");
    label->endPosition = {number(element, "endx"), number(element, "endy")};
    // Integer division drops the half: 25 becomes 12.
    label->fontSize = static_cast<int>(number(element, "size")) / 2;
    // The layout editor leaves these two out where there is no stroke and no spacing.
    if (element.attribute("strokesize")) label->strokeSize = static_cast<int>(number(element, "strokesize")) / 2;
    // Without the test for the attribute, kMissing would come through as a kerning of -50000. This
    // division is in float, so 5 gives 2.5 where a stroke of 5 gives 2.
    if (element.attribute("kerning")) label->kerning = number(element, "kerning") / 2;
    label->color = color(element, "color");
    label->strokeColor = color(element, "strokecolor");
    label->text = element.attribute("txt").value();
    return label;
}

}  // namespace

// The cast rests on kind alone, so kind must keep the value that the derived constructor gave it.
SpriteResource* UIResource::toSpriteResource() {
    return kind == sprite ? static_cast<SpriteResource*>(this) : nullptr;
}
LabelResource* UIResource::toLabelResource() { return kind == label ? static_cast<LabelResource*>(this) : nullptr; }

// For "btn_slot_3" the digits go first, then the underscore before them. An id that ends in an
// underscore without a number keeps it, and one of digits only has an empty name.
std::string UIResource::name() const {
    const std::string name = id.substr(0, id.find_last_not_of(kDigits) + 1);
    const bool hasLine = name.size() < id.size() && name.ends_with('_');
    return hasLine ? name.substr(0, name.size() - 1) : name;
}

// from_chars leaves value alone when there are no digits or the number does not fit an int, so
// both give -1.
int UIResource::number() const {
    int value = -1;
    std::from_chars(id.data() + id.find_last_not_of(kDigits) + 1, id.data() + id.size(), value);
    return value;
}

UIResource* UIContiner::wanted(const std::string& id) const {
    UIResource* found = find(id);
    if (!found) engine::log(m_path + " has no element " + id);
    return found;
}

UIResource* UIContiner::find(const std::string& id) const {
    const auto found = m_named.find(id);
    return found == m_named.end() ? nullptr : found->second;
}

UIScriptMgr* UIScriptMgr::getInstance() {
    static UIScriptMgr* const loader = new UIScriptMgr;
    return loader;
}

// The reference is the map's own slot, so the assignment stores the layout. A failed read leaves
// null there, and the next call for the path tries again.
UIContiner* UIScriptMgr::get(const std::string& path) {
    auto& layout = m_layouts[path];
    if (!layout) {
        engine::log(MakeStr("UI xml Load Try : %s", path));
        layout = read(path, false);
        engine::log(MakeStr(layout ? "UI xml Load OK : %s" : "UI xml Load Error : %s", path));
    }
    return layout.get();
}

// Shares m_layouts with get: a path already loaded by either comes back as it was read then.
UIContiner* UIScriptMgr::getFont(const std::string& path) {
    auto& layout = m_layouts[path];
    if (!layout) layout = read(path, true);
    return layout.get();
}

std::unique_ptr<UIContiner> UIScriptMgr::read(const std::string& path, bool labelsOnly) const {
    const std::string bytes = engine::files::read(path);
    pugi::xml_document file;
    if (bytes.empty() || !file.load_buffer(bytes.data(), bytes.size())) return nullptr;
    const pugi::xml_node scene = file.child("scene");
    if (!scene) return nullptr;

    auto layout = std::make_unique<UIContiner>();
    layout->m_path = path;
    layout->m_size = Size{static_cast<float>(canvas(scene, "width", 1280)),
                          static_cast<float>(canvas(scene, "height", 720))} / 2;
    for (const pugi::xml_node& element : scene.children()) {
        if (element.type() != pugi::node_element) continue;
        auto record = readElement(element, labelsOnly);
        record->id = element.attribute("id").value();
        // emplace keeps the entry that is there, so the first of two equal ids wins. The plain
        // pointer must be taken before the record is moved; it stays valid because the move passes
        // on ownership, not the object.
        if (!record->id.empty()) layout->m_named.emplace(record->id, record.get());
        layout->m_elements.push_back(std::move(record));
    }
    return layout;
}

// Each digit shifts the rest up by four bits: "1F" is 1 * 16 + 15 = 31. Any other character counts
// as a zero digit.
unsigned convertFromHex(std::string_view text) {
    unsigned value = 0;
    for (const char c : text) {
        const unsigned digit = c >= '0' && c <= '9'   ? static_cast<unsigned>(c - '0')
                               : c >= 'a' && c <= 'f' ? static_cast<unsigned>(c - 'a' + 10)
                               : c >= 'A' && c <= 'F' ? static_cast<unsigned>(c - 'A' + 10)
                                                      : 0;
        value = (value << 4) + digit;
    }
    return value;
}

// Skips the first character unchecked: "#FF8000" gives 255, 128, 0. Parts beyond the end of a
// short text are 0; the size test also keeps substr from throwing.
Color getColorFromHex(std::string_view text) {
    const auto part = [text](size_t from) {
        return static_cast<uint8_t>(from < text.size() ? convertFromHex(text.substr(from, 2)) : 0);
    };
    return {part(1), part(3), part(5), 255};
}
