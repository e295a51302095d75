// A Java host made of functions: what the core calls lands in them, and they may answer at once, as a phone's do.
//
//     FakeHost host;
//     host.methods["CPP_LumoLogInChk"] = [](const jvalue*) { return 1; };
//     Java_com_kivokivo_zunaEN_JNIGqtMgr_JNI_1checkFirebaseToken(host.java(), nullptr, host.text("a token"), 3);
#pragma once

#include <jni.h>

#include <algorithm>
#include <cstdint>
#include <functional>
#include <list>
#include <map>
#include <string>
#include <thread>

#include "engine/JavaHost.h"

// Fills a JNI function table and a Java machine by hand and gives the machine to the core, so that
// its calls end in `methods`. The table takes plain functions that carry no state, so they find
// their host through `s_current`. Hence only one host may live at a time.
class FakeHost {
public:
    FakeHost() {
        s_current = this;
        engine::host::setJavaMachine(&m_machine);
    }
    ~FakeHost() { engine::host::setJavaMachine(nullptr); }
    // The core and `s_current` hold the address of this very object, and `m_java` and `m_machine`
    // point to its own tables, so a copy would point into the first one.
    FakeHost(const FakeHost&) = delete;
    FakeHost& operator=(const FakeHost&) = delete;

    // By name. Whoever is asked and has no method is a host that lacks it.
    std::map<std::string, std::function<int64_t(const jvalue*)>> methods;

    JNIEnv* java() { return &m_java; }
    jstring text(const std::string& words) { return engine::host::toJava(java(), words); }

private:
    using Method = decltype(methods)::value_type;

    static inline FakeHost* s_current = nullptr;

    static int64_t run(jmethodID method, const jvalue* values) {
        // A missing method has the ID null, and calling it gives 0, false or a null object.
        return method ? reinterpret_cast<const Method*>(method)->second(values) : 0;
    }
    static jmethodID find(JNIEnv*, jclass, const char* name, const char*) {
        // Neither class nor signature is looked at, so methods of the same name in two classes
        // share one function.
        const auto found = s_current->methods.find(name);
        return found == s_current->methods.end() ? nullptr : reinterpret_cast<jmethodID>(&*found);
    }
    template <class Result, class Receiver>
    static Result call(JNIEnv*, Receiver, jmethodID method, const jvalue* values) {
        // Each answer travels as a whole 64-bit number and is cut to the Java type here. A double
        // can therefore only be a whole number.
        return static_cast<Result>(run(method, values));
    }
    template <class Receiver>
    static void callVoid(JNIEnv*, Receiver, jmethodID method, const jvalue* values) {
        run(method, values);
    }
    template <class Receiver>
    static jobject callObject(JNIEnv*, Receiver, jmethodID method, const jvalue* values) {
        // An object is passed as the number of its address, so a method that answers with a text
        // returns its jstring cast to int64_t.
        return reinterpret_cast<jobject>(run(method, values));
    }
    static const std::u16string& letters(jstring text) { return *reinterpret_cast<const std::u16string*>(text); }

    static JNINativeInterface_ functions() {
        // Entries that aren't set below stay null, and calling one would crash. Code that uses a
        // further JNI function needs it filled in here.
        JNINativeInterface_ java{};
        java.PushLocalFrame = [](JNIEnv*, jint) -> jint { return 0; };
        java.PopLocalFrame = [](JNIEnv*, jobject kept) { return kept; };
        java.ExceptionCheck = [](JNIEnv*) -> jboolean { return JNI_FALSE; };
        java.ExceptionClear = [](JNIEnv*) {};
        // Any class is found. The host's address only serves as something that isn't null.
        java.FindClass = [](JNIEnv*, const char*) { return reinterpret_cast<jclass>(s_current); };
        java.GetObjectClass = [](JNIEnv*, jobject) { return reinterpret_cast<jclass>(s_current); };
        // References aren't counted: a global one is the object itself, and texts live as long as
        // the host.
        java.NewGlobalRef = [](JNIEnv*, jobject object) { return object; };
        java.DeleteGlobalRef = [](JNIEnv*, jobject) {};
        java.GetMethodID = java.GetStaticMethodID = find;
        // The calls of JNIEnv with a variable argument list end in the V functions. Those answer
        // null here and don't reach `methods`, unlike the A functions below.
        java.CallStaticObjectMethodV = [](JNIEnv*, jclass, jmethodID, va_list) -> jobject { return nullptr; };
        java.CallObjectMethodV = [](JNIEnv*, jobject, jmethodID, va_list) -> jobject { return nullptr; };
        java.CallStaticVoidMethodA = callVoid<jclass>;
        java.CallStaticObjectMethodA = callObject<jclass>;
        java.CallStaticBooleanMethodA = call<jboolean, jclass>;
        java.CallStaticIntMethodA = call<jint, jclass>;
        java.CallStaticLongMethodA = call<jlong, jclass>;
        java.CallStaticDoubleMethodA = call<jdouble, jclass>;
        java.CallVoidMethodA = callVoid<jobject>;
        java.CallObjectMethodA = callObject<jobject>;
        java.CallBooleanMethodA = call<jboolean, jobject>;
        java.CallIntMethodA = call<jint, jobject>;
        java.NewByteArray = [](JNIEnv*, jsize) -> jbyteArray { return nullptr; };
        java.NewString = [](JNIEnv*, const jchar* units, jsize length) {
            const auto* first = reinterpret_cast<const char16_t*>(units);
            // A jstring is really the address of a text in `m_texts`. That is a list, so adding
            // more texts doesn't move the earlier ones.
            return reinterpret_cast<jstring>(&s_current->m_texts.emplace_back(first, first + length));
        };
        java.GetStringLength = [](JNIEnv*, jstring text) { return static_cast<jsize>(letters(text).size()); };
        java.GetStringRegion = [](JNIEnv*, jstring text, jsize from, jsize length, jchar* to) {
            // Nothing checks the range, so it must lie within the text.
            std::copy_n(letters(text).begin() + from, length, to);
        };
        return java;
    }
    // Other threads find no host.
    static JNIInvokeInterface_ invocations() {
        JNIInvokeInterface_ machine{};
        machine.GetEnv = [](JavaVM*, void** java, jint) -> jint {
            // Only the thread that built the host gets its JNIEnv. Another is told that it is
            // detached, and attaching fails too.
            if (std::this_thread::get_id() != s_current->m_thread) return JNI_EDETACHED;
            *java = &s_current->m_java;
            return JNI_OK;
        };
        machine.AttachCurrentThreadAsDaemon = [](JavaVM*, void**, void*) -> jint { return JNI_ERR; };
        return machine;
    }

    const std::thread::id m_thread = std::this_thread::get_id();
    const JNINativeInterface_ m_functions = functions();
    const JNIInvokeInterface_ m_invocations = invocations();
    // JNIEnv and JavaVM are only pointers to their tables in C++, so both tables must live as long
    // as these two.
    JNIEnv m_java{&m_functions};
    JavaVM m_machine{&m_invocations};
    std::list<std::u16string> m_texts;
};
