namespace Studio.Game;

/// <summary>
/// Allows another attempt at the day's challenge, for gems or a video. Fails if no challenge is in progress or the player has too few gems.
/// </summary>
public sealed partial class RetryDailyChallengeCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="isRv">True if the player has paid with a video.</param>
    public static PlayerCommand Create(bool isRv) => new() { RetryDailyChallenge = new() { IsRv = isRv } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.DailyChallengeState is not { } state)
        {
            return PlayerCommandResult.Error("completed daily challenge without state data");
        }

        if (state.GameInProgress is not { } game)
        {
            return PlayerCommandResult.Error("There is no daily challenge to retry");
        }

        int cost = DailyChallengeManager.Tuning.GemCostRestartChallenge;
        if (IsRv)
        {
            game.NumRvRetries++;
        }
        else if (player.GetGems(now) < cost)
        {
            return PlayerCommandResult.Error("not enough gems");
        }
        else
        {
            player.GrantResource(KnownETs.Gems, -cost, now, new GrantContext(GrantContextType.RetryDailyChallenge));
        }

        return PlayerCommandResult.OK();
    }
}
