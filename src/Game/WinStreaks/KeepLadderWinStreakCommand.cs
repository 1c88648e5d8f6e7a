namespace Studio.Game;

/// <summary>Buys back a streak of wins that a lost match has broken, where the ladder is open.</summary>
public sealed partial class KeepLadderWinStreakCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(int streak, int gemCost) => new() { KeepLadderWinStreak = new() { KeepStreak = streak, GemCost = gemCost } };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        player.BuyBackWinStreak(
            KeepStreak, KeepStreak - 1, GemCost, now, new GrantContext(GrantContextType.KeepLadderWinStreak));
}
