namespace Studio.Game;

/// <summary>Grants a reward of a daily bonus. Grants nothing if it was already claimed.</summary>
public sealed partial class ClaimDailyBonusCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="dailyBonusEtid">The template of the bonus.</param>
    /// <param name="claimedGrant">The reward that the player was shown, if any.</param>
    /// <param name="claimedIndex">The index of the turned card, or of the claimed step of the ladder.</param>
    public static PlayerCommand Create(int dailyBonusEtid, Grant? claimedGrant, int claimedIndex) => new()
    {
        ClaimDailyBonus = new() { DailyBonusEntityTemplateId = dailyBonusEtid, ClaimedGrant = claimedGrant, ClaimedIndex = claimedIndex },
    };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        player.DailyBonusManager.ClaimDailyBonusReward(DailyBonusEntityTemplateId, ClaimedGrant, now, ClaimedIndex) is { } given
            ? PlayerCommandResult.OK(given)
            : PlayerCommandResult.Error("Failed to claim daily bonus reward!");
}
