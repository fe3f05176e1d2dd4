// The table of particle effects: the name and file of each.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class Particle final : public Row<Particle> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    COLUMN(std::string, res_file_path, "ResFilePath");
};

class ParticleTbl final : public RowTable<Particle> {
public:
    ParticleTbl() : RowTable({.tag = "ParticleTbl"}) {}
    static ParticleTbl* SharedParticalTbl();

    const Particle* particle(int id) const;
};
