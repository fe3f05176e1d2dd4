package com.orvane.tessmoor;

public class DatabaseManager {
    public static String list() {
        return RankListGetPerInfo("u1", null, 5000000000L, 0, 1) ? RankListGetPhotoPath("u1") : "";
    }
    static native boolean RankListGetPerInfo(String user, String name, long score, long index, long total);
    static native String RankListGetPhotoPath(String user);
}
