/*
 * Keeps settings in a map in memory, guarded by one mutex, and mirrors them in a property list on
 * disk. Access goes through withStore, which locks and reads the file at first use or after the
 * folder has changed. Setting, removing and clearing only mark the map as changed; flush leaves a
 * request that endFrame carries out, and writeNow does not wait for one. A write fills a file
 * aside and renames it into place, keeping the previous one for read to fall back on.
 */
#include "engine/Settings.h"

#include <unistd.h>

#include <cstdio>
#include <mutex>

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Value.h"

namespace engine::settings {
namespace {

// It is whole on the disk before it takes its place, for a phone may lose its power at any time.
bool writeLasting(const std::string& path, const std::string& text) {
    std::FILE* file = std::fopen(path.c_str(), "wb");
    if (!file) return false;
    // fflush hands the buffer to the system and fsync has the system put it on the disk, so they
    // must come in this order.
    const bool whole = std::fwrite(text.data(), 1, text.size(), file) == text.size() && std::fflush(file) == 0 &&
                       fsync(fileno(file)) == 0;
    // fclose stands first so that the file is closed even after a failed write.
    return std::fclose(file) == 0 && whole;
}

struct Store {
    std::mutex mutex;
    std::string folder, path;
    ValueMap values;
    // The values differ from what was last read or written.
    bool changed = false;
    bool asked = false;
    // Whether the file at path was readable or written here, and so may replace the ".last" one.
    bool hasGoodFile = false;

    // The last good file stays beside the new one: a guest has no other way into his shop.
    void write() {
        // The request ends even if writing fails, but `changed` then stays set, so the next
        // request tries again.
        asked = false;
        if (!changed) return;
        const std::string aside = path + ".new", last = path + ".last";
        const bool hasLast = hasGoodFile && access(path.c_str(), F_OK) == 0;  // somebody may have deleted it meanwhile
        // The order matters: if the process ends between the two renames, path is missing, and
        // read takes the ".last" file.
        const bool written = writeLasting(aside, propertyListText(values)) &&
                             (!hasLast || std::rename(path.c_str(), last.c_str()) == 0) &&
                             std::rename(aside.c_str(), path.c_str()) == 0;
        if (!written) return log("settings: cannot write " + path);
        hasGoodFile = true;
        changed = false;
    }

    void read() {
        Value stored = readPropertyList(path);
        hasGoodFile = stored.isMap();
        // hasGoodFile stays false here, so the next write doesn't put the unreadable file over the
        // good one.
        if (!hasGoodFile) stored = readPropertyList(path + ".last");
        values = stored.map();
    }

    // The store lies in the writable folder, which is set only after the first objects were made.
    void open() {
        std::string now = files::writablePath();
        if (!path.empty() && now.compare(folder) == 0) return;
        // Changes still pending belong to the old folder, so they are written before path moves
        // on. At the first opening nothing has changed and this does nothing.
        write();
        folder = std::move(now);
        path = folder + "settings.plist";
        read();
    }
};

// Never destroyed: other threads may still write while the process ends.
Store& theStore() {
    static Store* store = new Store;
    return *store;
}

// Runs `use` under the lock. The mutex is not recursive, so `use` must not call the public
// functions of this namespace. The result is returned by value and outlives the lock.
template <class Use>
auto withStore(Use use) {
    Store& store = theStore();
    std::lock_guard lock(store.mutex);
    store.open();
    return use(store);
}

Value find(const std::string& key) {
    return withStore([&](const Store& store) {
        const auto found = store.values.find(key);
        return found == store.values.end() ? Value() : found->second;
    });
}

void put(const std::string& key, const Value& value) {
    withStore([&](Store& store) {
        Value& old = store.values[key];
        // Setting an equal value again costs no write to the disk.
        if (old == value) return;
        old = value;
        store.changed = true;
    });
}

}  // namespace

bool has(const std::string& key) { return !find(key).empty(); }

bool flag(const std::string& key, bool otherwise) {
    const Value value = find(key);
    return value.empty() ? otherwise : value.flag();
}

int number(const std::string& key, int otherwise) {
    const Value value = find(key);
    return value.empty() ? otherwise : value.number();
}

float real(const std::string& key, float otherwise) {
    const Value value = find(key);
    return value.empty() ? otherwise : static_cast<float>(value.real());
}

std::string text(const std::string& key, const std::string& otherwise) {
    const Value value = find(key);
    return value.empty() ? otherwise : value.text();
}

void set(const std::string& key, bool value) { put(key, value); }
void set(const std::string& key, int value) { put(key, value); }
void set(const std::string& key, float value) { put(key, value); }
void set(const std::string& key, double value) { put(key, value); }
void set(const std::string& key, const std::string& value) { put(key, value); }
// Without this overload a string literal would turn into a bool, a conversion C++ prefers to
// std::string.
void set(const std::string& key, const char* value) { put(key, value); }

void remove(const std::string& key) {
    // |= keeps the mark of earlier changes when the key was not there.
    withStore([&](Store& store) { store.changed |= store.values.erase(key) > 0; });
}

void clear() {
    withStore([](Store& store) {
        store.changed |= !store.values.empty();
        store.values.clear();
    });
}

void flush() {
    withStore([](Store& store) { store.asked = true; });
}

void endFrame() {
    withStore([](Store& store) {
        if (store.asked) store.write();
    });
}

void writeNow() {
    // Writes on the calling thread with the lock held, so other threads wait for the disk.
    withStore([](Store& store) { store.write(); });
}

}  // namespace engine::settings
