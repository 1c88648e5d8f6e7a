/*
 * Measures a cooldown from the state's generation date, with the length taken from the variant
 * chosen for the player.
 */
namespace Studio.Game;

/// <summary>Allows a claim some time after the bonus was last renewed.</summary>
public sealed partial class DailyBonusExperimentalClaimCoolDown : IDailyBonusClaimPolicy
{
    public DateTime TodaysClaimDate(EntityTemplate template, Player player, DateTime currentTime)
    {
        var began = DailyBonusManager.FindState(player, template)?.StateGenerationDate?.ToDateTime();
        // Until the cooldown has strictly passed, the old date is returned, so dealt cards stay.
        // With 3600 seconds from 10:00, 11:00 still gives 10:00, but 11:01 gives 11:01.
        return began is null || NextClaimDate(template, player, currentTime) < currentTime ? currentTime : began.Value;
    }

    public DateTime NextClaimDate(EntityTemplate template, Player player, DateTime currentTime) =>
        DailyBonusManager.FindState(player, template)?.StateGenerationDate?.ToDateTime().AddSeconds(SecondsBetweenClaims(player)) ?? currentTime;

    public int SecondsBetweenClaims(Player player) => DailyBonusCoolDownVariant.Choose(Variants, player).RewardFrequencySeconds;
}
