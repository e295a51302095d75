// ZIP archives, read. Names that lead out of the target folder are refused.
#pragma once

#include <functional>
#include <string>
#include <vector>

namespace engine::zip {

std::vector<std::string> names(const std::string& archive);                   // empty when it is missing or broken
bool readEntry(const std::string& archive, const std::string& name, std::string& bytes);

// Unpacks the entries that begin with `prefix`, without it. `progress` (entries done, in all) may answer false to stop.
// False when anything could not be read or written.
bool unpack(const std::string& archive, const std::string& folder, const std::string& prefix = {},
            const std::function<bool(int, int)>& progress = {});

}  // namespace engine::zip
