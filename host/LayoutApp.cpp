/*
 * Shows a single layout file on the stage without running the game. Launch builds the node tree,
 * hangs it into a new scene, fits it to the design size and shows the scene; a file that yields no
 * tree makes it return false. SizeChanged fits the nodes again.
 */
#include "host/LayoutApp.h"

#include <algorithm>

#include "Implementary/Screen/View/ViewTexts.h"
#include "engine/base/Json.h"
#include "engine/layout/Layout.h"
#include "engine/run/Stage.h"

namespace {

// Always in English: only the game knows the player's language, and it isn't running.
void SayInEnglish(Text& text, int number) {
    static const auto table = JsonFile::Read("data/string_en.json");
    static const std::vector<Json> none;
    const std::vector<Json>& rows = table ? table->Root().Items() : none;
    const auto row = std::ranges::find(rows, number, [](const Json& row) { return row["ID"].Int(); });
    // A number without a row, or a missing table, shows up as the number itself, such as "17".
    ViewTexts::SetText(&text, row == rows.end() ? std::to_string(number) : (*row)["Text"].Text());
}

}  // namespace

bool LayoutApp::Launch() {
    SayLayoutsBy(SayInEnglish);
    const Ref<Node> root = BuildLayout(file_);
    if (!root) return false;
    auto scene = Make<Scene>();
    scene->AddChild(root);
    FitLayout(root, Stage::Get().DesignSize());
    // Without frames the layout simply stands still.
    if (const auto timeline = BuildTimeline(file_); timeline->Frames() > 0) {
        timeline->RunOn(root);
        timeline->PlayFrom(0, true);
    }
    Stage::Get().Show(scene);
    return true;
}

void LayoutApp::SizeChanged(int, int) {
    if (Scene* scene = Stage::Get().Current())
        for (const Ref<Node>& root : scene->Children()) FitLayout(root, Stage::Get().DesignSize());
}
