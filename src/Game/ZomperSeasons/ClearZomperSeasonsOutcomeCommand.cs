namespace Studio.Game;

/// <summary>Records that the player has seen the result of the last season and its prize, so that they aren't shown again.</summary>
public sealed partial class ClearZomperSeasonsOutcomeCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create() => new() { ClearZomperSeasonsOutcome = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        ServiceLocator.ZomperSeasons.ConsumePendingOutcome(player);
        return PlayerCommandResult.OK();
    }
}
