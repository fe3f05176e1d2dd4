// Shader programs, and the uniforms with which one node draws.
//
// Compiled code is cached; every state is new. Code that changes a state's uniforms over time compares the
// state with Node::Program(), and stops once they differ.
#pragma once

#include <map>
#include <string>
#include <variant>

#include "engine/base/Math.h"
#include "engine/base/Object.h"
#include "engine/render/Picture.h"

class Program;  // compiled code, known to the painter

class ProgramState : public Object {
public:
    using Uniform = std::variant<int, float, Vec2, Vec3, Vec4, Ref<Picture>>;

    // From files in the resource root. A missing or faulty one is logged with the compiler's words, and
    // the standard program draws instead.
    static Ref<ProgramState> FromFiles(const std::string& vertex_file, const std::string& fragment_file);
    // An empty vertex text stands for the standard one. Before both texts come heads that declare what the
    // painter sends: a fragment text can use v_uv, v_tint, u_texture and what else shaders/head.glsl offers.
    static Ref<ProgramState> FromSource(const std::string& vertex, const std::string& fragment);

    void Set(const std::string& uniform, Uniform value) { uniforms_[uniform] = std::move(value); }
    const std::map<std::string, Uniform>& Uniforms() const { return uniforms_; }
    Program* GetProgram() const { return program_; }

private:
    std::map<std::string, Uniform> uniforms_;
    Program* program_ = nullptr;  // owned by the cache
};

// Frees the compiled code. It is made again when needed.
void PurgePrograms();
