/*
 * Plays each listed animation when a collider of a chosen layer enters the trigger.
 */
using Haulvane.Engine;

namespace Haulvane.Game.World;

/// <summary>Things that begin to move when somebody comes near.</summary>
public sealed class PlayAnimationOnTrigger : Component
{
    public List<AnimationClass> anims = [];
    public int layerMask;

    protected override void OnTriggerEnter(Collider other)
    {
        // One bit per layer: a mask of 4 lets in layer 2 only, 0 nobody.
        if ((layerMask & 1 << other.Object.Layer) == 0) return;
        foreach (var entry in anims) entry.anim?.Play(entry.AnimationName);
    }

    public sealed class AnimationClass
    {
        public Animator? anim;
        public string AnimationName = "";
    }
}
