/*
 * Marks a word level as completed in the player's record and returns the bonus word grant, if
 * there is one.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

public sealed partial class AdminManager
{
    /// <summary>Completes a started level and pays for its bonus words. The last level also completes its stage.</summary>
    private static PlayerCommandResult CompleteWordLevel(Player player, int levelEtid, DateTime time)
    {
        // An unknown level, a missing state or a level that is already completed gives an empty
        // success, so repeating the command does not pay twice.
        if (player.GetEntityTemplateById(levelEtid) is not { } level || player.GetLevelState(level) is not { Completed: false } state)
        {
            return PlayerCommandResult.OK([]);
        }

        var bonus = player.GetBonusWordGrant(state, time);
        // Must run before the flag is set below, or a first completion would not be counted.
        if (!state.HasEverBeenCompleted)
        {
            (player.PlayerHistory ??= new()).TotalLevelsCompleted++;
        }

        state.Completed = state.HasEverBeenCompleted = true;
        state.LevelState = WordLevelState.Completed;
        state.LastCompletedOn = Timestamp.FromDateTime(time);
        // The |= keeps a completed stage completed when an earlier level is finished again.
        state.StageState!.IsCompleted |= WordLevelComponent.IsLastLevel(player, level);
        return bonus is null ? PlayerCommandResult.OK([]) : PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants([bonus], player, time, new GrantContext(GrantContextType.BonusWord)));
    }
}
