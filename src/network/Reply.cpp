/*
 * Turns the MessagePack bytes of an answer into a tree of values that handlers read as rows. The
 * parser calls the Builder for each piece it meets, and the Builder keeps a stack of the open
 * lists and maps to know where the next value goes. A callback that returns false ends the
 * parsing. Reply::read then tells a whole map from bytes that broke off and from those that are no
 * answer.
 */
#include "network/Reply.h"

#include <msgpack.hpp>

#include "state/player/PlayerVisit.h"

namespace {

constexpr size_t kDeepest = 100;  // lists within lists; more is no answer of ours

using engine::Value;

// Builds the values as the parser meets them.
class Builder : public msgpack::null_visitor {
public:
    explicit Builder(Value& root) : m_root(root) {}
    bool cutShort = false;

    bool visit_nil() { return put({}); }
    bool visit_boolean(bool v) { return put(v); }
    // What 64 bits with a sign cannot hold reads as 0.
    bool visit_positive_integer(uint64_t v) { return put(v > INT64_MAX ? int64_t{0} : static_cast<int64_t>(v)); }
    bool visit_negative_integer(int64_t v) { return put(v); }
    bool visit_float32(float v) { return put(double{v}); }
    bool visit_float64(double v) { return put(v); }
    bool visit_str(const char* text, uint32_t length) { return put(std::string(text, length)); }
    bool visit_bin(const char* bytes, uint32_t length) { return put(std::string(bytes, length)); }
    bool visit_ext(const char*, uint32_t) { return put({}); }

    bool start_array(uint32_t) { return open(engine::ValueList()); }
    bool end_array() { return close(); }
    bool start_map(uint32_t) { return open(engine::ValueMap()); }
    bool end_map() { return close(); }
    // The assignment is also the result: true lets the parser go on. end_map_key negates its false
    // for the same reason.
    bool start_map_key() { return m_isKey = true; }
    bool end_map_key() { return !(m_isKey = false); }

    void insufficient_bytes(size_t, size_t) { cutShort = true; }

private:
    // The pointer stays good while the level is open, because nothing is added to a parent before
    // its child is closed. `key` holds the key of a map until its value comes.
    struct Level {
        Value* value;
        std::string key;
    };

    // Where the next value belongs.
    Value& place() {
        if (m_levels.empty()) return m_root;
        Level& level = m_levels.back();
        if (level.value->isMap()) return level.value->at(level.key);
        return level.value->append({});
    }

    bool put(Value value) {
        // A key is not stored yet; place() makes use of it when the value follows. If a key comes
        // twice, the later value replaces the earlier one.
        if (m_isKey) m_levels.back().key = value.text();
        else place() = std::move(value);
        return true;
    }

    bool open(Value value) {
        // A list or map cannot be a key. The 100th level still opens, the 101st ends the parsing,
        // and the answer reads as broken.
        if (m_isKey || m_levels.size() >= kDeepest) return false;
        Value& here = place();
        here = std::move(value);
        m_levels.push_back({&here, {}});
        return true;
    }

    bool close() {
        m_levels.pop_back();
        return true;
    }

    Value& m_root;
    std::vector<Level> m_levels;
    bool m_isKey = false;
};

}  // namespace

Reply::Reading Reply::read(std::string_view bytes) {
    // Empties the map first, so that a Reply can be read into again without keeping fields of the
    // last answer.
    m_map = {};
    Builder builder(m_map);
    size_t end = 0;
    // Parsing alone is not enough: a complete list or number at the root is refused as broken,
    // since the fields are looked up by name.
    if (msgpack::parse(bytes.data(), bytes.size(), end, builder) && m_map.isMap()) return Reading::whole;
    // Throws away what was built before the failure, so that no handler sees half an answer.
    m_map = {};
    return builder.cutShort ? Reading::cutShort : Reading::broken;
}

bool Reply::okAtHome() const {
    return ok() && !isVisiting();
}
