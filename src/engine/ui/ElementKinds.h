// The kinds of elements that templates know: row, text, button and so on.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/Blueprint.h"

class TemplateLine;

bool IsElementKind(std::string_view kind);
std::vector<std::string> ElementKinds();

// Gives the node what its line says. The parent is null at the root.
void ReadElement(TemplateLine& line, Blueprint::Node& node, const Blueprint::Node* parent);
