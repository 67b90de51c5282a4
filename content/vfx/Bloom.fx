// Keeps what is bright.
@technique Bloom
@pass Main blend=none
@fragment
void main() {
  vec3 scene = texture(DiffuseMap, uv).rgb;
  float brightest = max(scene.r, max(scene.g, scene.b));
  result = vec4(scene * smoothstep(0.6, 0.9, brightest), 1.0);
}
