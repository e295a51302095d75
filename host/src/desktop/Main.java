package desktop;

import com.kivokivo.zunaEN.JNIGqtMgr;
import com.kivokivo.zunaEN.zuna;

import java.io.IOException;
import java.nio.channels.FileChannel;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardOpenOption;
import java.nio.file.attribute.PosixFilePermissions;
import java.util.Comparator;
import java.util.concurrent.locks.LockSupport;
import java.util.stream.Stream;
import java.util.zip.ZipEntry;
import java.util.zip.ZipFile;

/** Plays the game in a window, or without one, until it ends. */
public final class Main {
    private static final int FRAMES_PER_SECOND = 60;
    /** Without a window a picture is left this often. */
    private static final int SECONDS_PER_PICTURE = 5;
    /** Nobody watches a tour, so it runs faster than the clock; answers of the server need a little time all the same. */
    private static final int TOUR_SPEED = 8;

    private static final long MEGABYTE = 1 << 20;
    /** For what the player keeps, and the logs. */
    private static final long MEGABYTES_TO_PLAY = 10;

    private static volatile boolean stopped;
    /** Open, and so taken, until the process ends. */
    private static FileChannel lock;

    private Main() {}

    public static void main(String[] arguments) {
        try {
            Path texts = prepare();
            System.load(Settings.library.toString());
            Core.logInto(Settings.data.resolve("game.log").toString());
            Core.leave(start(texts) ? play() : 1);
        } catch (Problem problem) {
            System.err.println(problem.getMessage());
        } catch (IOException | UnsatisfiedLinkError error) {
            System.err.println("The game could not start: " + error.getMessage());
        }
        Runtime.getRuntime().halt(1);
    }

    /** Ends the game after this frame. From any thread. */
    public static void stop() {
        stopped = true;
    }

    /** Makes the data folder and starts the server; answers the folder of the texts that tell its port. */
    private static Path prepare() throws IOException, Problem {
        Path zip = Settings.world.resolve("package.zip");
        needWorld(zip);
        long unpacked;
        try (ZipFile read = new ZipFile(zip.toFile())) {
            if (read.size() == 0) throw new IOException("it is empty");
            unpacked = read.stream().mapToLong(ZipEntry::getSize).sum();
        } catch (IOException error) {
            throw new Problem(zip + " is broken: " + error.getMessage());
        }
        needWorld(Settings.world.resolve("package/EN"));
        needWorld(Settings.world.resolve("cdn"));
        needPlace(Files.exists(Settings.data.resolve("files/data")) ? 0 : unpacked);
        closeForOthers(Settings.data);
        Path mark = Settings.data.resolve("lock");
        if (Settings.tour != null && !Files.exists(mark) && !isEmpty(Settings.data))
            throw new Problem("A tour begins in an empty folder, and " + Settings.data + " holds something else.");
        takeForThisGame(mark);
        if (Settings.tour != null) forgetLastTour(mark);
        if (Settings.plays) makeWritable(Settings.pictures);
        rememberFights(Settings.data.resolve("files/settings.plist"));
        Journal.open();
        Files.deleteIfExists(zuna.packageFile());
        Files.createSymbolicLink(zuna.packageFile(), zip);
        Path texts = Settings.data.resolve("texts");
        DemoServer.start(texts.resolve("EN/UI_Resources_Q/Xml/StringDefineEN.xml"));
        return texts;
    }

    private static void needWorld(Path part) throws Problem {
        if (!Files.exists(part)) throw new Problem("There is no demo world in " + Settings.world + ": no " + part);
    }

    private static void makeWritable(Path folder) throws Problem {
        try {
            Files.createDirectories(folder);
        } catch (IOException error) {
            throw new Problem("The folder " + folder + " cannot be made.");
        }
        if (!Files.isWritable(folder)) throw new Problem("The folder " + folder + " cannot be written into.");
    }

    /** Where the disk is full, neither the game nor its server could tell why they stop. */
    static void needPlace(long unpacked) throws IOException, Problem {
        makeWritable(Settings.data);
        long needed = unpacked / MEGABYTE + MEGABYTES_TO_PLAY;
        long free = Settings.data.toFile().getUsableSpace() / MEGABYTE;
        if (free < needed)
            throw new Problem("The disk is full: " + Settings.data + " needs " + needed + " MB, and " + free + " are left.");
    }

    /** The folder holds the way into the player's shop. One that is not the game's own stays as it is. */
    private static void closeForOthers(Path folder) throws IOException {
        if (isEmpty(folder) || Files.exists(folder.resolve("player.db")))
            Files.setPosixFilePermissions(folder, PosixFilePermissions.fromString("rwx------"));
    }

    private static boolean isEmpty(Path folder) throws IOException {
        try (Stream<Path> files = Files.list(folder)) {
            return files.findAny().isEmpty();
        }
    }

    /** Two games in one folder would overwrite what the other one keeps there. */
    private static void takeForThisGame(Path file) throws IOException, Problem {
        lock = FileChannel.open(file, StandardOpenOption.CREATE, StandardOpenOption.WRITE);
        if (lock.tryLock() == null)
            throw new Problem("This shop is open already: close its other window first, or play with another --data=FOLDER.");
    }

    /** Each tour shows a new player's shop. */
    private static void forgetLastTour(Path lock) throws IOException {
        try (Stream<Path> found = Files.walk(lock.getParent())) {
            for (Path path : found.sorted(Comparator.reverseOrder()).toList())
                if (!lock.startsWith(path)) Files.delete(path);
        }
    }

    /** A grown player fought on Normal last. The game keeps that on his machine alone. */
    private static void rememberFights(Path settings) throws IOException {
        if (!Settings.worldState.equals("grown") || Files.exists(settings)) return;
        StringBuilder places = new StringBuilder();
        for (int place = 0; place < 3; ++place)
            places.append("<key>WORLD_DIFFCULT_%d</key><integer>2</integer>".formatted(place));
        Files.createDirectories(settings.getParent());
        Files.writeString(settings, "<plist version=\"1.0\"><dict>" + places + "</dict></plist>");
    }

    private static boolean start(Path texts) {
        Answers.now(JNIGqtMgr::connect);
        Answers.now(() -> zuna.nativeSetPaths(zuna.packageFile().toString()));
        String[] searchPaths = {texts + "/", Settings.world.resolve("package") + "/"};
        return Core.start(Settings.data.resolve("files") + "/", searchPaths, Settings.width, Settings.height,
                Settings.window);
    }

    /** The loop; answers the exit code. */
    private static int play() {
        boolean alone = !Settings.window && Settings.tour == null;
        if (Settings.plays) Core.startTour(Settings.pictures.toString(), Settings.tour);
        endOnSignal(Thread.currentThread());

        long rest = 1_000_000_000L / FRAMES_PER_SECOND / (Settings.tour == null ? 1 : TOUR_SPEED);
        float step = Settings.tour == null ? 0 : 1f / FRAMES_PER_SECOND;
        long next = System.nanoTime();
        for (int frame = 1; Core.frame(step); ++frame) {
            Answers.deliver();
            Panel.look();
            if (alone && frame % (SECONDS_PER_PICTURE * FRAMES_PER_SECOND) == 0) {
                String name = "play-%03d.png".formatted(frame / FRAMES_PER_SECOND);
                Core.savePicture(Settings.pictures.resolve(name).toString());
            }
            if (stopped || frame == Settings.seconds * FRAMES_PER_SECOND) Core.end();
            next = Math.max(next + rest, System.nanoTime());
            LockSupport.parkNanos(next - System.nanoTime());
        }
        return Core.failedStops() == 0 ? 0 : 1;
    }

    private static void endOnSignal(Thread game) {
        Runtime.getRuntime().addShutdownHook(new Thread(() -> {
            stop();
            try {
                game.join(3000);
            } catch (InterruptedException impatient) {
                // The process ends in any case.
            }
        }));
    }
}
