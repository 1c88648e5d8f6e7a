using Studio.Engine;

namespace Studio.Game;

/// <summary>The three best of a board on their steps.</summary>
public sealed class EventPodium : Component
{
    /// <summary>The podium's places from left to right.</summary>
    public List<EventPodiumPlace> Places = [];

    /// <summary>The ranks on the steps of the podium from left to right, counted from 0.</summary>
    private static readonly int[] _ranks = [1, 0, 2];

    /// <param name="standings">From the first place on; perhaps nobody has come so far yet.</param>
    /// <param name="findPrize">What a place wins, counted from 1.</param>
    /// <param name="formatScore">Says what the players have; null for the bare number.</param>
    public void Show(IReadOnlyList<EventLeaderboardMember> standings, Func<int, IEnumerable<Grant>?> findPrize, Func<int, string>? formatScore = null)
    {
        foreach (var (step, rank) in Places.Zip(_ranks))
        {
            step.Show(rank, standings.ElementAtOrDefault(rank), findPrize(rank + 1), formatScore ?? (score => StringUtils.FormatNumber(score)));
        }
    }
}
