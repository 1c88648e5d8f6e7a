namespace Studio.Game;

/// <summary>Restores a lost win streak for gems. Used once the ladder is unlocked.</summary>
public sealed partial class KeepLadderWinStreakCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(int streak, int gemCost) => new() { KeepLadderWinStreak = new() { KeepStreak = streak, GemCost = gemCost } };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        player.BuyBackWinStreak(
            KeepStreak, KeepStreak - 1, GemCost, now, new GrantContext(GrantContextType.KeepLadderWinStreak));
}
