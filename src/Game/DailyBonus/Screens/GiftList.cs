using Studio.Engine;

namespace Studio.Game;

/// <summary>The free gifts that are open to the player, one below the other.</summary>
public sealed class GiftList : Component
{
    private readonly Pulse _looks = new(0.5);
    private List<FeatureBarButton>? _gifts;

    /// <summary>Those that are open.</summary>
    public List<FeatureBarButton> Open => (_gifts ??= [.. SceneObject.GetComponentsInChildren<FeatureBarButton>(includeInactive: true)]).FindAll(gift => gift.CanShow());

    /// <summary>Looks at all of them anew.</summary>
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
