// A help with pages: a tap closes it, a drag or an arrow turns the page. The panel holds "Image_left",
// "Image_right", and a dot for each page, from "Image_dot_1" on.
#pragma once

#include "Core/Callback.h"

class Node;
class PageView;

namespace HelpPages {

void Show(Node* panel, PageView* pages, int page, const Callback& close);

}  // namespace HelpPages
