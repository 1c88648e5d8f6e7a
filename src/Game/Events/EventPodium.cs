using Studio.Engine;

namespace Studio.Game;

/// <summary>A podium with the first three players of a leaderboard.</summary>
public sealed class EventPodium : Component
{
    /// <summary>The podium's places from left to right.</summary>
    public List<EventPodiumPlace> Places = [];

    /// <summary>The ranks on the steps of the podium from left to right, counted from 0.</summary>
    private static readonly int[] _ranks = [1, 0, 2];

    /// <param name="standings">The players, first place first. There can be fewer than three.</param>
    /// <param name="findPrize">Returns the prize for a place, from 1.</param>
    /// <param name="formatScore">Formats a score. Null for the plain number.</param>
    public void Show(IReadOnlyList<EventLeaderboardMember> standings, Func<int, IEnumerable<Grant>?> findPrize, Func<int, string>? formatScore = null)
    {
        foreach (var (step, rank) in Places.Zip(_ranks))
        {
            step.Show(rank, standings.ElementAtOrDefault(rank), findPrize(rank + 1), formatScore ?? (score => StringUtils.FormatNumber(score)));
        }
    }
}
