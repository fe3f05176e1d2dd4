/*
 * Reads the link cells of the share table and picks content and link for the channel. A link can
 * be missing, empty or filled, and link() depends on telling the first two apart.
 */
#include "Implementary/Data/Static/Player/SocialSharedTbl.h"

#include <rapidjson/document.h>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Platform/ChannelInterface.h"

SHARED_TABLE(SocialSharedTbl)

bool ReadCell(const rapidjson::Value& cell, ShareLink& link) {
    link.url = cell.IsString() ? cell.GetString() : "";
    return cell.IsString() || cell.IsNumber();
}

int SocialSharedItem::content_id() const {
    return ChannelInterface::IsIosChannel() ? ios_content_id_ : android_content_id_;
}

std::string SocialSharedItem::link() const {
    // An Amazon cell that is present but empty still wins: a 0 there gives an empty link on
    // Amazon, while a missing cell falls back to the plain link.
    return Channel().IsAmazonChannel() && amazon_link_.url ? *amazon_link_.url : plain_link_.url.value_or("");
}
