// The scene with its glow. What is bright already gains little, so nothing burns out.
@shared
uniform sampler2D Bloom;

@technique BloomCombine
@pass Main blend=none
@fragment
void main() {
  vec3 scene = texture(DiffuseMap, uv).rgb;
  result = vec4(scene + 0.7 * texture(Bloom, uv).rgb * (1.0 - scene), 1.0);
}
