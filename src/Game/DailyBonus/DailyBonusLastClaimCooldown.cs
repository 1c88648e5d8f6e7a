/*
 * Measures a cooldown from the last claim, with the length taken from the variant chosen for the
 * player.
 */
namespace Studio.Game;

/// <summary>Allows a claim some time after the last one.</summary>
public sealed partial class DailyBonusLastClaimCooldown : IDailyBonusClaimPolicy
{
    public DateTime TodaysClaimDate(EntityTemplate template, Player player, DateTime currentTime) => currentTime;

    /// <summary>
    /// Without a recorded claim the answer is the current time, so the ladder's first free gift is
    /// due at once.
    /// </summary>
    public DateTime NextClaimDate(EntityTemplate template, Player player, DateTime currentTime) =>
        DailyBonusManager.FindState(player, template)?.LastClaimDate?.ToDateTime().AddSeconds(SecondsBetweenClaims(player)) ?? currentTime;

    public int SecondsBetweenClaims(Player player) => DailyBonusCoolDownVariant.Choose(Variants, player).RewardFrequencySeconds;
}
