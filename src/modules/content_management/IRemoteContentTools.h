#pragma once

// Updates the catalogue of remote content and downloads what is asked for by label.
struct IRemoteContentTools {
  virtual ~IRemoteContentTools() = default;
};
