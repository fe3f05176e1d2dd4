package com.orvane.tessmoor.bridge;

public class AndroidCommon {
    public static void ask(int request) { CallbackCPPFunction(request, "{\"ok\": true}"); }
    static native void CallbackCPPFunction(int request, String json);
}
