#include "engine/run/App.h"

int main() { return CreateApp()->Launch() ? 0 : 1; }
