// Methods of the Java host, called by class or object, name and arguments.
//
//     std::string model = host::text("com/zuna/Device", "getModel");
//     host::call("com/zuna/Track", "event", {name, 3});
//     bool sent = host::flag(bridge, "sendMessage", {3});
//
// From any thread. Without a Java machine, or where class or method are missing or throw: empty text, 0 and false.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

struct JavaVM_;
struct JNIEnv_;
class _jobject;
class _jstring;

namespace engine::host {

// An object of Java, or null. It may be kept and passed between threads.
using Object = std::shared_ptr<_jobject>;
using List = Object;                            // a java.util.List

Object keep(JNIEnv_* java, _jobject* object);

// Whose method is called: a class, or an object.
struct Receiver {
    Receiver(const char* type) : className(type) {}
    Receiver(Object one) : object(std::move(one)) {}

    const char* className = nullptr;
    Object object;
};

// The application's window on a phone, which some services want to know. A desktop has none.
struct Activity {};

struct Bytes {
    std::string bytes;
};

// One argument, with the Java type that its signature gets: String, int, long, float, double, boolean, byte, byte[],
// List, Activity.
struct Argument {
    enum class Kind { text, number, longNumber, real, longReal, flag, byte, bytes, list, activity };
    Argument(const char* v) : kind(Kind::text), words(v ? v : "") {}
    Argument(std::string v) : kind(Kind::text), words(std::move(v)) {}
    Argument(int v) : kind(Kind::number), whole(v) {}
    Argument(long v) : kind(Kind::longNumber), whole(v) {}
    Argument(long long v) : kind(Kind::longNumber), whole(v) {}
    Argument(float v) : kind(Kind::real), part(v) {}
    Argument(double v) : kind(Kind::longReal), part(v) {}
    Argument(bool v) : kind(Kind::flag), whole(v) {}
    Argument(int8_t v) : kind(Kind::byte), whole(v) {}
    Argument(Bytes v) : kind(Kind::bytes), words(std::move(v.bytes)) {}
    Argument(List v) : kind(Kind::list), items(std::move(v)) {}
    Argument(Activity) : kind(Kind::activity) {}

    Kind kind;
    std::string words;
    int64_t whole = 0;
    double part = 0;
    List items;
};
using Arguments = std::vector<Argument>;

void setJavaMachine(JavaVM_* machine);          // from JNI_OnLoad; classes are found through its caller's loader
JNIEnv_* javaThread();                          // of this thread, which is attached until it ends; null without a host

bool call(const Receiver& receiver, const char* method, const Arguments& arguments = {});
std::string text(const Receiver& receiver, const char* method, const Arguments& arguments = {});
int number(const Receiver& receiver, const char* method, const Arguments& arguments = {});
int64_t longNumber(const Receiver& receiver, const char* method, const Arguments& arguments = {});
double real(const Receiver& receiver, const char* method, const Arguments& arguments = {});
bool flag(const Receiver& receiver, const char* method, const Arguments& arguments = {});
List list(const Receiver& receiver, const char* method, const Arguments& arguments = {});

// Texts on their way to and from Java, with every character that UTF-8 knows. A null text is an empty one.
std::string fromJava(JNIEnv_* java, _jstring* text);
_jstring* toJava(JNIEnv_* java, const std::string& text);   // a local reference

}  // namespace engine::host
