/*
 * Builds GL programs from source text and feeds them their uniforms. A Program holds just text
 * until Use() finds no compiled code for the present context; Compile then links it and lists the
 * uniforms that a ProgramState may set. SetView, SetThreshold and SetUniforms act on the program
 * GL has current, so a successful Use() has to come first. After a failed compile, Use() returns
 * false until Delete() clears the mark.
 */
#include "engine/render/Shader.h"

#include <GLES2/gl2.h>

#include "engine/base/Log.h"
#include "engine/render/Texture.h"

namespace {

// Goes before every vertex source; Corner does what the standard program does.
const char kVertexHead[] = R"(
attribute vec2 a_place;
attribute vec2 a_uv;
attribute vec4 a_color;
uniform vec4 u_view;
varying vec2 v_uv;
varying vec4 v_tint;
void Corner() {
    gl_Position = vec4(a_place * u_view.xy + u_view.zw, 0.0, 1.0);
    v_uv = a_uv;
    v_tint = vec4(a_color.rgb * a_color.a, a_color.a);
}
#line 1
)";
const char kCorner[] = "void main() { Corner(); }";
// Light (pictures drawn with kAdd) is drawn as colour without alpha, and so shares a call with other
// pictures. Its corners are marked: their second texture coordinate is lowered by 2.
const char kCornerOrLight[] = R"(
void main() {
    Corner();
    if (a_uv.y < -0.5) {
        v_uv.y += 2.0;
        v_tint.a = 0.0;
    }
})";

// The standard programs work without any file; all others begin with shaders/head.glsl.
const char kStandardHead[] = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
varying vec2 v_uv;
varying vec4 v_tint;
uniform sampler2D u_texture;
)";
// v_tint already carries its alpha in its colour, so one product applies both tint and opacity.
const char kPlain[] = "void main() { gl_FragColor = texture2D(u_texture, v_uv) * v_tint; }";
// For pictures drawn smaller than they are: one sample would skip pixels, which then glitter when the picture
// moves, so four are averaged. These pictures are marked by a negative first coordinate.
const char kShrunkExtension[] = "#extension GL_OES_standard_derivatives : enable\n";
// The four samples lie a quarter of a screen pixel's step from its middle along both axes: if uv
// moves by 0.01 per pixel, they sit at plus and minus 0.0025. Where the extension is missing, one
// sample is taken, and abs() still has to remove the mark from the coordinate.
const char kShrunk[] = R"(
void main() {
    vec2 uv = vec2(abs(v_uv.x), v_uv.y);
#ifdef GL_OES_standard_derivatives
    vec2 x = dFdx(uv) * 0.25, y = dFdy(uv) * 0.25;
    if (v_uv.x < 0.0) {
        vec4 sum = texture2D(u_texture, uv + x + y) + texture2D(u_texture, uv + x - y) +
                   texture2D(u_texture, uv - x + y) + texture2D(u_texture, uv - x - y);
        gl_FragColor = sum * 0.25 * v_tint;
        return;
    }
#endif
    gl_FragColor = texture2D(u_texture, uv) * v_tint;
})";
// A discarded pixel leaves the stencil untouched as well, so the picture's shape can serve as a
// mask. With a threshold of 0 only fully transparent pixels drop out.
const char kMask[] = R"(
uniform float u_least_alpha;
void main() {
    if (texture2D(u_texture, v_uv).a * v_tint.a <= u_least_alpha) discard;
    gl_FragColor = v_tint;
})";

// Adds the compiler's words to `words` on failure and returns the shader either way; the caller
// deletes it. If the driver gives no words, `words` stays empty and the failure shows up when
// Compile links.
unsigned CompileStage(unsigned kind, const std::string& source, std::string& words) {
    const unsigned id = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(id, 1, &text, nullptr);
    glCompileShader(id);
    int good = 0;
    glGetShaderiv(id, GL_COMPILE_STATUS, &good);
    if (!good) {
        char log[1000] = "";
        glGetShaderInfoLog(id, sizeof log, nullptr, log);
        words += log;
    }
    return id;
}

// Callers send whole numbers to float uniforms, and the other way round.
Vec4 Numbers(int v) { return {static_cast<float>(v)}; }
// A single number lands in x and the other parts stay 0, so a float sent to a vec3 uniform sets
// its first part alone.
Vec4 Numbers(float v) { return {v}; }
Vec4 Numbers(Vec2 v) { return {v.x, v.y}; }
Vec4 Numbers(Vec3 v) { return {v.x, v.y, v.z}; }
Vec4 Numbers(Vec4 v) { return v; }
// A picture has no value as a number; sent to a number uniform it counts as 0.
Vec4 Numbers(const Ref<Picture>&) { return {}; }

}  // namespace

// Made at the first call and kept until the process ends, so the reference stays valid; Delete()
// frees just the GL side.
Program& Program::Standard() {
    static auto* program =
        new Program("standard program", kCornerOrLight, std::string(kStandardHead) + kPlain);
    return *program;
}

// GLSL wants #extension lines ahead of other code, so this one precedes even the head.
Program& Program::Shrunk() {
    static auto* program = new Program("program for shrunk pictures", kCornerOrLight,
                                       std::string(kShrunkExtension) + kStandardHead + kShrunk);
    return *program;
}

Program& Program::Mask() {
    static auto* program = new Program("mask program", kCorner, std::string(kStandardHead) + kMask);
    return *program;
}

Program::Program(std::string name, const std::string& vertex, std::string fragment, bool looks_around)
    : name_(std::move(name)),
      vertex_(kVertexHead + (vertex.empty() ? kCorner : vertex)),
      fragment_(std::move(fragment)),
      looks_around_(looks_around) {}

bool Program::Use() {
    // The old context took its programs with it. Its number is dropped without a delete, since the
    // new context may use the same number for something else.
    if (context_ != GraphicsContext()) id_ = 0, context_ = GraphicsContext();
    if (!id_ && (faulty_ || !Compile())) return false;
    glUseProgram(id_);
    return true;
}

bool Program::Compile() {
    std::string words;
    const unsigned vertex = CompileStage(GL_VERTEX_SHADER, vertex_, words);
    const unsigned fragment = CompileStage(GL_FRAGMENT_SHADER, fragment_, words);
    id_ = glCreateProgram();
    glAttachShader(id_, vertex);
    glAttachShader(id_, fragment);
    // Fixed places let the same vertex layout feed any of the programs. They take effect at
    // linking, so they must be bound before it.
    glBindAttribLocation(id_, 0, "a_place");
    glBindAttribLocation(id_, 1, "a_uv");
    glBindAttribLocation(id_, 2, "a_color");
    if (words.empty()) {
        glLinkProgram(id_);
        int good = 0;
        glGetProgramiv(id_, GL_LINK_STATUS, &good);
        if (!good) {
            char log[1000] = "";
            glGetProgramInfoLog(id_, sizeof log, nullptr, log);
            words = *log ? log : "does not link";
        }
    }
    // GL keeps attached shaders until their program goes, so they can be released here, whether or
    // not linking worked.
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    if (!words.empty()) {
        LogFault("%s: %s", name_.c_str(), words.c_str());
        glDeleteProgram(id_);
        // The mark keeps Use() from compiling and logging again at each draw.
        id_ = 0, faulty_ = true;
        return false;
    }

    // Uniforms of a freshly linked program are 0. The remembered view must say the same, or
    // SetView could skip a value that GL doesn't have.
    view_ = {};
    view_place_ = glGetUniformLocation(id_, "u_view");
    threshold_place_ = glGetUniformLocation(id_, "u_least_alpha");
    uniforms_.clear();
    int count = 0;
    glGetProgramiv(id_, GL_ACTIVE_UNIFORMS, &count);
    for (int i = 0; i < count; i++) {
        char name[100];
        int size = 0;
        Place place;
        glGetActiveUniform(id_, static_cast<unsigned>(i), sizeof name, nullptr, &size, &place.type, name);
        place.location = glGetUniformLocation(id_, name);
        // These belong to the painter. u_texture needs no call at all: a sampler starts at 0, the
        // unit of the drawn picture.
        const bool own = place.location == view_place_ || place.location == threshold_place_ ||
                         std::string_view(name) == "u_texture";
        if (!own) uniforms_[name] = place;
    }
    return true;
}

void Program::SetView(Vec4 view) {
    // GL keeps uniforms per program, so an unchanged view needs no second call even if other
    // programs ran in between.
    if (view == view_) return;
    view_ = view;
    glUniform4f(view_place_, view.x, view.y, view.z, view.w);
}

void Program::SetThreshold(float alpha) { glUniform1f(threshold_place_, alpha); }

void Program::SetUniforms(const ProgramState* state) {
    static const std::map<std::string, ProgramState::Uniform> kNone;
    const auto& values = state ? state->Uniforms() : kNone;
    int unit = 1;  // the picture itself has unit 0
    // The loop follows the program's uniforms, not the state's: names the program doesn't use are
    // passed over, and those the state lacks are reset, as the compiled code is shared between
    // states.
    for (const auto& [name, place] : uniforms_) {
        const auto value = values.find(name);
        const bool set = value != values.end();
        if (place.type == GL_SAMPLER_2D) {
            const auto* picture = set ? std::get_if<Ref<Picture>>(&value->second) : nullptr;
            const Texture* texture = picture && *picture ? (*picture)->GetTexture() : nullptr;
            glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(unit));
            // Without a picture the unit is emptied, or it would still show the texture of an
            // earlier draw.
            glBindTexture(GL_TEXTURE_2D, texture ? texture->Id() : 0);
            glUniform1i(place.location, unit++);
            continue;
        }
        const Vec4 v =
            set ? std::visit([](const auto& value) { return Numbers(value); }, value->second) : Vec4{};
        switch (place.type) {
            case GL_INT:
            case GL_BOOL:
                // Fractions are cut off: 2.7 arrives as 2, and 0.5 sent to a bool as false.
                glUniform1i(place.location, static_cast<int>(v.x));
                break;
            case GL_FLOAT:
                glUniform1f(place.location, v.x);
                break;
            case GL_FLOAT_VEC2:
                glUniform2f(place.location, v.x, v.y);
                break;
            case GL_FLOAT_VEC3:
                glUniform3f(place.location, v.x, v.y, v.z);
                break;
            case GL_FLOAT_VEC4:
                glUniform4f(place.location, v.x, v.y, v.z, v.w);
                break;
            default:
                LogFault("%s: uniform %s is of a kind that nothing sets", name_.c_str(), name.c_str());
        }
    }
    // Texture code elsewhere binds to the active unit and expects it to be the first.
    glActiveTexture(GL_TEXTURE0);
}

void Program::Delete() {
    if (id_ && context_ == GraphicsContext()) glDeleteProgram(id_);
    // Clearing the mark as well gives a program that failed another try at the next Use().
    id_ = 0, faulty_ = false;
}
