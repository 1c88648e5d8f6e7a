using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Tells the player that the game is waiting for a connection, once that has lasted a few seconds. Not shown during a local match, which doesn't need
/// one.
/// </summary>
public sealed class ConnectionNote : Component
{
    private const double Patience = 5;

    public SceneObject Note = null!;

    /// <summary>Shares the note's place, and is hidden while the note is visible.</summary>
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
