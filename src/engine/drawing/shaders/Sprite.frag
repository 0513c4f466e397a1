vec4 flat_color()
{
    vec4 c = texture(_MainTex, texCoord) * tint;
    vec3 d = place - eye;
    float distance = length(d);
    c.rgb = mix(c.rgb, film(haze(d / distance)), fog(distance, place.y));
    return c;
}
