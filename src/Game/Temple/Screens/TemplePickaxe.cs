using Studio.Engine;

namespace Studio.Game;

/// <summary>The pickaxe that breaks a tile.</summary>
public sealed class TemplePickaxe : Component
{
    public ClipPlayer Anim = null!;

    /// <summary>Swings at a place. Completes when it hits.</summary>
    public Task PlayAnim(RectTransform over)
    {
        SceneObject.SetActive(true);
        Transform.Position = over.Position;
        var hit = Anim.Event(nameof(AnimEvent_PickaxeHit));
        Anim.Play("strike").OnComplete(() => SceneObject.SetActive(false));
        return hit;
    }

    private void AnimEvent_PickaxeHit()
    {
        ServiceLocator.Sound.PlayClip("PickaxeHit");
        ServiceLocator.Haptics.PlayExpression(HapticsExpression.ImpactMedium);
    }
}
