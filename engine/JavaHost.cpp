/*
 * Turns C++ arguments into a JNI signature and values, finds the Java method by them, calls it and
 * turns the result back into a C++ value. The typed functions such as `text` and `number` differ
 * in the return type they ask for and the JNI function they hand to `run`, which does the rest:
 * environment, reference frame, signature, lookup, call and exceptions. `setJavaMachine` has to
 * come first, since `javaThread` gives null until the machine is stored and the calls then end in
 * neutral values. Shared between threads are the machine pointer and the table of classes found so
 * far, which a mutex guards.
 */
#include "engine/JavaHost.h"

#include <jni.h>

#include <algorithm>
#include <atomic>
#include <map>
#include <mutex>

#include "engine/Log.h"
#include "engine/Utf8.h"

namespace engine::host {
namespace {

// Null until `setJavaMachine`. Atomic because any thread may read it through `javaThread`.
std::atomic<JavaVM*> g_machine{nullptr};

struct Classes {
    std::mutex mutex;
    jobject loader = nullptr;
    // Keyed by the name with slashes, as callers write it. The values are global references and
    // entries are not removed, so a class taken from here stays valid after the lock is released.
    std::map<std::string, jclass> found;
};

// Never destroyed: Java threads may still call while the process ends.
Classes& classes() {
    static Classes* classes = new Classes;
    return *classes;
}

// The references that a call makes go with it, also on a thread that never returns to Java.
class Frame {
public:
    // PushLocalFrame gives 0 on success. Only then may the destructor pop, or it would take away a
    // frame that belongs to somebody else.
    explicit Frame(JNIEnv* java) : m_java(java), m_open(java->PushLocalFrame(32) == 0) {}
    ~Frame() {
        // A pending exception would disturb the next JNI call on this thread, or surface in Java
        // once the native code returns.
        if (m_java->ExceptionCheck()) m_java->ExceptionClear();
        if (m_open) m_java->PopLocalFrame(nullptr);
    }

private:
    JNIEnv* m_java;
    bool m_open;
};

// Asks and clears in one step, so a second call right after it answers false. While an exception
// is pending, hardly any JNI function may be called.
bool failed(JNIEnv* java) {
    if (!java->ExceptionCheck()) return false;
    java->ExceptionClear();
    return true;
}

// The loader that knows the host's classes. A thread that was attached later sees only those of the system.
jobject currentLoader(JNIEnv* java) {
    // The results are local references. They end with the frame of `setJavaMachine`, which makes a
    // global one of the loader before that.
    const jclass threads = java->FindClass("java/lang/Thread");
    const jmethodID current = java->GetStaticMethodID(threads, "currentThread", "()Ljava/lang/Thread;");
    const jmethodID loader = java->GetMethodID(threads, "getContextClassLoader", "()Ljava/lang/ClassLoader;");
    const jobject found = java->CallObjectMethod(java->CallStaticObjectMethod(threads, current), loader);
    return failed(java) ? nullptr : found;
}

// FindClass takes "com/zuna/Device", but ClassLoader.loadClass wants "com.zuna.Device". The name
// comes by value because it is rewritten here, while the caller still needs the form with slashes
// as its key.
jclass load(JNIEnv* java, jobject loader, std::string name) {
    std::replace(name.begin(), name.end(), '/', '.');
    const jmethodID loadClass = java->GetMethodID(java->FindClass("java/lang/ClassLoader"), "loadClass",
                                                  "(Ljava/lang/String;)Ljava/lang/Class;");
    const auto found = static_cast<jclass>(java->CallObjectMethod(loader, loadClass, toJava(java, name)));
    return failed(java) ? nullptr : found;
}

// Looks in the table, then asks JNI, then the kept loader. A class that is not found leaves no
// entry, so the next call searches again.
jclass findClass(JNIEnv* java, const std::string& name) {
    Classes& known = classes();
    {
        std::lock_guard lock(known.mutex);
        if (const auto found = known.found.find(name); found != known.found.end()) return found->second;
    }
    // Without the lock: loading runs the host's own code, which may call back.
    jclass found = java->FindClass(name.c_str());
    // The exception of a failed FindClass has to be cleared before `load` makes further JNI calls.
    if (failed(java)) found = nullptr;
    if (!found && known.loader) found = load(java, known.loader, name);
    if (!found) return nullptr;
    std::lock_guard lock(known.mutex);
    jclass& kept = known.found[name];
    // Another thread may have stored the same class while this one was loading without the lock.
    // Its reference is kept then, and no second global one is made.
    if (!kept) kept = static_cast<jclass>(java->NewGlobalRef(found));
    return kept;
}

// The signature letters have to agree with the member of `jvalue` that `valueOf` fills, or Java
// reads the wrong bits. JNI compares signatures exactly: an int argument finds no method that
// takes a long, and a list none that declares ArrayList.
const char* typeOf(Argument::Kind kind) {
    switch (kind) {
        case Argument::Kind::text: return "Ljava/lang/String;";
        case Argument::Kind::number: return "I";
        case Argument::Kind::longNumber: return "J";
        case Argument::Kind::real: return "F";
        case Argument::Kind::longReal: return "D";
        case Argument::Kind::flag: return "Z";
        case Argument::Kind::byte: return "B";
        case Argument::Kind::bytes: return "[B";
        case Argument::Kind::list: return "Ljava/util/List;";
        case Argument::Kind::activity: return "Landroid/app/Activity;";
    }
    return "";
}

// Null when Java could not make the array. The bytes are copied, zeros among them included, as the
// length comes from the string and not from a terminator.
jbyteArray bytesOf(JNIEnv* java, const std::string& bytes) {
    const auto length = static_cast<jsize>(bytes.size());
    const jbyteArray array = java->NewByteArray(length);
    if (array) java->SetByteArrayRegion(array, 0, length, reinterpret_cast<const jbyte*>(bytes.data()));
    return array;
}

jvalue valueOf(JNIEnv* java, const Argument& argument) {
    // Starts as zero, so an activity, which sets nothing below, is passed as null.
    jvalue value{};
    switch (argument.kind) {
        case Argument::Kind::text: value.l = toJava(java, argument.words); break;
        case Argument::Kind::number: value.i = static_cast<jint>(argument.whole); break;
        case Argument::Kind::longNumber: value.j = argument.whole; break;
        case Argument::Kind::real: value.f = static_cast<jfloat>(argument.part); break;
        case Argument::Kind::longReal: value.d = argument.part; break;
        case Argument::Kind::flag: value.z = argument.whole != 0; break;
        case Argument::Kind::byte: value.b = static_cast<jbyte>(argument.whole); break;
        case Argument::Kind::bytes: value.l = bytesOf(java, argument.words); break;
        // Borrowed, not a new reference: the caller's `Arguments` hold the list until the call is
        // over.
        case Argument::Kind::list: value.l = argument.items.get(); break;
        case Argument::Kind::activity: break;
    }
    return value;
}

// A method that was found, with all that it needs.
struct Call {
    JNIEnv* java;
    jclass type;
    jobject object;  // null for a method of the class
    jmethodID method;
    const jvalue* values;

    // JNI has separate functions for static and instance methods. Callers pass both, and the
    // object decides which one runs. The variants ending in A take their arguments as an array of
    // `jvalue`.
    template <class R>
    R make(R (JNIEnv::*onClass)(jclass, jmethodID, const jvalue*),
           R (JNIEnv::*onObject)(jobject, jmethodID, const jvalue*)) const {
        return object ? (java->*onObject)(object, method, values) : (java->*onClass)(type, method, values);
    }
    jobject makeObject() const { return make(&JNIEnv::CallStaticObjectMethodA, &JNIEnv::CallObjectMethodA); }
};

// Finds the method and makes the call; the neutral value when anything fails.
template <class Result, class Make>
Result run(const Receiver& receiver, const char* method, const Arguments& arguments, const char* returns, Make make) {
    JNIEnv* java = javaThread();
    const jobject object = receiver.object.get();
    // A receiver made from a null `Object` has neither object nor class name, so calling a method
    // on it yields the neutral value without a log line.
    if (!java || (!object && !receiver.className)) return {};
    // Opened before the arguments are converted, so that their strings and arrays are released on
    // each way out, including the early return.
    Frame frame(java);
    std::string signature = "(";
    std::vector<jvalue> values;
    for (const Argument& argument : arguments) {
        signature += typeOf(argument.kind);
        values.push_back(valueOf(java, argument));
    }
    // The whole signature then reads, for an event with a text and the int 3 that returns nothing,
    // "(Ljava/lang/String;I)V".
    signature += std::string(")") + returns;

    const std::string name = std::string(object ? "the host" : receiver.className) + "." + method + signature;
    const jclass type = object ? java->GetObjectClass(object) : findClass(java, receiver.className);
    const jmethodID found = !type    ? nullptr
                            : object ? java->GetMethodID(type, method, signature.c_str())
                                     : java->GetStaticMethodID(type, method, signature.c_str());
    // `failed` stands first so that the exception of a lookup without result is cleared even
    // though `found` is null as well.
    if (failed(java) || !found) {
        log("host: no " + name);
        return {};
    }
    // `make` may leave an exception pending. The next line finds it, drops the result and gives
    // the neutral value instead.
    Result result = make(Call{java, type, object, found, values.data()});
    if (!failed(java)) return result;
    log("host: exception in " + name);
    return {};
}

// Attached threads leave the Java machine as they end.
struct Attached {
    // Stays null until `javaThread` has attached the thread; a null machine means there is nothing
    // to detach.
    JavaVM* machine = nullptr;
    ~Attached() {
        if (machine) machine->DetachCurrentThread();
    }
};

}  // namespace

void setJavaMachine(JavaVM* machine) {
    // Stored before anything else, because `javaThread` on the next line reads it.
    g_machine = machine;
    JNIEnv* java = javaThread();
    if (!java) return;
    Frame frame(java);
    const jobject loader = currentLoader(java);
    if (loader) classes().loader = java->NewGlobalRef(loader);
}

JNIEnv* javaThread() {
    JavaVM* machine = g_machine;
    void* java = nullptr;
    if (!machine) return nullptr;
    // Threads that Java started, and those attached earlier, end here. They get no `Attached` from
    // this call, so a thread of Java's own is not detached behind its back.
    if (machine->GetEnv(&java, JNI_VERSION_1_6) == JNI_OK) return static_cast<JNIEnv*>(java);
    // As a daemon, the thread does not hold up the Java machine when that wants to shut down.
    if (machine->AttachCurrentThreadAsDaemon(&java, nullptr) != JNI_OK) return nullptr;
    // Made the first time a thread gets this far, and destroyed as that thread ends, which
    // detaches it.
    thread_local Attached attached;
    attached.machine = machine;
    return static_cast<JNIEnv*>(java);
}

Object keep(JNIEnv* java, jobject object) {
    if (!object) return {};
    // The local reference given here is valid only on its thread and in its frame; the global one
    // outlives both. The last owner may let go on any thread, so the deleter asks for that
    // thread's own environment instead of keeping `java`.
    return Object(java->NewGlobalRef(object), [](jobject held) {
        if (JNIEnv* there = javaThread()) there->DeleteGlobalRef(held);
    });
}

bool call(const Receiver& receiver, const char* method, const Arguments& arguments) {
    return run<bool>(receiver, method, arguments, "V", [](const Call& call) {
        call.make(&JNIEnv::CallStaticVoidMethodA, &JNIEnv::CallVoidMethodA);
        // Says that the method was called. If it threw, `run` replaces this with false.
        return true;
    });
}

std::string text(const Receiver& receiver, const char* method, const Arguments& arguments) {
    return run<std::string>(receiver, method, arguments, "Ljava/lang/String;", [](const Call& call) {
        const jobject text = call.makeObject();
        // With an exception pending the string must not be read. It is only checked here and not
        // cleared, so that `run` still sees it and logs it.
        return call.java->ExceptionCheck() ? std::string() : fromJava(call.java, static_cast<jstring>(text));
    });
}

int number(const Receiver& receiver, const char* method, const Arguments& arguments) {
    return run<int>(receiver, method, arguments, "I", [](const Call& call) {
        return call.make(&JNIEnv::CallStaticIntMethodA, &JNIEnv::CallIntMethodA);
    });
}

int64_t longNumber(const Receiver& receiver, const char* method, const Arguments& arguments) {
    return run<int64_t>(receiver, method, arguments, "J", [](const Call& call) {
        return call.make(&JNIEnv::CallStaticLongMethodA, &JNIEnv::CallLongMethodA);
    });
}

// Asks for a method that returns double; one that returns float has another signature and is not
// found.
double real(const Receiver& receiver, const char* method, const Arguments& arguments) {
    return run<double>(receiver, method, arguments, "D", [](const Call& call) {
        return call.make(&JNIEnv::CallStaticDoubleMethodA, &JNIEnv::CallDoubleMethodA);
    });
}

bool flag(const Receiver& receiver, const char* method, const Arguments& arguments) {
    return run<bool>(receiver, method, arguments, "Z", [](const Call& call) {
        return call.make(&JNIEnv::CallStaticBooleanMethodA, &JNIEnv::CallBooleanMethodA) == JNI_TRUE;
    });
}

List list(const Receiver& receiver, const char* method, const Arguments& arguments) {
    return run<List>(receiver, method, arguments, "Ljava/util/List;", [](const Call& call) {
        const jobject found = call.makeObject();
        // `keep` has to run here, inside the frame of `run`: the local reference is gone once
        // `run` returns.
        return call.java->ExceptionCheck() ? List() : keep(call.java, found);
    });
}

// Java's own UTF-8 differs for characters beyond 16 bits, such as emoji: texts pass as UTF-16.

std::string fromJava(JNIEnv* java, jstring text) {
    std::string bytes;
    if (!text) return bytes;
    const jsize length = java->GetStringLength(text);
    std::u16string units(static_cast<size_t>(length), u'\0');
    java->GetStringRegion(text, 0, length, reinterpret_cast<jchar*>(units.data()));
    for (size_t i = 0; i < units.size(); ++i) {
        uint32_t letter = units[i];
        // A high half followed by a low half makes one character: 0xD83D and 0xDE00 give 0x10000 +
        // (0x3D << 10) + 0x200 = 0x1F600. The `++i` skips the low half, and the check of `i + 1`
        // keeps a high half at the very end from reading past the text.
        if (letter >= 0xD800 && letter < 0xDC00 && i + 1 < units.size() && (units[i + 1] & 0xFC00) == 0xDC00)
            letter = 0x10000 + ((letter - 0xD800) << 10) + (units[++i] - 0xDC00u);
        else if (letter >= 0xD800 && letter < 0xE000) letter = 0xFFFD;  // half a pair
        addLetter(bytes, letter);
    }
    return bytes;
}

jstring toJava(JNIEnv* java, const std::string& text) {
    std::u16string units;
    for (std::string_view left = text; !left.empty();) {
        char32_t letter = takeLetter(left);
        // The reverse of `fromJava`: 0x1F600 less 0x10000 is 0xF600, whose upper bits give 0xD83D
        // and whose lower ten give 0xDE00. The high half is added here, the low one below.
        if (letter >= 0x10000) {
            units += static_cast<char16_t>(0xD800 + ((letter - 0x10000) >> 10));
            letter = 0xDC00 + ((letter - 0x10000) & 0x3FF);
        }
        units += static_cast<char16_t>(letter);
    }
    return java->NewString(reinterpret_cast<const jchar*>(units.data()), static_cast<jsize>(units.size()));
}

}  // namespace engine::host
