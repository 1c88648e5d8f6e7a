using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Limits what players can earn to what they can have played: 20 matches an hour. After a week offline, everything is reported at once.
/// </summary>
internal sealed class PlayLimits(DeveloperRights rights, Accounts accounts, TimeProvider time)
{
    private const int MatchesAtOnce = 60;
    private const int PartsOfMatch = 100;
    private static readonly TimeSpan _match = TimeSpan.FromMinutes(3);
    private static readonly TimeSpan _quickMatch = TimeSpan.FromMinutes(2);
    private readonly KeptAttempts _earned = new("earned", MatchesAtOnce * PartsOfMatch, _match / PartsOfMatch, time);

    /// <summary>Returns the maximum number of matches that a player can have played in the given time.</summary>
    public static int FindMost(long seconds) => MatchesAtOnce + (int)Math.Min(Math.Max(seconds, 0) / (long)_match.TotalSeconds, int.MaxValue / 4);

    /// <summary>Returns true if a player can have played this many matches since the account was created. The quickest take two minutes.</summary>
    public bool CanHavePlayed(int matches, long createdOn) =>
        rights.AreGranted || time.GetUtcNow().ToUnixTimeSeconds() - createdOn >= matches * (long)_quickMatch.TotalSeconds;

    /// <summary>Counts what a player has earned. Throws if it is too much for now; the game retries later.</summary>
    /// <param name="board">Identifies what the points count for, such as an event.</param>
    /// <param name="since">When it began, in Unix seconds.</param>
    /// <param name="perMatch">What a good match earns there.</param>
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
