/*
 * Calls a small Java class, compiled while the test runs, through the engine's bridge to Java.
 * startJava builds a machine and a class loader, gives that loader to the current thread and then
 * hands the machine to the bridge. The calls after it try each kind of argument and result, a
 * thread unknown to Java, and failures, which must give an empty value and leave the bridge
 * usable.
 */
#include "engine/JavaHost.h"

#include <gtest/gtest.h>
#include <jni.h>

#include <cstdlib>
#include <filesystem>
#include <thread>

#include "engine/Files.h"
#include "engine/Log.h"

using namespace engine;

// For the sanitizer: a Java machine keeps what it has until the process ends, and so do drivers of graphics cards.
extern "C" const char* __lsan_default_suppressions() { return "leak:libjvm.so\nleak:libgallium"; }

namespace {

constexpr const char* kHost = R"(
package shop;
public class Host {
    static java.util.List<String> guests = new java.util.ArrayList<>();
    public static String greet(String name, int times) { return (name + "!").repeat(times); }
    public static void fail() { throw new IllegalStateException("closed"); }
    public static boolean add(String name, byte[] more, boolean loud) {
        return guests.add(name + more.length + loud);
    }
    public static java.util.List<String> list() { return guests; }
    public static long count(java.util.List<String> list, long more) { return list.size() + more; }
}
)";

// Starts a Java machine whose own class path lacks the host's classes: as on a phone, only their loader knows them.
void startJava() {
    // Needs javac on the path of the machine that runs the test.
    files::write("src/shop/Host.java", kHost);
    ASSERT_EQ(std::system("javac -d classes src/shop/Host.java"), 0);
    JavaVM* machine = nullptr;
    JNIEnv* java = nullptr;
    JavaVMInitArgs settings{JNI_VERSION_1_6, 0, nullptr, JNI_TRUE};
    ASSERT_EQ(JNI_CreateJavaVM(&machine, reinterpret_cast<void**>(&java), &settings), JNI_OK);

    // The slash at the end matters: URLClassLoader takes an address without it for a jar file.
    const std::string address = "file://" + files::writablePath() + "classes/";
    const jclass url = java->FindClass("java/net/URL");
    const jobject place = java->NewObject(url, java->GetMethodID(url, "<init>", "(Ljava/lang/String;)V"),
                                          java->NewStringUTF(address.c_str()));
    const jclass loaders = java->FindClass("java/net/URLClassLoader");
    const jobject loader = java->NewObject(loaders, java->GetMethodID(loaders, "<init>", "([Ljava/net/URL;)V"),
                                           java->NewObjectArray(1, url, place));
    const jclass threads = java->FindClass("java/lang/Thread");
    const jobject thread = java->CallStaticObjectMethod(
        threads, java->GetStaticMethodID(threads, "currentThread", "()Ljava/lang/Thread;"));
    // Done before the machine is handed over, since FindClass on a thread attached later would
    // search only the machine's own class path.
    java->CallVoidMethod(thread, java->GetMethodID(threads, "setContextClassLoader", "(Ljava/lang/ClassLoader;)V"),
                         loader);
    ASSERT_FALSE(java->ExceptionCheck());
    host::setJavaMachine(machine);
}

}  // namespace

// Has to stand before the next test: once the machine has started, it stays for the whole process.
TEST(JavaHost, IsSilentWithoutAHost) {
    EXPECT_FALSE(host::call("shop/Host", "fail"));
    EXPECT_EQ(host::text("shop/Host", "greet", {"Ann", 2}), "");
}

TEST(JavaHost, FindsItsClassesFromAnyThread) {
    ASSERT_NO_FATAL_FAILURE(startJava());
    std::thread([] {
        // The emoji lies beyond 16 bits, where Java's own form of UTF-8 differs from the usual
        // one.
        EXPECT_EQ(host::text("shop/Host", "greet", {"빵 🍞", 2}), "빵 🍞!빵 🍞!");
        EXPECT_TRUE(host::flag("shop/Host", "add", {"Ann", host::Bytes{"xyz"}, true}));
    }).join();
    // One guest and five thousand million more: a result cut to 32 bits would be wrong.
    EXPECT_EQ(host::longNumber("shop/Host", "count", {host::list("shop/Host", "list"), int64_t{5'000'000'000}}),
              5'000'000'001);
    EXPECT_EQ(host::number(host::list("shop/Host", "list"), "size"), 1);  // an object's own method
    EXPECT_EQ(host::number(host::Object(), "size"), 0);

    EXPECT_FALSE(host::call("shop/Host", "fail"));
    EXPECT_TRUE(logHas("exception in shop/Host.fail()V"));
    // The method is looked up by the types of the arguments given, and greet has no form without
    // any.
    EXPECT_FALSE(host::call("shop/Host", "greet"));  // not with these arguments
    EXPECT_EQ(host::number("shop/Nobody", "greet"), 0);
    EXPECT_EQ(host::text("shop/Host", "greet", {"Ann", 1}), "Ann!");  // nothing is left pending

    JNIEnv* java = host::javaThread();
    // Broken bytes become signs of replacement: one for FF, one for the cut E0 80, and one for the
    // cut F0 9F.
    EXPECT_EQ(host::fromJava(java, host::toJava(java, "a\xff\xe0\x80 b\xf0\x9f")), "a�� b�");
    EXPECT_EQ(host::fromJava(java, nullptr), "");
}
