// Brings the animation data up to date: the first time as one package, later those of its files that have changed.
#pragma once

#include <string>
#include <vector>

#include "scene/TitleDownload.h"

class SplitKivoDataDownloadLayer : public TitleDownload {
public:
    SplitKivoDataDownloadLayer();

private:
    enum class Step { numbers, files, package };

    void arrived() override;
    void listFiles();
    void checkNextFile();
    void patchComplete();

    Step m_step;
    std::vector<std::string> m_unchecked;
    size_t m_files = 0;
};
