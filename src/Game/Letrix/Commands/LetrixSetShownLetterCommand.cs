/*
 * Records the position of a revealed letter, as a letter index and a guess index, in the state of
 * a started word; without such a word it returns an error.
 */
namespace Studio.Game;

/// <summary>Stores a letter that a power-up has revealed.</summary>
public sealed partial class LetrixSetShownLetterCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<LetrixSetShownLetterCommand>();

    public static PlayerCommand Create(int gameBoardEtid, int key, int letterIndex, int guessIndex) =>
        new() { LetrixSetShownLetter = new() { GameBoardEtid = gameBoardEtid, Key = key, LetterIndex = letterIndex, GuessIndex = guessIndex } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing SetShownLetter command.");
        return LetrixCommands.ChangeWord(player, GameBoardEtid, Key, word =>
        {
            // Entries are appended without a check for duplicates, so running the command twice
            // stores the position twice.
            word.ShownLetters.Add(new LetrixShownLetter { LetterIndex = LetterIndex, GuessIndex = GuessIndex });
            return null;
        });
    }
}
