/*
 * Shows the running day and week of the ranking challenge and starts matches from it. Render draws
 * the days and selects today, and Choose switches the board and the rules to another day or the
 * week. While the screen is here, Update redraws it when the day changes, refreshes the entry
 * terms and hands out waiting prizes. Both buttons run through _taps and begin by holding the
 * terms in _terms, which FindTerms supplies and ShowEntry displays.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The screen of the ranking challenge: the days of the week, the leaderboard of the selected one, and the button for today's matches.
/// </summary>
public sealed class RankingChallengeView : ScreenView
{
    /// <summary>
    /// Both the number of day items and the index of the week's item after them, so Days needs
    /// eight entries. RankingDay marks the week with -1 instead.
    /// </summary>
    private const int WholeWeek = 7;

    public ResourceWidget Gems = null!;
    public Chip Timer = null!;
    public TextLabel RulesLabel = null!;

    /// <summary>The seven days, followed by the whole week.</summary>
    public List<RankingChallengeDayItem> Days = [];

    /// <summary>"running", "none" or "failed".</summary>
    public StateSwitch Content = null!;
    public TextLabel NothingLabel = null!;
    public RankingChallengeLeaderboardView Board = null!;

    /// <summary>A <see cref="RankingEntry"/>, or "Home".</summary>
    public StateSwitch Entry = null!;
    public List<TextLabel> CostLabels = [];
    public SceneObject VideoButton = null!;

    private readonly Pulse _looks = new(0.5);
    private readonly OneAtATime _taps = new();
    private readonly ShownTerms<(RankingEntry? Entry, int Cost)> _terms;
    /// <summary>
    /// The day that Render drew last; Update compares it with the current one.
    /// </summary>
    private EventInstance? _today;

    public RankingChallengeView() => _terms = new(FindTerms, ShowEntry);

    private static EventPrizes Results => ServiceLocator.RankingChallenge.Results;

    private bool IsHere => !IsDestroyed && State is ScreenState.Showing or ScreenState.Shown;

    public override void OnShowing(bool back)
    {
        base.OnShowing(back);
        Gems.Init(KnownETs.Gems);
        Render();
    }

    public override void OnShown(bool back)
    {
        base.OnShown(back);
        Stats.Count(StatsAction.ranking_challenge_view);
        Results.Look().WrapErrors();
        if (RankingChallengeIntroDialog.ShouldAutoShow)
        {
            RankingChallengeIntroDialog.Display().WrapErrors();
        }
    }

    /// <summary>Updates the screen when a day begins or ends, and hands out prizes.</summary>
    protected override void Update()
    {
        if (!IsHere || !_looks.Beats())
        {
            return;
        }

        // Null stands for no running day, so this catches a beginning, an end and a change from
        // one day to the next.
        if (RankingChallengeManager.Today != _today)
        {
            Render();
        }

        _terms.Draw();
        if (Results.Count > 0 && CanSpeak)
        {
            Results.HandOut(() => CanSpeak).WrapErrors();
        }
    }

    private void OnRetryClicked() => Render();

    private void Render()
    {
        // Stored before the early return below; otherwise Update would see a difference and render
        // again on each beat after a day has ended.
        _today = RankingChallengeManager.Today;
        _terms.Draw();
        var week = RankingChallengeManager.Week;
        Timer.SafeSetActive(_today is not null);
        Days.ForEach(day => day.SafeSetActive(week is not null));
        if (_today is not { } today || week is null)
        {
            RulesLabel.Text = Loc.alize("ranking_challenge_rules");
            Content.State = ServiceLocator.Events.Enabled ? "none" : "failed";
            NextEvent.Tell(NothingLabel, "ranking_challenge_none", Render, EventType.RankingChallengeDaily);
            return;
        }

        Content.State = "running";
        Countdown.Begin(Timer.Label, today.EndsOn);
        for (int i = 0; i < WholeWeek; i++)
        {
            var played = GameState.Player.RankingChallengeStates.GetValueOrDefault(week.UniqueId)?.DailyStates[i];
            bool isToday = i == RankingChallengeManager.GetDayIndex(week, today);
            // Only today and days with points can be selected. Today's event is used directly,
            // because the player's record may have no entry for it before the first match.
            var timed = isToday ? today : played is { BestScore: > 0 } ? ServiceLocator.Events.GetEvent(played.EventId) : null;
            // The lambda needs its own copy: i is shared by all rounds and is 7 after the loop, so
            // each day would select the week's item.
            int index = i;
            Days[i].Setup(week.StartsOn + (i * RankingChallengeManager.DayLength), played?.BestScore ?? 0, timed is null ? null : () => Choose(index, timed));
        }

        Days[WholeWeek].Setup(null, GameEventManager.GetScore(week), () => Choose(WholeWeek, week));
        // Each render moves the selection back to today.
        Choose(RankingChallengeManager.GetDayIndex(week, today), today);
    }

    private void Choose(int index, EventInstance timed)
    {
        for (int i = 0; i < Days.Count; i++)
        {
            Days[i].SetSelected(i == index);
        }

        RulesLabel.Text = Loc.alize(index == WholeWeek ? "ranking_challenge_rules_week" : timed.HasEnded ? "ranking_challenge_rules_over" : "ranking_challenge_rules");
        Board.Show(timed).WrapErrors();
    }

    /// <summary>Returns the entry to the next match and its price. The entry is null while no challenge is running.</summary>
    private static (RankingEntry? Entry, int Cost) FindTerms() =>
        (RankingChallengeManager.IsActive ? RankingChallengeManager.Entry : null, RankingChallengeManager.Cost);

    private void ShowEntry((RankingEntry? Entry, int Cost) terms)
    {
        Entry.State = terms.Entry?.ToString() ?? "Home";
        CostLabels.ForEach(label => label.Text = StringUtils.FormatNumber(terms.Cost));
    }

    private Task OnPlayClicked() => _taps.Run(Play);

    private Task OnVideoClicked() => _taps.Run(PlayForVideo);

    /// <summary>Continues the player's unfinished match, or starts a new one.</summary>
    private async Task Play()
    {
        if (!_terms.Hold(out var terms))
        {
            return;
        }

        if (terms.Entry is null or RankingEntry.Over)
        {
            // The gem check applies to both Video and Gems, since this button pays with gems in
            // either case. With a cost of 20, a balance of 19 opens the shop and 20 starts the
            // match; Running and Free skip the check.
            Back();
        }
        else if (terms.Entry is RankingEntry.Video or RankingEntry.Gems && GameState.Player.GetGems(GameTime.Now) < terms.Cost)
        {
            await ShopDialog.Display(ShoppingContext.Coins, "ranking_challenge_play_again");
        }
        else
        {
            await RankingChallengeManager.Play();
        }
    }

    /// <summary>Starts a match that is paid with a video. Before the video, makes sure that the match can start.</summary>
    private async Task PlayForVideo()
    {
        if (!_terms.Hold(out _))
        {
            return;
        }

        // If joining fails, the player gets the alert and no video is shown.
        if (!await WhileHere(RankingChallengeManager.Join()))
        {
            AlertDialog.Display(Loc.alize("ranking_challenge_error_header"), Loc.alize("ranking_challenge_error_body")).WrapErrors();
        }
        else
        {
            // Null means that there is no payment, so no match starts. Otherwise the payment is
            // disposed only after the awaited Play has ended.
            using var payment = await SpawnRewardedVideo.WatchOrSkip("ranking_challenge_play_again");
            if (payment is not null)
            {
                await RankingChallengeManager.Play(payment);
            }
        }
    }
}
