namespace Studio.Game;

/// <summary>Records that the player has reached an offer of rewarded play, and later that it was paid and celebrated.</summary>
public sealed partial class RewardedAppOfferCelebratedCommand : ISimpleCommand
{
    public static PlayerCommand Create(long offerId) => new() { RewardedAppOfferCelebrated = new() { OfferId = (int)offerId } };

    /// <summary>For an offer that the player has reached but that hasn't been paid yet.</summary>
    public static PlayerCommand CreateReached(long offerId) => new() { RewardedAppOfferCelebrated = new() { OfferId = (int)offerId, IsOnlyReached = true } };

    /// <summary>For an offer that the player has reached but that isn't available. The player can reach it again once it is.</summary>
    public static PlayerCommand CreateNotOffered(long offerId) => new() { RewardedAppOfferCelebrated = new() { OfferId = (int)offerId, IsNotOffered = true } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (IsNotOffered)
        {
            player.RewardedOffersCelebrated.Remove(OfferId);
            return PlayerCommandResult.OK();
        }

        bool isCelebrated = !IsOnlyReached || player.RewardedOffersCelebrated.GetValueOrDefault(OfferId);
        player.RewardedOffersCelebrated[OfferId] = isCelebrated;
        return PlayerCommandResult.OK();
    }
}
