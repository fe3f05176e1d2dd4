/*
 * Hands texts, files and pictures to the host's common class, which does the sharing. Most calls
 * end there; the two picture functions first store a callback in a slot of their own, so that an
 * answer from Weibo can't reach a caller who waits for Weixin.
 */
#include "Platform/Facade/SharingServices.h"

#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "engine/base/Files.h"

using namespace host_facts;

namespace {

// The host needs a real path, so the name of a game picture is looked up by the engine first.
std::string Resolved(const std::string& image, bool is_full_path) {
    return is_full_path ? image : Files::Get().FullPath(image);
}

}  // namespace

void SharingServices::ShareToEmail(const std::string& text) { Tell(kCommon, "sendEmail", text); }
void SharingServices::ShareTxt(const std::string& text) { Tell(kCommon, "sendTxt", text); }
void SharingServices::ShareFile(const std::string& path) { Tell(kCommon, "sendFile", path); }
void SharingServices::ShareImageFile(const std::string& path) { Tell(kCommon, "sendImageFile", path); }
void SharingServices::Share() { Tell(kCommon, "share"); }
void SharingServices::ShareToFacebook() { Tell(kCommon, "shareToFacebook"); }
void SharingServices::ShareToWeibo() { Tell(kCommon, "shareToWeibo"); }

void SharingServices::ShareImageToWeibo(const std::string& image, const std::string& text, bool is_full_path,
                                        std::function<void(bool)> done) {
    Slot::Once(Entry::WeiboShared, std::move(done));
    // The flag goes out unchanged beside the resolved path, so it tells what the caller passed,
    // not what form the path has now.
    Tell(kCommon, "shareImageToWeibo", Resolved(image, is_full_path), text, is_full_path);
}

void SharingServices::ShareImageToWeixin(const std::string& image, int scene, bool is_full_path,
                                         std::function<void(bool)> done) {
    Slot::Once(Entry::WeixinShared, std::move(done));
    Tell(kCommon, "shareImageToWeixin", Resolved(image, is_full_path), scene, is_full_path);
}
