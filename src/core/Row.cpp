/*
 * Converts a single value to a number, a real or a text, or gives the caller's default when its
 * kind does not fit. Text passes as a number by its beginning alone.
 */
#include "core/Row.h"

namespace {

// Larger than any id; below it a few can be added up, whatever a broken answer tells.
constexpr int64_t kLargest = 1'000'000'000'000'000'000;

bool beginsWithNumber(const std::string& text) {
    const size_t first = text.starts_with('-') ? 1 : 0;
    // "-5" and "12a" pass; "", "-" and "+5" do not.
    return text.size() > first && text[first] >= '0' && text[first] <= '9';
}

}  // namespace

using Kind = engine::Value::Kind;

int64_t Row::asNumber(int64_t otherwise) const {
    // A real is not accepted here, so 2.5 gives the default, which itself is not clamped.
    const bool fits = m_value->kind() == Kind::whole ||
                      (m_value->kind() == Kind::text && beginsWithNumber(m_value->text()));
    return fits ? std::clamp(m_value->number64(), -kLargest, kLargest) : otherwise;
}

double Row::asReal(double otherwise) const {
    const bool fits = m_value->kind() == Kind::whole || m_value->kind() == Kind::real ||
                      (m_value->kind() == Kind::text && beginsWithNumber(m_value->text()));
    return fits ? m_value->real() : otherwise;
}

std::string Row::asText(const std::string& otherwise) const {
    const bool fits = m_value->kind() == Kind::text || m_value->kind() == Kind::whole || m_value->kind() == Kind::real;
    return fits ? m_value->text() : otherwise;
}

const engine::Value& Row::nothing() {
    // One shared empty value, never freed, lets a default Row be asked without a null check.
    static const auto* nothing = new engine::Value;
    return *nothing;
}
