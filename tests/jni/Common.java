package com.orvane.tessmoor;

import java.util.HashMap;

// As much of an application as the binding's tests need.
public class Common {
    public static void load(String library) { System.load(library); }

    public static String echo(String text) { return text; }
    public static String units(String text) {
        StringBuilder units = new StringBuilder();
        for (char unit : text.toCharArray()) units.append(String.format("%x ", (int) unit));
        return units.toString().trim();
    }
    public static String half() { return "a\ud83d"; }
    public static String nothing() { return null; }
    public static int refuse() { throw new IllegalStateException(); }
    public static String mix(boolean flag, int number, long large, float part, double exact) {
        return flag + " " + number + " " + large + " " + part + " " + exact;
    }
    public static float twice(float part) { return 2 * part; }
    public static boolean twice(int number) { return number == 2; }
    public static String show(HashMap<String, Object> map) { return String.valueOf(map); }

    public static void refuseLogin() throws InterruptedException {
        Thread thread = new Thread(() -> LoginChannelFailedCallBack("\ud83c\udf54", 7));
        thread.start();
        thread.join();
    }
    static native void LoginChannelFailedCallBack(String message, int code);
}
