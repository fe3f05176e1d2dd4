// Headers that most of the game's sources use and that seldom change: editing one rebuilds everything.
#pragma once

#include <rapidjson/document.h>

#include <chrono>
#include <deque>
#include <mutex>
#include <set>

#include "engine/Precompiled.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Object.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/base/Value.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/scene/Node.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
