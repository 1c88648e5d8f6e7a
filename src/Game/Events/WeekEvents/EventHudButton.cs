/*
 * Draws the home screen button from WeekEventManager's current event and pending prizes. A click
 * hands out pending chests first and then opens the event's details. The static helpers build the
 * name, icon and goal text, which EventDetailsDialog and WeekEventManager also use, so changes to
 * them show there too.
 */
namespace Studio.Game;

/// <summary>The weekly event's button on the home screen, with the player's progress and the number of pending chests.</summary>
public sealed class EventHudButton : FeatureBarButton
{
    public override int FeatureEtid => KnownETs.FeatureEventManager;

    protected override int BadgeCount => ServiceLocator.WeekEvents.Count;

    /// <summary>
    /// Pending chests keep the button visible even when there is no current event.
    /// </summary>
    public override bool CanShow() => base.CanShow() && (WeekEventManager.Current is not null || BadgeCount > 0);

    public override void Render()
    {
        base.Render();
        var button = GetComponent<FeatureButton>()!;
        if (WeekEventManager.Current is { } timed)
        {
            button.Icon.SafeSetSprite(GetIcon(timed));
            button.Label.Text = Describe(timed);
            // FindRank counts from 0 and returns -1 for no place, so ShowPlace gets 1 for the
            // leader and 0 for none, as in solo events.
            button.ShowPlace(WeekEventManager.FindRank(timed, GameEventManager.GetScore(timed)) + 1);
        }
    }

    public override async Task OnClicked()
    {
        if (BadgeCount > 0)
        {
            await ServiceLocator.WeekEvents.HandOut(static () => LobbyScreenView.HasAttention);
        }

        // Both are read again, because handing out prizes takes time in which the event may change
        // or the lobby may lose attention.
        if (WeekEventManager.Current is { } timed && LobbyScreenView.HasAttention)
        {
            await EventDetailsDialog.Display(timed);
        }
    }

    /// <summary>Returns the event's display name.</summary>
    public static string GetName(EventInstance timed) => Loc.alize(LocalizationSheet.Events, timed.Configuration.Presentation.FullNameKey);

    /// <summary>Returns the name of the event's icon.</summary>
    public static string GetIcon(EventInstance timed) => "icons/" + timed.Configuration.Presentation.HudIconPrefab;

    /// <summary>Returns the text for the progress towards the next chest in a solo event.</summary>
    public static string DescribeGoal(EventInstance timed, int score) => Describe(timed, score, LocalizationSheet.General, "event_threshold_progress");

    private static string Describe(EventInstance timed, int score, LocalizationSheet sheet, string key)
    {
        // A score of 130 with a goal of 100 reads as 100 of 100. Without prize tiers the goal is
        // 0, and so is the shown score.
        int goal = WeekEventManager.FindNextStep(timed)?.EndThreshold ?? 0;
        return Loc.alize(sheet, key, "curr", StringUtils.FormatNumber(Math.Min(score, goal)), "max", StringUtils.FormatNumber(goal));
    }

    /// <summary>
    /// The start is checked first, so a coming solo event shows no progress yet.
    /// </summary>
    private static string Describe(EventInstance timed) => !timed.HasStarted ? Loc.alize("event_soon")
        : timed.Configuration.Scope.IsSolo ? Describe(timed, GameEventManager.GetScore(timed), LocalizationSheet.Events, timed.Configuration.Presentation.ShortNameKey)
        : Loc.alize("event_title");
}
