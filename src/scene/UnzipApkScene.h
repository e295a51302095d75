// The first start of each version: the package's files are unpacked, under the title's picture. Later starts go
// straight on to the title.
#pragma once

#include <atomic>
#include <memory>

#include "core/Engine.h"
#include "engine/Scene.h"

class TitleGauge;

class UnzipApkScene : public engine::Layer {
public:
    static constexpr int kTag = 113;
    static engine::Scene* scene();

    ~UnzipApkScene() override;
    void onEnter() override;
    void update(float seconds) override;

private:
    // What the worker tells; it may outlive the scene.
    struct Progress {
        std::atomic<int> done{0}, all{0};
        std::atomic<bool> stop{false};
    };
    void unzipApk();
    void unzipApkComplete();
    void unzipApkError();

    std::shared_ptr<Progress> m_progress = std::make_shared<Progress>();
    Ptr<TitleGauge> m_gauge;
};
