package desktop;

import com.kivokivo.zunaEN.JNIGqtMgr;

import java.io.ByteArrayOutputStream;
import java.io.IOException;
import java.lang.reflect.InvocationTargetException;
import java.lang.reflect.Method;
import java.lang.reflect.Modifier;
import java.nio.ByteBuffer;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.Arrays;
import java.util.Objects;
import java.util.zip.CRC32;
import java.util.zip.DeflaterOutputStream;

/** Calls every entry point of the core, as the hosts of all editions do. */
final class EntryPoints {
    private static final String[] CLASSES = {
        "com.kivokivo.zunaEN.JNIGqtMgr", "com.kivokivo.zuna.JNIGqtMgr", "com.kivokivo.zunaEN.LumoJniMgr",
        "com.kivokivo.zuna.zuna", "com.kivokivo.zunaEN.zuna", "com.kivokivo.zunaTW.zuna", "com.kivokivo.zunaJP.zuna",
        "co.rovalen.zunaworld.zuna", "com.fendrastudio.zunaworldid.zuna",
    };
    private static int passed;
    private static int failed;

    public static void main(String[] arguments) throws Exception {
        System.load(Settings.library.toString());
        JNIGqtMgr bridge = new JNIGqtMgr();
        bridge.JNI_init();
        JNIGqtMgr.JNI_getGameId(); // nobody has said yet where the game's texts lie
        Path files = Files.createTempDirectory("zuna-host-");
        String[] searchPaths = {Settings.world.resolve("package") + "/"};
        expect("the game starts", true, Core.start(files + "/", searchPaths, 640, 360, false));
        play(10);

        // The device's name goes out as its digest.
        expect("device", "C620185706E5039795BCE2CD8D1F2853", JNIGqtMgr.JNI_getDeviceId());
        expect("game", "zuna", JNIGqtMgr.JNI_getGameId());
        JNIGqtMgr.JNI_setStep(7);
        expect("step", 7, JNIGqtMgr.JNI_getStep());
        expect("both editions share a core", 7, com.kivokivo.zuna.JNIGqtMgr.JNI_getStep());
        String unsigned = JNIGqtMgr.JNI_getSignature();
        JNIGqtMgr.JNI_saveMainKey("0123456789abcdef");
        expect("the key changes the signature", false, unsigned.equals(JNIGqtMgr.JNI_getSignature()));
        expect("the key is kept", true, Files.exists(files.resolve(".gameData")));
        JNIGqtMgr.JNI_removeKey();
        expect("the key goes", false, Files.exists(files.resolve(".gameData")));
        expect("effects", false, JNIGqtMgr.JNI_getEffectOption());

        Path photo = files.resolve("photo.png");
        Method keep = Class.forName("com.kivokivo.zunaEN.Album").getDeclaredMethod("keep", String.class);
        keep.setAccessible(true);
        for (int height : new int[] {6000, 1000}) {
            Files.write(photo, largePicture(48_000_000 / height, height));
            expect("a photo larger than the host's memory", true, keep.invoke(null, photo.toString()));
        }

        for (String name : CLASSES) {
            Class<?> type = Class.forName(name);
            for (Method method : type.getDeclaredMethods()) {
                boolean isLast = method.getName().equals("JNI_exit");
                if (Modifier.isNative(method.getModifiers()) && !isLast) call(method);
            }
            play(2);
        }

        JNIGqtMgr.JNI_exit();
        expect("the game ends", false, Core.frame(1f / 60));
        System.out.println(passed + " passed, " + failed + " failed");
        Core.leave(failed == 0 ? 0 : 1);
    }

    /** With nothing typed, nothing chosen and no user: what a host hands over when the player gives up. */
    private static void call(Method method) throws ReflectiveOperationException {
        Object[] nothing = Arrays.stream(method.getParameterTypes())
                .map(type -> type == int.class ? (Object) 0 : type == long.class ? (Object) 0L : null)
                .toArray();
        boolean isStatic = Modifier.isStatic(method.getModifiers());
        method.setAccessible(true);
        try {
            method.invoke(isStatic ? null : method.getDeclaringClass().getConstructor().newInstance(), nothing);
            ++passed;
        } catch (InvocationTargetException error) {
            expect(method.toString(), "an answer", error.getCause());
        }
    }

    /** A black one in PNG, of three bytes for each pixel. */
    private static byte[] largePicture(int width, int height) throws IOException {
        ByteArrayOutputStream rows = new ByteArrayOutputStream();
        try (DeflaterOutputStream packed = new DeflaterOutputStream(rows)) {
            for (int y = 0; y < height; ++y) packed.write(new byte[1 + 3 * width]);
        }
        ByteArrayOutputStream file = new ByteArrayOutputStream();
        file.write(new byte[] {(byte) 0x89, 'P', 'N', 'G', '\r', '\n', 0x1A, '\n'});
        addChunk(file, "IHDR", ByteBuffer.allocate(13).putInt(width).putInt(height).put(new byte[] {8, 2}).array());
        addChunk(file, "IDAT", rows.toByteArray());
        addChunk(file, "IEND", new byte[0]);
        return file.toByteArray();
    }

    private static void addChunk(ByteArrayOutputStream file, String name, byte[] data) {
        ByteBuffer chunk = ByteBuffer.allocate(12 + data.length).putInt(data.length).put(name.getBytes()).put(data);
        CRC32 sum = new CRC32();
        sum.update(chunk.array(), 4, 4 + data.length);
        file.writeBytes(chunk.putInt((int) sum.getValue()).array());
    }

    private static void play(int frames) {
        for (int i = 0; i < frames; ++i) Core.frame(1f / 60);
    }

    private static void expect(String what, Object wanted, Object found) {
        if (Objects.equals(wanted, found)) {
            ++passed;
            return;
        }
        ++failed;
        System.out.println("FAILED: " + what + ": " + found + " instead of " + wanted);
    }
}
