// Who has something to do: jobs in the order in which they came, found fast by their target. For timers and actions.
//
// Jobs may come and go while the list is walked. Those of a paused target wait, and so do those of a node outside the
// running scene; those of a dead target go.
#pragma once

#include <algorithm>
#include <memory>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/Node.h"

namespace engine {

template <class T>
class Roster {
public:
    struct Job : T {
        Job(T content, Ref* on) : T(std::move(content)), key(on), target(on), node(dynamic_cast<Node*>(on)) {}

        bool lives() const { return !ended && (!key || target.get()); }

        const Ref* const key;
        const Weak<Ref> target;
        Node* const node;  // the target, when it is one
        bool ended = false;
    };

    // A null target is legal; its jobs never wait.
    Job& add(Ref* target, T content) {
        m_jobs.push_back(std::make_unique<Job>(std::move(content), target));
        m_byTarget[target].push_back(m_jobs.back().get());
        return *m_jobs.back();
    }

    // The first job of the target, also of one that is dying; else null.
    Job* first(const Ref* target) const {
        const auto found = m_byTarget.find(target);
        return found == m_byTarget.end() ? nullptr : found->second.front();
    }

    // The first living job of the target that fits, else null.
    template <class Fits>
    Job* find(const Ref* target, Fits fits) const {
        const auto found = m_byTarget.find(target);
        if (found == m_byTarget.end()) return nullptr;
        for (Job* job : found->second)
            if (job->lives() && fits(*job)) return job;
        return nullptr;
    }

    int count(const Ref* target) const {
        const auto found = m_byTarget.find(target);
        if (found == m_byTarget.end()) return 0;
        return static_cast<int>(std::ranges::count_if(found->second, [](const Job* job) { return job->lives(); }));
    }

    // Lets go of the content at once; the job itself stays in memory until no walk is under way.
    void end(Job& job) {
        if (job.ended) return;
        job.ended = m_hasEnded = true;
        const auto found = m_byTarget.find(job.key);
        std::erase(found->second, &job);
        if (found->second.empty()) m_byTarget.erase(found);
        const T content = std::exchange(static_cast<T&>(job), T());  // last, for what dies with it may come back here
    }
    void endAll(const Ref* target) {
        while (Job* job = first(target)) end(*job);
    }

    void pause(const Ref* target) {
        if (target) m_paused.insert_or_assign(target, Weak<Ref>(const_cast<Ref*>(target)));
    }
    void resume(const Ref* target) { m_paused.erase(target); }

    // Calls `step` for each job that was there when the walk began, and that neither ended nor waits when its turn
    // comes.
    template <class Step>
    void walk(Step step) {
        std::erase_if(m_paused, [](const auto& entry) { return !entry.second.get(); });
        ++m_walks;
        for (size_t i = 0, count = m_jobs.size(); i < count; ++i) {
            Job& job = *m_jobs[i];
            if (job.ended) continue;
            if (!job.lives())
                end(job);
            else if (!waits(job))
                step(job);
        }
        if (--m_walks > 0 || !m_hasEnded) return;
        m_hasEnded = false;
        std::erase_if(m_jobs, [](const auto& job) { return job->ended; });
    }

    // Whether the job may go on after what it has just done.
    bool goesOn(const Job& job) const { return job.lives() && !waits(job); }

    // Orders the jobs, equal ones as they came. Not during a walk.
    template <class Before>
    void sort(Before before) {
        if (m_walks == 0) std::ranges::stable_sort(m_jobs, [&](auto& a, auto& b) { return before(*a, *b); });
    }

private:
    bool waits(const Job& job) const {
        return (job.node && !job.node->isRunning()) || (!m_paused.empty() && m_paused.contains(job.key));
    }

    std::vector<std::unique_ptr<Job>> m_jobs;
    std::unordered_map<const Ref*, std::vector<Job*>> m_byTarget;
    std::unordered_map<const Ref*, Weak<Ref>> m_paused;
    int m_walks = 0;
    bool m_hasEnded = false;
};

}  // namespace engine
