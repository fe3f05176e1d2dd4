// Compiled shader code, known to the painter. Made when first used, and again after PurgePrograms.
#pragma once

#include <string>
#include <unordered_map>

#include "engine/render/Program.h"

class Program {
public:
    static Program& Standard();
    static Program& Shrunk();  // the standard one for pictures drawn smaller than they are
    static Program& Mask();    // leaves out pixels whose alpha does not pass the threshold

    // `name` is for the log. The vertex source may call Corner(), which does the standard work; an empty
    // source does only this.
    Program(std::string name, const std::string& vertex, std::string fragment, bool looks_around = false);

    // Whether the program reads more of a picture than the pixel it draws. Such a picture needs a texture of
    // its own, where uv runs from 0 to 1.
    bool LooksAround() const { return looks_around_; }
    // Makes the program current, and compiles it if necessary. False if it has a fault, which is logged once.
    bool Use();
    void SetView(Vec4 view);  // from design to surface: scale x and y, offset x and y
    void SetThreshold(float alpha);
    // Uniforms that the state doesn't name become 0, whatever was drawn before; without a state all of them.
    void SetUniforms(const ProgramState* state);
    void Delete();

private:
    struct Place {
        int location = -1;
        unsigned type = 0;
    };
    bool Compile();

    std::string name_, vertex_, fragment_;
    bool looks_around_, faulty_ = false;
    unsigned id_ = 0, context_ = 0;
    std::unordered_map<std::string, Place> uniforms_;  // without those that the painter sets
    int view_place_ = -1, threshold_place_ = -1;
    Vec4 view_;
};
