#include "Implementary/Screen/Menu/Tutor/TutorView.h"

#include "Implementary/Builder/ViewRegistry.h"

REGISTER_VIEW(TutorView)

void TutorView::InitView(Node* root) { BindFlights(root); }
