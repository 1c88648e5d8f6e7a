using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Nobody earns more than can be played: 20 matches an hour. What was played in a week without a line comes all at once.</summary>
internal sealed class PlayLimits(DeveloperRights rights, Accounts accounts, TimeProvider time)
{
    private const int MatchesAtOnce = 60;
    private const int PartsOfMatch = 100;
    private static readonly TimeSpan _match = TimeSpan.FromMinutes(3);
    private static readonly TimeSpan _quickMatch = TimeSpan.FromMinutes(2);
    private readonly KeptAttempts _earned = new("earned", MatchesAtOnce * PartsOfMatch, _match / PartsOfMatch, time);

    /// <summary>Gives how many matches somebody can have played in a time.</summary>
    public static int FindMost(long seconds) => MatchesAtOnce + (int)Math.Min(Math.Max(seconds, 0) / (long)_match.TotalSeconds, int.MaxValue / 4);

    /// <summary>Whether a player can have played some matches, none of them before the account was made. The quickest take two minutes.</summary>
    public bool CanHavePlayed(int matches, long createdOn) =>
        rights.AreGranted || time.GetUtcNow().ToUnixTimeSeconds() - createdOn >= matches * (long)_quickMatch.TotalSeconds;

    /// <summary>Counts what a player has earned, or refuses it for now: the game asks again later.</summary>
    /// <param name="board">What it counts for.</param>
    /// <param name="since">When that began, in Unix seconds.</param>
    /// <param name="perMatch">What a good match brings there.</param>
    public void Count(SqliteConnection connection, long playerId, string board, long since, int amount, int perMatch)
    {
        int parts = (int)Math.Clamp((long)amount * PartsOfMatch / perMatch, 1, MatchesAtOnce * PartsOfMatch);
        var now = time.GetUtcNow();
        var start = DateTimeOffset.FromUnixTimeSeconds(Math.Max(since, accounts.FindCreation(connection, playerId) ?? 0));
        start = start > now ? now : start < now - KeptAttempts.Longest ? now - KeptAttempts.Longest : start;
        if (!rights.AreGranted && !_earned.Take(connection, string.Create(CultureInfo.InvariantCulture, $"{playerId}/{board}"), parts, start))
        {
            throw new RefusedException(ErrorCodes.EarnedTooFast);
        }
    }
}
