#include "engine/render/Program.h"

Ref<ProgramState> ProgramState::FromFiles(const std::string& vertex_file, const std::string& fragment_file) {
    auto state = Make<ProgramState>();
    state->fragment_file_ = fragment_file;
    return state;
}

Ref<ProgramState> ProgramState::FromSource(const std::string& vertex, const std::string& fragment) {
    return Make<ProgramState>();
}

void PurgePrograms() {}
