namespace Studio.Game;

/// <summary>Keeps to whom the player's gift cards go, for the next one.</summary>
public sealed partial class RewardedAppDetailsCommand : IPlayerCommand
{
    public static PlayerCommand Create(string email, string name) => new() { RewardedAppDetails = new() { Email = email, Name = name } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.RewardedAppEmail = Email;
        player.RewardedAppName = Name;
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
