/*
 * Decodes PNG and JPEG files, caches the textures made from them by full path, and keeps the
 * frames and sheets that are cut from textures. For a whole PNG, load() answers with a texture of
 * known size while a reader thread still decodes it; takePrepared() later collects the result, or
 * decodes again when it can't use it. loadInBackground() hands its work to the same readers, and
 * the answer comes back through the scheduler to finish(). Of the cache's state the readers touch
 * only the queue of jobs, under its lock; entries and waiting have no lock and must stay out of
 * the jobs.
 */
#include "engine/Texture.h"

#include <SDL.h>
#include <SDL_image.h>
#include <png.h>
#include <sys/stat.h>
#include <zlib.h>

#include <algorithm>
#include <condition_variable>
#include <cstring>
#include <deque>
#include <map>
#include <mutex>
#include <unordered_map>

#include "engine/App.h"
#include "engine/Card.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Renderer.h"
#include "engine/Scheduler.h"
#include "engine/Thread.h"
#include "engine/Value.h"

namespace engine {
namespace {

constexpr int kJpegQuality = 90;  // of 100
// A picture with a longer side counts as broken. At the limit, 8192 x 8192 pixels of 4 bytes make
// 268,435,456 bytes, which still fits an int.
constexpr uint32_t kLongestSide = 8192;

// The full path of a picture, or an empty text.
std::string findPicture(const std::string& path) {
    // The path as given wins over the one with the ending. An empty path gets no second try, which
    // would look for a file named just ".png".
    std::string found = files::fullPath(path);
    return found.empty() && !path.empty() ? files::fullPath(path + ".png") : found;
}

// Tells whether a file is still the one that was read.
struct Stamp {
    // number is the inode, so a file that was replaced by another of the same size and time still
    // counts as changed.
    int64_t changed = 0, size = 0, number = 0;
    bool operator==(const Stamp&) const = default;
};

Stamp stampOf(const std::string& file) {
    struct stat about {};
    // A file that can't be looked up gives a stamp of zeros, and two such stamps are equal.
    if (stat(file.c_str(), &about) != 0) return {};
    // Seconds and nanoseconds go into one number, 2 s and 5 ns into 2,000,000,005, so that two
    // writes within one second can be told apart.
    return {about.st_mtim.tv_sec * 1'000'000'000 + about.st_mtim.tv_nsec, about.st_size,
            static_cast<int64_t>(about.st_ino)};
}

uint32_t bigEndian(std::string_view bytes, size_t at, size_t length) {
    uint32_t number = 0;
    // The caller makes sure that the bytes are there, four at most. 01 02 gives 1 << 8 | 2 = 258.
    // Without the cast a byte above 7F could be negative and would set all the higher bits.
    for (size_t i = at; i < at + length; ++i) number = number << 8 | static_cast<uint8_t>(bytes[i]);
    return number;
}

bool fits(uint32_t width, uint32_t height) {
    return width > 0 && height > 0 && width <= kLongestSide && height <= kLongestSide;
}

constexpr size_t kPngSides = 16;  // where they stand

// Pieces with length, name, content and checksum, from the one with the sides to the end mark.
bool isWholePng(std::string_view bytes, bool checkSums = false) {
    // The length is given because the text has zero bytes in it, and would end at the first of
    // them otherwise.
    constexpr std::string_view kBegin("\x89PNG\r\n\x1a\n\0\0\0\rIHDR", 16);
    // What a piece has besides its content: 4 bytes of length, 4 of name, 4 of checksum.
    constexpr size_t kAround = 12;
    if (!bytes.starts_with(kBegin) || bytes.size() < kPngSides + 8) return false;
    if (!fits(bigEndian(bytes, kPngSides, 4), bigEndian(bytes, kPngSides + 4, 4))) return false;
    for (size_t at = 8; at + kAround <= bytes.size();) {
        // The first piece starts at 8, after the signature; with a content of 13 bytes the next
        // one starts at 8 + 12 + 13 = 33. A length beyond the end of the file just ends the loop,
        // and the picture counts as cut.
        const size_t length = bigEndian(bytes, at, 4), next = at + kAround + length;
        // The checksum covers name and content but not the length. The end is compared first, so
        // that neither the sum nor its stored value is read past the bytes.
        if (checkSums && (next > bytes.size() ||
                          crc32(0, reinterpret_cast<const Bytef*>(&bytes[at + 4]), static_cast<uInt>(length + 4)) !=
                              bigEndian(bytes, next - 4, 4)))
            return false;
        if (bytes.substr(at + 4, 4) == "IEND") return true;
        at = next;
    }
    return false;
}

// Segments with a mark and their length, then the picture itself up to the end mark.
bool isWholeJpeg(std::string_view bytes) {
    constexpr uint32_t kFirstFrame = 0xC0, kLastFrame = 0xCF, kPicture = 0xDA;
    bool hasSides = false;
    if (!bytes.starts_with("\xFF\xD8\xFF")) return false;
    // A frame segment has its width at at + 7, two bytes long, so 9 bytes must be left before one
    // is looked into.
    for (size_t at = 2; at + 9 <= bytes.size() && bytes[at] == '\xFF';) {
        const uint32_t mark = bigEndian(bytes, at + 1, 1);
        if (mark == 0xFF) {  // filled up
            ++at;
            continue;
        }
        // From here on there are no lengths to follow, so the end mark is searched for. The sides
        // must have come before.
        if (mark == kPicture) return hasSides && bytes.find("\xFF\xD9", at) != bytes.npos;
        // These three lie among the frame marks but carry no sides.
        const bool isTable = mark == 0xC4 || mark == 0xC8 || mark == 0xCC;
        if (mark >= kFirstFrame && mark <= kLastFrame && !isTable) {
            hasSides = fits(bigEndian(bytes, at + 7, 2), bigEndian(bytes, at + 5, 2));
            if (!hasSides) return false;
        }
        // The length counts its own two bytes but not the two of the mark: with a length of 16 the
        // next mark is 18 bytes on.
        at += 2 + bigEndian(bytes, at + 2, 2);
    }
    return false;
}

}  // namespace

// --- Pixels

Color Pixels::at(int x, int y) const {
    if (x < 0 || y < 0 || x >= width || y >= height) return {0, 0, 0, 0};
    // Rows follow each other without gaps: in a picture 10 wide, the pixel at (3, 2) starts at
    // byte (2 * 10 + 3) * 4 = 92.
    const uint8_t* pixel = &bytes[(static_cast<size_t>(y) * width + x) * 4];
    return {pixel[0], pixel[1], pixel[2], pixel[3]};
}

void Pixels::set(int x, int y, Color color) {
    if (x < 0 || y < 0 || x >= width || y >= height) return;
    uint8_t* pixel = &bytes[(static_cast<size_t>(y) * width + x) * 4];
    pixel[0] = color.r;
    pixel[1] = color.g;
    pixel[2] = color.b;
    pixel[3] = color.a;
}

static Pixels decodePng(const std::string& bytes) {
    png_image picture{};
    picture.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&picture, bytes.data(), bytes.size())) return {};
    // libpng converts palettes, greys and pictures without alpha to these 4 bytes a pixel while it
    // reads.
    picture.format = PNG_FORMAT_RGBA;
    Pixels pixels{static_cast<int>(picture.width), static_cast<int>(picture.height), {}};
    pixels.bytes.resize(PNG_IMAGE_SIZE(picture));
    // Reading can still fail halfway. The buffer is partly filled then, and is thrown away.
    const bool isWhole = png_image_finish_read(&picture, nullptr, pixels.bytes.data(), 0, nullptr);
    return isWhole ? std::move(pixels) : Pixels{};
}

Pixels decodePicture(const std::string& bytes) {
    if (isWholePng(bytes)) return decodePng(bytes);
    static std::once_flag once;
    // Readers and the main thread may come here at the same time, so the library is set up under a
    // once_flag.
    std::call_once(once, [] { IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG); });
    if (!isWholeJpeg(bytes)) return {};  // the library waits for ever at the end of a cut one
    SDL_Surface* loaded = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
    SDL_Surface* surface = loaded ? SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
    SDL_FreeSurface(loaded);
    if (!surface) return {};
    Pixels pixels{surface->w, surface->h, {}};
    const size_t row = static_cast<size_t>(surface->w) * 4;
    pixels.bytes.resize(row * static_cast<size_t>(surface->h));
    // Rows are copied one by one because a surface may have padding at the end of each: its pitch
    // can be larger than the row.
    for (int y = 0; y < surface->h; ++y)
        std::memcpy(&pixels.bytes[row * static_cast<size_t>(y)],
                    static_cast<const uint8_t*>(surface->pixels) + static_cast<ptrdiff_t>(y) * surface->pitch, row);
    SDL_FreeSurface(surface);
    return pixels;
}

Pixels readPicture(const std::string& path) {
    const std::string file = findPicture(path);
    return file.empty() ? Pixels{} : decodePicture(files::read(file));
}

bool writePicture(const std::string& path, const Pixels& pixels) {
    if (pixels.empty()) return false;
    // The surface borrows the pixels and does not free them, so they must outlive it. The cast is
    // harmless as saving only reads.
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(pixels.bytes.data()), pixels.width, pixels.height, 32,
                                           pixels.width * 4, SDL_PIXELFORMAT_RGBA32);
    std::string bytes(pixels.bytes.size() + pixels.bytes.size() / 8 + 4096, '\0');  // more than it can take
    SDL_RWops* memory = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    const bool isJpeg = path.ends_with(".jpg") || path.ends_with(".jpeg");
    const int result = isJpeg ? IMG_SaveJPG_RW(surface, memory, 0, kJpegQuality) : IMG_SavePNG_RW(surface, memory, 0);
    // The position after saving is the number of bytes written. That is why both savers get 0 and
    // leave the stream open, and why it is asked before the close.
    bytes.resize(static_cast<size_t>(std::max<Sint64>(SDL_RWtell(memory), 0)));
    SDL_RWclose(memory);
    SDL_FreeSurface(surface);
    return result == 0 && files::write(path, bytes);
}

// --- Texture

Texture::Texture(Pixels pixels) : m_width(pixels.width), m_height(pixels.height), m_pixels(std::move(pixels)) {}

Texture* Texture::drawnInto(int width, int height) {
    auto* texture = new Texture;
    texture->m_width = std::max(width, 1);
    texture->m_height = std::max(height, 1);
    texture->m_drawnInto = true;
    return texture;
}

Texture::~Texture() {
    // Without a card the renderer has nothing of this texture to let go.
    if (m_card) renderer().forget(this);
}

Size Texture::size() const {
    return Size{static_cast<float>(m_width), static_cast<float>(m_height)} / kPixelsPerPoint;
}

const Pixels& Texture::pixels() {
    // Drawing changes the picture on the card only, so it is read back on each call.
    if (m_drawnInto) {
        renderer().beginTexture(this);
        m_pixels = renderer().readPixels();
        renderer().endTexture();
        return m_pixels;
    }
    // Whoever asks for the pixels may hold the reference, so from now on takePrepared() leaves
    // them in place.
    m_keepsPixels = true;
    if (!m_pixels.empty()) return m_pixels;
    m_pixels = readPicture(m_path);
    // Frames and the card count on the old size, so a file with other sides, or one that is gone
    // or broken, gives a clear picture of the old size.
    if (m_pixels.width != m_width || m_pixels.height != m_height) {  // the file has changed since
        m_pixels = {m_width, m_height, {}};
        m_pixels.bytes.resize(static_cast<size_t>(m_width) * m_height * 4);
    }
    return m_pixels;
}

// Whoever reads or changes a picture does that with its own pixels, and never with those that are made for a card.
std::shared_ptr<Prepared> Texture::takePrepared(bool forPainter) {
    // A future can be read only once, so it is taken out whatever happens next.
    auto coming = std::exchange(m_coming, {});
    // Pixels that are kept may have been changed by put(), and what comes from the file would lack
    // that. get() waits here until the reader is done.
    if (coming.valid() && !m_keepsPixels) {
        const std::shared_ptr<Prepared> ready = coming.get();
        if (!ready->pixels.empty() && ready->isPainted == forPainter) return ready;
    }
    // pixels() turns keeping on, but the card's own request is no reason to keep them, so the
    // earlier setting is put back.
    const bool keeps = m_keepsPixels;
    const std::shared_ptr<Prepared> made = prepare(pixels());
    m_keepsPixels = keeps;
    if (!keeps) m_pixels = {};
    return made;
}

void Texture::put(int x, int y, const Pixels& part) {
    // Brings the rest of the picture in first; without it a part would be written into an empty
    // buffer.
    pixels();
    for (int row = 0; row < part.height; ++row)
        for (int column = 0; column < part.width; ++column) m_pixels.set(x + column, y + row, part.at(column, row));
    const Rect whole(0, 0, static_cast<float>(m_width), static_cast<float>(m_height));
    const Rect written = whole.common(Rect(static_cast<float>(x), static_cast<float>(y), static_cast<float>(part.width),
                                           static_cast<float>(part.height)));
    // Parts written before the card takes them grow into one rectangle around them all. A height
    // of 0 means that nothing is waiting.
    if (m_card) m_changed = m_changed.height == 0 ? written : m_changed.united(written);
}

// --- The cache

struct Textures::State {
    struct Entry {
        Ptr<Texture> held;   // until it is dropped
        Weak<Texture> seen;  // as long as anybody uses it
        Stamp stamp;
    };
    std::unordered_map<std::string, Entry> entries;  // by full path

    struct Waiting {
        std::string file;
        Stamp stamp;
        Callback<Texture*> done;
    };
    std::map<int, Waiting> waiting;  // what is read in the background, by number
    int lastNumber = 0;

    // Pictures are decoded by a few threads, which live as long as the process.
    std::mutex lock;
    std::condition_variable wake;
    // Guarded by lock, as readers is.
    std::deque<std::function<void()>> jobs;
    int readers = 0;

    Texture* find(const std::string& file);
    Texture* keep(const std::string& file, Stamp stamp, Pixels pixels);
    Texture* keep(const std::string& file, Stamp stamp, Ptr<Texture> texture);
    Texture* loadWhileOthersGoOn(const std::string& file, Stamp stamp, const std::string& bytes);
    bool hand(std::function<void()> job, bool isUrgent);  // false when there is no thread to do it
    void readJobs();
    void finish(int number, std::shared_ptr<Prepared> picture);
};

Textures& textures() {
    // Never deleted, like the state below, because the readers still use that state while the
    // process ends.
    static auto* all = new Textures;
    return *all;
}

Textures::State& Textures::state() const {
    static auto* state = new State;
    return *state;
}

Texture* Textures::State::find(const std::string& file) {
    const auto found = entries.find(file);
    if (found == entries.end()) return nullptr;
    Texture* texture = found->second.seen.get();
    // Looks through the weak reference, so a dropped texture that is still in use is found too.
    // The file is looked up each time, and a changed one counts as not cached.
    return texture && found->second.stamp == stampOf(file) ? texture : nullptr;
}

Texture* Textures::State::keep(const std::string& file, Stamp stamp, Pixels pixels) {
    if (pixels.empty()) {
        log("Broken picture: " + file);
        return nullptr;
    }
    return keep(file, stamp, Ptr<Texture>::adopt(new Texture(std::move(pixels))));
}

// Replaces an earlier entry of the same file; those who hold the old texture keep it. The pixels
// may go once the card has them, since the path is enough to read them again.
Texture* Textures::State::keep(const std::string& file, Stamp stamp, Ptr<Texture> texture) {
    texture->m_path = file;
    texture->m_keepsPixels = false;
    entries[file] = {texture, texture, stamp};
    return texture;
}

// A screen opens with dozens of pictures at once: they are decoded side by side, until it is drawn. Null for a picture
// that might turn out to be broken.
Texture* Textures::State::loadWhileOthersGoOn(const std::string& file, Stamp stamp, const std::string& bytes) {
    // The caller gets a texture before it is decoded, so damage must show here: the checksums are
    // compared too. A JPEG also gives null and is decoded at once by load(). Should decoding fail
    // all the same, takePrepared() ends up with the clear picture from pixels().
    if (!isWholePng(bytes, true)) return nullptr;
    auto texture = Ptr<Texture>::adopt(new Texture);
    texture->m_width = static_cast<int>(bigEndian(bytes, kPngSides, 4));
    texture->m_height = static_cast<int>(bigEndian(bytes, kPngSides + 4, 4));
    // Shared because a std::function must be copyable and a promise is not.
    const auto coming = std::make_shared<std::promise<std::shared_ptr<Prepared>>>();
    texture->m_coming = coming->get_future();
    return hand([coming, bytes] { coming->set_value(prepare(decodePicture(bytes))); }, true)
               ? keep(file, stamp, texture)
               : nullptr;
}

Texture* Textures::load(const std::string& path) {
    const std::string file = findPicture(path);
    if (file.empty()) {
        log("Missing picture: " + path);
        return nullptr;
    }
    if (Texture* texture = state().find(file)) {
        // The entry may have been dropped and found only because somebody uses it; now the cache
        // holds it again.
        state().entries[file].held = texture;
        return texture;
    }
    // Taken before the file is read: if it changes in between, the stamp is the older one and the
    // next find() reads the file again.
    const Stamp stamp = stampOf(file);
    const std::string bytes = files::read(file);
    if (Texture* texture = state().loadWhileOthersGoOn(file, stamp, bytes)) return texture;
    return state().keep(file, stamp, decodePicture(bytes));
}

void Textures::loadInBackground(const std::string& path, Callback<Texture*> done) {
    State& s = state();
    const std::string file = findPicture(path);
    if (file.empty()) log("Missing picture: " + path);
    const int number = ++s.lastNumber;
    // The callback waits here and only its number travels with the job. Each request has its own,
    // so one file can be asked for twice; the second finish() then finds the texture of the first.
    s.waiting[number] = {file, stampOf(file), std::move(done)};
    if (file.empty() || s.find(file)) {
        scheduler().onMainThread([&s, number] { s.finish(number, nullptr); });
        return;
    }
    const auto read = [&s, number, file] {
        const auto picture = prepare(decodePicture(files::read(file)));
        scheduler().onMainThread([&s, number, picture] { s.finish(number, picture); });
    };
    // Without a reader, finish() gets no picture and decodes the file itself.
    if (!s.hand(read, false)) scheduler().onMainThread([&s, number] { s.finish(number, nullptr); });
}

bool Textures::State::hand(std::function<void()> job, bool isUrgent) {
    constexpr int kMostReaders = 4;
    std::lock_guard guard(lock);
    // Each job adds a reader until there are four. A new one waits for the lock held here. If a
    // start fails, the job still goes to the readers there are.
    if (readers < kMostReaders && startThread([this] { readJobs(); })) ++readers;
    if (readers == 0) return false;
    // Urgent jobs go before those already queued, as a screen may soon wait for them in
    // takePrepared().
    jobs.insert(isUrgent ? jobs.begin() : jobs.end(), std::move(job));
    wake.notify_one();
    return true;
}

void Textures::State::readJobs() {
    std::unique_lock guard(lock);
    while (true) {
        wake.wait(guard, [this] { return !jobs.empty(); });
        const std::function<void()> job = std::move(jobs.front());
        jobs.pop_front();
        // The lock is free during the job; otherwise the readers would decode one after the other,
        // and hand() would wait for them.
        guard.unlock();
        job();
        guard.lock();
    }
}

void Textures::State::finish(int number, std::shared_ptr<Prepared> picture) {
    // Taken out before the callback runs, which may ask for more pictures. Each number is finished
    // once, so it is there.
    const Waiting job = std::move(waiting.extract(number).mapped());
    Texture* texture = nullptr;
    if (!job.file.empty()) {
        texture = find(job.file);  // it may have been loaded meanwhile
        if (!texture && picture && !picture->pixels.empty()) {
            auto read = Ptr<Texture>::adopt(new Texture);
            read->m_width = picture->pixels.width;
            read->m_height = picture->pixels.height;
            // A promise that is kept at once: the finished picture then reaches takePrepared() the
            // same way as one that is still being decoded.
            std::promise<std::shared_ptr<Prepared>> ready;
            read->m_coming = ready.get_future();
            ready.set_value(std::move(picture));
            texture = keep(job.file, job.stamp, read);
        }
        // Gets here without a reader, after a failed decoding, or when the texture found at the
        // request is gone by now. A broken file is logged by keep() and gives null.
        if (!texture) texture = keep(job.file, job.stamp, decodePicture(files::read(job.file)));
    }
    // The callback may drop the picture from the cache; this keeps it alive until the callback
    // returns.
    const Ptr<Texture> held = texture;
    job.done(texture);
}

Texture* Textures::cached(const std::string& path) const {
    const std::string file = findPicture(path);
    return file.empty() ? nullptr : state().find(file);
}

void Textures::drop(const std::string& path) {
    drop(cached(path));
}

void Textures::drop(Texture* texture) {
    if (!texture) return;
    const auto found = state().entries.find(texture->path());
    // Leaves alone a texture from outside the cache, one already dropped, and one whose entry now
    // holds a newer reading of the file.
    if (found == state().entries.end() || found->second.held != texture) return;
    const Ptr<Texture> last = std::exchange(found->second.held, nullptr);
    // One reference means that only last is left, so the entry goes too. Otherwise it stays with
    // its weak reference, for load() to find.
    if (last->references() == 1) state().entries.erase(found);
}

void Textures::dropUnused() {
    std::erase_if(state().entries, [](const auto& entry) {
        const Texture* texture = entry.second.seen.get();
        // Goes when the texture is gone or only the cache holds it. A dropped one that somebody
        // still uses keeps its entry.
        return !texture || (entry.second.held && texture->references() == 1);
    });
}

void Textures::dropAll() {
    for (auto& [file, entry] : state().entries) entry.held = nullptr;
    dropUnused();
}

// --- Frames

Frame::Frame(Texture* texture, Rect pixels) : Frame(texture, pixels, {}, pixels.size()) {}

Frame::Frame(Texture* texture, Rect pixels, Point offset, Size untrimmed)
    : m_texture(texture), m_pixels(pixels), m_offset(offset / kPixelsPerPoint), m_size(untrimmed / kPixelsPerPoint) {}

std::vector<Ptr<Frame>> cut(Texture* texture, int columns, int rows) {
    std::vector<Ptr<Frame>> frames;
    if (!texture || columns < 1 || rows < 1) return frames;
    // Whole pixels only: a picture 103 wide in 4 columns gives frames of 25, and the last 3 pixels
    // are in none.
    const int width = texture->pixelWidth() / columns, height = texture->pixelHeight() / rows;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            frames.push_back(Ptr<Frame>::adopt(
                new Frame(texture, Rect(static_cast<float>(column * width), static_cast<float>(row * height),
                                        static_cast<float>(width), static_cast<float>(height)))));
    return frames;
}

struct Sheets::State {
    // By name alone, across all sheets: a name that comes again replaces the earlier frame.
    std::unordered_map<std::string, Ptr<Frame>> frames;
    std::unordered_map<std::string, std::vector<std::string>> names;  // by sheet
};

Sheets& sheets() {
    static auto* all = new Sheets;
    return *all;
}

Sheets::State& Sheets::state() const {
    static auto* state = new State;
    return *state;
}

bool Sheets::load(const std::string& plist) {
    if (state().names.contains(plist)) return true;
    // "a/b.plist" becomes "a/b.png". A null texture is passed on, and the other load() logs it.
    return load(plist, textures().load(plist.substr(0, plist.rfind(".plist")) + ".png"));
}

bool Sheets::load(const std::string& plist, Texture* texture) {
    if (state().names.contains(plist)) return true;
    const Value sheet = readPropertyList(plist);
    if (!texture || !sheet["frames"].isMap()) {
        log("Broken sheet: " + plist);
        return false;
    }
    // The entry marks the sheet as loaded, so it is made only after the checks; a sheet that
    // failed can be tried again.
    std::vector<std::string>& names = state().names[plist];
    for (const auto& [name, frame] : sheet["frames"].map()) {
        // A missing number counts as 0, but a missing "sw" or "sh" takes the trimmed side: a frame
        // without them was not trimmed.
        const auto number = [&frame](const char* key, double otherwise = 0) {
            return static_cast<float>(frame[key].empty() ? otherwise : frame[key].real());
        };
        const Rect pixels(number("x"), number("y"), number("w"), number("h"));
        add(name, Ptr<Frame>::adopt(new Frame(texture, pixels, {number("ox"), number("oy")},
                                              {number("sw", pixels.width), number("sh", pixels.height)})));
        names.push_back(name);
    }
    return true;
}

Frame* Sheets::frame(const std::string& name) const {
    const auto found = state().frames.find(name);
    return found == state().frames.end() ? nullptr : found->second.get();
}

void Sheets::add(const std::string& name, Frame* frame) {
    state().frames[name] = frame;
}

void Sheets::drop(const std::string& plist) {
    // The picture itself stays in the texture cache; only the frames let go of it.
    for (const std::string& name : names(plist)) state().frames.erase(name);
    state().names.erase(plist);
}

void Sheets::dropAll() {
    // Frames that were added by hand go too, which drop() reaches only if a sheet lists their
    // name.
    state().frames.clear();
    state().names.clear();
}

std::vector<std::string> Sheets::names(const std::string& plist) const {
    const auto found = state().names.find(plist);
    return found == state().names.end() ? std::vector<std::string>{} : found->second;
}

Animation::Animation(const std::vector<Ptr<Frame>>& frames, float secondsPerFrame, int loops)
    : m_seconds(secondsPerFrame), m_loops(loops) {
    for (const auto& frame : frames) add(frame);
}

void Animation::add(Frame* frame) {
    if (frame) m_frames.emplace_back(frame);
}

}  // namespace engine
