namespace Studio.Game;

/// <summary>Allows another try at the day's challenge, for gems or for a video. Who has no game, or too few gems, gets none.</summary>
public sealed partial class RetryDailyChallengeCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="isRv">A video has paid for it.</param>
    public static PlayerCommand Create(bool isRv) => new() { RetryDailyChallenge = new() { IsRv = isRv } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.DailyChallengeState?.GameInProgress is { } game)
        {
            int cost = DailyChallengeManager.Tuning.GemCostRestartChallenge;
            if (IsRv)
            {
                game.NumRvRetries++;
            }
            else if (player.GetGems(now) >= cost)
            {
                player.GrantResource(KnownETs.Gems, -cost, now, new GrantContext(GrantContextType.RetryDailyChallenge));
            }
        }

        return PlayerCommandResult.OK();
    }
}
