namespace Studio.Game;

/// <summary>The purses that a game has on its screens, oldest first: rewards look here for the one that they fly to.</summary>
public sealed class ResourceWidgets
{
    private readonly List<ResourceWidget> _widgets = [];
    private readonly Dictionary<Grant, RewardFlight> _onTheWay = new(ReferenceEqualityComparer.Instance);

    /// <summary>Those of the running game, if there is one.</summary>
    public static ResourceWidgets? Current => GameApp.CurrentOrNull?.Services.Own<ResourceWidgets>();

    public void Add(ResourceWidget widget) => _widgets.Add(widget);

    public void Remove(ResourceWidget widget) => _widgets.Remove(widget);

    /// <summary>The purse in sight that shows a resource; of several the newest, which lies above the others.</summary>
    public ResourceWidget? Find(int resourceEtid) => _widgets.FindLast(widget => widget.IsActiveAndEnabled && widget.ResourceEtid == resourceEtid);

    /// <summary>The older ones in sight that show the same.</summary>
    public IEnumerable<ResourceWidget> Below(ResourceWidget purse) =>
        _widgets.TakeWhile(widget => widget != purse).Where(widget => widget.IsActiveAndEnabled && widget.ResourceEtid == purse.ResourceEtid);

    /// <summary>What the player has got of a resource, but sees outside of the purses until it has flown there.</summary>
    public int OnTheWay(int resourceEtid) => _onTheWay.Keys.Where(grant => grant.GrantSubjectId == resourceEtid).Sum(grant => grant.GrantAmount);

    /// <summary>Whether a reward waits for a flight, or flies with it.</summary>
    public bool IsOut(Grant grant, RewardFlight flight) => _onTheWay.GetValueOrDefault(grant) == flight;

    /// <summary>Takes a reward out of the purses until it lands.</summary>
    public void SetOut(Grant grant, RewardFlight flight)
    {
        _onTheWay[grant] = flight;
        foreach (var widget in Of(grant))
        {
            widget.SetToCurrentValue();
        }
    }

    /// <summary>Counts a reward that has flown into its purse; nothing if it has landed already or left with another flight.</summary>
    public void Land(Grant grant, RewardFlight flight)
    {
        if (IsOut(grant, flight))
        {
            _onTheWay.Remove(grant);
            foreach (var widget in Of(grant).Where(widget => widget.IsActiveAndEnabled))
            {
                widget.TweenToCurrentValue(ResourceWidget.FollowSeconds);
            }
        }
    }

    /// <summary>Nothing flies any more: a restart begins with all that the player has.</summary>
    public void EndFlights() => _onTheWay.Clear();

    private IEnumerable<ResourceWidget> Of(Grant grant) => _widgets.Where(widget => widget.ResourceEtid == grant.GrantSubjectId);
}
