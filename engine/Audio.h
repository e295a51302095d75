// Music and sound effects by path. A missing file, and a machine without sound, are silence. Tunes fade into each
// other; however much sounds at once, nothing crackles.
#pragma once

#include <string>

namespace engine::audio {

void playMusic(const std::string& path, bool loop = true);  // starts anew
void stopMusic();
void pauseMusic();                                          // keeps its place
void resumeMusic();
bool isMusicPlaying();                                      // also when it is paused
void setMusicVolume(float volume);                          // 0 to 1
float musicVolume();

// Answers an id for `stopEffect`; an unknown id is harmless. Asked twice at the same moment, an effect sounds once.
unsigned playEffect(const std::string& path, bool loop = false);
void stopEffect(unsigned id);
void stopEffects();
void preloadEffect(const std::string& path);
void unloadEffect(const std::string& path);

// What was asked for, latest last, for a test to read: "music bg.mp3", "effect tap.mp3".
const std::string& lastPlayed();

// For the loop
void step();                                                // begins the next tune when the last one has faded
void stop();                                                // as the application ends

}  // namespace engine::audio
