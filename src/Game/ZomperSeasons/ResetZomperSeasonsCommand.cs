/*
 * Clears the player's season state in place, including the career counters.
 */
namespace Studio.Game;

/// <summary>Resets the player to the state before their first season.</summary>
public sealed partial class ResetZomperSeasonsCommand : ISimpleCommand
{
    public static PlayerCommand Create() => new() { ResetZomperSeasons = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var state = ServiceLocator.ZomperSeasons.GetState(player);
        // Zero stands for unplaced: GetDivision reads it as 10, and RecordMatchResult stores that
        // with the next counted match.
        state.CurrentDivision = 0;
        state.CurrentSeasonResults.Clear();
        state.TimesPromoted = 0;
        state.TimesRelegated = 0;
        state.TimesChampion = 0;
        state.PreviousDivision = 0;
        // Otherwise HasPendingOutcome would still report the erased season's result.
        state.PendingSeasonOutcome = ZomperSeasonsOutcome.None;
        return PlayerCommandResult.OK();
    }
}
