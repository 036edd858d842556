#include "actors/CharacterFbxContainer.h"

COMPONENT(CharacterFbxContainer)
