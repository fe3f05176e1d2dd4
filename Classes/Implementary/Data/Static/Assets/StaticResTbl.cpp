/*
 * Provides the shared table of pictures and follows a picture's link to its companion, null for a
 * link of 0.
 */
#include "Implementary/Data/Static/Assets/StaticResTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticResTbl)

const StaticRes* StaticRes::relevancy_res() const { return FindRes(relevancy_id()); }
