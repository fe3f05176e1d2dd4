// What all skeletons of one figure share: bones, slots, skins and animations, read from a JSON file and a
// list of picture regions. content/art/people describes the format.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Object.h"

class SkeletonData : public Object {
public:
    // Null, with a log line, if a file is missing or broken. `scale` multiplies all lengths.
    static Ref<SkeletonData> Load(const std::string& data_file, const std::string& atlas_file,
                                  float scale = 1);
    SkeletonData();  // of an empty figure
    ~SkeletonData() override;

    bool HasAnimation(const std::string& name) const;
    float Duration(const std::string& animation) const;  // seconds; 0 for an unknown one
    std::vector<std::string> Animations() const;
    bool HasBone(const std::string& name) const;
    // What a slot can show, in the order of the file.
    std::vector<std::string> Attachments(const std::string& slot, const std::string& skin = "default") const;

    struct Model;
    const Model& Get() const { return *model_; }

private:
    std::unique_ptr<Model> model_;
};
