#pragma once

// Reads all game tables. Rows refer to rows of tables read before them.
void InitDeployStorages();
