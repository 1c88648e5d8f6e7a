namespace Studio.Game;

/// <summary>Notes that the player has reached an offer of rewarded play, and later that it was paid and celebrated.</summary>
public sealed partial class RewardedAppOfferCelebratedCommand : IPlayerCommand
{
    public static PlayerCommand Create(long offerId) => new() { RewardedAppOfferCelebrated = new() { OfferId = (int)offerId } };

    /// <summary>For an offer that the player has reached, and that is still to be paid.</summary>
    public static PlayerCommand CreateReached(long offerId) => new() { RewardedAppOfferCelebrated = new() { OfferId = (int)offerId, IsOnlyReached = true } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        bool isCelebrated = !IsOnlyReached || player.RewardedOffersCelebrated.GetValueOrDefault(OfferId);
        player.RewardedOffersCelebrated[OfferId] = isCelebrated;
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
