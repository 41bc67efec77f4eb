package com.qelvo.tovik.applications;

import java.io.File;

/**
 * Facts about the application. On a desktop they are system properties: "tovik.content" is the folder with the
 * game's data, "tovik.package" a resource package to read before it, "tovik.home" where the game writes.
 */
public final class Applications {
    private Applications() {}

    public static String getAppName() {
        return "Tovik";
    }

    public static String getVersion() {
        return "1.0.0";
    }

    public static String getPackageName() {
        return "com.qelvo.tovik";
    }

    public static String getTmpDir() {
        return System.getProperty("java.io.tmpdir");
    }

    public static String getInternalAssetsDir() {
        return System.getProperty("tovik.content", "");
    }

    public static String[] getExternalAssetsDirs() {
        return new String[0];
    }

    public static String getCachesDir() {
        return homeDir("cache");
    }

    public static String getExtCachesDir() {
        return homeDir("pictures");
    }

    /** Where things that must not get lost are kept. */
    public static String getFilesDir() {
        return homeDir("files");
    }

    /** Without its folder, which is a search path of the core. */
    public static String getExpansionAPKFileName() {
        return new File(System.getProperty("tovik.package", "")).getName();
    }

    public static String getExpansionApkFilePath() {
        String file = System.getProperty("tovik.package", "");
        return file.isEmpty() ? "" : new File(file).getAbsoluteFile().getParent();
    }

    private static String homeDir(String name) {
        String standard = System.getProperty("user.home") + "/.local/share/tovik";
        File dir = new File(System.getProperty("tovik.home", standard), name);
        dir.mkdirs();
        return dir.getAbsolutePath();
    }
}
