// A sprite in a colour. Its own colour repeats materialColor, so only the alpha is taken from there.
@shared
uniform vec4 materialColor;

@technique BaseSprite
@pass Main
@fragment
void main() {
  vec4 texel = texture(DiffuseMap, uv);
  result = vec4(texel.rgb * materialColor.rgb, texel.a * colour.a);
}
