// The data of Facebook's answers and of shares. Broken answers and members of the wrong type leave fields
// empty; reading never fails.
#pragma once

#include <rapidjson/fwd.h>
#include <map>

#include <string>
#include <vector>

namespace quillon {

class FBGraphUser {
public:
    using Fields = std::map<std::string, std::string>;

    FBGraphUser() = default;
    static FBGraphUser FromGraph(const rapidjson::Value& user);
    static FBGraphUser FromGraphText(const std::string& json);
    static FBGraphUser FromUserInfo(const std::string& json);  // the player's own, without a picture

    // Empty when the user has no such field.
    std::string getField(const std::string& name) const;
    std::string getUserId() const { return getField("id"); }
    std::string getName() const { return getField("name"); }
    std::string getFirstName() const { return getField("first_name"); }
    std::string getLastName() const { return getField("last_name"); }
    std::string getEmail() const { return getField("email"); }
    std::string getPictureURL() const { return getField("picture_url"); }
    bool isPictureSilhouette() const { return getField("is_silhouette") == "true"; }

    void setField(const std::string& name, std::string value) { fields_[name] = std::move(value); }
    const Fields& getFields() const { return fields_; }
    std::string toJSONString() const;

private:
    Fields fields_;
};

struct FBInvitableUsersCursor {
    std::string next, previous, after, before;
};

class FBInvitableFriendsInfo {
public:
    explicit FBInvitableFriendsInfo(const std::string& answer);

    std::vector<FBGraphUser> friends;
    FBInvitableUsersCursor cursor;
    std::string text;  // the whole answer
};

struct FBShareInfo {
    int type = 0;
    std::string link = {}, title = {}, text = {}, media = {}, quote = {};
};

}  // namespace quillon
