// Plays the notes of the *.sounds files and makes MP3 files of them. sounds.sounds tells how they are written.
#include <lame/lame.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <functional>
#include <future>
#include <map>
#include <sstream>
#include <stdexcept>
#include <tuple>
#include <utility>

#include "pack/Pack.h"

namespace pack {

namespace {

constexpr int rate = 44100;     // samples a second, as players mix them: another one takes them time
constexpr double loopFrom = 8;  // seconds; what is longer is music, and its last notes ring on into its beginning
constexpr double rest = 0.03;   // seconds behind a short sound, for players lose the end of a file
constexpr float peak = 0.9f;

// One note of an instrument: the value at time t of a note of that pitch (Hz) which is held for `held` seconds.
struct Instrument {
    double tail;  // seconds that it rings on after it was held
    std::function<double(double t, double pitch, double held)> wave;
};

double sine(double turns) {
    return std::sin(2 * M_PI * turns);
}

double noise(int i) {  // the same on every machine
    uint32_t x = i * 2654435761u;
    x ^= x >> 15;
    x *= 2246822519u;
    x ^= x >> 13;
    return x / 2147483648. - 1;
}

const Instrument& instrument(const std::string& name) {
    static const std::map<std::string, Instrument> all{
        {"bell",
         {0.9,
          [](double t, double p, double) {
              return 0.5 * std::exp(-4 * t) *
                     (sine(p * t) + 0.5 * std::exp(-3 * t) * sine(2.76 * p * t) +
                      0.25 * std::exp(-6 * t) * sine(5.4 * p * t));
          }}},
        {"wood",
         {0.35,
          [](double t, double p, double) {
              return 0.7 * std::exp(-9 * t) * (sine(p * t) + 0.35 * std::exp(-22 * t) * sine(3.9 * p * t));
          }}},
        {"pluck",
         {0.5,
          [](double t, double p, double) {
              double sum = 0;
              for (int n = 1; n <= 6; ++n) sum += std::exp(-(3 + 2.5 * n) * t) * sine(n * p * t) / n;
              return 0.42 * sum;
          }}},
        {"flute",
         {0.12,
          [](double t, double p, double held) {
              const double loud = std::min(t / 0.05, 1.) * std::clamp((held + 0.1 - t) / 0.1, 0., 1.);
              const double turns = p * t + 0.0035 * p / 5 * sine(5 * t) * std::min(t, 1.);
              return 0.4 * loud * (sine(turns) + 0.18 * sine(2 * turns) + 0.06 * sine(3 * turns));
          }}},
        {"bass",
         {0.25,
          [](double t, double p, double held) {
              const double loud =
                  std::min(t / 0.01, 1.) * std::exp(-2.4 * t) * std::clamp((held + 0.2 - t) / 0.2, 0., 1.);
              return 0.75 * loud * (sine(p * t) + 0.3 * sine(2 * p * t) + 0.1 * sine(3 * p * t));
          }}},
        {"brush", {0.08, [](double t, double, double) { return std::exp(-45 * t) * noise(int(t * 32000)); }}},
        // Air that rushes by, as bright as its pitch tells.
        {"air",
         {0.02,
          [](double t, double p, double held) {
              const double loud = sine(std::min(t / held, 1.) / 2), at = t * p * 6;
              const int step = int(at);
              return 0.3 * loud * std::lerp(noise(step), noise(step + 1), at - step);
          }}},
        // A pitch that falls or, written with a rest before it, rises: comic little slides.
        {"drop",
         {0.05, [](double t, double p,
                   double held) { return 0.5 * std::exp(-3 * t) * sine(p * (t - 0.32 * t * t / held)); }}},
        {"rise",
         {0.05,
          [](double t, double p, double held) { return 0.5 * std::exp(-3 * t) * sine(p * (t + 0.4 * t * t / held)); }}},
    };
    const auto found = all.find(name);
    if (found == all.end()) throw std::runtime_error("no instrument is called " + name);
    return found->second;
}

// "c4", "f#5", "bb3"
double pitchOf(const std::string& name) {
    static const std::map<char, int> steps{{'c', 0}, {'d', 2}, {'e', 4}, {'f', 5}, {'g', 7}, {'a', 9}, {'b', 11}};
    const auto step = steps.find(name[0]);
    if (step == steps.end() || name.size() < 2) throw std::runtime_error("\"" + name + "\" is no note");
    const int sharp = name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
    const int octave = std::stoi(name.substr(sharp ? 2 : 1));
    return 440 * std::pow(2, (step->second + sharp - 9) / 12. + octave - 4);
}

struct Tone {
    const Instrument* instrument;
    double start, pitch, held, loud;
};

struct Tune {
    std::vector<Tone> tones{};
    double length = 0, loudness = 0;
};

// Adds one voice to a tune: notes one after another, chords with "+". A chord is as loud as a single note, and each bar
// begins with a little weight.
void addVoice(Tune& tune, double tempo, const Instrument& with, const std::string& notes) {
    std::istringstream in(notes);
    double at = 0;
    for (std::string note; in >> note;) {
        if (note == "|") continue;
        const size_t slash = note.find_first_of("/*");
        double beats = 1;
        if (slash != std::string::npos) {
            beats = std::stod(note.substr(slash + 1));
            if (note[slash] == '/') beats = 4 / beats;
            if (note.back() == '.') beats *= 1.5;
        }
        constexpr double kBar = 4, kWeight = 1.2;
        const double held = beats * 60 / tempo, inBar = std::remainder(at * tempo / 60, kBar);
        const std::string names = note.substr(0, slash);
        const double loud = (std::abs(inBar) < 0.01 ? kWeight : 1) / std::sqrt(1 + std::ranges::count(names, '+'));
        std::istringstream chord(names);
        for (std::string name; std::getline(chord, name, '+');)
            if (name != "-") tune.tones.push_back({&with, at, pitchOf(name), held, loud});
        at += held;
    }
    tune.length = std::max(tune.length, at);
}

// As people hear it from two loudspeakers, in LUFS: high notes seem louder, and a short sound is as loud as its loudest
// 0.4 seconds.
double loudnessOf(const std::vector<float>& samples, bool isMusic) {
    constexpr double lift = 1.2589, from = 1682, steep = M_SQRT1_2;  // of a shelf: 4 dB, as its square root; Hz
    const double turn = 2 * M_PI * from / rate, c = std::cos(turn), s = std::sqrt(lift) * std::sin(turn) / steep;
    const double up = lift + 1, down = lift - 1, whole = up - down * c + s;
    const double b0 = lift * (up + down * c + s) / whole, b1 = -2 * lift * (down + up * c) / whole,
                 b2 = lift * (up + down * c - s) / whole, a1 = 2 * (down - up * c) / whole,
                 a2 = (up - down * c - s) / whole;
    const size_t window = isMusic ? samples.size() : size_t(0.4 * rate);
    std::vector<double> power(samples.size() + window);
    double x1 = 0, x2 = 0, y1 = 0, y2 = 0, sum = 0, loudest = 1e-9;
    for (size_t i = 0; i < power.size(); ++i) {
        const double x = i < samples.size() ? samples[i] : 0, y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        x2 = std::exchange(x1, x);
        y2 = std::exchange(y1, y);
        power[i] = y * y;
        sum += power[i] - (i < window ? 0 : power[i - window]);
        loudest = std::max(loudest, sum / double(window));
    }
    return 10 * std::log10(2 * loudest) - 0.69;
}

std::vector<float> play(const Tune& tune) {
    const bool loops = tune.length > loopFrom;
    double length = tune.length;
    for (const Tone& tone : tune.tones)
        if (!loops) length = std::max(length, tone.start + tone.held + tone.instrument->tail + rest);
    std::vector<float> samples(size_t(length * rate) + 1);
    std::map<std::tuple<const Instrument*, double, double>, std::vector<float>>
        waves;  // an accompaniment repeats itself
    for (const Tone& tone : tune.tones) {
        std::vector<float>& wave = waves[{tone.instrument, tone.pitch, tone.held}];
        if (wave.empty()) {
            wave.resize(size_t((tone.held + tone.instrument->tail) * rate));
            for (size_t i = 0; i < wave.size(); ++i)
                wave[i] = std::min(1., (wave.size() - i) / (0.01 * rate)) *
                          tone.instrument->wave(double(i) / rate, tone.pitch, tone.held);
        }
        const size_t first = size_t(tone.start * rate);
        for (size_t i = 0; i < wave.size(); ++i) samples[(first + i) % samples.size()] += float(tone.loud) * wave[i];
    }
    float loudest = 0.01f;
    for (float sample : samples) loudest = std::max(loudest, std::abs(sample));
    const float gain = float(std::pow(10, (tune.loudness - loudnessOf(samples, loops)) / 20));
    for (float& sample : samples) sample *= std::min(gain, peak / loudest);
    return samples;
}

std::string mp3(const std::vector<float>& samples) {
    lame_t lame = lame_init();
    lame_set_in_samplerate(lame, rate);
    lame_set_out_samplerate(lame, rate);
    lame_set_num_channels(lame, 1);
    lame_set_mode(lame, MONO);
    lame_set_brate(lame, 64);
    lame_set_quality(lame, 7);
    if (lame_init_params(lame) < 0) throw std::runtime_error("the MP3 encoder refuses its settings");
    std::vector<unsigned char> bytes(samples.size() * 5 / 4 + 14400);
    int size = lame_encode_buffer_ieee_float(lame, samples.data(), samples.data(), int(samples.size()), bytes.data(),
                                             int(bytes.size()));
    size += lame_encode_flush(lame, bytes.data() + size, int(bytes.size()) - size);
    lame_get_lametag_frame(lame, bytes.data(), bytes.size());  // tells a player where a loop begins and ends
    lame_close(lame);
    return {bytes.begin(), bytes.begin() + size};
}

struct Voice {
    double loudness = 0, tempo = 0;
    std::string instrument{}, notes{};
};

const Part sounds([](Pack& pack) {
    std::map<std::string, std::vector<Voice>> tunes;
    Voice* last = nullptr;
    double loudness = -20;
    eachLineOf(".sounds", [&](const std::string& line) {
        if (line.empty()) return;
        std::istringstream in(line);
        std::string name;
        Voice voice{.loudness = loudness};
        if (line[0] == '|') {
            if (!last) throw std::runtime_error("there is no voice to go on with");
            last->notes += " " + line;
        } else if (line.starts_with("loudness ")) {
            loudness = std::stod(line.substr(9));
        } else if (in >> name >> voice.tempo >> voice.instrument && std::getline(in, voice.notes)) {
            tunes[name].push_back(voice);
            last = &tunes[name].back();
        } else {
            throw std::runtime_error("expected NAME TEMPO INSTRUMENT NOTES");
        }
    });
    std::map<std::string, std::future<std::string>> files;
    for (const auto& [name, voices] : tunes) {
        Tune tune{.loudness = voices[0].loudness};
        for (const Voice& voice : voices) addVoice(tune, voice.tempo, instrument(voice.instrument), voice.notes);
        files[name] = std::async(std::launch::async, [tune] { return mp3(play(tune)); });
    }
    for (auto& [name, file] : files) pack.add("Sound/" + name + ".mp3", file.get());
});

}  // namespace

}  // namespace pack
