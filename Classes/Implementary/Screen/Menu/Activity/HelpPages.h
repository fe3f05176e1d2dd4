// A help with two pages: a tap closes it, a drag or an arrow turns the page. The panel holds "Image_left",
// "Image_right", and "Image_dot_1" and "Image_dot_2", which tell the page.
#pragma once

#include "Core/Callback.h"

class Node;
class PageView;

namespace HelpPages {

void Show(Node* panel, PageView* pages, int page, const Callback& close);

}  // namespace HelpPages
