namespace Studio.Game;

/// <summary>Takes the entry fee for a run. Does nothing if the player is already in one or can't pay.</summary>
public sealed partial class PlayOffsPayEntryCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<PlayOffsPayEntryCommand>();

    public static PlayerCommand Create(int gemCost) => new() { PlayOffsPayEntry = new() { GemCost = gemCost } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing PlayOffsPayEntry command.");
        if (GemCost > 0 && ServiceLocator.PlayOffs.GetState(player).Phase == PlayOffsPhase.PlayOffsIdle && player.GetGems(now) >= GemCost)
        {
            player.GrantResource(KnownETs.Gems, -GemCost, now, new GrantContext(GrantContextType.PlayOffs));
            SetTimerCommand.SetTimeInternalLogic(player, PlayOffsManager.FreeEntryTimerName, (long)now.ToUnixTime());
        }

        return PlayerCommandResult.OK();
    }
}
