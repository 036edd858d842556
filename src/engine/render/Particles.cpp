/*
 * Simulates pieces in world space and draws them all with one reused model instance. Play emits
 * the burst and opens the stream; Step emits what is due, moves the pieces and removes those whose
 * life is over; Draw blends size, opacity and colour by the share of life gone.
 */
#include "engine/render/Particles.h"

#include "engine/render/WorldRenderer.h"

// The "| 1" keeps the state from being 0, which the shifts in Chance could never leave.
Particles::Particles(std::shared_ptr<const ParticleStyle> given, uint32_t seed)
    : style(std::move(given)), shown(style->model), random(seed * 2654435769u | 1) {}

// An xorshift generator. The upper 24 bits fit a float exactly, so the result can be 0 but stays
// below 1.
float Particles::Chance() {
  random ^= random << 13;
  random ^= random >> 17;
  random ^= random << 5;
  return float(random >> 8) / float(1 << 24);
}

float Particles::Pick(ParticleStyle::Range range) { return Mix(range.from, range.to, Chance()); }

void Particles::Play(const Transform& place) {
  for (int i = 0; i < style->burst; ++i) Emit(place);
  isStreaming = style->rate > 0;
  due = streamed = 0;
}

void Particles::Emit(const Transform& place) {
  auto around = [&] { return Chance() * 2 - 1; };
  Vector3 start{around() * style->area.x, around() * style->area.y, around() * style->area.z};
  Vector3 up = style->direction.Normalized();
  // The cross product needs an axis that isn't parallel to up: y as a rule, x if up is nearly
  // vertical.
  Vector3 side = Cross(up, std::abs(up.y) < .9f ? Vector3{0, 1, 0} : Vector3{1, 0, 0}).Normalized();
  // Even over the cap of the sphere that the spread covers.
  float lean = std::acos(1 - Chance() * (1 - std::cos(style->spread * kDegrees))) / kDegrees;
  // Leans away from up, then turns around it. Spread 0 gives no lean, so all fly along the
  // direction; 180 reaches the whole sphere.
  Vector3 way = Quaternion::About(up, Chance() * 360) * (Quaternion::About(side, lean) * up);
  Vector3 axis = Vector3{around(), around(), around()}.Normalized();
  pieces.push_back({place * start, place.Direction(way).Normalized() * Pick(style->speed), axis, 0,
                    Pick(style->life), style->spin.to != 0 ? Chance() * 360 : 0, Pick(style->spin),
                    size_t(Chance() * float(style->colours.size()))});
}

void Particles::Step(float seconds, const Transform& place) {
  if (isStreaming) {
    streamed += seconds;
    due += seconds * style->rate;
    // The fraction left over waits for the next step: at rate 10 and steps of 0.25 s, 2.5 are due
    // and two start, then 3.0 are due and three start.
    for (; due >= 1; --due) Emit(place);
    if (style->seconds > 0 && streamed >= style->seconds) isStreaming = false;
  }
  // The exponential makes drag alone independent of the frame rate: two half steps slow a piece as
  // much as one whole.
  float slowed = std::exp(-style->drag * seconds);
  for (Piece& piece : pieces) {
    piece.age += seconds;
    piece.turn += piece.spin * seconds;
    piece.velocity = piece.velocity * slowed + Vector3{0, -style->gravity * seconds, 0};
    piece.position += piece.velocity * seconds;
  }
  std::erase_if(pieces, [](const Piece& piece) { return piece.age >= piece.life; });
}

void Particles::Draw(WorldRenderer& renderer) {
  shown.glow = style->glow;
  shown.castsShadow = false;
  shown.hasSoftEdges = style->hasSoftEdges;
  for (const Piece& piece : pieces) {
    float share = piece.age / piece.life, size = Mix(style->size.from, style->size.to, share);
    shown.place =
        Transform::Of(piece.position, Quaternion::About(piece.axis, piece.turn), Vector3{size, size, size});
    shown.opacity = Mix(style->opacity.from, style->opacity.to, share);
    // Without colours the index is 0 and fails this test, so the tint stays untouched.
    if (piece.colour < style->colours.size()) {
      Colour colour = style->colours[piece.colour];
      if (piece.colour < style->endColours.size())
        colour = Mix(colour, style->endColours[piece.colour], share);
      shown.SetColour("tint", colour);
    }
    renderer.Draw(shown);
  }
}
