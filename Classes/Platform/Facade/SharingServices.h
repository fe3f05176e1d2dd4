// Shares texts, files and pictures with other applications. Only ShareImageToWeibo and ShareImageToWeixin
// report the result.
#pragma once

#include <functional>
#include <string>

class SharingServices {
public:
    void ShareToEmail(const std::string& text);
    void ShareTxt(const std::string& text);
    void ShareFile(const std::string& path);
    void ShareImageFile(const std::string& path);
    // The host application supplies what these three functions share.
    void Share();
    void ShareToFacebook();
    void ShareToWeibo();

    // Without `is_full_path`, `image` names one of the game's own pictures.
    void ShareImageToWeibo(const std::string& image, const std::string& text, bool is_full_path,
                           std::function<void(bool)> done);
    void ShareImageToWeixin(const std::string& image, int scene, bool is_full_path,
                            std::function<void(bool)> done);
};
