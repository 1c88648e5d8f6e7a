using System.Collections;

namespace Studio.Game;

/// <summary>
/// What is special about a kind of match: how it begins, what leaving it costs, how its end counts and is shown. A feature that has
/// matches of its own derives from this, and joins by a line in <see cref="_ofType"/>.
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

    /// <summary>By which the match's tuning is found, with its goal and its rewards.</summary>
    public virtual string Mode => ClassicMode;

    /// <summary>The way back leads to the lobby; else to the screen from which the match was opened.</summary>
    public virtual bool LeadsToLobby => true;

    /// <summary>The text of the end that says that the match is lost.</summary>
    public virtual string LostKey => "lose_header";

    /// <summary>The text of the end that says that nobody has won.</summary>
    public virtual string DrawKey => "draw_header";

    /// <summary>
    /// A match of this device that is over is counted at the latest at home, and its end waits in the lobby's list. Others are counted when the player sees their
    /// end, or when <see cref="ZomperGameManager.CountIfOver"/> is asked: before another match takes their place, and before their event is settled.
    /// </summary>
    public virtual bool IsCountedAtHome => false;

    /// <summary>Super scores bring league cups.</summary>
    public virtual bool BringsCups => true;

    /// <summary>What stands between "Win" and the rest in the name of the league's action for a win.</summary>
    public virtual string LeagueActionKey => "";

    /// <summary>There is a bot whose strength is worth telling.</summary>
    public virtual bool HasBotDifficulty => true;

    /// <summary>The rate in the bot's difficulty says how often the bot wins; else how often the player does, over all matches.</summary>
    public virtual bool HasBotWinRate => false;

    /// <summary>What the makers are told beside the usual when such a match is over.</summary>
    public virtual StatsAction? FinishedAction => null;

    public static MatchKind Of(Match match) =>
        match.IsClassicMatch ? _classic
        : match.LocalMatch is { } local ? Find(local.LocalMatchType) ?? _other
        : _other;

    /// <summary>The kind of the matches of a mode. Some share the ordinary one.</summary>
    public static MatchKind OfMode(string mode) =>
        mode == ClassicMode ? _classic : _ofType.Values.FirstOrDefault(kind => kind.Mode == mode) ?? _other;

    /// <summary>Null for a type that has not joined.</summary>
    public static MatchKind? Find(LocalMatchType type) => _ofType.GetValueOrDefault(type);

    /// <summary>What the match is about, in a few words above the table.</summary>
    public virtual string GetTitle(Match match) => Loc.alize("match_goal", "goal", FormatGoal(match));

    /// <summary>What a tap on the title tells.</summary>
    public virtual string GetHelp(Match match) => Loc.alize("match_goal_help", "goal", FormatGoal(match));

    /// <summary>Whether the player has done what it takes with the turn that is being banked.</summary>
    public virtual bool IsGoalReached(Match match, int turnScore) =>
        match.DeserializedGameState!.MyPlayer!.Score + turnScore >= match.GetMatchTuning()!.ScoreWinGoal;

    /// <summary>What a bust costs the player.</summary>
    /// <param name="match">The match.</param>
    /// <param name="points">What the turn was worth.</param>
    public virtual string DescribeBust(Match match, int points) =>
        points == 0 ? Loc.alize("zomper_no_points") : Loc.alize("zomper_points_lost", "points", StringUtils.FormatNumber(points));

    /// <summary>In some experiments the bot's turns are planned when the match begins, by who shall win.</summary>
    internal virtual bool PlansBotByOutcome(Player player) => player.GetExperimentVariant(ExperimentNames.BotBehavior, 0) >= 1;

    /// <summary>The id of who has won a match of this device; 0 for a draw.</summary>
    internal virtual long GetWinner(Match match) => match.DeserializedGameState!.GetWinningPlayer();

    /// <summary>Counts a turn that a match of this device has just taken, in the same moment.</summary>
    /// <returns>Whether the match is over.</returns>
    internal virtual bool CountTurn(Player player, Match match, int score) => match.DeserializedGameState!.CheckComplete(match.GetMatchTuning()!);

    /// <summary>Counts a match's points in the player's record, in the same moment as its rewards.</summary>
    internal virtual void CountPoints(Player player, Match match, int points)
    {
    }

    /// <summary>Opens a match that nobody has played in, up to the first turn.</summary>
    internal virtual Task Begin(MatchVisit visit) => visit.Rolling.StartTurn();

    /// <summary>Shown before each turn of the player.</summary>
    internal virtual Task BeforeTurn(MatchVisit visit) => Task.CompletedTask;

    /// <summary>Tells what leaving the unfinished match costs, if anything, and books it.</summary>
    /// <returns>False when the player stays.</returns>
    internal virtual Task<bool> ConfirmLeaving(Match match) => Task.FromResult(true);

    /// <summary>Counts the end for whatever the match was played for. It is saved together with the match's rewards.</summary>
    internal virtual Task HandleMatchEnd(Match match, MatchEndSummary summary) => Task.CompletedTask;

    /// <summary>Most matches end with the same panel.</summary>
    internal virtual bool HasEndPanel => true;

    /// <summary>Shows the end in dialogs of its own, where there is no panel.</summary>
    internal virtual Task ShowEnd(MatchVisit visit, MatchEndSummary summary) => Task.CompletedTask;

    /// <summary>The last thing on that panel: where the player can go from there.</summary>
    internal virtual IEnumerator ShowWaysOn(MatchEndSequence end) => end.ShowExits();

    /// <summary>Shows who plays whom.</summary>
    protected static Task ShowIntro(MatchVisit visit)
    {
        var intro = new TaskCompletionSource();
        visit.Table.MatchIntroSequence.Show(visit.MatchId, visit.SimulateLookingForOpponent, intro.SetResult);
        return visit.WhileHere(intro.Task);
    }

    /// <summary>Asks whether the player really wants to lose what leaving costs.</summary>
    /// <param name="key">What the four texts of the question begin with.</param>
    protected static Task<bool> AskToLeave(string key) => ConfirmDialog.DisplayAsync(
        ConfirmDisposition.Warning, Loc.alize(key + "_title"), Loc.alize(key + "_body"), Loc.alize(key + "_confirm"), Loc.alize(key + "_cancel"));

    private static string FormatGoal(Match match) => StringUtils.FormatNumber(match.GetMatchTuning()!.ScoreWinGoal);
}
