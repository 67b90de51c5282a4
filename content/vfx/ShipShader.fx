// The states of a ship. Several follow one another: each gets the picture that the one before has made and gives back the
// whole ship. A pass says nothing of blending, because only the last picture is blended with the scene.
@shared
uniform float gTime;  // seconds
uniform vec4 materialColor;

const float turn = 6.2831853;

@technique Debuff
@pass Main
@fragment
uniform vec3 debuffColour;
uniform float debuffIntensity;

// A veil in the colour that breathes once a second, with fine lines running over it.
void main() {
  vec4 ship = texture(DiffuseMap, uv);
  float row = uv.y * float(textureSize(DiffuseMap, 0).y);
  float lines = 0.5 + 0.5 * sin(row * 1.6 - gTime * 9.0);
  float veil = 0.35 + 0.1 * sin(gTime * turn);
  vec3 veiled = mix(ship.rgb, debuffColour, clamp(veil * debuffIntensity, 0.0, 1.0));
  result = vec4(veiled + debuffColour * (0.25 * lines * veil), ship.a * colour.a);
}

@technique Captured
@pass Main
@fragment
uniform vec4 capturedColor;

float AlphaAt(vec2 offset) { return texture(DiffuseMap, uv + offset / vec2(textureSize(DiffuseMap, 0))).a; }

// An edge in the new owner's colour, and a band of it that runs over the hull every three seconds.
void main() {
  vec4 ship = texture(DiffuseMap, uv);
  float inside = min(min(AlphaAt(vec2(2.0, 0.0)), AlphaAt(vec2(-2.0, 0.0))), min(AlphaAt(vec2(0.0, 2.0)), AlphaAt(vec2(0.0, -2.0))));
  float edge = clamp(ship.a - inside, 0.0, 1.0);
  float band = 1.0 - smoothstep(0.0, 0.12, abs(uv.x + uv.y - 2.6 * fract(gTime / 3.0) + 0.3));
  result = vec4(mix(ship.rgb, capturedColor.rgb, clamp(edge + 0.55 * band, 0.0, 1.0)), ship.a * colour.a);
}

@technique Stealth
@pass Main
@fragment
// The ship nearly gone, with a blue shimmer in waves.
void main() {
  float sway = 0.004 * sin(uv.y * 40.0 + gTime * 3.0);
  vec4 ship = texture(DiffuseMap, uv + vec2(sway, 0.0));
  float wave = pow(0.5 + 0.5 * sin((uv.x + uv.y) * 18.0 - gTime * 2.5), 3.0);
  vec3 light = mix(ship.rgb, vec3(0.45, 0.7, 1.0), 0.35 + 0.45 * wave);
  result = vec4(light, ship.a * (0.3 + 0.18 * wave) * colour.a);
}

@technique JumpDrive
@pass Main
@fragment
uniform sampler2D FlashTexture;
uniform float jumpPercent;  // 0 to 1

// The ship drowns in light: brightest half way, gone at the end.
void main() {
  vec4 ship = texture(DiffuseMap, uv);
  vec4 flash = texture(FlashTexture, uv);
  float strength = sin(jumpPercent * 0.5 * turn);
  float light = flash.a * strength;
  float left = ship.a * (1.0 - smoothstep(0.45, 0.9, jumpPercent)) * (1.0 - light);
  vec3 both = (ship.rgb * materialColor.rgb * left + flash.rgb * light) / max(left + light, 0.001);
  result = vec4(both, (left + light) * colour.a);
}

@technique Hover
@pass Main
@fragment
uniform vec4 hoverColor;

float AlphaAt(vec2 offset) { return texture(DiffuseMap, uv + offset / vec2(textureSize(DiffuseMap, 0))).a; }

// A breathing edge, two texels wide, around the ship.
void main() {
  vec4 ship = texture(DiffuseMap, uv);
  float around = 0.0;
  for (int i = 0; i < 8; ++i) {
    float angle = float(i) * turn / 8.0;
    vec2 direction = vec2(cos(angle), sin(angle));
    around = max(around, max(AlphaAt(direction), AlphaAt(2.0 * direction)));
  }
  float edge = clamp(around - ship.a, 0.0, 1.0) * (0.75 + 0.25 * sin(gTime * turn * 0.6));
  result = vec4(mix(ship.rgb * materialColor.rgb, hoverColor.rgb, edge), max(ship.a, edge) * colour.a);
}
