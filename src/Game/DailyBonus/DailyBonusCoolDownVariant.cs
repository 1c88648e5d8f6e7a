namespace Studio.Game;

/// <summary>One of several cooldown lengths, with the requirements that players must meet to get it.</summary>
public sealed partial class DailyBonusCoolDownVariant
{
    /// <summary>Returns the last variant whose requirements the player meets, or the first variant if there is none.</summary>
    public static DailyBonusCoolDownVariant Choose(IReadOnlyList<DailyBonusCoolDownVariant> variants, Player player) =>
        variants.LastOrDefault(variant => ServiceLocator.Requirements.CheckRequirements(variant.Requirements?.Unlock ?? [], player, GameTime.Now)) ?? variants[0];
}
