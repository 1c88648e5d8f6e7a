namespace Studio.Game;

/// <summary>A match of the ranking challenge: ten turns alone, for as many points as possible.</summary>
public sealed class RankingChallengeMatch : SoloMatch
{
    public override string Mode => RankingChallengeManager.MatchId;

    /// <summary>The day may be over by the time the player sees the end of the match.</summary>
    public override bool IsCountedAtHome => true;

    public override string GetTitle(Match match) => Loc.alize("ranking_challenge_goal");

    public override string GetHelp(Match match) => Loc.alize("ranking_challenge_goal_help");

    /// <summary>
    /// Returns the text that is shown in place of an opponent. It contains the player's best score on the day for which this match will count.
    /// </summary>
    public override string GetTask(Match match)
    {
        int best = RankingDay.Find(GameState.Player, RankingChallengeManager.Today?.UniqueId ?? match.LocalMatch!.EventId)?.Daily?.BestScore ?? 0;
        return best == 0 ? Loc.alize("ranking_challenge_task_first")
            : match.DeserializedGameState!.MyPlayer!.Score > best ? Loc.alize("ranking_challenge_task_done")
            : Loc.alize("ranking_challenge_task", "score", StringUtils.FormatNumber(best));
    }

    /// <summary>There is no opponent to win against.</summary>
    protected override bool CanBeWon => false;

    public override bool IsGoalReached(Match match, int turnScore) => false;

    internal override void CountPoints(Player player, Match match, int points) => RankingChallengeManager.Count(player, match.LocalMatch!.EventId, points);

    internal override async Task Begin(MatchVisit visit)
    {
        await visit.WhileHere(visit.Table.RankingSequence.ShowStart());
        await visit.Rolling.StartTurn();
    }

    internal override Task BeforeTurn(MatchVisit visit) => visit.Table.RankingSequence.ShowRound(visit.Handler.GameState.Turns.Count + 1);

    internal override async Task HandleMatchEnd(Match match, MatchEndSummary summary)
    {
        foreach (var day in RankingDay.All(GameState.Player).Where(day => day.Daily is { BestScore: > 0, BotScores.Count: 0 }).ToList())
        {
            await RankingChallengeSetBotScoresCommand.Create(day.WeeklyEventId, day.Index).Enqueue();
        }

        if (RankingChallengeManager.Today is { } today)
        {
            summary.Brought.RankingDay = new() { EventId = today.UniqueId, ScoreAfter = GameEventManager.GetScore(today), RankAfter = RankingChallengeManager.FindRank(today) };
        }

        ServiceLocator.Events.SendPoints().WrapErrors();
    }

    internal override bool HasEndPanel => false;

    internal override async Task ShowEnd(MatchVisit visit, MatchEndSummary summary)
    {
        var doubled = await RankingChallengeFinishedDialog.Display(summary);
        await CardPackDialog.Display([.. summary.grants, .. doubled]);
        await LevelUpDialog.DisplayIfDue();
    }
}
