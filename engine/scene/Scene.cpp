#include "engine/scene/Scene.h"

#include "engine/run/Stage.h"

Scene::Scene() { SetSize(Stage::Get().DesignSize()); }
