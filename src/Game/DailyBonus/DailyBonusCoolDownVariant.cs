namespace Studio.Game;

/// <summary>One length of a cool-down, for the players who pass its requirements.</summary>
public sealed partial class DailyBonusCoolDownVariant
{
    /// <summary>The last one that is open to the player, or the first of all.</summary>
    public static DailyBonusCoolDownVariant Choose(IReadOnlyList<DailyBonusCoolDownVariant> variants, Player player) =>
        variants.LastOrDefault(variant => ServiceLocator.Requirements.CheckRequirements(variant.Requirements?.Unlock ?? [], player, GameTime.Now)) ?? variants[0];
}
