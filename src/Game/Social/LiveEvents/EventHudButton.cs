/*
 * Puts the event of the week on a button of the feature bar. Render takes the icon and a one-line
 * status from the current event, and the badge counts the chests that wait. A tap hands out those
 * chests first, then opens the event's details if there is an event.
 */
namespace Studio.Game;

/// <summary>The event of the week above the home screen: how far the player is in it, and the chests that wait.</summary>
public sealed class EventHudButton : FeatureBarButton
{
    protected override int FeatureEtid => KnownETs.FeatureEventManager;

    protected override int BadgeCount => ServiceLocator.WeekEvents?.Waiting ?? 0;

    /// <summary>
    /// Waiting chests keep the button in sight even when no event is current.
    /// </summary>
    public override bool CanShow() => base.CanShow() && (WeekEventManager.Current is not null || BadgeCount > 0);

    public override void Render()
    {
        base.Render();
        var button = GetComponent<FeatureButton>()!;
        if (WeekEventManager.Current is { } timed)
        {
            button.Icon.SafeSetSprite("icons/" + timed.Configuration.Presentation.HudIconPrefab);
            button.Label.Text = Describe(timed);
        }
    }

    public override async Task OnClicked()
    {
        if (BadgeCount > 0)
        {
            await ServiceLocator.WeekEvents.HandOutAll();
        }

        // Asked only after the chests are handed out, so the dialog gets the event that is current
        // by then.
        if (WeekEventManager.Current is { } timed)
        {
            await EventDetailsDialog.Display(timed);
        }
    }

    private static string Describe(EventInstance timed)
    {
        int score = GameEventManager.GetScore(timed);
        // The first case that fits wins. A solo score is capped at the goal, so 130 of 100 reads
        // as 100 of 100. Otherwise the place counts from 0 and needs a score above 0; without
        // that, the time left is shown.
        return !timed.HasStarted ? Loc.alize("event_soon")
            : timed.Configuration.Scope.IsSolo
                ? Loc.alize("event_threshold_progress", "curr", StringUtils.FormatNumber(Math.Min(score, Goal(timed))), "max", StringUtils.FormatNumber(Goal(timed)))
            : timed.Leaderboard?.GetMyPosition() is >= 0 and var place && score > 0 ? StringUtils.GetOrdinal(place + 1)
            : StringUtils.FormatTime(timed.TimeRemainingToEnd, 1);
    }

    /// <summary>
    /// The threshold of the last prize tier, or 0 if there are no tiers.
    /// </summary>
    private static int Goal(EventInstance timed) => timed.Configuration.Rewards.PrizeTiers.LastOrDefault()?.EndThreshold ?? 0;
}
