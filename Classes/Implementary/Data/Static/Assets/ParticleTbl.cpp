/*
 * Provides the shared table of particle effects and reports requests for effect 0.
 */
#include "Implementary/Data/Static/Assets/ParticleTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "engine/base/Log.h"

// The accessor's name differs from the class's, so it is passed here and defined by hand below.
REGISTER_TABLE_AS(ParticleTbl, SharedParticalTbl)

ParticleTbl* ParticleTbl::SharedParticalTbl() {
    static ParticleTbl table;
    return &table;
}

const Particle* ParticleTbl::particle(int id) const {
    // Id 0 is only logged; the lookup still takes place.
    if (id == 0) LogFault("ParticleTbl: asked for effect 0");
    return Find(id);
}
