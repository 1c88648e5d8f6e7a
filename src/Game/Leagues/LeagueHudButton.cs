/*
 * Draws the league button from the league manager's current state and pulses it when the home tab
 * is shown. The first Render subscribes to that event and OnDestroy unsubscribes. A player flag
 * carries the news of updated points to the handler, which clears it before pulsing.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A button that opens the league's tab. It shows the league's name, the player's rank and the remaining time, and pulses when the player has earned
/// points.
/// </summary>
public sealed class LeagueHudButton : FeatureBarButton
{
    private const float LeapSeconds = 0.5f;

    public Picture Badge = null!;
    public TextLabel Position = null!;
    public TextLabel RemainingTime = null!;
    public TextLabel LeagueLabel = null!;

    private bool _hasListened;

    public override int FeatureEtid => KnownETs.FeatureLeagues;

    public override bool HasTab => true;

    public override bool CanShow() => base.CanShow() && ServiceLocator.Leagues is { IsEnabled: true, IsRegistered: true };

    public override void Render()
    {
        base.Render();
        // Render can run repeatedly, so this guard keeps it to one subscription and one pulse per
        // event.
        if (!_hasListened)
        {
            _hasListened = true;
            ServiceLocator.ViewEvents.Subscribe(ViewEvent.ViewEventTypeOneofCase.HomeTabShown, OnViewLobby);
        }

        var leagues = ServiceLocator.Leagues;
        string league = leagues.CurrentTier?.Id ?? "Beginner1";
        LeagueBadges.ShowBadge(Badge, league);
        LeagueLabel.Text = LeagueBadges.NameOf(league);
        // Without a position above 0, the label stays empty.
        Position.Text = leagues.Position > 0 ? "#" + StringUtils.FormatNumber(leagues.Position) : "";
        RemainingTime.Text = leagues.TimeTillNextLeague is var left && left > TimeSpan.Zero ? StringUtils.FormatTime(left, 1) : "";
    }

    public override Task OnClicked()
    {
        LobbyScreenView.OpenLeagues("league_hud");
        return Task.CompletedTask;
    }

    protected override void OnDestroy()
    {
        if (_hasListened)
        {
            ServiceLocator.ViewEvents.Unsubscribe(ViewEvent.ViewEventTypeOneofCase.HomeTabShown, OnViewLobby);
        }
    }

    private void OnViewLobby(ViewEvent evt)
    {
        // An unset flag reads as -1 and doesn't pulse. While the button can't be shown, the flag
        // stays set, so the pulse waits for a later visit.
        if (GameState.Player.GetFlag(GameLeagueManager.PointsUpdatedFlag, -1) > 0 && CanShow())
        {
            SetFlagCommand.Create(GameLeagueManager.PointsUpdatedFlag, 0).Enqueue().WrapErrors();
            PlayPulseSequence();
        }
    }

    private void PlayPulseSequence()
    {
        foreach (var part in new[] { Transform, Position.Transform })
        {
            // Stops tweens of an earlier pulse, which could otherwise compete for the scale. Each
            // part then jumps to 1.35 and springs back to 1 within half a second.
            part.KillTweens();
            part.LocalScale = new Vector3(1.35f);
            part.ScaleTo(1, LeapSeconds).Ease(Ease.OutElastic);
        }
    }
}
