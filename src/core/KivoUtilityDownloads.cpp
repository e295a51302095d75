#include "core/KivoUtility.h"
#include "engine/Files.h"

std::string KivoUtility::getResourceFilePath(const std::string& folder, const std::string& file) {
    const std::string name = folder.substr(folder.starts_with('/') ? 1 : 0) + "/" + file;
    return engine::files::staysInside(name) ? engine::files::writablePath() + name : std::string();
}

bool KivoUtility::isExistFile(const std::string& folder, const std::string& file) {
    const std::string path = getResourceFilePath(folder, file);
    return !path.empty() && engine::files::exists(path);
}
