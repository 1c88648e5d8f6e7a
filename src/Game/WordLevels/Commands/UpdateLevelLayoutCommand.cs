/*
 * Builds and runs the command that switches a level to another arrangement of its words. Create
 * fills in the command's data. Run looks up the level and the player's saved state, leaves early
 * if either is missing or a needed board is absent, and only then lets Reset overwrite the state.
 */
namespace Studio.Game;

/// <summary>Stores which layout of its words a level uses, and resets its board.</summary>
public sealed partial class UpdateLevelLayoutCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<UpdateLevelLayoutCommand>();

    /// <param name="starLayout">The letters that hold a coin.</param>
    public static PlayerCommand Create(
        EntityTemplate entityTemplate, LevelType levelType, string levelHash, string layoutHash, IReadOnlyCollection<CoinLetter> starLayout, int dailyLevelId) => new()
        {
            UpdateLevelLayout = new()
            {
                EntityTemplateId = entityTemplate.EntityTemplateId,
                LevelType = levelType,
                LevelHash = levelHash,
                LayoutHash = layoutHash,
                CoinLayout = { starLayout },
                DailyLevelId = dailyLevelId,
            },
        };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Executing update level layout command {EntityTemplateId}");
        if (WordLevelCommands.FindLevel(player, EntityTemplateId, out var mistake) is not { } level)
        {
            return mistake;
        }

        if (player.GetLevelState(level) is not { } state)
        {
            return WordLevelCommands.Skip("Level was not marked started");
        }

        // A completed level shows all its words, so its board must already be on the device.
        var board = state.Completed ? ServiceLocator.LevelData.LoadLevelImmediate(level.Components.WordLevelReference.ReferencedLevelId) : new();
        // A level that isn't completed gets a new, empty component, so only a completed one can
        // end here. Its saved state is still untouched at this point.
        if (board is null)
        {
            return WordLevelCommands.Skip($"The board of level {EntityTemplateId} is not downloaded yet");
        }

        Reset(state);
        // Must come after Reset, so that clearing the board can't touch the answers added here.
        state.CurrentWordsFound.Add(board.Answers);
        return PlayerCommandResult.OK();
    }

    private void Reset(WordLevelPersistentState state)
    {
        state.ClearBoard();
        state.ShuffleState.Clear();
        state.CoinLayout.Clear();
        // Cloned so that the saved state has its own coins and doesn't share objects with the
        // command.
        state.CoinLayout.Add(CoinLayout.Select(coin => coin.Clone()));
        state.LevelHash = LevelHash;
        state.LayoutHash = LayoutHash;
        if (!state.SeenLayouts.Contains(LayoutHash))
        {
            state.SeenLayouts.Add(LayoutHash);
        }
    }
}
