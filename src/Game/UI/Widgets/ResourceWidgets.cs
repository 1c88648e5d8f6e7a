namespace Studio.Game;

/// <summary>The purses that a game has on its screens, oldest first: rewards look here for the one that they fly to.</summary>
public sealed class ResourceWidgets
{
    private readonly List<ResourceWidget> _widgets = [];
    private readonly Dictionary<int, int> _onTheWay = [];

    /// <summary>Those of the running game, if there is one.</summary>
    public static ResourceWidgets? Current => GameApp.CurrentOrNull?.Services.Own<ResourceWidgets>();

    public void Add(ResourceWidget widget) => _widgets.Add(widget);

    public void Remove(ResourceWidget widget) => _widgets.Remove(widget);

    /// <summary>The purse in sight that shows a resource; of several the newest, which lies above the others.</summary>
    public ResourceWidget? Find(int resourceEtid) => _widgets.FindLast(widget => widget.IsActiveAndEnabled && widget.ResourceEtid == resourceEtid);

    /// <summary>What the player has got of a resource, but sees outside of the purses until it has flown there.</summary>
    public int OnTheWay(int resourceEtid) => _onTheWay.GetValueOrDefault(resourceEtid);

    /// <summary>Takes an amount out of the purses until it lands. Its landing takes it away here again.</summary>
    public void SetOut(int resourceEtid, int amount)
    {
        _onTheWay[resourceEtid] = OnTheWay(resourceEtid) + amount;
        foreach (var widget in _widgets.Where(widget => widget.ResourceEtid == resourceEtid))
        {
            if (amount > 0)
            {
                widget.SetToCurrentValue();
            }
            else if (widget.IsActiveAndEnabled)
            {
                widget.TweenToCurrentValue(ResourceWidget.FollowSeconds);
            }
        }
    }
}
