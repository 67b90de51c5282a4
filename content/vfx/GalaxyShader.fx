// The galaxy's picture, glowing in its own colours where two drifting readings of GlowMap are bright.
@shared
uniform sampler2D GlowMap;
uniform float gTime;     // seconds
uniform float gOpacity;

@technique Galaxy
@pass Main
@fragment
void main() {
  vec4 texel = texture(DiffuseMap, uv) * colour;
  vec3 glow = texture(GlowMap, uv + vec2(0.004 * gTime, 0.0)).rgb * texture(GlowMap, uv - vec2(0.0, 0.007 * gTime)).rgb;
  result = vec4(texel.rgb * (1.0 + glow), texel.a * gOpacity);
}
