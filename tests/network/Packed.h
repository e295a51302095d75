// Values as a game server packs them into its answers.
#pragma once

#include <msgpack.hpp>
#include <string>

#include "engine/Value.h"

// Calls itself for members of lists and maps. The count is written first and exactly that many
// members must follow, or a reader would take later values for part of the list.
inline void pack(msgpack::packer<msgpack::sbuffer>& to, const engine::Value& value) {
    switch (value.kind()) {
        case engine::Value::Kind::none: to.pack_nil(); break;
        case engine::Value::Kind::text: to.pack(value.text()); break;
        case engine::Value::Kind::whole: to.pack(value.number64()); break;
        case engine::Value::Kind::real: to.pack(value.real()); break;
        case engine::Value::Kind::flag: to.pack(value.flag()); break;
        case engine::Value::Kind::list:
            to.pack_array(static_cast<uint32_t>(value.size()));
            for (const engine::Value& item : value.list()) pack(to, item);
            break;
        case engine::Value::Kind::map:
            to.pack_map(static_cast<uint32_t>(value.size()));
            // Key and value alternate, and the comma keeps both calls in the loop's single
            // statement.
            for (const auto& [key, item] : value.map()) to.pack(key), pack(to, item);
    }
}

inline std::string packed(const engine::Value& value) {
    msgpack::sbuffer buffer;
    msgpack::packer<msgpack::sbuffer> packer(buffer);
    pack(packer, value);
    // The length is passed along because packed bytes may contain zeros.
    return {buffer.data(), buffer.size()};
}
