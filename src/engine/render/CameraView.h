// A camera in the scene; it looks along its object's -z. The main one fills the window, others draw into a
// texture that the interface shows. What only such a camera should see stands far away from everything else.
#pragma once
#include <memory>
#include <optional>

#include "engine/render/Stage.h"
#include "engine/render/WorldRenderer.h"

class CameraView : public Component {
 public:
  float height = 10;      // orthographic: the world's length from the bottom to the top
  float fieldOfView = 0;  // in degrees from bottom to top; 0 is orthographic
  float floor = 0;        // the height that things stand on there
  bool hasShadows = true;
  std::optional<Light> light;  // in place of the stage's

  void SetTarget(std::shared_ptr<RenderTexture> texture) { target = std::move(texture); }
  const std::shared_ptr<RenderTexture>& Target() const { return target; }

  static CameraView* Main();  // the active one without a texture, if there is one

  Camera ToCamera(Vector2 screen) const;
  WorldView View(Vector2 screen) const;

  void OnEnable() override;
  void OnDisable() override;

 private:
  std::shared_ptr<RenderTexture> target;
};
