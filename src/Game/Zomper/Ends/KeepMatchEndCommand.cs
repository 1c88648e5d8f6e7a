namespace Studio.Game;

/// <summary>Stores the results of a counted match until the player has seen its end.</summary>
public sealed partial class KeepMatchEndCommand : ISimpleCommand, ICommandFinal
{
    /// <summary>Maximum number of stored match ends. The oldest are dropped first; their rewards have already been granted.</summary>
    private const int MostKept = 50;

    public static PlayerCommand Create(MatchEnd end) => new() { KeepMatchEnd = new() { End = end } };

    public static PlayerCommand CreateSeen(string matchId) => new() { KeepMatchEnd = new() { Seen = matchId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.ForgetMatchEnd(End?.MatchId ?? Seen);
        if (End is not null)
        {
            player.UnseenMatchEnds.Add(End.Clone());
        }

        while (player.UnseenMatchEnds.Count > MostKept)
        {
            player.UnseenMatchEnds.RemoveAt(0);
        }

        return PlayerCommandResult.OK();
    }
}
