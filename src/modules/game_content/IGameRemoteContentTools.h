#pragma once

// Knows what each level needs of the remote content, and downloads it in time.
struct IGameRemoteContentTools {
  virtual ~IGameRemoteContentTools() = default;
};
