namespace Studio.Game;

/// <summary>Brings another goal for the day that runs, as if nothing had been played.</summary>
public sealed partial class ResetSoloChallengeCommand : IPlayerCommand
{
    public static PlayerCommand Create() => new() { ResetSoloChallenge = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        SoloChallengeState.Of(player).BeginDay(player);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
