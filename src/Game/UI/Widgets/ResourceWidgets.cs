namespace Studio.Game;

/// <summary>All purses of the running game, oldest first. Rewards use this list to find the purse that they fly to.</summary>
public sealed class ResourceWidgets
{
    private readonly List<ResourceWidget> _widgets = [];
    private readonly Dictionary<Grant, RewardFlight> _onTheWay = new(ReferenceEqualityComparer.Instance);

    /// <summary>The purses of the running game, or null if there is none.</summary>
    public static ResourceWidgets? Current => GameApp.CurrentOrNull?.Services.Own<ResourceWidgets>();

    public void Add(ResourceWidget widget) => _widgets.Add(widget);

    public void Remove(ResourceWidget widget) => _widgets.Remove(widget);

    /// <summary>Returns the newest visible purse for a resource, which is above all others, or null.</summary>
    public ResourceWidget? Find(int resourceEtid) => _widgets.FindLast(widget => widget.IsActiveAndEnabled && widget.ResourceEtid == resourceEtid);

    /// <summary>Returns the older visible purses for the same resource.</summary>
    public IEnumerable<ResourceWidget> Below(ResourceWidget purse) =>
        _widgets.TakeWhile(widget => widget != purse).Where(widget => widget.IsActiveAndEnabled && widget.ResourceEtid == purse.ResourceEtid);

    /// <summary>Returns how much of a resource is still flying to the purses. The player already has it, but they don't include it yet.</summary>
    public int OnTheWay(int resourceEtid) => _onTheWay.Keys.Where(grant => grant.GrantSubjectId == resourceEtid).Sum(grant => grant.GrantAmount);

    /// <summary>Returns true if this flight still holds the reward.</summary>
    public bool IsOut(Grant grant, RewardFlight flight) => _onTheWay.GetValueOrDefault(grant) == flight;

    /// <summary>Excludes a reward from the purses until it lands.</summary>
    public void SetOut(Grant grant, RewardFlight flight)
    {
        _onTheWay[grant] = flight;
        foreach (var widget in Of(grant))
        {
            widget.SetToCurrentValue();
        }
    }

    /// <summary>Adds a reward to its purse. Does nothing if it has already landed, or if another flight has taken it over.</summary>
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

    /// <summary>Forgets all flights. After a restart, the purses show everything that the player has.</summary>
    public void EndFlights() => _onTheWay.Clear();

    private IEnumerable<ResourceWidget> Of(Grant grant) => _widgets.Where(widget => widget.ResourceEtid == grant.GrantSubjectId);
}
