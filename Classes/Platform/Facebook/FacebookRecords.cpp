/*
 * Turns the JSON of Facebook's answers into users and lists of friends. FromGraph reads a user
 * with a nested picture, FromUserInfo a flat one, and both fill the same map of texts. An answer
 * about friends sends each entry of its data array through FromGraph and then takes the paging
 * texts.
 */
#include "Platform/Facebook/FacebookRecords.h"

#include "Platform/Web/JsonMembers.h"

using namespace json_members;

namespace quillon {

namespace {

void CopyTexts(const rapidjson::Value& from, std::initializer_list<const char*> names, FBGraphUser& user) {
    // A member that is missing or isn't a string leaves no entry at all, so toJSONString writes
    // just the fields that were found.
    for (const char* name : names)
        if (Member(from, name).IsString()) user.setField(name, TextAt(from, name));
}

}  // namespace

FBGraphUser FBGraphUser::FromGraph(const rapidjson::Value& json) {
    FBGraphUser user;
    CopyTexts(json, {"id", "name", "first_name", "last_name", "email"}, user);
    const rapidjson::Value& picture = Member(Member(json, "picture"), "data");
    if (Member(picture, "url").IsString()) user.setField("picture_url", TextAt(picture, "url"));
    // Kept as text like the other fields. isPictureSilhouette compares it with "true", so a
    // missing flag reads as false.
    if (const rapidjson::Value& blank = Member(picture, "is_silhouette"); blank.IsBool())
        user.setField("is_silhouette", blank.GetBool() ? "true" : "false");
    return user;
}

FBGraphUser FBGraphUser::FromGraphText(const std::string& json) { return FromGraph(Parse(json)); }

FBGraphUser FBGraphUser::FromUserInfo(const std::string& json) {
    FBGraphUser user;
    CopyTexts(Parse(json), {"id", "name", "first_name", "middle_name", "last_name", "link_uri"}, user);
    return user;
}

std::string FBGraphUser::getField(const std::string& name) const {
    const auto found = fields_.find(name);
    return found == fields_.end() ? std::string() : found->second;
}

std::string FBGraphUser::toJSONString() const { return Dump(fields_); }

FBInvitableFriendsInfo::FBInvitableFriendsInfo(const std::string& answer) : text(answer) {
    const rapidjson::Document json = Parse(answer);
    if (const rapidjson::Value& data = Member(json, "data"); data.IsArray())
        for (const rapidjson::Value& user : data.GetArray()) friends.push_back(FBGraphUser::FromGraph(user));
    // Both refer into `json`, which lives until the constructor ends, while the cursor keeps
    // strings of its own.
    const rapidjson::Value &paging = Member(json, "paging"), &cursors = Member(paging, "cursors");
    cursor = {TextAt(paging, "next"), TextAt(paging, "previous"), TextAt(cursors, "after"),
              TextAt(cursors, "before")};
}

}  // namespace quillon
