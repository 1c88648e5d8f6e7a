namespace Studio.Game;

/// <summary>Keeps what a counted match has brought until the player has seen how it ended.</summary>
public sealed partial class KeepMatchEndCommand : ISimpleCommand, ICommandFinal
{
    /// <summary>How many matches wait for the player to see their ends. The oldest are then forgotten; their rewards were given before.</summary>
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
