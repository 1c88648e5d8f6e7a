namespace Studio.Backend;

/// <summary>Accounts cost nothing: who takes a place and never plays has it for a day.</summary>
internal static class Newcomers
{
    public const int SecondsToPlay = 86_400;

    /// <summary>A condition of SQL: the player has begun a match with the services, or earned something in one without them.</summary>
    /// <param name="playerId">The field that names the player.</param>
    public static string HavePlayed(string playerId) =>
        $"(EXISTS (SELECT 1 FROM match_seats WHERE player_id = {playerId}) OR EXISTS (SELECT 1 FROM league_players WHERE player_id = {playerId} AND receipts <> ''))";
}
