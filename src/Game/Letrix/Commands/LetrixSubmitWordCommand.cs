/*
 * Appends a guess to a started word, notes the player's activity and saves the running play time;
 * whether the guess is right is not decided here, as LetrixBoardFinishedCommand ends the word.
 */
namespace Studio.Game;

/// <summary>Stores an accepted guess.</summary>
public sealed partial class LetrixSubmitWordCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<LetrixSubmitWordCommand>();

    public static PlayerCommand Create(int gameBoardEtid, string word, int key) =>
        new() { LetrixSubmitWord = new() { GameBoardEtid = gameBoardEtid, Word = word, Key = key } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing SubmitWord command.");
        return LetrixCommands.ChangeWord(player, GameBoardEtid, Key, word =>
        {
            word.Guesses.Add(Word);
            player.NotePlay();
            LetrixCommands.Stamp(player, now);
            if (word.IsTiming)
            {
                // With 5000 ms stored and a session begun 3 s ago, this stores 8000 ms and
                // restarts the session at now, so those 3 s aren't counted twice.
                word.KeepPlayTime(now);
            }

            return null;
        });
    }
}
