namespace Studio.Game;

/// <summary>Pays a reward of a daily bonus. Asked again, it pays nothing.</summary>
public sealed partial class ClaimDailyBonusCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="dailyBonusEtid">The bonus.</param>
    /// <param name="claimedGrant">What the player was shown, if it was.</param>
    /// <param name="claimedIndex">Which card was turned, or which rung is claimed.</param>
    public static PlayerCommand Create(int dailyBonusEtid, Grant? claimedGrant, int claimedIndex) => new()
    {
        ClaimDailyBonus = new() { DailyBonusEntityTemplateId = dailyBonusEtid, ClaimedGrant = claimedGrant, ClaimedIndex = claimedIndex },
    };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        player.DailyBonusManager.ClaimDailyBonusReward(DailyBonusEntityTemplateId, ClaimedGrant, now, ClaimedIndex) is { } given
            ? PlayerCommandResult.OK(given)
            : PlayerCommandResult.Error("Failed to claim daily bonus reward!");
}
