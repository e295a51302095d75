// An answer of the game server. It lives only while its handler runs.
//
//     if (!reply->ok()) return;                              // okAtHome(): nor in a friend's shop
//     const int recipe = reply->asked().number(0);           // the last braces of the request
//     for (Row clerk : reply->data()) …                      // what is absent reads as 0, "" or an empty row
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

    Row data() const { return row("data"); }      // what the server tells
    Row asked() const { return row("rdata2"); }   // the request's context, as it was sent
    Row totals() const { return row("sdata"); }   // money, experience and the like, which apply themselves

    static constexpr int kNoCode = -1;  // of an answer that never came, too

private:
    engine::Value m_map;
};

using CommonMap = Reply*;
