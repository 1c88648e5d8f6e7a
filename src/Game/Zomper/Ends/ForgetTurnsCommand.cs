namespace Studio.Game;

/// <summary>Forgets the player's turns in matches that are gone, such as those that others have called off.</summary>
public sealed partial class ForgetTurnsCommand : IPlayerCommand
{
    public static PlayerCommand Create(IEnumerable<string> matchIds) => new() { ForgetTurns = new() { MatchIds = { matchIds } } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        foreach (string id in MatchIds)
        {
            player.PlayerTurnStates.Remove(id);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
