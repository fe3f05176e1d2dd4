#include "Platform/Facebook/FacebookRecords.h"

#include "Platform/Web/JsonMembers.h"

using namespace json_members;

namespace quillon {

namespace {

void CopyTexts(const nlohmann::json& from, std::initializer_list<const char*> names, FBGraphUser& user) {
    for (const char* name : names)
        if (Member(from, name).is_string()) user.setField(name, TextAt(from, name));
}

}  // namespace

FBGraphUser FBGraphUser::FromGraph(const nlohmann::json& json) {
    FBGraphUser user;
    CopyTexts(json, {"id", "name", "first_name", "last_name", "email"}, user);
    const nlohmann::json& picture = Member(Member(json, "picture"), "data");
    if (Member(picture, "url").is_string()) user.setField("picture_url", TextAt(picture, "url"));
    if (const nlohmann::json& blank = Member(picture, "is_silhouette"); blank.is_boolean())
        user.setField("is_silhouette", blank.dump());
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
    const nlohmann::json json = Parse(answer);
    if (const nlohmann::json& data = Member(json, "data"); data.is_structured())
        for (const nlohmann::json& user : data) friends.push_back(FBGraphUser::FromGraph(user));
    const nlohmann::json &paging = Member(json, "paging"), &cursors = Member(paging, "cursors");
    cursor = {TextAt(paging, "next"), TextAt(paging, "previous"), TextAt(cursors, "after"),
              TextAt(cursors, "before")};
}

}  // namespace quillon
