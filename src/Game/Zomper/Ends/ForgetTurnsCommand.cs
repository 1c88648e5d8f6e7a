namespace Studio.Game;

/// <summary>Removes the player's turn states of matches that no longer exist, for example because the opponent has cancelled them.</summary>
public sealed partial class ForgetTurnsCommand : ISimpleCommand
{
    public static PlayerCommand Create(IEnumerable<string> matchIds) => new() { ForgetTurns = new() { MatchIds = { matchIds } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        foreach (string id in MatchIds)
        {
            player.PlayerTurnStates.Remove(id);
        }

        return PlayerCommandResult.OK();
    }
}
