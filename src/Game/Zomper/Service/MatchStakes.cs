using System.Globalization;

namespace Studio.Game;

/// <summary>How each possible result of a match changes the players' ratings.</summary>
public sealed class MatchStakes
{
    /// <summary>The changes for each player, by the id of the winner.</summary>
    public Dictionary<long, Dictionary<long, MatchOutcomePerPlayer>> Outcomes { get; } = [];

    /// <summary>Returns null if any part is invalid, because incomplete data would be misleading.</summary>
    public static MatchStakes? Parse(Dictionary<string, object?> raw)
    {
        var stakes = new MatchStakes();
        foreach (var (winner, outcome) in raw)
        {
            if (!TryReadId(winner, out long winnerId) || (outcome as Dictionary<string, object?>)?.SafeGetDict("Results") is not { } results)
            {
                return null;
            }

            var changes = stakes.Outcomes[winnerId] = [];
            foreach (var (player, change) in results)
            {
                if (!TryReadId(player, out long playerId) || change is not Dictionary<string, object?> values)
                {
                    return null;
                }

                changes[playerId] = new(values.SafeGetInt("BaseScore"), values.SafeGetInt("Delta"));
            }
        }

        return stakes;
    }

    private static bool TryReadId(string text, out long id) => long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out id);
}
