/*
 * Applies one step of guidance to a level in progress. Run does its checks first, so a refused
 * command collects no coins, reveals no letters and leaves the letter of interest in place. Then
 * it collects the coins, stores each revealed letter and raises an event for it, and finally moves
 * the letter of interest.
 */
namespace Studio.Game;

/// <summary>
/// Moves the letter of interest of a word level, to which the player is guided next. Also stores revealed letters and collects coins.
/// </summary>
public sealed partial class UpdateLOICommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<UpdateLOICommand>();

    public static PlayerCommand Create(
        EntityTemplate entityTemplate,
        LevelType levelType,
        LetterOfInterest newLoiLocation,
        IReadOnlyCollection<RevealedLetter> revealedLetters,
        IReadOnlyCollection<CoinLetter> claimedCoins,
        int dailyLevelId) => new()
        {
            UpdateLoiCommand = new()
            {
                EntityTemplateId = entityTemplate.EntityTemplateId,
                LevelType = levelType,
                LoiLocation = newLoiLocation,
                RevealedLetters = { revealedLetters },
                ClaimedCoins = { claimedCoins },
                DailyLevelId = dailyLevelId,
            },
        };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Executing update loi command {EntityTemplateId}");
        if (WordLevelCommands.FindLevel(player, EntityTemplateId, out var mistake) is not { } level)
        {
            return mistake;
        }

        if (player.GetLevelState(level) is not { Completed: false } state || LoiLocation is null)
        {
            return WordLevelCommands.Skip($"Level {EntityTemplateId} is not in progress");
        }

        // A single letter that is already revealed refuses the whole command, including its other
        // letters and its coins.
        if (RevealedLetters.Any(state.RevealedLetters.Contains))
        {
            return WordLevelCommands.Skip("Letter was already revealed!");
        }

        if (!state.TryFindCoins(ClaimedCoins, out var coins))
        {
            return WordLevelCommands.Skip("Couldn't find the coins");
        }

        state.CollectCoins(coins, player, now);
        // The sequence is the letter's position within this command, counted from 0, so two
        // letters raise events with 0 and 1.
        foreach (var (sequence, letter) in RevealedLetters.Index())
        {
            // A copy is stored, so the level's state doesn't share the object with the command.
            state.RevealedLetters.Add(letter.Clone());
            LetterRevealedModelEvent.Raise(player, letter.Word, letter.Index, sequence, EntityTemplateId);
        }

        state.LetterOfInterest = LoiLocation.Clone();
        state.HasDoneInitialLoiPlacement = true;
        return PlayerCommandResult.OK();
    }
}
