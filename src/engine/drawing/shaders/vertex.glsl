// What each corner of a thing hands on to the pixels between. Sky and air change so slowly that they are reckoned here:
// for a pixel, software drawing pays more for reading a number of the picture than for most sums.
out vec3 place;
out vec3 normal;
out vec4 tint;
out vec2 texCoord;
out vec4 ahead;          // the sky behind, and how much of it the air puts before the thing
out vec3 shadowPlace;    // on the near map
uniform mat4 shadowNear;

void put(vec3 p, vec3 n)
{
    vec3 away = p - eye;
    float distance = max(length(away), 1e-4);
    place = p;
    normal = n;
    ahead = vec4(clouded_sky(away / distance), fog(distance, p.y));
    // A little off the surface, or it would throw shadows on itself.
    shadowPlace = (shadowNear * vec4(p + n * (inversesqrt(max(dot(n, n), 1e-6)) * clamp(distance * 0.004, 0.07, 0.25)), 1.0)).xyz;
    gl_Position = worldToClip * vec4(p, 1.0);
}
