/*
 * Records a power-up's result for one letter in the state of a started word, so that it is kept
 * with the word's guesses; without such a word it returns an error.
 */
namespace Studio.Game;

/// <summary>Stores what a power-up has revealed about a letter.</summary>
public sealed partial class LetrixSetPowerUpLetterStateCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<LetrixSetPowerUpLetterStateCommand>();

    public static PlayerCommand Create(int gameBoardEtid, int key, string letter, int state) =>
        new() { LetrixSetPowerupLetterState = new() { GameBoardEtid = gameBoardEtid, Key = key, Letter = letter, State = state } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing SetPowerUpLetterState command.");
        return LetrixCommands.ChangeWord(player, GameBoardEtid, Key, word =>
        {
            // Setting the same letter again replaces its earlier state, so each letter has one
            // entry.
            word.PowerUpLetterStates[Letter] = State;
            return null;
        });
    }
}
