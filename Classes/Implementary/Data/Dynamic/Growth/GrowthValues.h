// The parameters of one report to the growth engine, by id.
#pragma once

#include <map>
#include <string>

using GrowthValues = std::map<int, int>;
using GrowthTexts = std::map<int, std::string>;
