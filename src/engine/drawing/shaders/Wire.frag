// Never thinner than a pixel, but paler instead.
void surface(inout Surface s)
{
    s.gloss = 0.0;
    s.alpha = clamp(texCoord.y - abs(texCoord.x) + 0.5, 0.0, 1.0) * min(1.0, texCoord.y * 2.0);
}
