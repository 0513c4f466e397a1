/*
 * Paints a truck through one private material. GetMaterial makes it on first use: it notes the
 * stock colour, reflection and shader, copies the target's shared material and puts the copy
 * wherever the source was worn. InstallTemplate calls it and writes shader, colour and finish into
 * the copy, so a null item leads back to the stock look. _targetObject must be set first, or
 * nothing is painted.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.Truck;

/// <summary>The paint. The truck gets a material of its own, so that no other truck of the model changes colour.</summary>
[Serializable]
public sealed class StylingObjectsPainting
{
    private const string Plain = "TARNOQ/TruckX_2.2", Simple = Plain + "_Simple";

    public MeshRenderer? _targetObject;

    [NotScene] private Material? _material;
    [NotScene] private Shader? _originalShader, _paintShader;
    [NotScene] private Rgba _defaultColor;
    [NotScene] private float _defaultReflection;

    /// <summary>All parts of the truck that wore the model's material share the new one from then on.</summary>
    public Material? GetMaterial(StylingObjects owner)
    {
        if (_material != null) return _material;
        if (_targetObject?.SharedMaterial is not { } source) return null;
        _defaultColor = source.Color("_Color");
        _defaultReflection = source.Has("_reflectionIntensity") ? source.Number("_reflectionIntensity") : 0;
        _originalShader = source.Shader;
        // With any other shader no paint shader is loaded here, and InstallTemplate falls back to
        // the original one.
        if (source.Shader?.Name is Plain or Simple) _paintShader = Resources.Load<Shader>(source.Shader.Name == Simple ? "TruckPaintSimple" : "TruckPaint");
        _material = source.Copy();
        foreach (var renderer in owner.Object.AllInChildren<MeshRenderer>(true).Append(_targetObject))
            for (var i = 0; i < renderer.SharedMaterials.Length; i++)
                if (renderer.SharedMaterials[i] == source) renderer.SharedMaterials[i] = _material;
        return _material;
    }

    public void InstallTemplate(StylingItemPainting? item, StylingObjects owner)
    {
        if (GetMaterial(owner) is not { } paint) return;
        var finish = item?.finish ?? TruckPaintFinish.Original;
        paint.Shader = finish == TruckPaintFinish.Original ? _originalShader : _paintShader ?? _originalShader;
        paint.Set("_Color", item?.GetColor() ?? _defaultColor);
        var (reflection, specular, metallic, pearl) = finish switch
        {
            TruckPaintFinish.Gloss => (0.30f, 1f, 0f, 0f),
            TruckPaintFinish.Matte => (0.015f, 0.08f, 0f, 0f),
            TruckPaintFinish.Metallic => (0.65f, 1f, 0.85f, 0f),
            TruckPaintFinish.Pearl => (0.45f, 1f, 0f, 0.8f),
            _ => (_defaultReflection, 1f, 0f, 0f),
        };
        paint.Set("_reflectionIntensity", reflection);
        paint.Set("_PaintSpecular", specular);
        paint.Set("_PaintMetallic", metallic);
        paint.Set("_PaintPearl", pearl);
        // A finish other than Original can only come from an item, so item is not null here.
        if (finish != TruckPaintFinish.Original) paint.Set("_PaintPearlColor", PearlOf(item!.GetColor()));
    }

    public void Initialize(MeshRenderer targetObject) => _targetObject = targetObject;

    /// <summary>Of the truck's own paint; one that its shader lacks changes nothing.</summary>
    public void SetFloat(string property, float value) => _material?.Set(property, value);

    /// <summary>
    /// Renderers keep the material they wear; the next GetMaterial reads the defaults and makes its
    /// copy from whatever the target wears then.
    /// </summary>
    public void Clear() => _material = null;

    /// <summary>The colour's neighbour on the wheel, light and soft.</summary>
    internal static Rgba PearlOf(Rgba color)
    {
        // Red (1, 0, 0) has hue 0, moved to 0.15; the channels come out as about (1, 0.94, 0.4), a
        // pale yellow. No channel falls below 0.4.
        var hue = (Hue(color) + 0.15f) % 1;
        float Channel(int offset)
        {
            var k = (offset + hue * 6) % 6;
            return 1 - 0.6f * Math.Clamp(MathF.Min(k, 4 - k), 0, 1);
        }
        return new Rgba(Channel(5), Channel(3), Channel(1));
    }

    private static float Hue(Rgba c)
    {
        var (most, least) = (MathF.Max(c.R, MathF.Max(c.G, c.B)), MathF.Min(c.R, MathF.Min(c.G, c.B)));
        var spread = most - least;
        // Grey has no hue; returning 0 avoids a division by zero.
        if (spread <= 0) return 0;
        // Sixths of the wheel, counted from red. (1, 0, 0.5) gives -0.5, which the next line wraps
        // to 5.5 and so to 0.92.
        var sixth = most == c.R ? (c.G - c.B) / spread : most == c.G ? 2 + (c.B - c.R) / spread : 4 + (c.R - c.G) / spread;
        return (sixth + 6) % 6 / 6;
    }
}
