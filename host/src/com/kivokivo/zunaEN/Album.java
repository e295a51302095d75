package com.kivokivo.zunaEN;

import desktop.Journal;
import desktop.Panel;
import desktop.Settings;

import java.awt.AlphaComposite;
import java.awt.Graphics2D;
import java.awt.Image;
import java.awt.Rectangle;
import java.awt.RenderingHints;
import java.awt.geom.RoundRectangle2D;
import java.awt.image.BufferedImage;
import java.io.File;
import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.Collections;
import java.util.Comparator;
import java.util.Iterator;
import java.util.stream.Stream;

import javax.imageio.ImageIO;
import javax.imageio.ImageReadParam;
import javax.imageio.ImageReader;
import javax.imageio.stream.ImageInputStream;

/** The photos of this device. The player names the file of one. */
final class Album {
    /** Where the game looks for the photo that it sends to its server, whatever kind of picture it is. */
    private static final Path chosen = Settings.data.resolve("files/cache/userPhoto/myPic.jpg");
    private static final Path taken = Settings.data.resolve("files/photos");
    private static final int SIDE = 256;
    private static final float ROUND = 0.28f;

    private Album() {}

    static void open() {
        ask("Path of a photo", newest());
    }

    private static void ask(String question, String before) {
        Panel.type(question, before, 0, path -> {
            if (path.isBlank()) return;
            if (keep(path.strip())) JNIGqtMgr.JNI_retSavePhoto(chosen.toString());
            else ask("No picture is there. Another path?", path);
        });
    }

    static boolean keep(String path) {
        System.setProperty("java.awt.headless", "true"); // the window is the game's
        try {
            BufferedImage photo = read(new File(path));
            Files.createDirectories(chosen.getParent());
            ImageIO.write(faceOf(photo), "png", chosen.toFile());
            return true;
        } catch (IOException | RuntimeException error) { // the readers throw all kinds at a broken picture
            Journal.write("The photo could not be taken", path, error.getMessage());
            return false;
        }
    }

    /** Its middle, and no larger than it is needed: a camera's whole photo takes more memory than the host has. */
    private static BufferedImage read(File file) throws IOException {
        try (ImageInputStream bytes = ImageIO.createImageInputStream(file)) {
            Iterator<ImageReader> readers = bytes == null ? Collections.emptyIterator() : ImageIO.getImageReaders(bytes);
            if (!readers.hasNext()) throw new IOException("it is no picture");
            ImageReader reader = readers.next();
            try {
                reader.setInput(bytes, true, true);
                int width = reader.getWidth(0);
                int height = reader.getHeight(0);
                int side = Math.min(width, height);
                int step = Math.max(1, side / (2 * SIDE));
                ImageReadParam smaller = reader.getDefaultReadParam();
                smaller.setSourceRegion(new Rectangle((width - side) / 2, (height - side) / 2, side, side));
                smaller.setSourceSubsampling(step, step, 0, 0);
                return reader.read(0, smaller);
            } finally {
                reader.dispose();
            }
        }
    }

    /** With the round corners that all faces have here. */
    private static BufferedImage faceOf(BufferedImage middle) {
        BufferedImage square = new BufferedImage(SIDE, SIDE, BufferedImage.TYPE_INT_ARGB);
        Graphics2D brush = square.createGraphics();
        brush.setRenderingHint(RenderingHints.KEY_ANTIALIASING, RenderingHints.VALUE_ANTIALIAS_ON);
        brush.fill(new RoundRectangle2D.Float(0, 0, SIDE, SIDE, SIDE * ROUND, SIDE * ROUND));
        brush.setComposite(AlphaComposite.SrcIn);
        brush.drawImage(middle.getScaledInstance(SIDE, SIDE, Image.SCALE_AREA_AVERAGING), 0, 0, null);
        brush.dispose();
        return square;
    }

    /** The last one that was taken in the game, or nothing. */
    private static String newest() {
        try (Stream<Path> photos = Files.list(taken)) {
            return photos.max(Comparator.comparingLong(photo -> photo.toFile().lastModified())).map(Path::toString).orElse("");
        } catch (IOException noneYet) {
            return "";
        }
    }
}
