namespace Studio.Game;

// Collects what the end of a match shows about the season.
public sealed partial class ZomperSeasonsManager
{
    /// <summary>The match that was counted last, until its data has been added to a <see cref="MatchEndSummary"/>.</summary>
    private CountedMatch? _last;

    /// <summary>Adds the season's data to the summary of a match that has just been counted.</summary>
    internal Task TellMatch(Match match, MatchEndSummary summary)
    {
        if (_last is not null && match.IsClassicMatch)
        {
            summary.zomperSeasons = BuildMatchEndSummary();
            LogMatchAnalytics(GameState.Player, summary.outcome == MatchEndSummary.Outcome.Won);
            _last = null;
        }

        return Task.CompletedTask;
    }

    /// <summary>Returns what the end of the last counted match shows about its season, or null if there is no such match.</summary>
    public ZomperSeasonsMatchEndData? BuildMatchEndSummary() => _last is not { } last ? null : new()
    {
        PreMatchWins = last.WinsBefore,
        Division = last.Division,
        MatchesPlayed = last.Played,
        IsSeasonOver = HasPendingOutcome(GetState()),
        ShowCelebration = GetState().PendingSeasonOutcome is ZomperSeasonsOutcome.Champion or ZomperSeasonsOutcome.Promoted,
    };

    public void LogMatchAnalytics(Player player, bool won)
    {
        if (_last is not { } last)
        {
            return;
        }

        if (last.Played == 1)
        {
            Stats.Count(StatsAction.zomper_seasons_started, (StatsProp.division, last.Division));
        }

        Stats.Count(
            StatsAction.zomper_seasons_match_completed,
            (StatsProp.division, last.Division),
            (StatsProp.result, won ? "W" : "L"),
            (StatsProp.wins, last.Wins),
            (StatsProp.losses, last.Losses),
            (StatsProp.matches_played, last.Played));

        var outcome = GetState(player).PendingSeasonOutcome;
        if (outcome == ZomperSeasonsOutcome.None)
        {
            return;
        }

        Stats.Count(
            StatsAction.zomper_seasons_ended,
            (StatsProp.division, last.Division),
            (StatsProp.outcome, outcome.ToString()),
            (StatsProp.wins, last.Wins),
            (StatsProp.losses, last.Losses),
            (StatsProp.matches_played, last.Played));
        StatsAction[] kinds = outcome switch
        {
            ZomperSeasonsOutcome.Relegated => [StatsAction.zomper_seasons_relegated],
            ZomperSeasonsOutcome.Promoted => [StatsAction.zomper_seasons_promoted],
            ZomperSeasonsOutcome.Champion => [StatsAction.zomper_seasons_champion, StatsAction.zomper_seasons_promoted],
            _ => [],
        };
        foreach (var kind in kinds)
        {
            Stats.Count(kind, (StatsProp.division, last.Division), (StatsProp.matches_played, last.Played));
        }
    }

    private sealed record CountedMatch(int Division, int WinsBefore, int Wins, int Losses)
    {
        public int Played => Wins + Losses;
    }
}
