using System.Collections;

namespace Studio.Game;

/// <summary>
/// Defines how one kind of match differs from others: how it begins, what leaving costs, and how its end is counted and shown. A feature with its own
/// matches derives a class from this one and adds it to <see cref="_ofType"/>.
/// </summary>
public abstract class MatchKind
{
    public const string ClassicMode = "classic";

    private static readonly ClassicMatch _classic = new();
    private static readonly CountedMatch _other = new();

    private static readonly Dictionary<LocalMatchType, MatchKind> _ofType = new()
    {
        [LocalMatchType.Bot] = _classic,
        [LocalMatchType.Practice] = new PracticeMatch(),
        [LocalMatchType.HighScoreEvent] = new ScoreEventMatch(ScoreEventKind.HighScore),
        [LocalMatchType.TotalScoreEvent] = new ScoreEventMatch(ScoreEventKind.TotalScore),
        [LocalMatchType.DuelJourney] = new DuelJourneyMatch(),
        [LocalMatchType.PlayOffs] = new PlayOffsMatch(),
        [LocalMatchType.RankingChallenge] = new RankingChallengeMatch(),
        [LocalMatchType.SoloChallenge] = new SoloChallengeMatch(),
    };

    /// <summary>The mode that determines the match's tuning, including its goal and rewards.</summary>
    public virtual string Mode => ClassicMode;

    /// <summary>True if leaving the match leads to the lobby; false for the screen from which the match was opened.</summary>
    public virtual bool LeadsToLobby => true;

    /// <summary>The key of the title that is shown when the player has lost.</summary>
    public virtual string LostKey => "lose_header";

    /// <summary>The key of the title that is shown when nobody has won.</summary>
    public virtual string DrawKey => "draw_header";

    /// <summary>
    /// True if a finished local match is counted on the home screen at the latest, and its end can be opened from the lobby's list. Other local
    /// matches are counted when the player sees their end, or when <see cref="ZomperGameManager.CountIfOver"/> is called: before another match
    /// replaces them, and before their event is settled.
    /// </summary>
    public virtual bool IsCountedAtHome => false;

    /// <summary>True if combinations above a triple earn league cups.</summary>
    public virtual bool BringsCups => true;

    /// <summary>The part of the league action's name for a win that follows "Win".</summary>
    public virtual string LeagueActionKey => "";

    /// <summary>True if the match is against a bot whose difficulty determines who should win.</summary>
    public virtual bool HasBotDifficulty => true;

    /// <summary>True if the bot's difficulty defines how often the bot wins. Otherwise, it defines the player's win rate over all matches.</summary>
    public virtual bool HasBotWinRate => false;

    /// <summary>An additional analytics event for the end of the match, or null.</summary>
    public virtual StatsAction? FinishedAction => null;

    public static MatchKind Of(Match match) =>
        match.IsClassicMatch ? _classic
        : match.LocalMatch is { } local ? Find(local.LocalMatchType) ?? _other
        : _other;

    /// <summary>Returns the kind for a mode. Some kinds share the classic mode.</summary>
    public static MatchKind OfMode(string mode) =>
        mode == ClassicMode ? _classic : _ofType.Values.FirstOrDefault(kind => kind.Mode == mode) ?? _other;

    /// <summary>Returns null if no kind is registered for the type.</summary>
    public static MatchKind? Find(LocalMatchType type) => _ofType.GetValueOrDefault(type);

    /// <summary>Returns the short title above the table, which describes the match's goal.</summary>
    public virtual string GetTitle(Match match) => Loc.alize("match_goal", "goal", FormatGoal(match));

    /// <summary>Returns the help text that is shown when the title is tapped.</summary>
    public virtual string GetHelp(Match match) => Loc.alize("match_goal_help", "goal", FormatGoal(match));

    /// <summary>Returns true if the player reaches the goal with the turn that is being banked.</summary>
    public virtual bool IsGoalReached(Match match, int turnScore) =>
        match.DeserializedGameState!.MyPlayer!.Score + turnScore >= match.GetMatchTuning()!.ScoreWinGoal;

    /// <summary>Returns a text that says what the player loses by a bust.</summary>
    /// <param name="match">The match.</param>
    /// <param name="points">The turn's points before the bust.</param>
    public virtual string DescribeBust(Match match, int points) =>
        points == 0 ? Loc.alize("zomper_no_points") : Loc.alize("zomper_points_lost", "points", StringUtils.FormatNumber(points));

    /// <summary>True if the bot's turns are planned when the match begins, depending on who should win. Some experiments do this.</summary>
    internal virtual bool PlansBotByOutcome(Player player) => player.GetExperimentVariant(ExperimentNames.BotBehavior, 0) >= 1;

    /// <summary>Returns the id of the winner of a local match, or 0 for a draw.</summary>
    internal virtual long GetWinner(Match match) => match.DeserializedGameState!.GetWinningPlayer();

    /// <summary>Called when a turn has been added to a local match, as part of the same command.</summary>
    /// <returns>True if the match is over.</returns>
    internal virtual bool CountTurn(Player player, Match match, int score) => match.DeserializedGameState!.CheckComplete(match.GetMatchTuning()!);

    /// <summary>Counts the match's points in the player record, as part of the command that grants the rewards.</summary>
    internal virtual void CountPoints(Player player, Match match, int points)
    {
    }

    /// <summary>Shows the start of a new match, up to the first turn.</summary>
    internal virtual Task Begin(MatchVisit visit) => visit.Rolling.StartTurn();

    /// <summary>Called before each turn of the player.</summary>
    internal virtual Task BeforeTurn(MatchVisit visit) => Task.CompletedTask;

    /// <summary>Warns the player if leaving the unfinished match costs something, and applies the consequences.</summary>
    /// <returns>False if the player decides to stay.</returns>
    internal virtual Task<bool> ConfirmLeaving(Match match) => Task.FromResult(true);

    /// <summary>
    /// Counts the result for the event or feature that the match belongs to. The changes are saved together with the match's rewards.
    /// </summary>
    internal virtual Task HandleMatchEnd(Match match, MatchEndSummary summary) => Task.CompletedTask;

    /// <summary>True if the match ends with the usual end panel.</summary>
    internal virtual bool HasEndPanel => true;

    /// <summary>Shows the end of the match in dialogs. Only called if there is no end panel.</summary>
    internal virtual Task ShowEnd(MatchVisit visit, MatchEndSummary summary) => Task.CompletedTask;

    /// <summary>The last step of the end panel: shows the buttons with which the player can continue.</summary>
    internal virtual IEnumerator ShowWaysOn(MatchEndSequence end) => end.ShowExits();

    /// <summary>Shows the intro with both players.</summary>
    protected static Task ShowIntro(MatchVisit visit)
    {
        var intro = new TaskCompletionSource();
        visit.Table.MatchIntroSequence.Show(visit.MatchId, visit.SimulateLookingForOpponent, intro.SetResult);
        return visit.WhileHere(intro.Task);
    }

    /// <summary>Asks the player to confirm the consequences of leaving.</summary>
    /// <param name="key">The common prefix of the question's four text keys.</param>
    protected static Task<bool> AskToLeave(string key) => ConfirmDialog.DisplayAsync(
        ConfirmDisposition.Warning, Loc.alize(key + "_title"), Loc.alize(key + "_body"), Loc.alize(key + "_confirm"), Loc.alize(key + "_cancel"));

    private static string FormatGoal(Match match) => StringUtils.FormatNumber(match.GetMatchTuning()!.ScoreWinGoal);
}
