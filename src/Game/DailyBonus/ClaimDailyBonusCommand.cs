namespace Studio.Game;

/// <summary>Pays a reward of a daily bonus. Asked again, it pays nothing.</summary>
public sealed partial class ClaimDailyBonusCommand : IPlayerCommand, ICommandFinal
{
    /// <param name="dailyBonusEtid">The bonus.</param>
    /// <param name="claimedGrant">What the player was shown, if it was.</param>
    /// <param name="claimedIndex">Which card was turned, or which rung is claimed.</param>
    public static PlayerCommand Create(int dailyBonusEtid, Grant? claimedGrant, int claimedIndex) => new()
    {
        ClaimDailyBonus = new() { DailyBonusEntityTemplateId = dailyBonusEtid, ClaimedGrant = claimedGrant, ClaimedIndex = claimedIndex },
    };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        Task.FromResult(player.DailyBonusManager.ClaimDailyBonusReward(DailyBonusEntityTemplateId, ClaimedGrant, containingCommand.CommandTime, ClaimedIndex) is { } given
            ? PlayerCommandResult.OK(given)
            : PlayerCommandResult.Error("Failed to claim daily bonus reward!"));
}
