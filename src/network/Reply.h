// An answer of the game server, read by name: `reply->row("data").number(2)`. It lives only while its handler runs.
#pragma once

#include <string>
#include <string_view>

#include "core/Row.h"

class Reply : public Row {
public:
    enum class Reading { whole, cutShort, broken };

    Reply() : Row(m_map) {}
    Reply(const Reply&) = delete;
    Reply& operator=(const Reply&) = delete;

    // Takes in the bytes of an answer, which is one map in MessagePack.
    Reading read(std::string_view bytes);

    int code() const { return static_cast<int>(number("retCode", kNoCode)); }
    std::string command() const { return text("rdata"); }

    bool ok() const { return code() == 0; }
    bool okAtHome() const;  // ok, and no friend's shop is shown

    static constexpr int kNoCode = -1;  // of an answer that never came, too

private:
    engine::Value m_map;
};

using CommonMap = Reply*;
