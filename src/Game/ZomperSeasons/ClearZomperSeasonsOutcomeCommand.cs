namespace Studio.Game;

/// <summary>The player has seen how the last season ended, and what it has brought: nobody sees a prize fly twice.</summary>
public sealed partial class ClearZomperSeasonsOutcomeCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create() => new() { ClearZomperSeasonsOutcome = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        ServiceLocator.ZomperSeasons.ConsumePendingOutcome(player);
        return PlayerCommandResult.OK();
    }
}
