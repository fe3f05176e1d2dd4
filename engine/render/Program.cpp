/*
 * Builds shader programs from files or from text and shares them. A ProgramState points into one
 * table, so states made from the same pair of files or sources use the same program, and
 * PurgePrograms() reaches the programs through that table.
 */
#include "engine/render/Program.h"

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/render/Shader.h"

namespace {

// All programs, by their two files or two sources. Never emptied, since states hold plain pointers to them.
auto& Programs() {
    static auto* programs = new std::map<std::pair<std::string, std::string>, std::unique_ptr<Program>>;
    return *programs;
}

std::unique_ptr<Program> NewProgram(const std::string& name, const std::string& vertex,
                                    const std::string& fragment) {
    return std::make_unique<Program>(name, vertex,
                                     Files::Get().Read("shaders/head.glsl") + "\n#line 1\n" + fragment,
                                     fragment.find("v_uv") != std::string::npos);
}

}  // namespace

Ref<ProgramState> ProgramState::FromFiles(const std::string& vertex_file, const std::string& fragment_file) {
    auto state = Make<ProgramState>();
    auto& program = Programs()[{vertex_file, fragment_file}];
    if (!program) {
        const std::string vertex = Files::Get().Read(vertex_file),
                          fragment = Files::Get().Read(fragment_file);
        if (vertex.empty()) LogFault("%s: no such shader", vertex_file.c_str());
        if (fragment.empty()) LogFault("%s: no such shader", fragment_file.c_str());
        // The slot in the table stays null, so the next call with these files reads them again.
        if (vertex.empty() || fragment.empty()) return state;
        program = NewProgram(fragment_file, vertex, fragment);
    }
    state->program_ = program.get();
    return state;
}

Ref<ProgramState> ProgramState::FromSource(const std::string& vertex, const std::string& fragment) {
    auto state = Make<ProgramState>();
    auto& program = Programs()[{vertex, fragment}];
    if (!program) program = NewProgram("program from text", vertex, fragment);
    state->program_ = program.get();
    return state;
}

// The Program objects themselves stay in the table, since states point to them. Slots whose files
// couldn't be read are null and are passed over.
void PurgePrograms() {
    for (auto& [sources, program] : Programs())
        if (program) program->Delete();
}
