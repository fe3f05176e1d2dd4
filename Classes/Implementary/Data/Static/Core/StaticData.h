// The base of every configuration table: lends it a JSON document for the length of a load or an edit.
//
// Table files and override texts are arrays of objects, matched by their "ID". An object without "ID" has 0.
#pragma once

#include <rapidjson/fwd.h>

#include <memory>
#include <string>

#include "engine/base/Object.h"

class StaticData : public Object {
public:
    StaticData();
    ~StaticData() override;

    // False if there is a document already, or none to destroy.
    bool CreateJson();
    bool DestroyJson();
    bool ParseJson(const std::string& file);
    bool ParseJson(const std::string& file, std::string text);  // `text` is the content; `file` is for logs
    bool ParseJsonForData(const std::string& text);
    // Writes the document in one step; false when it isn't on the disk afterwards.
    bool SaveJson(const std::string& file);
    rapidjson::Document* document() const { return document_.get(); }

    void LoadBegin();
    void LoadEnd(const std::string& table);

    // Whether an override row applies to this player, by the conditions it names.
    static bool CheckOnlineParamCondition(const rapidjson::Value& row);

    // --- For the editors. Types are RapidJSON's numbers: 0 null, 1 false, 2 true, 5 text, 6 number.
    rapidjson::Value* GetMember(const std::string& member, int value);
    rapidjson::Value* GetMember(int index, const std::string& member);
    void ModifyDataForID(int id, const std::string& member, const std::string& text);
    void ModifyDataForID(int id, const std::string& member, int value);
    bool ModifyMemberData(rapidjson::Value& row, const std::string& member, int type,
                          const std::string& text);
    bool ModifyMember(int index, const std::string& member, int type, const std::string& text);
    bool AddMember(int index, const std::string& member, int type, const std::string& text);
    bool RemoveMember(int index, const std::string& member);
    int ArrayPushBack(rapidjson::Value& value);
    int ArrayPopBack();
    static bool CreateDirectory(const std::string& path);

private:
    rapidjson::Value* RowAt(int index);

    std::string text_;  // the document points into it
    std::unique_ptr<rapidjson::Document> document_;
    double load_start_ = 0;
};
