// What a sliding tyre leaves: streaks along its way, worn at both edges, as dark as it slid. Texture coordinates: across, and metres along.
in vec3 place;
in vec3 normal;
in vec4 tint;
in vec2 texCoord;
out vec4 result;

void main()
{
    float across = abs(texCoord.x * 2.0 - 1.0);
    float ribs = 0.80 + 0.20 * cos(texCoord.x * 31.0);
    float streaks = texture(noise, vec2(texCoord.x * 0.30, texCoord.y * 0.021)).r;
    float grain = texture(noise, place.xz * 0.9).g;
    float thick = (1.0 - smoothstep(0.62, 1.0, across)) * ribs * clamp(streaks * 1.2 + grain * 0.7 - 0.35, 0.0, 1.0);
    result = vec4(film(linear(tint.rgb) * (skyLight + sunLight * 0.4)), tint.a * thick * (1.0 - fog(length(eye - place), place.y)));
}
