// What the player shares or saves lands in the device's folders "shares" and "gallery".
#include "engine/base/Files.h"
#include "host/core/Host.h"

namespace host {

namespace {

bool Keep(Host& host, const std::string& folder, const std::string& path) {
    const std::string bytes = Files::Get().Read(path);
    return !bytes.empty() && host.device.Put(folder + "/" + path.substr(path.rfind('/') + 1), bytes);
}

}  // namespace

void AddSharing(Host& host) {
    const auto text = [&host](const Call& call) {
        host.device.Append("shares/texts.txt", call.method + " " + Spelled(call.arguments));
    };
    const auto file = [&host](const Call& call) { Keep(host, "shares", call[0].AsText()); };
    const auto picture = [&host](const char* name, const char* folder, const char* class_path,
                                 const char* entry) {
        return Method(
            name,
            [=, &host](const Call& call) {
                call.AnswerAs(class_path, entry, {Keep(host, folder, call[0].AsText())});
            },
            [=](const Call& call, int) { call.AnswerAs(class_path, entry, {false}); });
    };
    const Method gallery("saveImageToGallery", [&host](const Call& call) {
        call.Answer("saveImageToGalleryComplete", {Keep(host, "gallery", call[0].AsText())});
    });
    host.gate.Add(kCommon, {{"sendEmail", text},
                            {"sendTxt", text},
                            {"share", text},
                            {"shareToFacebook", text},
                            {"shareToWeibo", text},
                            {"sendFile", file},
                            {"sendImageFile", file},
                            picture("shareImageToWeibo", "shares", "WeiboShare", "ShareImageToWeiboComplete"),
                            picture("shareImageToWeixin", "shares", kCommon, "ShareImageToWeixinComplete"),
                            gallery});
    host.gate.Add(kNative + "AndroidNativeImageToGallery", {gallery});

    const auto share_sheet = [=, &host](const Call& call) {
        const Value path = call.Request()["filepath"];
        path.IsNone() ? text(call) : void(Keep(host, "shares", path.AsText()));
        call.AnswerRequest({});
    };
    host.gate.Add(kNative + "AndroidNativeShareBridge",
                  {{"shareText", share_sheet}, {"shareFile", share_sheet}, {"shareWeb", share_sheet}});
}

}  // namespace host
