package com.qelvo.tovik.amap;

import java.io.ByteArrayInputStream;
import java.io.ByteArrayOutputStream;
import java.io.IOException;
import java.io.UncheckedIOException;
import java.net.ProxySelector;
import java.net.URI;
import java.net.http.HttpClient;
import java.net.http.HttpRequest;
import java.net.http.HttpResponse;
import java.time.Duration;
import java.util.Iterator;
import java.util.concurrent.CompletableFuture;
import java.util.concurrent.TimeUnit;
import java.util.concurrent.atomic.AtomicBoolean;
import java.util.function.Consumer;
import javax.imageio.ImageIO;
import javax.imageio.ImageReader;
import javax.imageio.stream.MemoryCacheImageInputStream;

/** Fetches standard raster tiles from an address such as https://example.org/{z}/{x}/{y}.png. */
final class TileServer {
    private static final int MOST_BYTES = 1 << 20;
    private static final Duration LONGEST_WAIT = Duration.ofSeconds(8);
    private static final AtomicBoolean hasComplained = new AtomicBoolean();
    private static final HttpClient client = HttpClient.newBuilder()
            .connectTimeout(LONGEST_WAIT)
            .followRedirects(HttpClient.Redirect.NORMAL)
            .proxy(ProxySelector.getDefault())
            .build();

    private TileServer() {}

    /** Calls one of the two, on any thread. */
    static void fetch(String address, int x, int y, int z, Consumer<byte[]> onTile, Runnable onFailure) {
        String place = address.replace("{z}", "" + z).replace("{x}", "" + x).replace("{y}", "" + y);
        ByteArrayOutputStream body = new ByteArrayOutputStream();
        CompletableFuture<HttpResponse<Void>> transfer;
        try {
            HttpRequest request = HttpRequest.newBuilder(URI.create(place))
                    .header("User-Agent", "Tovik-desktop/1.0")
                    .build();
            transfer = client.sendAsync(request, HttpResponse.BodyHandlers.ofByteArrayConsumer(
                    piece -> piece.ifPresent(bytes -> append(body, bytes))));
        } catch (IllegalArgumentException notAnAddress) {
            complain(address, "it is no address");
            onFailure.run();
            return;
        }

        transfer.thenApply(response -> faultOf(response, body.toByteArray()))
                .orTimeout(LONGEST_WAIT.toSeconds(), TimeUnit.SECONDS)
                .exceptionally(TileServer::reason)
                .thenAccept(fault -> {
                    transfer.cancel(true);
                    if (fault.isEmpty()) {
                        onTile.accept(body.toByteArray());
                    } else {
                        complain(address, fault);
                        onFailure.run();
                    }
                });
    }

    /** Empty when there is none. */
    private static String faultOf(HttpResponse<Void> response, byte[] body) {
        if (response.statusCode() != 200)
            return "status " + response.statusCode();
        return isTile(body) ? "" : "no PNG or JPEG of 256 by 256 pixels";
    }

    private static String reason(Throwable failure) {
        Throwable cause = failure;
        while (cause.getCause() != null)
            cause = cause.getCause();
        return cause.getMessage() == null ? cause.getClass().getSimpleName() : cause.getMessage();
    }

    /** The first time. Without what follows a question mark, which may be a key. */
    private static void complain(String address, String fault) {
        if (!hasComplained.getAndSet(true))
            System.err.println("run: no tiles from " + address.replaceFirst("\\?.*", "") + ": " + fault);
    }

    private static void append(ByteArrayOutputStream body, byte[] bytes) {
        if (body.size() + bytes.length > MOST_BYTES)
            throw new UncheckedIOException(new IOException("too large for a tile"));
        body.writeBytes(bytes);
    }

    /** A whole picture that the core can read, of the size of a tile. */
    private static boolean isTile(byte[] bytes) {
        MemoryCacheImageInputStream input = new MemoryCacheImageInputStream(new ByteArrayInputStream(bytes));
        Iterator<ImageReader> readers = ImageIO.getImageReaders(input);
        if (!readers.hasNext())
            return false;

        ImageReader reader = readers.next();
        try {
            reader.setInput(input);
            return reader.getFormatName().toLowerCase().matches("png|jpeg")
                    && reader.getWidth(0) == AMapAPI.TILE
                    && reader.getHeight(0) == AMapAPI.TILE
                    && reader.read(0) != null;
        } catch (IOException damaged) {
            return false;
        } finally {
            reader.dispose();
        }
    }
}
