// Fetches the tables as one package.
#pragma once

#include "scene/TitleDownload.h"

class PatchLayer : public TitleDownload {
public:
    PatchLayer();

private:
    void arrived() override;
};
