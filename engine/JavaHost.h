// Static methods of the Java host, called by class, name and arguments.
//
//     std::string model = host::text("com/zuna/Device", "getModel");
//     host::call("com/zuna/Track", "event", name, 3);
//
// From any thread. Without a Java machine, or where class or method are missing or throw: empty text, 0 and false.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct _JavaVM;

namespace engine::host {

// One argument, with the Java type that its signature gets: String, int, long, float, double, boolean.
struct Argument {
    enum class Kind { text, number, longNumber, real, longReal, flag };
    Argument(const char* v) : kind(Kind::text), words(v ? v : "") {}
    Argument(std::string v) : kind(Kind::text), words(std::move(v)) {}
    Argument(int v) : kind(Kind::number), whole(v) {}
    Argument(int64_t v) : kind(Kind::longNumber), whole(v) {}
    Argument(long long v) : kind(Kind::longNumber), whole(v) {}
    Argument(float v) : kind(Kind::real), part(v) {}
    Argument(double v) : kind(Kind::longReal), part(v) {}
    Argument(bool v) : kind(Kind::flag), whole(v) {}

    Kind kind;
    std::string words;
    int64_t whole = 0;
    double part = 0;
};
using Arguments = std::vector<Argument>;

void setJavaMachine(_JavaVM* machine);          // from JNI_OnLoad
_JavaVM* javaMachine();                         // null without a host

bool call(const char* className, const char* method, const Arguments& arguments = {});
std::string text(const char* className, const char* method, const Arguments& arguments = {});
int number(const char* className, const char* method, const Arguments& arguments = {});
int64_t longNumber(const char* className, const char* method, const Arguments& arguments = {});
bool flag(const char* className, const char* method, const Arguments& arguments = {});

}  // namespace engine::host
