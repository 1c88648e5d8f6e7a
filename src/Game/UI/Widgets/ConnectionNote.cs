using Studio.Engine;

namespace Studio.Game;

/// <summary>Says that the game waits for the services, once that has lasted for some seconds. A match of this device goes on without them.</summary>
public sealed class ConnectionNote : Component
{
    private const double Patience = 5;

    public SceneObject Note = null!;

    /// <summary>What stands in the same place, and makes room.</summary>
    public SceneObject? Covered;

    private readonly Pulse _looks = new(1);
    private double? _lostOn;

    private static bool IsWaiting =>
        ServiceLocator.Social.Chat is { Enabled: true, IsConnected: false }
        && (ServiceLocator.Zomper.MatchAtTable is not { } match || ServiceLocator.Zomper.GetMatch(match) is { IsLocalMatch: false });

    protected override void Update()
    {
        if (_looks.Beats())
        {
            _lostOn = IsWaiting ? _lostOn ?? App.Clock.RealTime : null;
            bool isDue = App.Clock.RealTime - _lostOn >= Patience;
            Note.SetActive(isDue);
            Covered.SafeSetActive(!isDue);
        }
    }
}
