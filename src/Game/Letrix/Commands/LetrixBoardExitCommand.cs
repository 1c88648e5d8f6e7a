/*
 * Ends the timed session of one word by adding the time since its last start to the stored play
 * time; an unknown board or word gives an error instead.
 */
namespace Studio.Game;

/// <summary>Stops the timer of a word when the player leaves it.</summary>
public sealed partial class LetrixBoardExitCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<LetrixBoardExitCommand>();

    public static PlayerCommand Create(int gameBoardEtid, int key) =>
        new() { LetrixBoardExit = new() { GameBoardEtid = gameBoardEtid, Key = key } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ExitBoard command.");
        return LetrixCommands.ChangeWord(player, GameBoardEtid, Key, word =>
        {
            // If the timer is already off, the stored time stays as it is.
            word.StopTiming(now);
            return null;
        }, "no board state", "no board word state");
    }
}
