namespace Studio.Game;

/// <summary>Brings the goal of the day. One that is there stays.</summary>
public sealed partial class InitSoloChallengeCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create() => new() { InitSoloChallenge = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        SoloChallengeState.Of(player).Refresh(player);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
