using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the daily and the weekly leaderboard, with what they count, the remaining time and the player's place.</summary>
public sealed class DailyLeaderboardDialog : BaseDialog<DailyLeaderboardDialogParameters>
{
    private const string DailyTab = "daily";
    private const string WeeklyTab = "weekly";
    private const float SecondsBetweenBoards = 3;

    public TabContainer Tabs = null!;
    public SceneObject LeadersButton = null!;

    /// <summary>"loading", "standings", "locked", "none" or "failed".</summary>
    public StateSwitch State = null!;

    /// <summary>"Wins", "BestTurn", "HighScore" or "TotalScore".</summary>
    public StateSwitch Kind = null!;
    public Picture KindIcon = null!;
    public TextLabel KindLabel = null!;

    /// <summary>What the leaderboard counts, or how to reach the next prize.</summary>
    public TextLabel GoalLabel = null!;
    public Chip Timer = null!;
    public EventPodium Podium = null!;
    public EventTable Table = null!;
    public TextLabel LockedLabel = null!;
    public ProgressBar LockedProgress = null!;
    public TextLabel NothingLabel = null!;

    private readonly Pulse _looks = new(0.5);
    private DailyBoard? _board;

    private static DailyLeaderboardManager Boards => ServiceLocator.DailyLeaderboardManager;

    private bool IsWeekly => Tabs.ActiveTab?.TabName == WeeklyTab;

    /// <summary>Returns true if the player continues to a match.</summary>
    public static Task<bool> Display(string source, bool isWeekly = false) => new DailyLeaderboardDialogParameters { Source = source, IsWeekly = isWeekly }.Open();

    protected override void Show()
    {
        LeadersButton.SetActive(Feature.IsUnlocked(KnownETs.FeatureLeaderboard));
        Tabs.OnActiveTabChanged += OnTabChosen;
        Tabs.Init(Parameters.IsWeekly ? WeeklyTab : DailyTab);
    }

    protected override void Update()
    {
        if (BaseParameters is not null && !IsClosed && _looks.Beats() && Boards.Prizes.Count > 0)
        {
            Boards.Prizes.HandOut(() => !IsClosed).WrapErrors();
        }
    }

    private void OnTabChosen(TabButton tab) => Begin().WrapErrors();

    private Task OnRetryClicked() => Load();

    private async Task Begin()
    {
        await Load();
        Stats.Count(
            StatsAction.view_ranking_popup, (StatsProp.tab_name, IsWeekly ? WeeklyTab : DailyTab), (StatsProp.trigger, Parameters.Source), (StatsProp.position, Table.Me?.Rank ?? -1));
    }

    /// <summary>Shows the cached leaderboard at once, and then refreshes it. When the leaderboard ends, the next one replaces it.</summary>
    private async Task Load()
    {
        Boards.Update();
        Boards.Prizes.Look().WrapErrors();
        _board = DailyLeaderboardManager.GetActive(IsWeekly);
        Table.Clear();
        if (!ShowHead())
        {
            return;
        }

        await Table.Load(_board!.Event, State, ShowBoard);
    }

    /// <summary>Loads the next leaderboard after one has ended. Waits first, because the services' clock may be slightly behind.</summary>
    private async Task GoOn()
    {
        Timer.Text = Loc.alize("event_ended");
        await Wait(SecondsBetweenBoards);
        await Load();
    }

    /// <summary>Shows what the leaderboard counts. Returns false if there are no standings to show below.</summary>
    private bool ShowHead()
    {
        var type = DailyLeaderboardManager.GetType(IsWeekly);
        Kind.State = type.ToString();
        KindIcon.SafeSetSprite(DailyBoard.GetIcon(type));
        KindLabel.Text = Loc.alize($"DailyLeaderboardType_{type}");
        GoalLabel.Text = Loc.alize($"DailyLeaderboardType_{type}_desc");
        Table.FormatScore = score => $"{StringUtils.FormatNumber(score)} {Loc.alize($"DailyLeaderboardType_{type}_points{(score == 1 ? "_single" : "")}")}";
        Timer.SafeSetActive(_board is not null);
        Podium.Show([], place => DailyLeaderboardManager.Tuning.FindReward(IsWeekly, place)?.Grants);
        if (_board is null)
        {
            State.State = ServiceLocator.Events.Enabled ? "none" : "failed";
            NextEvent.Tell(NothingLabel, "daily_board_none", () => Load().WrapErrors(), DailyLeaderboardManager.GetEventType(type));
            return false;
        }

        Countdown.Begin(Timer.Label, _board.Event.EndsOn, () => GoOn().WrapErrors());
        int needed = DailyLeaderboardManager.Tuning.WeeklyWinsUnlock;
        int wins = GameState.Player.DailyLeaderboardState?.GetWeeklyWins(GameTime.Now) ?? 0;
        if (IsWeekly && wins < needed)
        {
            State.State = "locked";
            LockedLabel.Text = Loc.alize("weekly_wins_locked", "num", StringUtils.FormatNumber(needed - wins));
            LockedProgress.Value = wins / (float)needed;
            return false;
        }

        return true;
    }

    private async Task ShowBoard()
    {
        if (_board is { } board && await WhileOpen(Table.Show(
            board.Event.Leaderboard,
            place => EventRewardTier.Of(DailyLeaderboardManager.Tuning.FindReward(board.IsWeekly, place + 1)),
            () => Boards.GetStandings(board),
            Podium)))
        {
            Table.JoinRow.SetActive(Table.Me is null);
            GoalLabel.Text = DescribeGoal(board, Table.Standings, Table.Me);
        }
    }

    /// <summary>Returns the text for what the player needs for the next better prize.</summary>
    private static string DescribeGoal(DailyBoard board, IReadOnlyList<EventLeaderboardMember> standings, EventLeaderboardMember? me)
    {
        if (me is null)
        {
            return Loc.alize($"DailyLeaderboardType_{board.Type}_desc_locked");
        }

        var better = DailyLeaderboardManager.Tuning.GetRewards(board.IsWeekly).LastOrDefault(reward => reward.MaxRank > 0 && reward.MaxRank <= me.Rank);
        if (better is null || standings.Count < better.MaxRank)
        {
            return Loc.alize("daily_board_first");
        }

        // On daily leaderboards, the player is ranked above others with the same score.
        int score = standings[better.MaxRank - 1].Score;
        return Loc.alize(
            board.IsForBest ? "daily_board_goal_best" : board.Type == DailyLeaderboardType.Wins ? "daily_board_goal_wins" : "daily_board_goal_total",
            "score",
            StringUtils.FormatNumber(board.IsForBest ? score : score - me.Score + (board.IsWeekly ? 1 : 0)),
            "place",
            StringUtils.GetOrdinal(better.MaxRank));
    }

    private Task OnLeadersClicked() => LeaderboardDialog.Display(GameLeaderboardManager.Leaderboard_ProgressionScore);

    private void OnPlayClicked()
    {
        Parameters.Result = true;
        Close();
        ServiceLocator.Zomper.BeginPlayNewMatch("daily_leaderboard").WrapErrors();
    }
}
