#pragma once

class Element;

// A badge hops in when there is news, and goes with it.
void ShowBadge(Element& badge, bool isShown);
