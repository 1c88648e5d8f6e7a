/*
 * Pays for a door only if the stored tiles clear its board. A repeated run pays nothing, because
 * the first one empties the tiles and moves on to the next door.
 */
namespace Studio.Game;

/// <summary>Opens the door if all its gems are found, and grants the contents of its chest. Otherwise does nothing.</summary>
public sealed partial class TempleDoorCompleteCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<TempleDoorCompleteCommand>();

    public static PlayerCommand Create() => new() { TempleDoorComplete = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing TempleDoorComplete command.");
        var state = TempleManager.GetState(player, now);
        if (state.IsOver || !TempleBoard.LayOut(state)[state.DoorsCompleted].IsCleared(state))
        {
            return PlayerCommandResult.OK();
        }

        // Read before DoorsCompleted grows, while it is still the index of this door.
        var rewards = TempleManager.GetEntityTemplate()!.Components.Temple.TempleConfigs[state.DoorsCompleted].Rewards;
        var given = ServiceLocator.Grants.ProcessGrants(rewards, player, now, new GrantContext(GrantContextType.Temple));
        state.DoorsCompleted++;
        state.TilesCleared.Clear();
        // Takes the door's number, counted from 1, as 0 means that no chest is waiting.
        TempleManager.MarkChestUnseen(player, state.DoorsCompleted);
        return PlayerCommandResult.OK(given);
    }
}
