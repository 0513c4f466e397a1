using Haulvane.Engine;

namespace Haulvane.Game.World;

/// <summary>A slope from which a rock falls now and then when somebody passes: one time in three.</summary>
public sealed class Rocks : Component
{
    private const string Fall = "fall", Gone = "underground";
    private static readonly Random random = new();

    public List<Animator> anims = [];
    public int layerMask;

    protected override void OnTriggerEnter(Collider other)
    {
        if (anims.Count == 0) return;
        var rock = anims[random.Next(anims.Count)];
        var chance = random.Next(3);
        if ((layerMask & 1 << other.Object.Layer) == 0 || chance != 1 || rock.State is Fall or Gone) return;
        rock.Play(Fall);
    }
}
