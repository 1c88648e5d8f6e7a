using Studio.Engine;

namespace Studio.Game;

/// <summary>A list of the free gifts that the player has unlocked.</summary>
public sealed class GiftList : Component
{
    private readonly Pulse _looks = new(0.5);
    private List<FeatureBarButton>? _gifts;

    /// <summary>The unlocked gifts.</summary>
    public List<FeatureBarButton> Open => (_gifts ??= [.. SceneObject.GetComponentsInChildren<FeatureBarButton>(includeInactive: true)]).FindAll(gift => gift.CanShow());

    /// <summary>Updates the list and its gifts.</summary>
    public void Refresh()
    {
        var open = Open;
        foreach (var gift in _gifts!)
        {
            if (open.Contains(gift))
            {
                gift.Render();
            }
            else
            {
                gift.Hide();
            }
        }
    }

    protected override void Update()
    {
        if (_looks.Beats())
        {
            Refresh();
        }
    }
}
