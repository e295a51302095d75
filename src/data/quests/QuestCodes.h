// How a quest's `episode` tells which of the extra, event or daily quests it belongs to. Private to the quest book.
#pragma once

namespace questbook {

constexpr int kFirstMaterial = 1;   // flour: the first quests ask for it

namespace code {

constexpr int kLevel = 100;         // extra: the level times this, and the line
constexpr int kEvent = 1'000'000;   // event: the line times this, and the period
constexpr int kDaily = 2'000'000;   // daily: the line times this, and the day of the week

}  // namespace code
}  // namespace questbook
