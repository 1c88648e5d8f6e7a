/*
 * Shows one event and follows it through its phases. Show fills in the fixed parts, and Render
 * chooses the rest by phase: a countdown before the start, then the goal for solo events or the
 * leaderboard for others. The countdown calls Render again when it runs out, until the event has
 * ended. Leaderboards go through Table.Load, which gets ShowTable as its callback.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The details of a weekly event: its rules, the remaining time, and the player's progress or the leaderboard.</summary>
public sealed class EventDetailsDialog : BaseDialog<EventDetailsDialogParameters>
{
    /// <summary>"Solo" for solo events, else "Global".</summary>
    public StateSwitch Kind = null!;
    public Picture Icon = null!;
    public TextLabel NameLabel = null!;
    public TextLabel RulesLabel = null!;
    public Chip Timer = null!;

    /// <summary>"coming", "goal", "loading", "standings" or "failed".</summary>
    public StateSwitch Content = null!;

    /// <summary>The progress towards the next chest, in solo events.</summary>
    public ProgressBar Progress = null!;
    public Picture Chest = null!;
    public TextLabel GemLabel = null!;
    public SceneObject ReachedMark = null!;

    public EventPodium Podium = null!;
    public EventTable Table = null!;

    /// <summary>"Play" or "Home".</summary>
    public StateSwitch Exit = null!;

    private EventInstance Event => Parameters.Event;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display(EventInstance timed) => new EventDetailsDialogParameters { Event = timed }.Open();

    protected override void Show()
    {
        // The state is the enum's name, so the states of Kind must match the names in EventType.
        Kind.State = Event.Configuration.Scope.Type.ToString();
        Icon.SafeSetSprite(EventHudButton.GetIcon(Event));
        NameLabel.Text = EventHudButton.GetName(Event);
        Render();
        Stats.Count(StatsAction.event_dialog_shown, ServiceLocator.Analytics.GetEventProperties(Event));
    }

    /// <summary>Shows the current state of the event. Called again when it begins and when it ends.</summary>
    private void Render()
    {
        Exit.State = Event is { HasStarted: true, HasEnded: false } ? "Play" : "Home";
        RulesLabel.Text = Event.HasEnded
            ? Loc.alize(LocalizationSheet.Events, "event_endbody", "tournamentName", NameLabel.Text)
            : Loc.alize(LocalizationSheet.Events, Event.Configuration.Presentation.ShortRulesKey);
        Timer.SafeSetActive(!Event.HasEnded);
        // Hidden until ShowTable can tell whether the player has an entry.
        Table.JoinRow.SetActive(false);
        if (!Event.HasEnded)
        {
            // Counts to the start first, then to the end. An ended event starts no new countdown,
            // which ends the chain of calls.
            Countdown.Begin(Timer.Label, Event.HasStarted ? Event.EndsOn : Event.StartsOn, Render, Event.HasStarted ? null : "event_starts_in");
        }

        if (!Event.HasStarted)
        {
            Content.State = "coming";
        }
        else if (Event.Configuration.Scope.IsSolo)
        {
            Content.State = "goal";
            ShowGoal();
        }
        else
        {
            Load().WrapErrors();
        }
    }

    private void ShowGoal()
    {
        // Null if the event has no prize tiers; the goal display is then left as it is.
        if (WeekEventManager.FindNextStep(Event) is not { } tier)
        {
            return;
        }

        // Capped so that the bar stops at full: a score of 250 with a goal of 200 gives 200 / 200
        // = 1.
        int score = Math.Min(GameEventManager.GetScore(Event), tier.EndThreshold);
        Progress.Value = score / (float)tier.EndThreshold;
        Progress.Label!.Text = EventHudButton.DescribeGoal(Event, score);
        // The record holds how many tiers were paid. With 3 of 3 paid, FindNextStep still returns
        // the last tier, which is then shown as open and reached.
        bool isPaid = GameState.Player.ClaimedEventRewardThresholds.GetValueOrDefault(Event.UniqueId) >= Event.Configuration.Rewards.PrizeTiers.Count;
        Chest.SafeSetSprite($"icons/{tier.IconPrefab}{(isPaid ? "-open" : "")}");
        GemLabel.Text = StringUtils.FormatNumber(tier.Rewards.Sum(grant => grant.GrantAmount));
        ReachedMark.SetActive(isPaid);
    }

    private Task OnRetryClicked() => Load();

    private Task Load() => Table.Load(Event, Content, ShowTable);

    private async Task ShowTable()
    {
        await WhileOpen(Table.Show(Event.Leaderboard, Event.Configuration.Rewards.GetRewardForPosition, podium: Podium));
        // Without a cached leaderboard the pattern does not match, so the row stays hidden.
        Table.JoinRow.SetActive(Event is { HasEnded: false, Leaderboard.Me: null });
    }

    private void OnPlayClicked()
    {
        Close();
        // Checked again at the click, because the event may have ended since the last Render. In
        // the "Home" state the button just closes the dialog.
        if (Event is { HasStarted: true, HasEnded: false })
        {
            ServiceLocator.Zomper.BeginPlayNewMatch("event").WrapErrors();
        }
    }
}
