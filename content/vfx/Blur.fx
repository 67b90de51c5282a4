// A Gauss blur over 9 x 9 points, 2 pixels apart. Each reading lies between two points and takes both at once.
@technique Blur
@pass Main blend=none
@fragment
const float places[5] = float[](-6.55, -2.85, 0.0, 2.85, 6.55);
const float weights[5] = float[](0.11, 0.26, 0.26, 0.26, 0.11);

void main() {
  vec2 pixel = 1.0 / vec2(textureSize(DiffuseMap, 0));
  vec3 sum = vec3(0.0);
  for (int y = 0; y < 5; ++y) {
    for (int x = 0; x < 5; ++x) {
      sum += texture(DiffuseMap, uv + vec2(places[x], places[y]) * pixel).rgb * (weights[x] * weights[y]);
    }
  }
  result = vec4(sum, 1.0);
}
