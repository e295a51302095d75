// ZIP archives, read. Names that lead out of the target folder are refused.
#pragma once

#include <functional>
#include <string>

namespace engine::zip {

// Hears of each entry (entries done, in all) and may answer false to stop.
using Progress = std::function<bool(int, int)>;

// Unpacks the entries that begin with `prefix`, without it. False when anything could not be read or written.
bool unpack(const std::string& archive, const std::string& folder, const std::string& prefix = {},
            const Progress& progress = {});

// The same, with a name of your own for each entry; an empty one leaves the entry out.
using Rename = std::function<std::string(const std::string& name)>;
bool unpackAs(const std::string& archive, const std::string& folder, const Rename& rename,
              const Progress& progress = {});

}  // namespace engine::zip
