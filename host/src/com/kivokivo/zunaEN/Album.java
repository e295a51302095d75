package com.kivokivo.zunaEN;

import desktop.Journal;
import desktop.Panel;
import desktop.Settings;

import java.awt.AlphaComposite;
import java.awt.Graphics2D;
import java.awt.Image;
import java.awt.RenderingHints;
import java.awt.geom.RoundRectangle2D;
import java.awt.image.BufferedImage;
import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.Comparator;
import java.util.stream.Stream;

import javax.imageio.ImageIO;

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
        Panel.type(question, before, path -> {
            if (path.isBlank()) return;
            if (keep(Path.of(path.strip()))) JNIGqtMgr.JNI_retSavePhoto(chosen.toString());
            else ask("No picture is there. Another path?", path);
        });
    }

    private static boolean keep(Path file) {
        System.setProperty("java.awt.headless", "true"); // the window is the game's
        try {
            BufferedImage photo = ImageIO.read(file.toFile());
            if (photo == null) throw new IOException("it is no picture");
            Files.createDirectories(chosen.getParent());
            ImageIO.write(squareOf(photo), "png", chosen.toFile());
            return true;
        } catch (IOException error) {
            Journal.write("The photo could not be taken", file, error.getMessage());
            return false;
        }
    }

    /** Its middle, with the round corners that all faces have here. */
    private static BufferedImage squareOf(BufferedImage photo) {
        int side = Math.min(photo.getWidth(), photo.getHeight());
        BufferedImage middle = photo.getSubimage((photo.getWidth() - side) / 2, (photo.getHeight() - side) / 2, side, side);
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
