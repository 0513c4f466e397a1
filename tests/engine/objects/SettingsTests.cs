/*
 * Finds the engine's component types by reflection, changes their public properties and checks
 * that a clone has the same values. Each type is a test case of its own, so a new component is
 * covered without a change here.
 */
using System.Numerics;
using System.Reflection;

namespace Haulvane.Engine.Tests;

public class SettingsTests : EngineTest
{
    public static IEnumerable<object[]> Components => typeof(Component).Assembly.GetTypes()
        .Where(t => t.IsSubclassOf(typeof(Component)) && !t.IsAbstract && !t.ContainsGenericParameters).Select(t => new object[] { t });

    [Theory]
    [MemberData(nameof(Components))]
    public void What_can_be_set_on_a_component_is_copied(Type type)
    {
        using var bench = new Workbench();
        var o = new SceneObject("o");
        // The component gets a UiRect beside it, except when UiRect is itself the type under test
        // and would be there twice.
        if (type != typeof(UiRect)) o.Add<UiRect>();
        var component = o.Add((Component)Activator.CreateInstance(type, true)!);
        // Reading a renderer's material makes a new one, so that one is left out.
        var set = new Dictionary<PropertyInfo, object>();
        // Takes properties with a public setter, a getter and no index, and leaves out those
        // declared by Component itself.
        foreach (var p in type.GetProperties().Where(p => p.SetMethod is { IsPublic: true } && p.GetMethod != null && p.GetIndexParameters().Length == 0 && p.DeclaringType != typeof(Component) && p.Name != nameof(Renderer.Material)))
        {
            if (Other(p.PropertyType, p.GetValue(component)) is not { } value) continue;
            p.SetValue(component, value);
            // Only values that read back unchanged are compared later, so a setter that limits or
            // converts its value raises no false alarm.
            if (Equals(p.GetValue(component), value)) set[p] = value;
        }
        var copy = Objects.Clone(component);
        // Comparing joined names with an empty text makes a failure list every property that was
        // not copied.
        Assert.Equal("", string.Join(", ", set.Where(s => !Equals(s.Key.GetValue(copy), s.Value)).Select(s => $"{type.Name}.{s.Key.Name}")));
    }

    /// <summary>
    /// Gives a value meant to differ from the present one: an int of 3 becomes 4, a float of 1
    /// becomes 0.75. Null means the type is not handled, and the property is skipped.
    /// </summary>
    private static object? Other(Type type, object? now) =>
        type == typeof(int) ? (int)now! + 1 : type == typeof(float) ? (float)now! * 0.5f + 0.25f : type == typeof(bool) ? !(bool)now! : type == typeof(string) ? "other"
        : type == typeof(Vector2) ? new Vector2(0.25f, 0.5f) : type == typeof(Vector3) ? new Vector3(0.25f, 0.5f, 0.75f) : type == typeof(Rgba) ? new Rgba(0.25f, 0.5f, 0.75f)
        : type == typeof(Vector3?) ? new Vector3(0.25f, 0.5f, 0.75f) : type.IsEnum ? Enum.GetValues(type).GetValue(1)
        : type == typeof(Sprite) ? new Sprite() : type == typeof(Material) ? new Material() : type == typeof(Mesh) ? new Mesh() : null;
}
