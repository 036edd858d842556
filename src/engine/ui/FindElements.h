// Finds elements by the `#id` that they have in their template, for pictures, tests and stories.
#pragma once
#include <string_view>
#include <vector>

#include "engine/ui/Element.h"

std::vector<Element*> FindElements(Element& root,
                                   std::string_view id);  // the root itself, too; hidden ones as well
